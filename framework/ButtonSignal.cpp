#include "framework/ButtonSignal.h"

void engine::FieldCodec<ButtonSignal>::read(const Json& json, ButtonSignal& signal, FieldReader& reader) {
    if (!json.is_string() || !json.get_ref<const std::string&>().starts_with('#'))
        return reader.error("expected the \"#id\" of a button");
    reader.reference(json.get<std::string>().substr(1), [&](GameObject* object) {
        if (auto* button = object ? object->get<Button>() : nullptr)
            signal.click_ = button->onClick.on([&signal] { signal.Fire(); });
        else
            reader.error("the object has no Button");
    });
}
