// Builds the report of a season.
#pragma once

#include <string>
#include <vector>

#include "Records/SeasonReport.h"

struct SeasonRecord;
struct WorldContext;
struct WorldTitle;

namespace SeasonReportBuilder {

struct Season {
    const SeasonRecord& record;
    const SeasonRecord* previous = nullptr;  // none in his first
    const WorldContext& world;
    std::string playerName;
};
// Of a season long past, for the pages that look back.
SeasonReport FromRecord(const Season& season);

void FillVerdict(SeasonReport& report, const SeasonRecord& record, const std::string& division);
void FillStats(SeasonReport& report, const SeasonRecord& record, const SeasonRecord* previous);
void FillSeasonTeam(SeasonReport& report, const std::vector<AwardCandidate>& team,
                    const WorldContext& world);
void FillWorldBlock(SeasonReport::Block& block, const std::vector<WorldTitle>& titles);

}  // namespace SeasonReportBuilder
