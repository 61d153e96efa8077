// Builds the report of a season.
#pragma once

#include <string>
#include <vector>

#include "Records/SeasonReport.h"

struct NationalTournamentRecord;
struct SeasonRecord;
struct WorldContext;
struct WorldTitle;

namespace SeasonReportBuilder {

struct Season {
    const SeasonRecord& record;
    const SeasonRecord* previous = nullptr;  // none in his first
    const WorldContext& world;
    std::string playerName;
    const NationalTournamentRecord* summer = nullptr;  // what he played before it, with his country
    std::string nextDivision = {};                     // of a season that has just ended
    bool leaves = false;                               // his club, since then
};
// Of a season long past, for the pages that look back.
SeasonReport FromRecord(const Season& season);

// Whoever goes up or down is told where to, while it is news; unless the club does so without him.
void FillVerdict(SeasonReport& report, const SeasonRecord& record, const WorldContext& world,
                 const std::string& nextDivision = {}, bool leaves = false);
std::string NameOf(const TrophyWon& won);
// An award's words, from what it is for.
void TellAward(SeasonReport::Award& award, const SeasonRecord& record, const WorldContext& world);
void FillStats(SeasonReport& report, const SeasonRecord& record, const SeasonRecord* previous);
void FillSummer(SeasonReport::Block& own, const NationalTournamentRecord* summer);
// A pack of names may have been switched on since.
std::string LabelOf(const WorldTitle& title, const WorldContext& world);
std::string WinnerOf(const WorldTitle& title, const WorldContext& world);
void FillWorldBlock(SeasonReport::Block& block, const std::vector<WorldTitle>& titles,
                    const WorldContext& world);

}  // namespace SeasonReportBuilder
