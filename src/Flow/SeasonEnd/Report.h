// The report of a finished season: it waits until the player has closed it.
#pragma once

#include <string_view>

#include "Honours/SeasonReport.h"
#include "Records/Report.h"

class Retelling;
struct Career;
struct LeagueState;
struct SeasonRecord;

namespace GameFlow {

void LeaveCeremony(Career& career);  // he has seen what he was given, or had enough of it
void CloseSeasonReport(Career& career);
// The language has changed: it is told anew from the records, and the rest from what was told.
void RetellSeasonReport(Career& career, Retelling& retelling);
// Of any season, long past; of the last one with where his club plays next.
SeasonReport ReportOfSeason(Career& career, const SeasonRecord& season,
                            const std::string& nextDivision = {});

// The report while the season is being closed: its blocks stand open in their order.
SeasonReport& OpenSeasonReport(Career& career, const LeagueState& division,
                               const SeasonRecord& record);
SeasonReport& ReportDraft(Career& career);
SeasonReport::Block& BlockOf(Career& career, ReportBlock kind);
// A line of the week's report and of the season's.
void TellSeason(Career& career, ReportBlock block, std::string_view text);
void TellSeason(Career& career, ReportBlock block, const ReportLines& lines);
void FinishSeasonReport(Career& career);  // without the blocks that stayed empty

}  // namespace GameFlow
