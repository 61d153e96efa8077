#include "Players/RoleBonusProbe.h"

#include <algorithm>
#include <cmath>

#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusService.h"
#include "Deals/TeamBonusService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Hero.h"
#include "Match/MatchResult.h"
#include "Records/Contracts.h"

// The third of its league in which his club is expected; none without a league.
static int TierOf(const Career& career) {
    const LeagueState* division = GameFlow::PlayerDivision(career);
    return TeamBonusService::Tier(GameFlow::ExpectedPlace(career),
                                  division ? static_cast<int>(division->clubIds.size()) : 0);
}

static void Count(RoleBonusProbe::TeamTally& team, const MatchResult& result, bool league,
                  bool started) {
    ++team.apps;
    team.wins += TeamBonusService::Won(result);
    team.starts += started;
    if (!league) return;
    ++team.leagueApps;
    team.leaguePoints += TeamBonusService::Points(result.teamScore, result.opponentScore);
}

void RoleBonusProbe::Hear(const Career& career, const CareerFact& fact) {
    const bool bench = fact.kind == CareerFact::Kind::Bench;
    const bool played = fact.kind == CareerFact::Kind::Match && fact.result->minutes > 0;
    if (!bench && !played) return;
    if (played) Match(career.hero.positionId, *fact.result);
    const int tier = TierOf(career);
    if (tier < 0 || tier >= static_cast<int>(byTier.size())) return;
    TeamTally& team = byTier[static_cast<size_t>(tier)];
    if (played) return Count(team, *fact.result, fact.league, fact.started);
    ++team.bench;
    team.benchLeague += fact.league;
}

template <size_t Size>
static void Bump(RoleBonusProbe::Histogram<Size>& histogram, int value) {
    ++histogram[static_cast<size_t>(std::clamp(value, 0, static_cast<int>(Size) - 1))];
}

void RoleBonusProbe::Match(const std::string& positionId, const MatchResult& result) {
    Tally& tally = byPosition[positionId];
    ++tally.apps;
    tally.minutes += result.minutes;
    tally.goals += result.playerGoals;
    tally.assists += result.playerAssists;
    for (int value = 1; value <= static_cast<int>(BonusKind::Rating); ++value) {
        const auto kind = static_cast<BonusKind>(value);
        tally.hits[static_cast<size_t>(value)] +=
            RoleBonusService::Hits({kind, 0, RoleBonusCatalog::DefaultThreshold(kind)}, result);
    }
    const MatchAxisTally& axis = result.axis;
    Bump(tally.defense, axis.tackles + axis.interceptions);
    Bump(tally.duels, axis.duels);
    Bump(tally.blocks, axis.blocks);
    Bump(tally.playmaking, axis.playmakingWon);
    Bump(tally.rating, static_cast<int>(std::floor((result.rating - 4) * 2)));
}
