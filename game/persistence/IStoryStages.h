#pragma once

#include <cstdint>
#include <optional>

// What saved games need to know of the story. A stage is the object a game stands at; it belongs to one game mode.
class IStoryStages {
  public:
    virtual ~IStoryStages() = default;
    virtual uint64_t FirstStageId() = 0;                     // where new games start; 0 when the story has none
    virtual std::optional<int> ModeOf(uint64_t stageId) = 0; // nothing for an object that is no stage
    virtual bool HasMode(int mode) = 0;
};
