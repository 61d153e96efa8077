#include "Life/StaffService.h"

#include <algorithm>

#include "Core/L.h"
#include "Life/LifeChronicle.h"
#include "Platform/Lists.h"
#include "Platform/Log.h"
#include "Records/Hero.h"

namespace StaffService {

constexpr int kBasePlaces = 2, kReputationPerPlace = 175, kMaxPlaces = 7;
constexpr LifestyleCategory kCategories[] = {LifestyleCategory::Personal, LifestyleCategory::Health,
                                             LifestyleCategory::Media};

// ---- Roles ----

const std::string& RoleOf(const LifestyleItemDef& item) {
    return item.branch.empty() ? item.id : item.branch;
}
int LevelOf(const LifestyleItemDef& item) {
    return item.branch.empty() ? 1 : item.step;
}

std::vector<std::string> Roles(const Pool& pool, LifestyleCategory category) {
    std::vector<std::string> roles;
    for (const LifestyleItemDef& item : pool)
        if (item.category == category && !Contains(roles, RoleOf(item)))
            roles.push_back(RoleOf(item));
    return roles;
}

std::vector<const LifestyleItemDef*> Levels(const Pool& pool, LifestyleCategory category,
                                            std::string_view role) {
    std::vector<const LifestyleItemDef*> levels;
    for (const LifestyleItemDef& item : pool)
        if (item.category == category && RoleOf(item) == role) levels.push_back(&item);
    std::stable_sort(levels.begin(), levels.end(), [](const auto* one, const auto* other) {
        return LevelOf(*one) < LevelOf(*other);
    });
    return levels;
}

std::string RoleName(const Pool& pool, LifestyleCategory category, std::string_view role) {
    const auto levels = Levels(pool, category, role);
    for (const LifestyleItemDef* level : levels)
        if (!level->branchName.empty()) return L::T(level->branchName);
    return levels.empty() ? "" : L::T(levels.front()->displayName);
}

const LifestyleItemDef* Hired(const PlayerState& player, const Pool& pool,
                              LifestyleCategory category, std::string_view role) {
    const LifestyleItemDef* hired = nullptr;
    for (const OwnedItem& owned : player.ownedLifestyle) {
        const LifestyleItemDef* item = LifestyleService::Find(pool, owned.id);
        if (item && item->category == category && RoleOf(*item) == role &&
            (!hired || LevelOf(*item) > LevelOf(*hired)))
            hired = item;
    }
    return hired;
}

bool PreviousLevelHired(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item) {
    if (LevelOf(item) < 2) return true;
    const LifestyleItemDef* hired = Hired(player, pool, item.category, RoleOf(item));
    return hired && LevelOf(*hired) >= LevelOf(item) - 1;
}

bool HasWorkFor(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item) {
    const LifestyleItemDef* hired = Hired(player, pool, item.category, RoleOf(item));
    return hired ? LevelOf(item) == LevelOf(*hired) + 1
                 : LevelOf(item) < 2 && HasFreePlace(player, pool);
}

// ---- Places and wages ----

std::vector<const LifestyleItemDef*> Everybody(const PlayerState& player, const Pool& pool) {
    std::vector<const LifestyleItemDef*> staff;
    for (LifestyleCategory category : kCategories)
        for (const std::string& role : Roles(pool, category))
            if (const LifestyleItemDef* hired = Hired(player, pool, category, role))
                staff.push_back(hired);
    return staff;
}

int Places(const PlayerState& player) {
    return std::min(kMaxPlaces, kBasePlaces + player.reputation / kReputationPerPlace);
}
int HiredCount(const PlayerState& player, const Pool& pool) {
    return static_cast<int>(Everybody(player, pool).size());
}
bool HasFreePlace(const PlayerState& player, const Pool& pool) {
    return HiredCount(player, pool) < Places(player);
}
int64_t WeeklyWages(const PlayerState& player, const Pool& pool) {
    int64_t wages = 0;
    for (const LifestyleItemDef* hired : Everybody(player, pool))
        wages += hired->weeklyUpkeep;
    return wages;
}

// ---- Who has to go ----

bool Dismiss(PlayerState& player, const LifestyleItemDef& item, When when, bool unpaid) {
    if (!LifestyleKinds::IsStaff(item.category) || !LifestyleService::IsOwned(player, item))
        return false;
    LifestyleService::Forget(player, item.id);
    LifeChronicle::Add(player, when, LifeRecordKind::Staff,
                       unpaid ? "Ушёл — платить было нечем" : "Ушёл", 0, item.id);
    return true;
}

size_t KeepBest(PlayerState& player, const Pool& pool) {
    std::vector<std::string> lower;
    for (const LifestyleItemDef* hired : Everybody(player, pool))
        for (const LifestyleItemDef* level : Levels(pool, hired->category, RoleOf(*hired)))
            if (level != hired && LifestyleService::IsOwned(player, *level))
                lower.push_back(level->id);
    for (const std::string& id : lower)
        LifestyleService::Forget(player, id);
    return lower.size();
}

bool NormalizeStaff(PlayerState& player, const Pool& pool) {
    const size_t left = KeepBest(player, pool);
    if (left > 0)
        Log::Info("[StaffService] Штат приведён к новым правилам: снято " + std::to_string(left) +
                  " нижних уровней — в роли остаётся один человек.");
    return left > 0;
}

}  // namespace StaffService
