// What the club asks of the hero in a season.
#pragma once

#include "Records/Report.h"
#include "Records/SeasonReport.h"

struct Career;
struct MatchResult;
namespace DemandService {
struct ClubAhead;
struct SeasonEnd;
}  // namespace DemandService

namespace GameFlow {

// Once a season and a contract, when it is time: what the club asks for, a line each.
ReportLines RollDemandSet(Career& career);

// ---- What closes tasks; he is told of them and of what they paid ----
void RecordDemandGrowth(Career& career);  // he has trained
void RecordDemandMatch(Career& career, const MatchResult& result);
void RecordDemandCupRound(Career& career, int round);
void RecordDemandCap(Career& career);  // a match for his country

int LeagueRoundsLeft(const Career& career);  // of his division; 0 without one
DemandService::ClubAhead AheadOfClub(const Career& career);
ReportLines ReviewDemands(Career& career);  // in winter
// The season's verdict, into its report; then a new season begins.
void JudgeDemands(Career& career, const DemandService::SeasonEnd& season,
                  SeasonReport::Block& block);

}  // namespace GameFlow
