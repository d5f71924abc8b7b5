#pragma once

#include "game/config/GameEnums.h"
#include "game/things/records/IRecordList.h"

#include <string_view>
#include <vector>

struct NumberedTextEntry {
    uint64_t Id = 0;
    std::string Key;
};

// Somebody who speaks, with the keys of what the journal tells about them.
struct ArticyObjectRecord {
    static constexpr TextTable kTexts = TextTable::Characters;

    uint64_t Id = 0;
    std::string ObjectKey;    // what everybody else calls the character by
    std::string VariableName; // beginning of the story variable that counts their favourite drinks
    std::string NameKey;
    std::string TextKeyA; // the other name
    std::string TextKeyB; // remark
    std::string TextKeyC; // debt
    std::string TextKeyD; // trade
    std::string SecondaryText;
    std::string TextKeyE; // home
    std::string TextKeyF; // fear
    std::string TextKeyG; // wish
    std::string TextKeyH; // friend
    bool IsHidden = false;
    std::vector<NumberedTextEntry> NumberedTexts; // sayings
    IngredientCategory PrimaryCategory{}, SecondaryCategory{};
    int32_t TextVariant = 0;

    // None for the first fact, then 1, 2, 4 … 128.
    static constexpr ObjectFlags FactFlag(db::ArticyEnumL fact) {
        const auto number = static_cast<uint32_t>(fact);
        return number >= 1 && number <= 8 ? ObjectFlags(1 << (number - 1)) : ObjectFlags::None;
    }
};

// Everybody in the story. ICharacterRecordService says what the running game knows of them.
class IArticyObjectRecordService : public IRecordList<ArticyObjectRecord> {
  public:
    virtual const ArticyObjectRecord* Find(std::string_view objectKey) = 0; // null when there is none
    virtual bool ContainsMarkedKey(std::string_view objectKey) const = 0;   // the story marks some characters
};
