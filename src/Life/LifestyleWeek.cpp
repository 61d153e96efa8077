// What the hero's things do for him every week, and what they cost.
#include <algorithm>
#include <tuple>

#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Life/HomeService.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/StaffService.h"
#include "Platform/Log.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifestyleService {

// Of homes and cars the one in use counts, of people the best in each role, of the rest all.
static bool Counts(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item) {
    if (LifestyleKinds::IsPossession(item.category)) return Record(player, item.id)->active;
    if (!LifestyleKinds::IsStaff(item.category)) return true;
    return StaffService::Hired(player, pool, item.category, StaffService::RoleOf(item)) == &item;
}

template <class Value>
static float Sum(const PlayerState& player, const Pool& pool, Value LifestyleItemDef::*effect) {
    float sum = 0;
    for (const OwnedItem& owned : player.ownedLifestyle) {
        const LifestyleItemDef* item = Find(pool, owned.id);
        if (item && item->*effect != 0 && Counts(player, pool, *item))
            sum += static_cast<float>(item->*effect);
    }
    return sum;
}

float WeeklyEnergyBonus(const PlayerState& player, const Pool& pool) {
    return Sum(player, pool, &LifestyleItemDef::weeklyEnergyBonus);
}
float WeeklyMoraleBonus(const PlayerState& player, const Pool& pool) {
    return Sum(player, pool, &LifestyleItemDef::weeklyMoraleBonus);
}
int WeeklyReputation(const PlayerState& player, const Pool& pool) {
    return RoundToInt(Sum(player, pool, &LifestyleItemDef::weeklyReputation));
}
float InjuryRiskMultiplier(const PlayerState& player, const Pool& pool) {
    return std::clamp(1 - Sum(player, pool, &LifestyleItemDef::injuryRiskCut), 0.5f, 1.0f);
}
float InjuryHealBoost(const PlayerState& player, const Pool& pool) {
    return std::clamp(Sum(player, pool, &LifestyleItemDef::injuryHealBoost), 0.0f, 0.6f);
}
float XpMultiplier(const PlayerState& player, const Pool& pool) {
    return 1 + std::clamp(Sum(player, pool, &LifestyleItemDef::xpBonus), 0.0f, 0.2f);
}
float ScandalShield(const PlayerState& player, const Pool& pool) {
    return std::clamp(1 - Sum(player, pool, &LifestyleItemDef::scandalShield), 0.4f, 1.0f);
}

// What stands idle costs as much.
int64_t WeeklyUpkeep(const PlayerState& player, const Pool& pool) {
    int64_t upkeep = 0;
    for (const OwnedItem& owned : player.ownedLifestyle)
        if (const LifestyleItemDef* item = Find(pool, owned.id)) upkeep += item->weeklyUpkeep;
    return upkeep;
}

int64_t WeeklyOutgo(const PlayerState& player, const Pool& pool, const CareerState& career) {
    const int64_t trainer = career.personalCoach ? career.personalCoach->wagePerWeek : 0;
    return WeeklyUpkeep(player, pool) + trainer + HomeService::WeeklyUpkeep(player);
}

int Image(const PlayerState& player, const Pool& pool, const BalanceConfig& config) {
    float bought = 0;
    for (const OwnedItem& owned : player.ownedLifestyle)
        if (const LifestyleItemDef* item = Find(pool, owned.id);
            item && owned.origin == LifestyleOrigin::Bought)
            bought += std::max(0, item->reputationOnPurchase);
    const auto weekly = static_cast<float>(WeeklyReputation(player, pool));
    return std::max(
        0, RoundToInt(config.fameImageShare * (bought + config.fameWeeklyImageScale * weekly)));
}

float ItemImage(const LifestyleItemDef& item, const BalanceConfig& config) {
    return config.fameImageShare *
           (config.fameWeeklyImageScale * std::max(0, item.weeklyReputation) +
            std::max(0, item.reputationOnPurchase));
}

