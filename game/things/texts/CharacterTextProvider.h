/*
 * Declares the name lookup, which stores no names of its own but works each pair out when asked,
 * from the records, the texts and the running game. A change of language or of the saved variant
 * thus shows at the next call.
 */
#pragma once

#include "game/things/texts/IDisplayNameService.h"

class IArticyObjectRecordService;
class ISaveService;
class RecordTexts;
struct ArticyObjectRecord;

// All names of a character are one text of the character table: "The ferryman|The ferryman|Bram|Bram Tusk".
class CharacterTextProvider : public IDisplayNameService {
  public:
    // All three must outlive the provider, as only references are kept.
    CharacterTextProvider(IArticyObjectRecordService& characters, RecordTexts& texts, ISaveService& saves)
        : characters_(characters), texts_(texts), saves_(saves) {}

    NamePair GetCurrentNamePair(std::string_view characterKey) override;
    int GetCurrentNameVariant(std::string_view characterKey) override;
    NamePair GetNamePair(uint64_t characterId, int variant) override;
    NamePair GetNamePairByKey(std::string_view characterKey, int variant) override;

  private:
    NamePair namePairOf(const ArticyObjectRecord& character, int variant);

    IArticyObjectRecordService& characters_;
    RecordTexts& texts_;
    ISaveService& saves_;
};
