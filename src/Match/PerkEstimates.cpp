#include "Match/PerkEstimates.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/PerkService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace PerkPreviewService {

using PerCategorySums = std::array<float, 4>;

float LateEnergy(const BalanceConfig& config) {
    return std::max(0.05f, ReferenceEnergy - config.matchBaseEnergyDrain);
}

const PerkEffect* HeroEffect(const PerkDef& perk) {
    const std::vector<PerkEffect>& effects = perk.effects;
    const auto first = [&](auto test) { return FirstOf(effects, test); };
    const PerkEffect* speaks =
        first([](const PerkEffect& one) { return one.kind == PerkEffectKind::ChanceShare; });
    if (!speaks)
        speaks = first([](const PerkEffect& one) { return one.kind != PerkEffectKind::Ceiling; });
    return speaks ? speaks : first([](const PerkEffect&) { return true; });
}

static bool RaisesChances(const PerkEffect& effect) {
    return effect.kind == PerkEffectKind::ChanceShare || effect.kind == PerkEffectKind::Ceiling;
}

bool IsClass(const PerkDef& perk) {
    return std::any_of(perk.effects.begin(), perk.effects.end(), RaisesChances);
}

std::vector<MomentCategory> ClassCategories(const PerkDef& perk) {
    std::vector<MomentCategory> categories;
    for (const PerkEffect& effect : perk.effects) {
        const bool listed = Contains(categories, effect.category);
        if (RaisesChances(effect) && effect.value > 0 && !listed)
            categories.push_back(effect.category);
    }
    return categories;
}

bool IsOfClass(const MomentTypeDef& moment, const std::vector<MomentCategory>& categories) {
    return !moment.sceneOnly && Contains(categories, moment.category);
}

static PerCategorySums SumsOf(const PerkDef& perk, PerkEffectKind kind) {
    PerCategorySums sums{};
    for (const PerkEffect& effect : perk.effects)
        if (effect.kind == kind) sums[static_cast<size_t>(effect.category)] += effect.value;
    return sums;
}

float PerCategory(const PerkDef& perk, PerkEffectKind kind) {
    const PerCategorySums sums = SumsOf(perk, kind);
    return std::max(0.0f, *std::max_element(sums.begin(), sums.end()));
}

float CategoryWeight(const PositionDef* position, MomentCategory category) {
    if (!position) return 0;
    const float shares[] = {std::max(0.0f, position->attackShare),
                            std::max(0.0f, position->playmakingShare),
                            std::max(0.0f, position->defenseShare), 0};
    const float total = shares[0] + shares[1] + shares[2];
    return total > 0 ? shares[static_cast<size_t>(category)] / total : 0;
}

// Whole moments; those left over go where most of one is missing.
std::array<int, 3> EpisodeSplit(const PositionDef* position, const BalanceConfig& config) {
    const int total = std::max(1, config.decisionMomentsPerMatch);
    std::array<int, 3> counts{};
    std::array<float, 3> missing{};
    int given = 0;
    for (size_t i = 0; i < counts.size(); ++i) {
        const float share =
            CategoryWeight(position, static_cast<MomentCategory>(i)) * static_cast<float>(total);
        counts[i] = static_cast<int>(std::floor(share));
        missing[i] = share - std::floor(share);
        given += counts[i];
    }
    for (; given < total; ++given) {
        const auto most = std::max_element(missing.begin(), missing.end());
        ++counts[static_cast<size_t>(most - missing.begin())];
        *most -= 1;
    }
    return counts;
}

struct Conditions {
    float energy = ReferenceEnergy;
    float extraOpponent = 0;
};

static float ChanceOf(const Reference& hero, const MomentTypeDef& moment, const Conditions& when,
                      const MomentModifiers& mods) {
    return MatchFormula::SuccessChance(moment, hero.position, hero.attributes, when.energy,
                                       hero.config.moraleFullLevel,
                                       hero.opponent + when.extraOpponent, hero.config, mods);
}

