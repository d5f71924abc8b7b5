#include "game/persistence/records/ArticyStateRecord.h"

#include "engine/core/Log.h"
#include "engine/dialogue/GlobalVariables.h"

using namespace engine;

namespace {

// The limit counts UTF-16 units, as earlier saves did: one for each character, two for those outside the basic plane.
size_t utf16Length(std::string_view text) {
    size_t units = 0;
    for (const char c : text) {
        const auto byte = static_cast<uint8_t>(c);
        units += (byte & 0xC0) != 0x80;
        units += byte >= 0xF0;
    }
    return units;
}

template <class T> void restoreValues(const OrderedMap<FixedString64, T>& values, GlobalVariables& variables) {
    for (const auto& [storedName, value] : values) {
        const std::string name = storedName.str();
        if (variables.has(name)) {
            variables.set(name, value);
        } else {
            Log::warning("the story has no variable \"" + name + "\" any more; its saved value is dropped");
        }
    }
}

}

void ArticyStateRecord::Capture(const GlobalVariables& variables) {
    IntValues.clear();
    BoolValues.clear();
    for (const auto& [name, value] : variables.capture()) {
        if (const size_t length = utf16Length(name); length > FixedString64::kCapacity) {
            Log::warning("variable name of " + std::to_string(length) + " characters, at most " +
                         std::to_string(FixedString64::kCapacity) + " can be saved: " + name);
            continue;
        }
        const int32_t* number = value.get<int32_t>();
        const bool* flag = value.get<bool>();
        const bool isNew = number ? IntValues.add(name, *number) : flag && BoolValues.add(name, *flag);
        if (!isNew) Log::warning("cannot save the variable " + name + " = " + value.toText());
    }
}

void ArticyStateRecord::Restore(GlobalVariables& variables) const {
    variables.reset();
    restoreValues(IntValues, variables);
    restoreValues(BoolValues, variables);
}
