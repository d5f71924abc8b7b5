#include "game/dialogue_db/StoryEnums.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"

#include <algorithm>

namespace db {

namespace {

#define VALUE(name) {static_cast<int32_t>(E::name), #name},
#define ENUM(type, technicalName)                                                                                      \
    constexpr auto k##type = [] {                                                                                      \
        using E = type;                                                                                                \
        return std::to_array<EnumEntry>({VALUES_##type(VALUE)});                                                       \
    }();
STORY_ENUMS(ENUM)
#undef ENUM
#undef VALUE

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
    for (const EnumEntry& entry : definition->entries)
        if (entry.number == number) return engine::resolveText(nullptr, entry.displayName);
    engine::Log::error("the story's enum \"" + std::string(enumName) + "\" has no value " + std::to_string(number));
    return {};
}

}
