#pragma once

#include <string>

class ICollectionItemService;
class ISaveService;
class ITextVariantTables;
class TypewriterText;

// What is told about a keepsake, to try out how lines will look.
class SampleText {
  public:
    SampleText(ICollectionItemService& keepsakes, ITextVariantTables& texts, ISaveService& saves)
        : keepsakes_(keepsakes), texts_(texts), saves_(saves) {}

    void Type(TypewriterText& typewriter) const; // another one each time, as fast and as large as the player likes it

  private:
    std::string pick() const;

    ICollectionItemService& keepsakes_;
    ITextVariantTables& texts_;
    ISaveService& saves_;
};
