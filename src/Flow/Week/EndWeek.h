// The end of a week: the world plays on, the hero is paid, trains, rests and heals, and what the
// week brought is told.
#pragma once

#include <cstdint>

struct Career;

namespace GameFlow {

struct WeekEnd {
    int64_t matchBonus = 0, brandBonus = 0;  // before tax
    bool playsClubFootball = true;           // false in the summer and on national duty
    bool nationalTrip = false;
};
// The last step of whatever closes a week: its caller has told what the week was, and nothing runs
// after it.
void EndWeek(Career& career, const WeekEnd& end = {});
// A week that the hero spends injured, or in the summer.
void SkipWeek(Career& career);

}  // namespace GameFlow
