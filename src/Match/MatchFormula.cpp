#include "Match/MatchFormula.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"

static float Clamp01(float value) {
    return std::clamp(value, 0.0f, 1.0f);
}
static float Mix(float from, float to, float share) {
    return from + (to - from) * share;
}

namespace MatchFormula {

SuccessOutcome Outcome(const MomentTypeDef* moment) {
    if (!moment) return SuccessOutcome::Nothing;
    if (moment->isGoalAttempt) return SuccessOutcome::Goal;
    if (moment->category == MomentCategory::Defense) return SuccessOutcome::Defensive;
    return moment->createsChance ? SuccessOutcome::Assist : SuccessOutcome::Nothing;
}

// The weights that the position uses, scaled up to stand for all of them.
template <class Action>  // action(attribute, weight)
static void ForEachWeight(const MomentTypeDef& moment, const PositionDef* position, Action action) {
    const auto used = [&](const AttributeWeight& entry) {
        return !position || position->Uses(entry.attribute);
    };
    float total = 0, usedTotal = 0;
    size_t count = 0;
    for (const AttributeWeight& entry : moment.attributeWeights) {
        total += entry.weight;
        if (!used(entry)) continue;
        usedTotal += entry.weight;
        ++count;
    }
    const bool all = count == moment.attributeWeights.size();
    if (!all && usedTotal <= 0) return;
    const float scale = all ? 1 : total / usedTotal;
    for (const AttributeWeight& entry : moment.attributeWeights)
        if (all || used(entry)) action(entry.attribute, entry.weight * scale);
}

std::vector<AttributeWeight> WeightsFor(const MomentTypeDef& moment, const PositionDef* position) {
    std::vector<AttributeWeight> weights;
    ForEachWeight(moment, position, [&](AttributeType attribute, float weight) {
        weights.push_back({attribute, weight});
    });
    return weights;
}

float EpisodeQuality(const MomentTypeDef& moment, const PositionDef* position,
                     Attributes attributes) {
    float sum = 0, total = 0;
    ForEachWeight(moment, position, [&](AttributeType attribute, float weight) {
        const auto index = static_cast<size_t>(attribute);
        if (weight <= 0 || index >= attributes.size()) return;
        sum += weight * static_cast<float>(attributes[index]);
        total += weight;
    });
    return total > 0 ? sum / total : std::numeric_limits<float>::quiet_NaN();
}

static float QualityOrNeutral(const MomentTypeDef& moment, const PositionDef* position,
                              Attributes attributes, const BalanceConfig& config) {
    const float quality = EpisodeQuality(moment, position, attributes);
    return std::isnan(quality) ? config.attributeNeutral : quality;
}

float AtQuality(const std::vector<float>& values, float quality, const BalanceConfig& config) {
    const std::vector<float>& anchors = config.qualityAnchors;
    const size_t count = std::min(anchors.size(), values.size());
    if (count == 0) return 0;
    if (quality <= anchors[0]) return Clamp01(values[0]);
    for (size_t i = 0; i + 1 < count; ++i) {
        if (quality > anchors[i + 1]) continue;
        const float width = std::max(anchors[i + 1] - anchors[i], 0.0001f);
        return Clamp01(Mix(values[i], values[i + 1], Clamp01((quality - anchors[i]) / width)));
    }
    return Clamp01(values[count - 1]);
}

static bool UsesStrikerCurve(const PositionDef* position, const BalanceConfig& config) {
    const std::vector<std::string>& strikers = config.strikerShotPositions;
    return position && !config.shotFactorStrikerAtAnchors.empty() &&
           Contains(strikers, position->id);
}

float ShotFactor(const MomentTypeDef& moment, const PositionDef* position, Attributes attributes,
                 const BalanceConfig& config) {
    const std::vector<float>& curve = UsesStrikerCurve(position, config)
                                          ? config.shotFactorStrikerAtAnchors
                                          : config.shotFactorAtAnchors;
    return AtQuality(curve, QualityOrNeutral(moment, position, attributes, config), config);
}

float AssistConversion(const MomentTypeDef& moment, const PositionDef* position,
                       Attributes attributes, const BalanceConfig& config) {
    const float quality = QualityOrNeutral(moment, position, attributes, config);
    return AtQuality(config.assistConversionAtAnchors, quality, config) *
           Clamp01(moment.assistReach) * (position ? Clamp01(position->assistReach) : 1);
}

float TypicalAssistConversion(std::span<const MomentTypeDef> pool, const PositionDef* position,
                              Attributes attributes, const BalanceConfig& config) {
    float sum = 0, count = 0;
    for (const MomentTypeDef& moment : pool) {
        if (Outcome(&moment) != SuccessOutcome::Assist) continue;
        if (position && !moment.FitsPosition(position->id)) continue;
        sum += AssistConversion(moment, position, attributes, config);
        ++count;
    }
    return count > 0 ? sum / count
                     : AtQuality(config.assistConversionAtAnchors, config.attributeNeutral, config);
}

float SuccessChance(const MomentTypeDef& moment, const PositionDef* position, Attributes attributes,
                    float energy01, float morale01, float opponentRating,
                    const BalanceConfig& config, const MomentModifiers& mods) {
    float base = moment.baseChance + mods.practised;
    ForEachWeight(moment, position, [&](AttributeType attribute, float weight) {
        const auto index = static_cast<size_t>(attribute);
        if (index >= attributes.size()) return;
        const float above = static_cast<float>(attributes[index]) - config.attributeNeutral;
        base += weight * (config.attributeNeutral + above * config.attributeInfluence) / 100;
    });
    const float opponent =
        moment.opponentWeight * opponentRating / 100 * (1 - Clamp01(mods.opponentRelief));
    const float tired = EnergyPenalty(energy01, config, mods.energyFloorLift);
    float chance = MoraleMultiplier(morale01, config) * (base - opponent) *
                   (1 - tired * (1 - Clamp01(mods.energyRelief))) * (1 - Clamp01(mods.formPenalty));
    if (moment.isGoalAttempt) {
        const float factor = ShotFactor(moment, position, attributes, config);
        chance *= Mix(1, factor, Clamp01(moment.shotCurveShare));
    }
    return ApplyClass(chance, config, mods, moment);
}

float Ceiling(const BalanceConfig& config, const MomentModifiers& mods,
              const MomentTypeDef& moment) {
    const float plain = moment.isGoalAttempt ? config.maxShotChance : config.maxSuccessChance;
    return std::min(plain + std::max(0.0f, mods.ceilingBonus) + mods.practised,
                    config.perkCeilingCap);
}

float ApplyClass(float chance, const BalanceConfig& config, const MomentModifiers& mods,
                 const MomentTypeDef& moment) {
    const float ceiling = Ceiling(config, mods, moment);
    const auto lift = [&](float share, float most) {
        if (share > 0 && chance < ceiling) chance += std::min((ceiling - chance) * share, most);
    };
    lift(mods.chanceShare, config.perkShareMaxGain);
    lift(mods.actionShare, config.perkActionShareMaxGain);
    return chance < config.minSuccessChance ? config.minSuccessChance : std::min(chance, ceiling);
}

bool Roll(float chance, Random& random, const BalanceConfig& config, float ceiling) {
    const double most = static_cast<double>(ceiling > 0 ? ceiling : config.maxSuccessChance);
    const double least = static_cast<double>(config.minSuccessChance);
    const double luck = 2 * random.NextDouble() - 1;
    const double onTheDay =
        static_cast<double>(chance) + static_cast<double>(config.randomVariance) * luck;
    return random.NextDouble() < (onTheDay < least ? least : std::min(onTheDay, most));
}

static float FullMorale(const BalanceConfig& config) {
    return std::clamp(config.moraleFullLevel, 0.01f, 0.99f);
}
static float FullEnergy(const BalanceConfig& config) {
    return std::max(0.01f, config.energyFullLevel);
}

float MoraleMultiplier(float morale01, const BalanceConfig& config) {
    const float morale = Clamp01(morale01), full = FullMorale(config);
    if (morale >= full)
        return Mix(config.moraleFullMultiplier, config.moraleMaxMultiplier,
                   Clamp01((morale - full) / (1 - full)));
    return Mix(config.moraleMinMultiplier, config.moraleFullMultiplier, Clamp01(morale / full));
}

float MoralePenalty(float morale01, const BalanceConfig& config) {
    const float full = std::max(0.01f, config.moraleFullMultiplier);
    return std::max(0.0f, 1 - MoraleMultiplier(morale01, config) / full);
}

bool LowMorale(float morale01, const BalanceConfig& config) {
    constexpr float kFelt = 0.05f;  // chances lost
    return MoralePenalty(morale01, config) >= kFelt;
}

float EnergyMultiplier(float energy01, const BalanceConfig& config, float floorLift) {
    const float fresh = Clamp01(Clamp01(energy01) / FullEnergy(config));
    const float floor = Clamp01(std::max(0.0f, floorLift) + config.energyFloorMultiplier);
    return Mix(floor, 1, fresh);
}

float EnergyPenalty(float energy01, const BalanceConfig& config, float floorLift) {
    return 1 - EnergyMultiplier(energy01, config, floorLift);
}

bool LowEnergy(float energy01, const BalanceConfig& config) {
    constexpr float kFelt = 0.1f;  // chances lost
    return EnergyPenalty(energy01, config) >= kFelt;
}

// How many quarters of the full level are missing, a started one included.
static size_t StepOf(float value, float full) {
    constexpr float kSteps[] = {1, 0.75f, 0.5f, 0.25f};
    size_t step = 0;
    while (step < std::size(kSteps) && value < kSteps[step] * full)
        ++step;
    return step;
}

std::string MoraleStateName(float morale01, const BalanceConfig& config) {
    static constexpr const char* kNames[] = {"в настроении", "не на пике", "не в духе", "подавлен",
                                             "руки опустились"};
    return std::string(L::T(kNames[StepOf(morale01, FullMorale(config))]));
}

Tiredness TirednessOf(float energy01, const BalanceConfig& config) {
    const auto step = static_cast<Tiredness>(StepOf(energy01, FullEnergy(config)));
    // Nobody is told that he needs a rest and is fine.
    return LowEnergy(energy01, config) ? std::max(step, Tiredness::Tired) : step;
}

std::string EnergyStateName(float energy01, const BalanceConfig& config) {
    static constexpr const char* kNames[] = {"свежий", "в порядке", "устал", "тяжёлые ноги",
                                             "выжат"};
    return std::string(L::T(kNames[static_cast<size_t>(TirednessOf(energy01, config))]));
}

std::string MoraleNote(float morale01, const BalanceConfig& config) {
    const std::string head =
        L::F("Настрой {0:P0} · {1}", morale01, MoraleStateName(morale01, config));
    const float penalty = MoralePenalty(morale01, config);
    if (penalty < Noticeable) return L::F("{0} — на игре не сказывается.", head);
    return L::F("{0} — шансы в моментах ниже на {1:P0}.", head, penalty);
}

std::string EnergyNote(float energy01, const BalanceConfig& config) {
    const std::string head =
        L::F("Энергия {0:P0} · {1}", energy01, EnergyStateName(energy01, config));
    const float penalty = EnergyPenalty(energy01, config);
    if (penalty < Noticeable) return L::F("{0} — играешь в полную силу.", head);
    return L::F("{0} — шансы в моментах ниже на {1:P0}.", head, penalty);
}

float Payoff(const MomentTypeDef& moment, const BalanceConfig& config, const PositionDef* position,
             Attributes attributes) {
    switch (Outcome(&moment)) {
        case SuccessOutcome::Goal:
            return 1;
        case SuccessOutcome::Assist:
            return AssistConversion(moment, position, attributes, config);
        case SuccessOutcome::Defensive:
            return config.defenseSuppressChance * config.backgroundGoalBase +
                   (moment.createsChance ? config.counterAttackGoalChance : 0);
        default:
            return 0;
    }
}

static float SuccessBonus(const MomentTypeDef& moment, const BalanceConfig& config,
                          const PositionDef* position, Attributes attributes) {
    switch (Outcome(&moment)) {
        case SuccessOutcome::Goal:
            return config.ratingGoalBonus;
        case SuccessOutcome::Assist:
            return AssistConversion(moment, position, attributes, config) *
                   config.ratingAssistBonus;
        case SuccessOutcome::Defensive:
            return moment.createsChance
                       ? config.counterAttackGoalChance * config.ratingCounterGoalBonus
                       : 0;
        default:
            return 0;
    }
}

float RatingValue(const MomentTypeDef& moment, float chance, const BalanceConfig& config,
                  const PositionDef* position, Attributes attributes) {
    const float won = SuccessBonus(moment, config, position, attributes) + moment.ratingOnSuccess;
    return won * chance + (1 - chance) * FailRating(moment, chance, config);
}

float FailRating(const MomentTypeDef& moment, float chance, const BalanceConfig& config) {
    if (moment.isGoalAttempt) return config.ratingShotMissValue;
    const float sure = Clamp01(chance / std::max(0.01f, config.ratingRiskFullPenaltyChance));
    return moment.ratingOnFail * Mix(Clamp01(config.ratingRiskMinPenaltyShare), 1, sure);
}

Stance StanceAt(int minute, int scoreDiff, const BalanceConfig& config) {
    if (scoreDiff == 0 || minute < config.situationalFromMinute) return Stance::None;
    return scoreDiff < 0 ? Stance::Chasing : Stance::Protecting;
}

bool IsCalm(const MomentTypeDef* moment) {
    if (!moment || moment->isGoalAttempt || moment->createsChance) return false;
    if (moment->category == MomentCategory::Situational)
        return moment->KnownAs() == "kill_time" || moment->KnownAs() == "calm_the_game";
    return moment->category != MomentCategory::Defense;
}

float ContextRating(const MomentTypeDef& moment, Stance stance, const BalanceConfig& config) {
    if (stance == Stance::None || !IsCalm(&moment)) return 0;
    return stance == Stance::Chasing ? -config.ratingContextSwing : config.ratingContextSwing;
}

std::string_view ContextNote(const MomentTypeDef* moment, Stance stance) {
    if (!moment || stance == Stance::None) return {};
    const bool chasing = stance == Stance::Chasing;
    if (IsCalm(moment))
        return chasing ? L::T("При отставании это потеря времени") : L::T("Держит счёт");
    const bool forward = moment->isGoalAttempt || moment->createsChance;
    return chasing && forward ? L::T("Сейчас нужен риск") : std::string_view();
}

static std::string Describe(AttributeType attribute, Attributes attributes) {
    const auto index = static_cast<size_t>(attribute);
    const int value = index < attributes.size() ? attributes[index] : 0;
    return AttributeNames::Ru(attribute) + " " + std::to_string(value);
}

std::string SkillHint(const MomentTypeDef& moment, const PositionDef* position,
                      Attributes attributes) {
    std::vector<AttributeWeight> weights = WeightsFor(moment, position);
    std::erase_if(weights, [](const AttributeWeight& entry) { return entry.weight <= 0; });
    if (weights.empty() || attributes.empty()) return {};
    std::stable_sort(weights.begin(), weights.end(),
                     [](const auto& a, const auto& b) { return a.weight > b.weight; });
    std::string hint = Describe(weights[0].attribute, attributes);
    if (weights.size() > 1) hint += " · " + Describe(weights[1].attribute, attributes);
    return hint;
}

ChanceRead ReadChance(float chance, bool isShot) {
    struct Step {
        float below;
        ChanceTone tone;
        const char* word;
    };
    using enum ChanceTone;
    static constexpr Step kActions[] = {{0.2f, Hard, "Почти безнадёжно"},
                                        {0.35f, Hard, "Сложный момент"},
                                        {0.5f, Open, "Рискованно"},
                                        {0.65f, Fair, "Хорошая позиция"},
                                        {0.8f, Sure, "Отличный шанс"}};
    static constexpr Step kShots[] = {{0.12f, Hard, "Трудный удар"},
                                      {0.22f, Hard, "Сложный момент"},
                                      {0.35f, Open, "Есть шанс"},
                                      {0.55f, Fair, "Хорошая позиция"},
                                      {0.75f, Sure, "Отличный шанс"}};
    for (const Step& step : isShot ? kShots : kActions)
        if (chance < step.below) return {step.tone, L::T(step.word)};
    return {Sure, L::T("Лучше не будет")};
}

}  // namespace MatchFormula

