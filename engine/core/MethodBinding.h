#pragma once

#include "engine/core/Fields.h"
#include "engine/time/Event.h"

namespace engine {

// A method of some object that a file names and an event calls:
//   "onClick": [ { "target": "#door", "method": "Open", "arg": 0.5 } ]
// Without "arg" the method gets the event's own value.
class MethodBinding {
  public:
    // The first component (or the object itself) that offers the method; false when there is none.
    bool bind(GameObject& target, std::string_view method);
    void call(const Json& eventValue = nullptr) const;

  private:
    friend struct FieldCodec<MethodBinding>;
    Ref<Object> target_;
    const MethodInfo* method_ = nullptr;
    Json argument_;
};

template <> struct FieldCodec<MethodBinding> {
    static void read(const Json& json, MethodBinding& value, FieldReader& reader);
};

// Events are fields like others: a file lists what they call.
template <class... A> struct FieldCodec<Event<A...>> {
    static void read(const Json& json, Event<A...>& event, FieldReader& reader) {
        auto bindings = std::make_shared<std::vector<MethodBinding>>();
        readField(json, *bindings, reader);
        event
            .on([bindings](A... values) {
                Json value;
                if constexpr (sizeof...(A) == 1) value = Json(values...);
                for (const MethodBinding& binding : *bindings)
                    detail::guarded("bound method", nullptr, [&] { binding.call(value); });
            })
            .detach();
    }
};

}
