#include "game/inn/TimeOfDaySchedule.h"

int TimeOfDaySchedule::ValueAt(const engine::DateTime& moment, int year) const {
    const auto window = std::ranges::find_if(Windows, [&](const TimeOfDayWindow& window) {
        return window.Start.In(year) <= moment && moment < window.End.In(year);
    });
    return window == Windows.end() ? 0 : window->Value;
}
