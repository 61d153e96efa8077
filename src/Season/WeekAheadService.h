// What the coming midweek holds.
#pragma once

#include <string>

enum class MidweekAhead { None, Cup, League, TwoCups, CupAndLeague };

namespace WeekAheadService {

MidweekAhead Midweek(bool slotOpen, int cupTies, bool leagueRound);
std::string Note(MidweekAhead midweek, bool weekend = true);  // and whether a match ends the week

}  // namespace WeekAheadService
