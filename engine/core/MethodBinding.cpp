/*
 * Connects a method named in a file to a live object and calls it when an event fires. Reading
 * checks the JSON, then passes the target's name to the reader with a callback that does the
 * binding. The target is held as a Ref, so calls after its death do nothing.
 */
#include "engine/core/MethodBinding.h"

#include "engine/core/GameObject.h"

namespace engine {

bool MethodBinding::bind(GameObject& target, std::string_view method) {
    auto bindTo = [&](Object& object) {
        const TypeInfo* type = findType(object);
        method_ = type ? type->method(method) : nullptr;
        if (method_) target_ = object;
        return method_ != nullptr;
    };
    // Components are tried in their order and before the object itself, so the first live one
    // offering the method wins.
    for (auto& component : target.components())
        if (component->alive() && bindTo(*component)) return true;
    return bindTo(target);
}

void MethodBinding::call(const Json& eventValue) const {
    // A null "arg" counts as none, so the event's value is passed then too.
    if (Object* target = target_.get()) method_->call(*target, argument_.is_null() ? eventValue : argument_);
}

void FieldCodec<MethodBinding>::read(const Json& json, MethodBinding& value, FieldReader& reader) {
    if (!json.is_object()) return reader.error("expected an object with \"target\" and \"method\"");
    std::string target, method;
    for (auto& [key, item] : json.items()) {
        FieldReader::Place place(reader, "." + key);
        if (key == "target")
            readField(item, target, reader);
        else if (key == "method")
            readField(item, method, reader);
        else if (key == "arg")
            value.argument_ = item;
        else
            reader.error("unknown field");
    }
    if (target.size() < 2 || target[0] != '#') return reader.error("\"target\" must name an object like \"#door\"");
    // "#door" is looked up as "door". The callback refers to value and reader, so both must stay
    // in place until it has run.
    reader.reference(target.substr(1), [&value, &reader, method](GameObject* object) {
        if (!value.bind(*object, method)) reader.error("no method \"" + method + "\" on " + object->path());
    });
}

}
