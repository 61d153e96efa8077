#include "Flow/Deals/RoleBonusProbe.h"

#include <algorithm>
#include <cmath>

#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusService.h"
#include "Deals/TeamBonusService.h"
#include "Match/MatchResult.h"
#include "Records/Contracts.h"

namespace RoleBonusProbe {

bool On = false;
std::map<std::string, Tally> ByPosition;
std::array<TeamTally, 3> ByTier;

static TeamTally* TeamOf(int tier) {
    return On && tier >= 0 && tier < 3 ? &ByTier[static_cast<size_t>(tier)] : nullptr;
}

void Team(int tier, const MatchResult& result, bool league, bool started) {
    TeamTally* team = TeamOf(tier);
    if (!team || result.minutes < 1) return;
    ++team->apps;
    team->wins += TeamBonusService::Won(result);
    team->starts += started;
    if (!league) return;
    ++team->leagueApps;
    team->leaguePoints += TeamBonusService::Points(result.teamScore, result.opponentScore);
}

void Bench(int tier, bool league) {
    TeamTally* team = TeamOf(tier);
    if (!team) return;
    ++team->bench;
    team->benchLeague += league;
}

template <size_t Size>
static void Bump(Histogram<Size>& histogram, int value) {
    ++histogram[static_cast<size_t>(std::clamp(value, 0, static_cast<int>(Size) - 1))];
}

void Match(const std::string& positionId, const MatchResult& result) {
    if (!On || result.minutes < 1) return;
    Tally& tally = ByPosition[positionId];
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

void Reset() {
    ByPosition.clear();
    ByTier = {};
}

}  // namespace RoleBonusProbe
