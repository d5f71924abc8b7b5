#pragma once

#include "game/things/texts/ITextVariantTables.h"

class ISaveService;

// What the player reads of the story's records, in the language of the settings: looked up whenever it is shown.
class RecordTexts {
  public:
    RecordTexts(ITextVariantTables& tables, ISaveService& saves) : tables_(tables), saves_(saves) {}

    template <class TRecord> std::string NameOf(const TRecord& record) const { return TextOf(record, record.NameKey); }
    template <class TRecord> std::string DescriptionOf(const TRecord& record) const {
        return TextOf(record, record.DescriptionKey);
    }
    template <class TRecord> std::string TextOf(const TRecord& record, std::string_view key) const {
        return Get(TRecord::kTexts, key, record.TextVariant);
    }
    std::string Get(TextTable table, std::string_view key, int textVariant) const;

  private:
    ITextVariantTables& tables_;
    ISaveService& saves_;
};
