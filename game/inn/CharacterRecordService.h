#pragma once

#include "game/inn/ICharacterRecordService.h"

class IDisplayNameService;
class ISaveService;

class CharacterRecordService : public ICharacterRecordService {
  public:
    CharacterRecordService(IArticyObjectRecordService& records, ISaveService& saves, IDisplayNameService& names)
        : records_(records), saves_(saves), names_(names) {}
    std::vector<CharacterRecord> GetCharacters() override;

  private:
    IArticyObjectRecordService& records_;
    ISaveService& saves_;
    IDisplayNameService& names_;
};
