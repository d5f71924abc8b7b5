/*
 * Finds an enum of the story by its technical name and turns a stored number into the text the
 * player reads, using the value's name as the text key.
 */
#include "game/dialogue_db/StoryEnums.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"

#include <algorithm>

namespace db {

namespace {

// type() only selects the overload; its value is not used. These arrays must outlive the
// definitions below, whose spans point into them.
#define ENUM(type, technicalName) constexpr auto k##type = enumNames(type());
STORY_ENUMS(ENUM)
#undef ENUM

constexpr EnumDefinition kDefinitions[] = {
#define ENUM(type, technicalName) {#technicalName, k##type},
    STORY_ENUMS(ENUM)
#undef ENUM
};

}

const EnumDefinition* findEnum(std::string_view technicalName) {
    const auto* found = std::find_if(std::begin(kDefinitions), std::end(kDefinitions),
                                     [&](auto& definition) { return definition.technicalName == technicalName; });
    if (found != std::end(kDefinitions)) return found;
    engine::Log::error("the story has no enum \"" + std::string(technicalName) + "\"");
    return nullptr;
}

std::string ArticyEnumDisplayNames::textOf(std::string_view enumName, int32_t number) {
    const EnumDefinition* definition = findEnum(enumName);
    if (!definition) return {};
    // For textSet, 1 gives the key SecondMode, while 2 and -1 are logged and give an empty text.
    if (number >= 0 && size_t(number) < definition->values.size())
        return engine::resolveText(nullptr, definition->values[number]);
    engine::Log::error("the story's enum \"" + std::string(enumName) + "\" has no value " + std::to_string(number));
    return {};
}

}
