#include "Hero/AgingService.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/Attributes.h"
#include "Data/BalanceConfig.h"
#include "Hero/CareerProgression.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/OriginService.h"
#include "Hero/TrainingService.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Hero.h"

namespace AgingService {

using enum AttributeType;
constexpr AttributeType kPhysical[] = {Pace, Stamina, Jumping, Agility, Strength};
constexpr AttributeType kSkill[] = {Finishing,   ShootingPower, Heading,     Dribbling,
                                    BallControl, Passing,       Vision,      Crossing,
                                    FreeKicks,   Tackling,      Positioning, Interceptions};
constexpr AttributeType kMental[] = {Composure, Leadership};

int Decline(int age, int fromAge, const BalanceConfig& config, Random& random) {
    if (age < fromAge) return 0;
    const float loss =
        config.declinePerYear + config.declineAcceleration * static_cast<float>(age - fromAge);
    const float whole = std::floor(loss);
    const int more = random.Happens(static_cast<double>(loss - whole));
    return std::clamp(static_cast<int>(whole) + more, 0, 5);
}

// The number of attributes that changed.
static int ApplyDelta(PlayerState& player, std::span<const AttributeType> group, int delta) {
    int changed = 0;
    for (AttributeType type : group) {
        int& value = player.attributes[static_cast<size_t>(type)];
        const int next = std::clamp(value + delta, 1, TrainingService::BestAttribute);
        changed += next != value;
        value = next;
    }
    return changed;
}

std::string AgeOneYear(PlayerState& player, const BalanceConfig& config, const OriginDef* origin,
                       Random& random) {
    const int age = ++player.ageYears, offset = OriginService::DeclineAgeOffset(origin);
    const int physical = Decline(age, config.physicalDeclineAge + offset, config, random);
    const int skill = Decline(age, config.skillDeclineAge + offset, config, random);
    const bool weaker = ApplyDelta(player, kPhysical, -physical) > 0;
    const bool clumsier = ApplyDelta(player, kSkill, -skill) > 0;
    const bool wiser = ApplyDelta(player, kMental, age >= config.mentalGrowthAge) > 0;

    std::string news = L::F("Тебе {0}.", Plural::Age(age));
    if (weaker && clumsier)
        news += " " + L::F("Годы берут своё: {0} просели.", L::T("физика и техника"));
    else if (weaker || clumsier)
        news += " " + L::F("Годы берут своё: {0} просела.", L::T(weaker ? "физика" : "техника"));
    if (wiser)
        news += " " + L::T(weaker || clumsier ? "Зато играть головой ты стал лучше."
                                              : "Поле ты теперь читаешь лучше.");
    using CareerProgression::XpAgeMultiplier;
    const bool learnsLess = XpAgeMultiplier(age, config) < XpAgeMultiplier(age - 1, config);
    return Text::Sentences(
        {news,
         learnsLess ? L::T("Возраст уже забирает часть опыта с матчей. Зал этого не заметил — "
                           "неделя в нём стоит ровно столько же, сколько стоила.")
                    : "",
         EnergyTrackService::AgeOneYear(player, config)});
}

bool BeforePeak(const PlayerState& player, const BalanceConfig& config) {
    return player.ageYears < config.physicalDeclineAge;
}
bool CanRetire(const PlayerState& player, const BalanceConfig& config) {
    return !player.retired && player.ageYears >= config.retirementAge;
}
bool MustRetire(const PlayerState& player, const BalanceConfig& config) {
    return !player.retired && player.ageYears >= config.forcedRetirementAge;
}
bool InLastSeason(const PlayerState& player, const BalanceConfig& config) {
    return player.retired || player.ageYears + 1 >= config.forcedRetirementAge;
}
float AgeAppealPenalty(const PlayerState& player, const BalanceConfig& config) {
    return config.appealAgePenalty *
           static_cast<float>(std::max(0, player.ageYears - config.skillDeclineAge));
}
int MaxContractSeasons(const PlayerState& player, const BalanceConfig& config) {
    return std::max(1, std::min(LongestContract, config.forcedRetirementAge - player.ageYears));
}

}  // namespace AgingService
