#include "Hero/ReputationService.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "Data/BalanceConfig.h"
#include "Hero/TrustService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"
#include "Records/History.h"

namespace ReputationService {

static float AtLeastNothing(int value) {
    return static_cast<float>(std::max(0, value));
}

void Add(PlayerState& player, int by) {
    player.reputation = std::max(0, player.reputation + by);
}

// ---- What he deserves ----

float DivisionFactor(int divisionTier, const BalanceConfig& config) {
    if (divisionTier < 1) return 1;
    return divisionTier == 1 ? config.fameSecondDivision : config.fameThirdDivision;
}

float AgeFade(int age, const BalanceConfig& config) {
    const float years = AtLeastNothing(age - config.fameAgeFadeFrom);
    return std::max(config.fameAgeFadeMin, 1 - config.fameAgeFadePerYear * years);
}

static float Pitch(const FameContext& context, const BalanceConfig& config) {
    const float starts = std::clamp(context.startShare, 0.0f, 1.0f);
    const float fameClass = config.fameOvrScale *
                            AtLeastNothing(context.ovr - config.fameOvrFloor) *
                            (config.fameBenchShare + starts * (1 - config.fameBenchShare));
    using enum TrustService::FansLove;
    const TrustService::FansLove fans = TrustService::LoveOf(context.fanTrust);
    const float love = fans == Adored      ? config.fameFanLoveHigh
                       : fans == OnHisSide ? config.fameFanLove
                                           : 0;
    return fameClass +
           config.fameContributionScale * std::max(0.0f, context.contributionsPerMatch) +
           (context.captain ? config.fameCaptainBonus : 0) + love;
}

static float Stage(const FameContext& context, const BalanceConfig& config) {
    return config.fameStageBase +
           DivisionFactor(context.divisionTier, config) * config.fameStagePerPrestige *
               AtLeastNothing(context.countryPrestige - 1) +
           config.fameStagePerClub * std::max(0.0f, context.clubStrength - config.fameClubPivot) +
           (context.continental ? config.fameStageContinental : 0);
}

int Target(const FameContext& context, const BalanceConfig& config) {
    const float fame = AgeFade(context.ageYears, config) * Pitch(context, config) *
                       Stage(context, config) * (context.originGain > 0 ? context.originGain : 1);
    const float flat = (context.nationalCalledUp ? config.fameNational : 0) +
                       AtLeastNothing(context.legacy) + AtLeastNothing(context.image);
    return std::max(0, RoundToInt(fame + flat));
}

void SetToTarget(PlayerState& player, const FameContext& context, const BalanceConfig& config) {
    player.reputation = Target(context, config);
}

int Step(int current, int target, const BalanceConfig& config) {
    current = std::max(0, current);
    const int distance = std::max(0, target) - current;
    if (distance == 0) return current;
    const float rate = distance > 0 ? config.fameRiseRate : config.fameFallRate;
    int step = RoundToInt(rate * static_cast<float>(distance));
    if (step == 0) step = distance > 0 ? 1 : -1;
    return std::max(0, current + (std::abs(distance) < std::abs(step) ? distance : step));
}

void Weekly(PlayerState& player, const FameContext& context, const BalanceConfig& config) {
    player.reputation = Step(player.reputation, Target(context, config), config);
    player.peakReputation = std::max(player.peakReputation, player.reputation);
}

// ---- Honours of the past ----

int DecayLegacy(int legacy, const BalanceConfig& config) {
    return static_cast<int>(std::floor((1 - config.fameLegacyDecay) * AtLeastNothing(legacy)));
}

static int HonoursOf(const SeasonRecord& season, const BalanceConfig& config) {
    const std::pair<bool, int> honours[] = {
        {season.champion, config.reputationTitleBonus},
        {season.promoted, config.reputationPromotionBonus},
        {season.goldenBoot, config.reputationGoldenBootBonus},
        {season.assistCrown, config.reputationAssistCrownBonus},
        {season.ballonDor, config.reputationBallonDorBonus},
        {season.leaguePlayerOfSeason, config.reputationPlayerOfSeasonBonus},
        {season.youngPlayer, config.reputationYoungPlayerBonus},
        {season.europeanShoe, config.reputationEuropeanShoeBonus},
        {season.teamOfSeason, config.reputationSeasonTeamBonus}};
    int sum = 0;
    for (const auto& [won, bonus] : honours)
        sum += won ? bonus : 0;
    return sum;
}

int LegacyFromHistory(const std::vector<const SeasonRecord*>& history, int season,
                      const BalanceConfig& config) {
    float legacy = 0;
    for (const SeasonRecord* record : history) {
        const float years = AtLeastNothing(season - record->season);
        legacy += static_cast<float>(HonoursOf(*record, config)) *
                  std::pow(1 - config.fameLegacyDecay, years);
    }
    return std::max(0, RoundToInt(legacy));
}

int FameStep(int reputation) {
    constexpr int kSteps[] = {150, 400, 800};
    return static_cast<int>(std::count_if(std::begin(kSteps), std::end(kSteps),
                                          [=](int step) { return reputation >= step; }));
}

}  // namespace ReputationService
