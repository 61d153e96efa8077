// The finals of national tournaments in summer, with the hero or without him, and their awards.
#pragma once

#include <string>

#include "Records/Report.h"
#include "Season/Goals.h"

struct Career;
struct CupState;
struct GreatDay;
namespace CupService {
struct Match;
}

namespace GameFlow {

// At the end of a season: who plays in the summer, and whether he travels.
ReportLines ResolveNationalTournaments(Career& career, int finishedSeason);

// ---- Summer weeks ----
void CatchUpNationFinals(Career& career, int day);
void UpdateTournamentWeek(Career& career);        // whether he has a match in it
CupState* PlayerNationCup(const Career& career);  // that he plays in this week, or none
// The same once all that comes before his match is played.
CupState* PlayFinalsToHisMatch(Career& career);
// Its next match day; how it went for him.
ReportLines AdvanceNationCup(Career& career, CupState& cup);
void MissTournamentMatch(Career& career);  // what his country did without him
// His country's goals come first, as in a shoot-out's score.
std::string ScoreWithoutHim(const Career& career, const std::string& opponentId, Goals goals,
                            const std::string& decided);
GreatDay DayAtFinals(const CupState& cup, const CupService::Match& match, const std::string& home);
// A tournament that is gone from the world is gone for him.
void ForgetLostTournament(Career& career);

// ---- Awards ----
// Decides those of the finals that are over.
void ResolveNationalAwards(Career& career);
void CloseNationalAward(Career& career);

}  // namespace GameFlow
