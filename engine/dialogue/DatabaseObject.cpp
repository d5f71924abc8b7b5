/*
 * Fallbacks for property access by name, which answer an unknown name with an error in the log,
 * tied to the object, instead of an exception.
 */
#include "engine/dialogue/DatabaseObject.h"

#include "engine/core/Log.h"

namespace engine {

void DatabaseObject::setPropertyByName(std::string_view name, const DynamicValue&) {
    Log::error(technicalName_ + " has no property \"" + std::string(name) + "\"", this);
}

std::optional<ScriptValue> DatabaseObject::getPropertyByName(std::string_view name) const {
    // The accessor is virtual, so a type that overrides it also decides this answer.
    if (name == "Id") return ScriptValue(id());
    if (name == "InstanceNumber") return ScriptValue(instanceNumber);
    if (name == "TechnicalName") return ScriptValue(technicalName_);
    Log::error(technicalName_ + " has no property \"" + std::string(name) + "\"", this);
    return std::nullopt;
}

}
