// The hero's perks: he owns many, but only some play. Buying them, choosing those that play, and
// what they add up to in a match.
#pragma once

#include <span>

#include "Match/MatchPerkEffects.h"

struct BalanceConfig;
struct PlayerState;

namespace PerkService {

bool IsUnlocked(const PlayerState& player, const PerkDef& perk);
bool IsActive(const PlayerState& player, const PerkDef& perk);
int ActiveCount(const PlayerState& player);
int Slots(int ovr, const BalanceConfig& config);

// False when it is not possible; nothing has changed then.
bool Activate(PlayerState& player, const PerkDef& perk, int slots);
bool Bench(PlayerState& player, const PerkDef& perk);
// A new perk without a free slot starts on the bench.
void AfterUnlock(PlayerState& player, const PerkDef& perk, int slots);
// Benches the oldest perks when the slots have become fewer.
void EnforceSlots(PlayerState& player, int slots);

float CostMultiplier(const PlayerState& player, const BalanceConfig& config);
int Cost(const PlayerState& player, const PerkDef& perk, const BalanceConfig& config);
bool CanUnlock(const PlayerState& player, const PerkDef& perk, const BalanceConfig& config);
bool TryUnlock(PlayerState& player, const PerkDef& perk, const BalanceConfig& config);

MatchPerkEffects Collect(const PlayerState& player, std::span<const PerkDef> pool,
                         const BalanceConfig& config);

}  // namespace PerkService
