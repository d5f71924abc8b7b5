#pragma once

#include "game/config/GameEnums.h"
#include "game/dialogue/records/IRecordList.h"

#include <string_view>
#include <vector>

struct NumberedTextEntry {
    uint64_t Id = 0;
    std::string Key, Text;
};

// Somebody who speaks. What the journal knows about them stands in pairs of a key and its text in the current language.
struct ArticyObjectRecord {
    uint64_t Id = 0;
    std::string ObjectKey;    // what everybody else calls the character by
    std::string VariableName; // beginning of the story variable that counts their favourite drinks
    std::string NameKey, Name;
    std::string TextKeyA, TextA; // the other name
    std::string TextKeyB, TextB; // remark
    std::string FreeText;        // key of the line with which they were introduced; may be empty
    std::string TextKeyC, TextC; // debt
    std::string TextKeyD, TextD; // trade
    std::string SecondaryText;
    std::string TextKeyE, TextE; // home
    std::string TextKeyF, TextF; // fear
    std::string TextKeyG, TextG; // wish
    std::string TextKeyH, TextH; // friend
    bool IsHidden = false;
    std::vector<NumberedTextEntry> NumberedTexts; // sayings
    IngredientCategory PrimaryCategory{}, SecondaryCategory{};
    ObjectFlags KnownFlags{}; // facts the player was told
    bool IsMet = false;
    int32_t TextVariant = 0;

    // None for the first fact, then 1, 2, 4 … 128.
    static constexpr ObjectFlags FactFlag(db::ArticyEnumL fact) {
        const auto number = static_cast<uint32_t>(fact);
        return number >= 1 && number <= 8 ? ObjectFlags(1 << (number - 1)) : ObjectFlags::None;
    }
};

// Everybody in the story. ICharacterRecordService gives the same records brought up to date.
class IArticyObjectRecordService : public IRecordList<ArticyObjectRecord> {
  public:
    virtual ArticyObjectRecord* Find(std::string_view objectKey) = 0;     // null when there is none
    virtual bool ContainsMarkedKey(std::string_view objectKey) const = 0; // the story marks some characters
};
