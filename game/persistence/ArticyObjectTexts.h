#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

// What a saved game is called by: the texts and the picture of the story's stage it was saved at.
struct ArticyObjectTexts {
    std::string Text1, Text2, Text3;
    int32_t PictureIndex = 0;

    // The text tables' look-up for stages: ITextVariantTables::LookUp5.
    using LookUp = std::function<std::string(const std::string& key, int column, int textVariant)>;
    // Nothing when the object is no stage. `languageIndex` is the language setting.
    static std::optional<ArticyObjectTexts> Build(uint64_t stageObjectId, const LookUp& texts, int languageIndex);
};