// Over the moments that the position meets, of one category or of all.
static float AverageGain(const Reference& hero, std::optional<MomentCategory> only,
                         const Conditions& when, const MomentModifiers& mods) {
    if (hero.attributes.empty() || !hero.position) return 0;
    float sum = 0, count = 0;
    for (const MomentTypeDef& moment : hero.moments) {
        if (!moment.FitsPosition(hero.position->id)) continue;
        if (only ? !IsOfClass(moment, {*only}) : moment.sceneOnly) continue;
        sum += ChanceOf(hero, moment, when, mods) - ChanceOf(hero, moment, when, {});
        ++count;
    }
    return count > 0 ? sum / count : 0;
}

// A mean of categories, by how often the position meets them where that is known.
class CategoryMean {
public:
    void Add(float gain, float weight) {
        weighted += gain * weight;
        weights += weight;
        plain += gain;
        ++count;
    }
    float Value() const {
        if (weights > 0.0001f) return weighted / weights;
        return count > 0 ? plain / count : 0;
    }

private:
    float weighted = 0, weights = 0, plain = 0, count = 0;
};

float ClassGain(const Reference& hero, const PerkDef& perk) {
    if (perk.HasActionScope())
        return MarginalChance(hero, perk,
                              Compare(PlayerState{}, perk, std::span(&perk, 1), hero.config));
    const BalanceConfig& config = hero.config;
    const PerCategorySums shares = SumsOf(perk, PerkEffectKind::ChanceShare);
    const PerCategorySums ceilings = SumsOf(perk, PerkEffectKind::Ceiling);
    const float mostCeiling = std::max(0.0f, config.perkCeilingCap - config.maxSuccessChance);
    CategoryMean mean;
    for (size_t i = 0; i < shares.size(); ++i) {
        if (shares[i] <= 0 && ceilings[i] <= 0) continue;
        const auto category = static_cast<MomentCategory>(i);
        MomentModifiers mods;
        mods.chanceShare = std::min(shares[i], config.perkShareCap);
        mods.ceilingBonus = std::min(ceilings[i], mostCeiling);
        mean.Add(AverageGain(hero, category, {}, mods), CategoryWeight(hero.position, category));
    }
    return mean.Value();
}

float LateGameGain(const Reference& hero, float relief) {
    MomentModifiers mods;
    mods.energyRelief = std::min(relief, hero.config.perkReliefCap);
    return AverageGain(hero, std::nullopt, {LateEnergy(hero.config)}, mods);
}

float UnderdogGain(const Reference& hero, float relief) {
    MomentModifiers mods;
    mods.opponentRelief = std::min(relief, hero.config.perkReliefCap);
    return AverageGain(hero, std::nullopt, {ReferenceEnergy, hero.config.perkUnderdogFullGap},
                       mods);
}

// Slots do not count: a perk on the bench still shows what it would add.
Comparison Compare(const PlayerState& player, const PerkDef& perk,
                   std::span<const PerkDef> perkPool, const BalanceConfig& config) {
    std::vector<PerkDef> pool(perkPool.begin(), perkPool.end());
    const bool known = std::any_of(pool.begin(), pool.end(),
                                   [&](const PerkDef& other) { return other.id == perk.id; });
    if (!known) pool.push_back(perk);

    PlayerState without;
    for (const PerkDef& other : pool)
        if (other.id != perk.id && PerkService::IsActive(player, other))
            without.unlockedPerkIds.push_back(other.id);
    PlayerState with = without;
    with.unlockedPerkIds.push_back(perk.id);
    return {PerkService::Collect(without, pool, config), PerkService::Collect(with, pool, config)};
}

static float ScopedSum(const MatchPerkEffects& effects, PerkEffectKind kind) {
    float sum = 0;
    for (const ScopedPerkEffect& action : effects.Actions())
        if (action.effect.kind == kind) sum += action.effect.value;
    return sum;
}

