// Whether the hero played enough for a season's awards. So far only the number that it is measured
// by; the bar itself is still to come.
#pragma once

#include <string_view>

struct LeagueState;

namespace AwardBarService {

int ClubLeagueMatches(const LeagueState& division, std::string_view clubId);  // of the whole season

}  // namespace AwardBarService
