#pragma once

#include "game/inn/ICharacterRecordService.h"

class IDisplayNameService;
class ISaveService;
class ITextVariantTables;

class CharacterRecordService : public ICharacterRecordService {
  public:
    CharacterRecordService(IArticyObjectRecordService& records, ITextVariantTables& texts, ISaveService& saves,
                           IDisplayNameService& names)
        : records_(records), texts_(texts), saves_(saves), names_(names) {}
    std::span<ArticyObjectRecord> GetCharacters() override;

  private:
    IArticyObjectRecordService& records_;
    ITextVariantTables& texts_;
    ISaveService& saves_;
    IDisplayNameService& names_;
};
