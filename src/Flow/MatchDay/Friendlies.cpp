#include "Flow/MatchDay/Friendlies.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Hero/HeroLevel.h"
#include "Hero/TrustService.h"
#include "Match/MatchResult.h"
#include "Match/MatchTask.h"
#include "Platform/Rounding.h"
#include "Season/PreseasonService.h"

namespace GameFlow {

constexpr int kLastFriendly = 1;
constexpr float kTrustFrom = 2;  // an impression that earns the coach's trust

static int IndexNow(const Career& career) {
    return PreseasonService::FriendlyIndex(career.state.offseasonWeeksLeft);
}

static float ImpressionOf(const Career& career, const MatchResult& result) {
    const BalanceConfig& config = career.content.balance;
    PreseasonService::FriendlyMatch match;
    match.rating = result.rating;
    match.pivot = SquadService::RatingPivot(config.ratingStart, PlayerPosition(career));
    if (result.tasks) {
        match.tasksDone = result.tasks->DoneCount();
        match.tasksIssued = result.tasks->Issued();
    }
    return PreseasonService::MatchImpression(match, config);
}

static std::string Shown(float impression) {
    return L::Num(impression, "+0.0;−0.0;0.0");
}

PreseasonService::Impression FriendlyImpression(const Career& career, const MatchResult& result) {
    return PreseasonService::Preview(career.state, ImpressionOf(career, result),
                                     career.content.balance);
}

static void Impress(Career& career, const MatchInPlay& match, const MatchResult& result) {
    const BalanceConfig& config = career.content.balance;
    const float impression = ImpressionOf(career, result);
    const auto seen = PreseasonService::Preview(career.state, impression, config);
    PreseasonService::Record(career.state, IndexNow(career), impression, config);
    career.Tell(LineKind::Match, L::F("Товарищеский матч с клубом «{0}»: {1}:{2}, оценка {3:F1}. "
                                      "Тренер запомнил: впечатление {4}.",
                                      career.World().ClubName(match.opponentId), result.teamScore,
                                      result.opponentScore, result.rating, Shown(seen.added)));
}

WeekEnd EndFriendly(Career& career, const MatchInPlay& match, const MatchResult& result) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    AfterMatch(career, match, result, [&] { Impress(career, match, result); });
    if (IndexNow(career) == kLastFriendly && state.preseasonImpression > kTrustFrom)
        TrustService::Add(state,
                          {.coach = std::clamp(RoundToInt(state.preseasonImpression - 1), 1,
                                               config.friendlyTrustBonusMax)},
                          config);
    return {.playsClubFootball = false};
}

}  // namespace GameFlow
