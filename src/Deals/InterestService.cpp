#include "Deals/InterestService.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/HeroMarket.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/World.h"

namespace InterestService {

bool BroughtByAgent(const CareerState& career, std::string_view clubId) {
    return std::any_of(career.interest.begin(), career.interest.end(),
                       [&](const auto& club) { return club.clubId == clubId && club.responded; });
}

void ResetForNewClub(CareerState& career) {
    career.interest.clear();
    career.interestDeclined.clear();
}

std::vector<ClubInterest> Sorted(const HeroMarket& hero) {
    std::vector<ClubInterest> sorted(hero.career.interest.begin(), hero.career.interest.end());
    std::stable_sort(sorted.begin(), sorted.end(),
                     [&](const ClubInterest& one, const ClubInterest& other) {
                         return hero.world.Strength(one.clubId) > hero.world.Strength(other.clubId);
                     });
    return sorted;
}

float OfferChance(const ClubInterest& interest, const CareerState& career, bool direct,
                  const BalanceConfig& config) {
    constexpr float kMaxLevel = 100;
    const float level = std::clamp(interest.level / kMaxLevel, 0.0f, 1.0f);
    float chance = level * level * config.interestOfferChanceAtFull;
    if (interest.responded) chance *= AgentService::OfferBoost(career, config);
    if (direct) chance *= std::max(1.0f, config.interestDirectOfferBoost);
    return std::clamp(chance, 0.0f, 1.0f);
}

// ---- A breakout ----

static float AwardReach(const CareerState& career, const BalanceConfig& config) {
    if (career.history.empty()) return 0;
    const SeasonRecord& last = career.history.back();
    const int major = last.ballonDor + last.leaguePlayerOfSeason + last.europeanShoe;
    const int minor = last.goldenBoot + last.assistCrown + last.youngPlayer;
    return static_cast<float>(major) * config.interestBreakoutMajorAward +
           static_cast<float>(minor) * config.interestBreakoutMinorAward;
}

static float FormReach(const PlayerState& player, const BalanceConfig& config) {
    const CareerTotals& season = player.seasonTotals;
    if (season.matches < std::max(1, config.seasonMinMatches)) return 0;
    return config.interestBreakoutPerContribution *
           static_cast<float>(season.goals + season.assists) / static_cast<float>(season.matches);
}

// What is done in a strong league counts: 0 in the weakest of the world, 1 in the strongest.
static float LeagueWeight(const HeroMarket& hero) {
    const LeagueState* own = hero.world.DivisionOfClub(hero.career.clubId);
    if (!own) return 0;
    float weakest = std::numeric_limits<float>::max(), strongest = 0, sum = 0;
    for (const LeagueState& league : hero.world.world->divisions)
        for (const std::string& clubId : league.clubIds) {
            const float strength = hero.world.Strength(clubId);
            weakest = std::min(weakest, strength);
            strongest = std::max(strongest, strength);
            if (&league == own) sum += strength;
        }
    if (strongest - weakest < 0.01f) return 1;
    const float average = sum / static_cast<float>(own->clubIds.size());
    return std::clamp((average - weakest) / (strongest - weakest), 0.0f, 1.0f);
}

float BreakoutReach(const HeroMarket& hero) {
    const float reach = AwardReach(hero.career, hero.config) + FormReach(hero.player, hero.config);
    if (reach <= 0) return 0;
    return std::clamp(reach * LeagueWeight(hero), 0.0f, hero.config.interestBreakoutMax);
}

}  // namespace InterestService
