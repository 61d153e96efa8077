// Who is honoured for a season: the hero, his division and the world.
#pragma once

#include <string>
#include <vector>

#include "Records/Awards.h"
#include "Records/History.h"

struct Career;
struct LeagueState;

// The hero's own prizes are flags of his season's record.
struct SeasonAwards {
    std::vector<AwardCandidate> leagueRace, defenderRace, scorerRace, assistRace;
    std::vector<std::string> lines;  // of them all, for the week's report
};

namespace GameFlow {

SeasonAwards ResolveAwards(Career& career, const LeagueState& division, SeasonRecord& record);
std::vector<WorldTitle> CollectWorldTitles(const Career& career, const SeasonRecord& record);
bool WonCup(const Career& career, const std::string& clubId, const std::string& cupId);
std::string WonContinentalCupId(const Career& career, const std::string& clubId);
// The continental cup that a club plays next season, in a line.
std::string EuroLineFor(const Career& career, const std::string& clubId);

}  // namespace GameFlow
