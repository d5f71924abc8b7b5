#pragma once

#include "framework/OneShotOperation.h"
#include "game/achievements/IAchievementService.h"

class AchievementStartupOperation : public Operation<> {
  public:
    AchievementStartupOperation(IAchievementService& achievements, sig::AchievementSignal& signal)
        : achievements_(achievements), signal_(signal) {}

  protected:
    void OnExecute() override { achievements_.Initialize(signal_); }

  private:
    IAchievementService& achievements_;
    sig::AchievementSignal& signal_;
};

class AchievementReconcileCommand : public Operation<> {
  public:
    explicit AchievementReconcileCommand(IAchievementService& achievements) : achievements_(achievements) {}

  protected:
    void OnExecute() override { achievements_.ReconcileAchievementCount(); }

  private:
    IAchievementService& achievements_;
};
