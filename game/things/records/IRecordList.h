#pragma once

#include "game/things/texts/ITextVariantTables.h"

#include <cstdint>
#include <span>
#include <string>
#include <vector>

// The story's things of one kind as plain records: read once, in the story's order, shared by everybody and never
// changed. RecordTexts has their names and descriptions.
template <class T> class IRecordList {
  public:
    using Record = T;
    virtual ~IRecordList() = default;
    virtual std::span<const Record> GetAll() = 0;
};

// Those that the player comes to know, with what the running game says of them.
template <class T> class IUnlockableRecords : public IRecordList<T> {
  public:
    // In the story's order, or the latest first; those the player had from the start come last then.
    virtual std::vector<const T*> GetUnlocked(bool latestFirst) = 0;
    virtual std::vector<const T*> GetLocked() = 0;
    virtual bool IsUnlocked(const T& record) = 0;
    virtual bool IsViewed(const T& record) = 0;
    virtual void MarkViewed(uint64_t id) = 0; // only what was unlocked during the game
};
