#pragma once

#include "game/dialogue_db/StoryTypes.h"
#include "game/persistence/IStoryStages.h"

// The stages in the dialogue database.
class StoryStages : public IStoryStages {
  public:
    uint64_t FirstStageId() override;
    std::optional<int> ModeOf(uint64_t stageId) override;
    bool HasMode(int mode) override;

    // What the player sees of a stage: its texts, its picture, its mode. Null for an object that is no stage.
    static const db::StagePresentation* PresentationOf(uint64_t stageId);
};
