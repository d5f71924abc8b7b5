#pragma once

#include "game/persistence/ISaveService.h"
#include "game/persistence/ISeenLineTracker.h"

class SeenLineTracker : public ISeenLineTracker {
  public:
    explicit SeenLineTracker(ISaveService& saves) : saves_(saves) {}
    bool IsSeen(uint64_t lineId) override {
        return !saves_.Settings().GetBool(SettingKey::SkipSeenLinesOnly) ||
               saves_.Profile().SeenLineIds.contains(lineId);
    }
    void MarkSeen(uint64_t lineId) override { saves_.Profile().SeenLineIds.add(lineId); }

  private:
    ISaveService& saves_;
};
