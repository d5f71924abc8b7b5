#pragma once

#include <string>

class ICollectionItemService;
class ISaveService;
class RecordTexts;
class TypewriterText;

// What is told about a keepsake, to try out how lines will look.
class SampleText {
  public:
    SampleText(ICollectionItemService& keepsakes, RecordTexts& texts, ISaveService& saves)
        : keepsakes_(keepsakes), texts_(texts), saves_(saves) {}

    void Type(TypewriterText& typewriter) const; // another one each time, as fast and as large as the player likes it

  private:
    std::string pick() const;

    ICollectionItemService& keepsakes_;
    RecordTexts& texts_;
    ISaveService& saves_;
};
