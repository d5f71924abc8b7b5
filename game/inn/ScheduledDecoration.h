#pragma once

#include "engine/assets/Asset.h"
#include "framework/Presenter.h"
#include "game/inn/TimeOfDaySchedule.h"

struct ScheduledDecorationEntry {
    int Key = 0; // the schedule's value
    AssetRef<engine::Prefab> Prefab;
    static constexpr auto kFields = fields<&ScheduledDecorationEntry::Key, &ScheduledDecorationEntry::Prefab>();
};

// What hangs in the room on certain days, and what it hangs in place of.
class ScheduledDecorationView : public FrameworkBehaviour {
  public:
    void Show(int value);
    void RemoveDefaults();

  private:
    std::vector<Ref<GameObject>> defaults_;
    std::vector<ScheduledDecorationEntry> entries_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ScheduledDecorationView::defaults_, &ScheduledDecorationView::entries_>();
};

class ScheduledDecorationPresenter : public Presenter<ScheduledDecorationView> {
  public:
    explicit ScheduledDecorationPresenter(ITimeOfDayScheduleService& schedule) : schedule_(schedule) {}
    void Initialize() override { View->Show(schedule_.CurrentValue()); }

  private:
    ITimeOfDayScheduleService& schedule_;
};
