// What the club asks of the hero in a season.
#pragma once

#include <string>
#include <vector>

struct Career;
struct MatchResult;

namespace GameFlow {

std::string RollDemandSet(Career& career);  // once a season and a contract, when it is time

// ---- The tasks that something has closed, with what they paid ----
std::string RecordDemandMatch(Career& career, const MatchResult& result);
std::string RecordDemandCupRound(Career& career, int round);
std::string RecordDemandCap(Career& career);  // a match for his country

int LeagueRoundsLeft(const Career& career);              // of his division; 0 without one
std::vector<std::string> ReviewDemands(Career& career);  // in winter
// The season's verdict, for its report; then a new season begins.
void JudgeDemands(Career& career, int leaguePlace, int rankingPlace);

}  // namespace GameFlow
