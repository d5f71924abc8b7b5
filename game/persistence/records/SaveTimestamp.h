#pragma once

#include "engine/time/Timers.h"

#include <cstdint>
#include <tuple>

using namespace engine;

// The local date and time of a save.
struct SaveTimestamp {
    int32_t Year = 0, Month = 0, Day = 0, Hour = 0, Minute = 0;

    static SaveTimestamp Now() {
        const DateTime now = Time::now();
        return {now.year, now.month, now.day, now.hour, now.minute};
    }
    DateTime ToDateTime() const { return {Year, Month, Day, Hour, Minute, 0}; }

    static constexpr bool kRaw = true;
    static constexpr auto kMembers = Members{&SaveTimestamp::Year, &SaveTimestamp::Month, &SaveTimestamp::Day,
                                             &SaveTimestamp::Hour, &SaveTimestamp::Minute};
    bool operator==(const SaveTimestamp&) const = default;
};
