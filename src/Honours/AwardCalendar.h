// The golden ball is decided when the season ends and handed over in autumn.
#pragma once

#include "Platform/Date.h"

struct CareerState;
struct SeasonRecord;

namespace AwardCalendar {

Date BallonDorDate(int year);  // the last Monday of October
// The season whose golden ball waits to be handed to the hero, or none.
SeasonRecord* Pending(CareerState& career, int today);
// It is his now: the experience that was kept for the day. The second time there is none.
int CompleteCeremony(SeasonRecord& season);
// For two weeks everybody talks of the winner, whoever he is.
bool InTheNews(const SeasonRecord& season, int today);

}  // namespace AwardCalendar
