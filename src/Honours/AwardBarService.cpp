#include "Honours/AwardBarService.h"

#include <algorithm>

#include "Records/League.h"

int AwardBarService::ClubLeagueMatches(const LeagueState& division, std::string_view clubId) {
    return static_cast<int>(
        std::count_if(division.fixtures.begin(), division.fixtures.end(),
                      [&](const Fixture& fixture) { return fixture.Involves(clubId); }));
}
