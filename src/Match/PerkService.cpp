#include "Match/PerkService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace PerkService {

using Ids = std::vector<std::string>;

bool IsUnlocked(const PlayerState& player, const PerkDef& perk) {
    return Contains(player.unlockedPerkIds, perk.id);
}

bool IsActive(const PlayerState& player, const PerkDef& perk) {
    return IsUnlocked(player, perk) && !Contains(player.benchedPerkIds, perk.id);
}

int ActiveCount(const PlayerState& player) {
    const Ids& owned = player.unlockedPerkIds;
    return static_cast<int>(std::count_if(owned.begin(), owned.end(), [&](const std::string& id) {
        return !Contains(player.benchedPerkIds, id);
    }));
}

int Slots(int ovr, const BalanceConfig& config) {
    const std::vector<int>& steps = config.perkSlotOvrSteps;
    const auto reached =
        std::count_if(steps.begin(), steps.end(), [&](int step) { return ovr >= step; });
    return std::max(0, config.perkSlotsBase + static_cast<int>(reached));
}

bool Activate(PlayerState& player, const PerkDef& perk, int slots) {
    if (!IsUnlocked(player, perk) || IsActive(player, perk)) return false;
    if (ActiveCount(player) >= slots) return false;
    std::erase(player.benchedPerkIds, perk.id);
    return true;
}

bool Bench(PlayerState& player, const PerkDef& perk) {
    if (!IsActive(player, perk)) return false;
    player.benchedPerkIds.push_back(perk.id);
    return true;
}

void AfterUnlock(PlayerState& player, const PerkDef& perk, int slots) {
    if (ActiveCount(player) > slots) Bench(player, perk);
}

void EnforceSlots(PlayerState& player, int slots) {
    for (const std::string& id : player.unlockedPerkIds) {
        if (ActiveCount(player) <= slots) return;
        if (!Contains(player.benchedPerkIds, id)) player.benchedPerkIds.push_back(id);
    }
}

float CostMultiplier(const PlayerState& player, const BalanceConfig& config) {
    return 1 + static_cast<float>(player.unlockedPerkIds.size()) * config.perkCostGrowthPerUnlocked;
}

int Cost(const PlayerState& player, const PerkDef& perk, const BalanceConfig& config) {
    if (IsUnlocked(player, perk)) return perk.xpCost;
    const float grown = static_cast<float>(perk.xpCost) * CostMultiplier(player, config);
    return std::max(perk.xpCost, RoundToInt(grown));
}

bool CanUnlock(const PlayerState& player, const PerkDef& perk, const BalanceConfig& config) {
    return !IsUnlocked(player, perk) && player.xp >= Cost(player, perk, config);
}

bool TryUnlock(PlayerState& player, const PerkDef& perk, const BalanceConfig& config) {
    if (!CanUnlock(player, perk, config)) return false;
    player.xp -= Cost(player, perk, config);
    player.unlockedPerkIds.push_back(perk.id);
    return true;
}

// An effect of single actions: most of it waits until such an action comes.
static void AddScoped(MatchPerkEffects& sum, const PerkDef& perk, const PerkEffect& effect) {
    if (effect.kind == PerkEffectKind::ExtraMoment) sum.extraMoments += RoundToInt(effect.value);
    if (effect.kind != PerkEffectKind::CounterPress) return;
    sum.counterPress += RoundToInt(effect.value);
    sum.counterPressName = L::T(perk.displayName);
}

static void AddGeneral(MatchPerkEffects& sum, const PerkDef& perk, const PerkEffect& effect) {
    const auto category = static_cast<size_t>(effect.category);
    switch (effect.kind) {
        case PerkEffectKind::ChanceShare:
            sum.chanceShare[category] += effect.value;
            break;
        case PerkEffectKind::Ceiling:
            sum.ceiling[category] += effect.value;
            break;
        case PerkEffectKind::ExtraMoment:
            sum.extraMoments += RoundToInt(effect.value);
            sum.ordinaryExtraMoments += RoundToInt(effect.value);
            break;
        case PerkEffectKind::AssistConversion:
            sum.assistConversion += effect.value;
            break;
        case PerkEffectKind::InjuryGuard:
            sum.injuryGuard += effect.value;
            break;
        case PerkEffectKind::EnergyGuard:
            sum.energyGuard += effect.value;
            break;
        case PerkEffectKind::LateGame:
            sum.lateGame += effect.value;
            break;
        case PerkEffectKind::Underdog:
            sum.underdog += effect.value;
            break;
        case PerkEffectKind::Discipline:
            sum.discipline += effect.value;
            break;
        case PerkEffectKind::ClutchMoment:
            sum.clutchMoments += RoundToInt(effect.value);
            sum.clutchName = L::T(perk.displayName);
            break;
        case PerkEffectKind::CounterPress:
        case PerkEffectKind::ExtraSuppress:
            break;  // only in single actions
    }
}

static void HoldWithinCaps(MatchPerkEffects& sum, const BalanceConfig& config) {
    for (float& share : sum.chanceShare)
        share = std::clamp(share, 0.0f, config.perkShareCap);
    for (float& raise : sum.ceiling)
        raise = std::clamp(raise, 0.0f, sum.actionCeilingCap);
    sum.extraMoments = std::clamp(sum.extraMoments, 0, config.perkExtraMomentCap);
    sum.ordinaryExtraMoments = std::clamp(sum.ordinaryExtraMoments, 0, sum.extraMoments);
    sum.clutchMoments = sum.clutchMoments > 0;
    sum.counterPress = sum.counterPress > 0;
    for (float* relief : {&sum.assistConversion, &sum.injuryGuard, &sum.energyGuard, &sum.lateGame,
                          &sum.underdog, &sum.discipline})
        *relief = std::clamp(*relief, 0.0f, config.perkReliefCap);
}

MatchPerkEffects Collect(const PlayerState& player, std::span<const PerkDef> pool,
                         const BalanceConfig& config) {
    MatchPerkEffects sum;
    sum.actionShareCap = config.perkActionShareCap;
    sum.actionCeilingCap = std::max(0.0f, config.perkCeilingCap - config.maxSuccessChance);
    sum.actionReliefCap = config.perkReliefCap;
    std::vector<ScopedPerkEffect> actions;
    for (const PerkDef& perk : pool) {
        if (!IsActive(player, perk)) continue;
        for (const PerkEffect& effect : perk.effects) {
            if (!perk.HasActionScope()) {
                AddGeneral(sum, perk, effect);
                continue;
            }
            actions.push_back({std::string(L::T(perk.displayName)), perk.momentIds, effect});
            AddScoped(sum, perk, effect);
        }
    }
    HoldWithinCaps(sum, config);
    if (!actions.empty())
        sum.actions = std::make_shared<const std::vector<ScopedPerkEffect>>(std::move(actions));
    return sum;
}

}  // namespace PerkService
