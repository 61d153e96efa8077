// The time of day, and the time since the game was started.
#pragma once

#include <cstdint>

#include "Platform/Date.h"

namespace Clock {

int64_t UnixTime();  // seconds, UTC
double Seconds();    // real ones since the game began; goes on while it is hidden

struct LocalTime {
    Date date;
    int hour = 0, minute = 0, second = 0;
};
// In the player's time zone.
LocalTime LocalOf(int64_t unixTime);

}  // namespace Clock
