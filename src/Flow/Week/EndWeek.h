// The end of a week: the world plays on, the hero is paid, trains, rests and heals, and what the
// week brought is told.
#pragma once

#include "Flow/MatchDay/WeekEnd.h"

struct Career;

namespace GameFlow {

// Its caller has told what the week was, and nothing runs after it.
void EndWeek(Career& career, const WeekEnd& end = {});

}  // namespace GameFlow
