// What time it is: on the player's wall, and since the game began.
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
// As the clock on the player's wall showed it.
LocalTime LocalOf(int64_t unixTime);

}  // namespace Clock
