#include "Honours/AwardBarService.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Hero/CareerProgression.h"
#include "Honours/SeasonScoreService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"
#include "Records/League.h"
#include "Records/Players.h"
#include "World/ScorerService.h"

namespace AwardBarService {

int ClubLeagueMatches(const LeagueState& division, std::string_view clubId) {
    return static_cast<int>(
        std::count_if(division.fixtures.begin(), division.fixtures.end(),
                      [&](const Fixture& fixture) { return fixture.Involves(clubId); }));
}

int MatchesNeeded(int clubMatches, const BalanceConfig& config) {
    constexpr float kRoundingSlack = 0.0001f;
    const float share = std::clamp(config.awardMinLeagueShare, 0.0f, 1.0f);
    return static_cast<int>(std::ceil(share * static_cast<float>(clubMatches) - kRoundingSlack));
}

bool PlayedEnough(int matches, int clubMatches, const BalanceConfig& config) {
    return clubMatches > 0 && matches >= MatchesNeeded(clubMatches, config);
}

bool LedButBenched(WorldState& world, const LeagueState& division, const PlayerState& hero) {
    const auto scorers = ScorerService::TopScorers(world, division, 1);
    const auto assistants = ScorerService::TopAssists(world, division, 1);
    const CareerTotals totals = hero.LeagueTotals();
    return totals.goals > (scorers.empty() ? 0 : scorers[0]->goals) ||
           totals.assists > (assistants.empty() ? 0 : assistants[0]->assists);
}

// ---- Experience ----

int LeagueAwardXp(int base, int prestige) {
    constexpr int kGreatest = 5;
    return RoundToInt(static_cast<float>(base) * SeasonScoreService::LeagueWeight(prestige) /
                      SeasonScoreService::LeagueWeight(kGreatest));
}

int SeasonTeamXp(int leagueAwardXp, const BalanceConfig& config) {
    return RoundToInt(std::clamp(config.xpSeasonTeamShare, 0.0f, 1.0f) *
                      static_cast<float>(leagueAwardXp));
}

int AgedTrophyXp(int xp, int age, const BalanceConfig& config) {
    if (config.xpTrophySeasonCap > 0) xp = std::min(xp, config.xpTrophySeasonCap);
    return RoundToInt(static_cast<float>(xp) *
                      std::min(1.0f, CareerProgression::XpAgeMultiplier(age, config)));
}

}  // namespace AwardBarService