float Channel(const MatchPerkEffects& effects, const PerkEffect& effect) {
    const auto count = [](int value) { return static_cast<float>(value); };
    switch (effect.kind) {
        case PerkEffectKind::ChanceShare:
            return effects.ShareIn(effect.category) + effects.actionShare;
        case PerkEffectKind::Ceiling:
            return effects.CeilingIn(effect.category);
        case PerkEffectKind::ExtraMoment:
            return count(effects.extraMoments);
        case PerkEffectKind::AssistConversion:
            return effects.assistConversion;
        case PerkEffectKind::InjuryGuard:
            return effects.injuryGuard;
        case PerkEffectKind::EnergyGuard:
            return effects.energyGuard;
        case PerkEffectKind::LateGame:
            return effects.lateGame;
        case PerkEffectKind::ClutchMoment:
            return count(effects.clutchMoments);
        case PerkEffectKind::CounterPress:
            return count(effects.counterPress);
        case PerkEffectKind::Discipline:
            return effects.discipline;
        case PerkEffectKind::ExtraSuppress:
            return effects.actions ? ScopedSum(effects, effect.kind) : effects.extraSuppress;
        case PerkEffectKind::Underdog:
            return effects.underdog;
    }
    return 0;
}

// The modifiers of a moment under the conditions in which the perk works.
static MomentModifiers PreviewModifiers(const MatchPerkEffects& effects,
                                        const MomentTypeDef& moment, PerkEffectKind kind) {
    const MatchPerkEffects own = effects.ForMoment(moment);
    MomentModifiers mods;
    mods.chanceShare = own.ShareIn(moment.category);
    mods.actionShare = own.actionShare;
    mods.ceilingBonus = own.CeilingIn(moment.category);
    if (kind == PerkEffectKind::Underdog) mods.opponentRelief = own.underdog;
    if (kind == PerkEffectKind::LateGame) mods.energyRelief = own.lateGame;
    return mods;
}

static Conditions ConditionsOf(PerkEffectKind kind, const BalanceConfig& config) {
    if (kind == PerkEffectKind::LateGame) return {LateEnergy(config)};
    if (kind == PerkEffectKind::Underdog) return {ReferenceEnergy, config.perkUnderdogFullGap};
    return {};
}

float MarginalChance(const Reference& hero, const PerkDef& perk, const Comparison& sets) {
    const PerkEffect* speaks = HeroEffect(perk);
    if (!speaks || !hero.position) return 0;
    const Conditions when = ConditionsOf(speaks->kind, hero.config);
    const std::vector<MomentCategory> categories = ClassCategories(perk);
    const auto counts = [&](const MomentTypeDef& moment) {
        if (!moment.FitsPosition(hero.position->id) || !perk.AppliesTo(&moment)) return false;
        if (perk.HasActionScope()) return true;
        return categories.empty() ? !moment.sceneOnly : IsOfClass(moment, categories);
    };
    PerCategorySums sums{}, numbers{};
    for (const MomentTypeDef& moment : hero.moments) {
        if (!counts(moment)) continue;
        const auto chance = [&](const MatchPerkEffects& effects) {
            return ChanceOf(hero, moment, when, PreviewModifiers(effects, moment, speaks->kind));
        };
        sums[static_cast<size_t>(moment.category)] += chance(sets.after) - chance(sets.before);
        ++numbers[static_cast<size_t>(moment.category)];
    }
    CategoryMean mean;
    for (size_t i = 0; i < sums.size(); ++i)
        if (numbers[i] > 0)
            mean.Add(sums[i] / numbers[i],
                     CategoryWeight(hero.position, static_cast<MomentCategory>(i)));
    return mean.Value();
}

std::string Percent(float value) {
    return std::to_string(RoundToInt(value * 100));
}
std::string Share(float value) {
    return L::Percent(RoundToInt(value * 100));
}

// Parts of a point have a form of their own.
static std::string PointsWord(double points) {
    const int whole = RoundToInt(points);
    if (std::abs(points - whole) > 0.01) return std::string(L::T("пункта"));
    return Plural::Word(whole, "пункт", "пункта", "пунктов");
}

std::string Points(float gain) {
    const double points = static_cast<double>(gain) * 100;
    if (points < 0.05) return std::string(L::T("почти ноль"));
    const double shown = points < 10 ? RoundToInt(points * 10) / 10.0 : RoundToInt(points);
    return "≈ +" + L::Num(shown, "0.#") + " " + PointsWord(shown);
}

}  // namespace PerkPreviewService
