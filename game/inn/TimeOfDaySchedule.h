#pragma once

#include "engine/assets/Asset.h"
#include "engine/time/Timers.h"

// A moment of any year.
struct TimeOfDayPoint {
    int Month = 1, Day = 1, Hour = 0, Minute = 0;
    engine::DateTime In(int year) const { return {year, Month, Day, Hour, Minute}; }
    static constexpr auto kFields =
        engine::fields<&TimeOfDayPoint::Month, &TimeOfDayPoint::Day, &TimeOfDayPoint::Hour, &TimeOfDayPoint::Minute>();
};

struct TimeOfDayWindow {
    int Value = 0;
    TimeOfDayPoint Start, End; // with its start, without its end; both in one year
    static constexpr auto kFields =
        engine::fields<&TimeOfDayWindow::Value, &TimeOfDayWindow::Start, &TimeOfDayWindow::End>();
};

// On which days of the year the inn is decorated. The first window that fits counts.
struct TimeOfDaySchedule : engine::ConfigAsset<TimeOfDaySchedule> {
    static constexpr auto kPath = "config/time-of-day.json";
    std::vector<TimeOfDayWindow> Windows;

    int ValueAt(const engine::DateTime& moment, int year) const; // 0 outside every window of that year
    static constexpr auto kFields = engine::fields<&TimeOfDaySchedule::Windows>();
};

class ITimeOfDayScheduleService {
  public:
    virtual ~ITimeOfDayScheduleService() = default;
    virtual int CurrentValue() = 0;
};

// The day on which the game was started lasts until it ends.
class TimeOfDayScheduleService : public ITimeOfDayScheduleService {
  public:
    int CurrentValue() override { return TimeOfDaySchedule::instance().ValueAt(startedAt_, engine::Time::now().year); }

  private:
    engine::DateTime startedAt_ = engine::Time::now();
};
