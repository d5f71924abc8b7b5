#pragma once

#include "engine/core/Errors.h"
#include "engine/time/Event.h"

#include <tuple>
#include <typeinfo>
#include <utility>

// The game and its framework are written in the engine's words.
using namespace engine;

// What rules see of a signal: each fire ends in `Dispatched`, after all listeners, and the arguments stay readable.
class SignalBase {
  public:
    SignalBase() = default;
    SignalBase(const SignalBase&) = delete;
    SignalBase& operator=(const SignalBase&) = delete;
    virtual ~SignalBase() = default;

    Event<SignalBase&> Dispatched;
    int DispatchCount = 0;

    // The last value fired, by exactly the type the signal declares.
    template <class T> const T& GetLastArgument() const {
        if (auto* value = FindLastArgument<T>()) return *value;
        reportUndeclared(typeid(T));
    }
    template <class T> const T* FindLastArgument() const { // null when the signal declares no T
        return static_cast<const T*>(findLastArgument(&argumentKey<T>));
    }
    virtual bool HasRepeatedArgumentTypes() const = 0; // then only the last of them can be read

  protected:
    template <class T> static constexpr char argumentKey = 0; // a type, told apart by the address of its key
    using ArgumentKey = const char*;

    void Dispatch() {
        Dispatched.emitUnguarded(*this);
        ++DispatchCount;
    }

  private:
    virtual const void* findLastArgument(ArgumentKey type) const = 0;
    [[noreturn]] void reportUndeclared(const std::type_info& type) const;
};

// An event of the whole game, a class of its own for each:
//   struct ScreenSignal : Signal<ScreenId> {};
// Unlike an engine event it lets a listener's exception through to whoever fired.
template <class... A> class Signal : public SignalBase {
  public:
    Event<A...>* EngineEvent = nullptr; // emitted with every fire when somebody has set one

    void Fire(A... arguments) {
        last_ = std::tuple<A...>(arguments...);
        constexpr bool engineEventFirst = sizeof...(A) == 1;
        if (engineEventFirst && EngineEvent) EngineEvent->emitUnguarded(arguments...);
        listeners_.emitUnguarded(arguments...);
        if (!engineEventFirst && EngineEvent) EngineEvent->emitUnguarded(arguments...);
        Dispatch();
    }

    Subscription AddListener(std::function<void(const A&...)> listener) { return listeners_.on(std::move(listener)); }

    bool HasRepeatedArgumentTypes() const final { return ((timesDeclared<A> > 1) || ...); }

  private:
    template <class T> static constexpr int timesDeclared = (0 + ... + int(std::is_same_v<T, A>));

    const void* findLastArgument([[maybe_unused]] ArgumentKey type) const final {
        const void* found = nullptr;
        std::apply([&](const A&... value) { ((type == &argumentKey<A> ? void(found = &value) : void()), ...); }, last_);
        return found;
    }

    std::tuple<A...> last_{};
    Event<const A&...> listeners_;
};

using EventSignal = Signal<>;
