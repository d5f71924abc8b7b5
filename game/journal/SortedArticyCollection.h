/*
 * Owns the entry models; Entries() gives a writable view of them that must not outlive the
 * collection.
 */
#pragma once

#include "game/journal/JournalEntryModel.h"

#include <vector>

class SortedArticyCollection : public ISortedArticyCollection {
  public:
    SortedArticyCollection(); // reads the story
    std::span<JournalEntryModel> Entries() override { return entries_; }

  private:
    std::vector<JournalEntryModel> entries_;
};