namespace MatchEpisodes {

float Share(int enterMinute) {
    return Clamp01(static_cast<float>(90 - std::max(0, enterMinute)) / 90);
}

// From two fewer to two more than the mean.
static int Noise(const BalanceConfig& config, Random& random) {
    const std::vector<float>& weights = config.matchEpisodeNoise;
    if (weights.size() != 5) return 0;
    const double roll = random.NextDouble();
    double sum = 0;
    for (int i = 0; i < 5; ++i) {
        sum += static_cast<double>(weights[static_cast<size_t>(i)]);
        if (roll < sum) return i - 2;
    }
    return 2;
}

static int SmallNoise(Random& random) {
    const double roll = random.NextDouble();
    if (roll < 0.25) return -1;
    return roll < 0.75 ? 0 : 1;
}

int Roll(float mean, float playedShare, const BalanceConfig& config, Random& random) {
    const float share = Clamp01(playedShare);
    const float expected = std::max(0.0f, mean) * share;
    int count = static_cast<int>(std::floor(expected));
    const float rest = expected - std::floor(expected);
    if (rest > 0 && random.Happens(rest)) ++count;
    if (share >= 0.999f) {
        const int least = std::max(1, config.matchEpisodesMin);
        count += Noise(config, random);
        return std::clamp(count, least, std::max(least, config.matchEpisodesMax));
    }
    if (expected >= 2) count += SmallNoise(random);
    const float most = std::ceil(share * static_cast<float>(config.matchEpisodesMax));
    return std::clamp(count, 1, std::max(1, static_cast<int>(most)));
}

}  // namespace MatchEpisodes