const LifestyleItemDef* ComfortAlternative(const Pool& pool, const LifestyleItemDef& item) {
    if (!LifestyleKinds::IsPossession(item.category)) return nullptr;
    const LifestyleItemDef* best = nullptr;
    for (const LifestyleItemDef& other : pool) {
        const bool asGood = &other != &item && other.category == item.category &&
                            other.price <= item.price && other.weeklyUpkeep < item.weeklyUpkeep &&
                            other.minReputation <= item.minReputation &&
                            other.weeklyEnergyBonus >= item.weeklyEnergyBonus &&
                            other.weeklyMoraleBonus >= item.weeklyMoraleBonus;
        if (asGood && (!best || std::tie(other.weeklyUpkeep, other.price) <
                                    std::tie(best->weeklyUpkeep, best->price)))
            best = &other;
    }
    return best;
}

// ---- When money runs out ----

// What stands idle goes first, then people, then what he lives with.
static int UpkeepRank(const PlayerState& player, const LifestyleItemDef& item) {
    if (IsIdle(player, item)) return 0;
    return LifestyleKinds::IsStaff(item.category) ? 1 : 2;
}

static bool HoldsUpOthers(const PlayerState& player, const Pool& pool,
                          const LifestyleItemDef& item) {
    return !item.branch.empty() && HasDeeperStep(player, pool, item);
}

Sale SellForUpkeep(const LifeContext& life) {
    PlayerState& player = life.player;
    const LifestyleItemDef* chosen = nullptr;
    for (const LifestyleItemDef& item : life.pool) {
        if (item.weeklyUpkeep < 1 || !IsOwned(player, item) ||
            HoldsUpOthers(player, life.pool, item))
            continue;
        const int rank = UpkeepRank(player, item);
        const int best = chosen ? UpkeepRank(player, *chosen) : 3;
        if (rank < best || (rank == best && item.weeklyUpkeep > chosen->weeklyUpkeep))
            chosen = &item;
    }
    if (!chosen) return {};
    if (!LifestyleKinds::IsStaff(chosen->category)) return {chosen, Sell(life, *chosen), false};
    StaffService::Dismiss(player, *chosen, LifeChronicle::Now(life.career), true);
    return {chosen, 0, true};
}

// ---- Older careers ----

namespace {

struct Branch {
    std::string name;
    int items = 0, deepest = 0;
};

// The branch that he went farthest on; the others are taken back.
std::vector<const LifestyleItemDef*> OffTheirPath(const PlayerState& player, const Pool& pool,
                                                  LifestyleCategory category) {
    std::vector<const LifestyleItemDef*> owned;
    std::vector<Branch> branches;
    for (const LifestyleItemDef& item : pool) {
        if (item.category != category || item.branch.empty() || !IsOwned(player, item)) continue;
        owned.push_back(&item);
        auto branch = std::find_if(branches.begin(), branches.end(),
                                   [&](const Branch& one) { return one.name == item.branch; });
        if (branch == branches.end()) branch = branches.insert(branch, {item.branch});
        ++branch->items;
        branch->deepest = std::max(branch->deepest, item.step);
    }
    if (branches.size() < 2) return {};
    const auto kept = std::max_element(
        branches.begin(), branches.end(), [](const Branch& one, const Branch& other) {
            return std::tie(one.items, one.deepest) < std::tie(other.items, other.deepest);
        });
    std::erase_if(owned, [&](const auto* item) { return item->branch == kept->name; });
    return owned;
}

}  // namespace

bool NormalizeOwned(PlayerState& player, const Pool& pool) {
    const auto removed = OffTheirPath(player, pool, LifestyleCategory::Family);
    if (removed.empty()) return false;
    int64_t refund = 0;
    for (const LifestyleItemDef* item : removed) {
        Forget(player, item->id);
        refund += item->price / 2;
    }
    player.money += refund;
    Log::Info("[LifestyleService] Покупки приведены к новым правилам: снято " +
              std::to_string(removed.size()) + ", возвращено " + Money::Format(refund) + ".");
    return true;
}

}  // namespace LifestyleService
