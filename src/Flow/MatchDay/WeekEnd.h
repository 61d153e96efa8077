// What the last day of a week leaves to its end.
#pragma once

#include <cstdint>

struct WeekEnd {
    int64_t matchBonus = 0, brandBonus = 0;  // before tax
    bool playsClubFootball = true;           // false in the summer and on national duty
    bool nationalTrip = false;
};
