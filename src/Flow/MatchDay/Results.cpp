#include "Flow/MatchDay/Results.h"

#include "Core/L.h"
#include "Match/MatchResult.h"
#include "Records/League.h"
#include "Season/LeagueService.h"

namespace GameFlow {

std::string OutcomeWord(const MatchResult& result) {
    return L::T(result.outcome == MatchOutcome::Win    ? "Победа"
                : result.outcome == MatchOutcome::Draw ? "Ничья"
                                                       : "Поражение");
}

std::string ScoreLine(const MatchResult& result) {
    return L::F("{0} {1}:{2}, рейтинг {3:F1}, +{4} XP", OutcomeWord(result), result.teamScore,
                result.opponentScore, result.rating, result.xp);
}

CupService::PlayedMatch LegOf(const MatchResult& result) {
    CupService::PlayedMatch played{result.teamScore, result.opponentScore, result.extraTime};
    if (result.penalties) {
        played.clubPenalties = result.penaltiesFor;
        played.opponentPenalties = result.penaltiesAgainst;
    }
    return played;
}

void BookFixture(LeagueState& table, Fixture& fixture, const std::string& sideId,
                 const MatchResult& result) {
    const int own = result.teamScore, theirs = result.opponentScore;
    const bool home = fixture.homeId == sideId;
    LeagueService::ApplyResult(table, fixture, home ? own : theirs, home ? theirs : own);
}

}  // namespace GameFlow
