// The hero's things: homes, cars, people who work for him, family steps and ventures. What they
// cost, what they bring each week, and what goes first when money runs out.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "Data/LifeDefs.h"
#include "Life/LifeChronicle.h"
#include "Life/Things.h"

struct BalanceConfig;
struct CareerState;
struct LifeContext;
struct OriginDef;
struct OwnedItem;
struct PlayerState;

namespace LifestyleService {

using LifeChronicle::When;

// ---- Getting and giving up ----
bool Own(PlayerState& player, const LifestyleItemDef& item, LifestyleOrigin origin, When when);
int64_t BuyPrice(const LifestyleItemDef& item, const OriginDef* origin);
int64_t CurrentPrice(const LifeContext& life, const LifestyleItemDef& item);
// Why he can't buy it now; empty when he can, or owns it.
std::string BlockReason(const LifeContext& life, const LifestyleItemDef& item);
bool CanBuy(const LifeContext& life, const LifestyleItemDef& item);
// Something for the family brings it closer, unless a project of the hero's pays for it.
bool TryBuy(const LifeContext& life, const LifestyleItemDef& item, bool bringsFamilyCloser);
bool TryHire(const LifeContext& life, const LifestyleItemDef& item);
int64_t Sell(const LifeContext& life, const LifestyleItemDef& item);

// ---- Homes and cars: one of each is in use ----
bool SetActive(PlayerState& player, const Pool& pool, const LifestyleItemDef& item);
bool EnsureActive(PlayerState& player, const Pool& pool);
const LifestyleItemDef* BestOwned(const PlayerState& player, const Pool& pool,
                                  LifestyleCategory category);
bool IsIdle(const PlayerState& player, const LifestyleItemDef& item);

// ---- Paths: one branch of steps ----
std::string ChosenBranch(const PlayerState& player, const Pool& pool, LifestyleCategory category);
// A path is given up from its top.
bool HasDeeperStep(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item);
std::string BranchName(const Pool& pool, LifestyleCategory category, std::string_view branch);

// ---- Every week ----
float WeeklyEnergyBonus(const PlayerState& player, const Pool& pool);
float WeeklyMoraleBonus(const PlayerState& player, const Pool& pool);
int WeeklyReputation(const PlayerState& player, const Pool& pool);
float InjuryRiskMultiplier(const PlayerState& player, const Pool& pool);
float InjuryHealBoost(const PlayerState& player, const Pool& pool);
float XpMultiplier(const PlayerState& player, const Pool& pool);
float ScandalShield(const PlayerState& player, const Pool& pool);
int64_t WeeklyUpkeep(const PlayerState& player, const Pool& pool);
int64_t WeeklyOutgo(const PlayerState& player, const Pool& pool, const CareerState& career);

// What his things add to his name.
int Image(const PlayerState& player, const Pool& pool, const BalanceConfig& config);
float ItemImage(const LifestyleItemDef& item, const BalanceConfig& config);

// What gives the same for less; none when nothing does.
const LifestyleItemDef* ComfortAlternative(const Pool& pool, const LifestyleItemDef& item);

struct Sale {
    const LifestyleItemDef* item = nullptr;  // none when there was nothing to give up
    int64_t money = 0;
    bool dismissed = false;  // somebody had to go
};
Sale SellForUpkeep(const LifeContext& life);
// Brings what an older career owns under the rules of today; true when something went.
bool NormalizeOwned(PlayerState& player, const Pool& pool);

// ---- Texts ----
std::string OriginText(const OwnedItem& record);
std::string CategoryName(LifestyleCategory category);

}  // namespace LifestyleService
