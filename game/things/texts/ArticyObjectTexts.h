#pragma once

#include <cstdint>
#include <optional>
#include <string>

class ITextVariantTables;

// What a saved game is called by: the texts and the picture of the story's stage it was saved at.
struct ArticyObjectTexts {
    std::string Text1, Text2, Text3;
    int32_t PictureIndex = 0;

    // Nothing when the object is no stage. `languageIndex` is the language setting.
    static std::optional<ArticyObjectTexts> Build(uint64_t stageObjectId, const ITextVariantTables& texts,
                                                  int languageIndex);
};
