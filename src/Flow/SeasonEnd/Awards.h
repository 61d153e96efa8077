// Who is honoured for a season: the hero, his division and the world.
#pragma once

#include <string>
#include <vector>

#include "Records/Awards.h"
#include "Records/History.h"
#include "Records/Report.h"

struct Career;
struct LeagueState;

// The hero's own prizes are flags of his season's record.
struct SeasonAwards {
    std::vector<AwardCandidate> leagueRace, defenderRace, scorerRace, assistRace;
    std::vector<ReportLine> lines;    // who won what, and by how much he missed it
    std::vector<std::string> others;  // of these, who was better than him
};

namespace GameFlow {

SeasonAwards ResolveAwards(Career& career, const LeagueState& division, SeasonRecord& record);
std::vector<WorldTitle> CollectWorldTitles(const Career& career, const SeasonRecord& record);
// The continental cup that a club plays next season, in a line.
std::string EuroLineFor(const Career& career, const std::string& clubId);

}  // namespace GameFlow
