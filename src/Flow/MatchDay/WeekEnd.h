// What the end of a week has to know of its last day.
#pragma once

#include <cstdint>

struct WeekEnd {
    int64_t matchBonus = 0, brandBonus = 0;  // before tax
    bool playsClubFootball = true;           // false in the summer and on national duty
    bool nationalTrip = false;
};
