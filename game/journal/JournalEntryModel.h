#pragma once

#include <cstdint>
#include <span>
#include <string>

// An entry of the journal's last page.
struct JournalEntryModel {
    std::string Id; // what the scene's buttons call it by
    std::string NameKey, DescriptionKey;
    std::string Name, Description; // empty until the journal looks them up
    std::string LinkKey;           // MatchKey of the rumor that must be complete; empty: always there
    int32_t Kind = 0;              // its text variant
};

class ISortedArticyCollection {
  public:
    virtual ~ISortedArticyCollection() = default;
    virtual std::span<JournalEntryModel> Entries() = 0; // in the story's order
};
