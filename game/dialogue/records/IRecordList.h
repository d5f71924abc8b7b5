#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

// The story's things of one kind as plain records: read once, in the story's order, and shared by everybody.
// Names and descriptions are empty until somebody looks them up in the current language: a provider, or who shows them.
template <class T> class IRecordList {
  public:
    using Record = T;
    virtual ~IRecordList() = default;
    virtual std::span<Record> GetAll() = 0;
};

// Those that the player comes to know, as they are in the running game and with their texts in the current language.
template <class T> class IUnlockableRecords : public IRecordList<T> {
  public:
    // In the story's order, or the latest first; those the player had from the start come last then.
    virtual std::vector<T*> GetUnlocked(bool latestFirst) = 0;
    virtual std::vector<T*> GetLocked() = 0;
    virtual void MarkViewed(uint64_t id) = 0; // only what was unlocked during the game
};
