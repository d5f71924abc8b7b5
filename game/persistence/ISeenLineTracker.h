#pragma once

#include <cstdint>

// Which dialogue lines the player has seen, in any game.
class ISeenLineTracker {
  public:
    virtual ~ISeenLineTracker() = default;
    virtual bool IsSeen(uint64_t lineId) = 0; // every line, unless the player wants to skip only seen ones
    virtual void MarkSeen(uint64_t lineId) = 0;
};
