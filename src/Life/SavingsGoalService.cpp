#include "Life/SavingsGoalService.h"

#include <cstdlib>

#include "Core/L.h"
#include "Life/LifeDeedService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace SavingsGoalService {

static GoalKind KindOf(const CareerState& career) {
    return static_cast<GoalKind>(career.lifeGoalKind);
}
static const HomeUpgradeDef* UpgradeOf(const CareerState& career) {
    return HomeService::Find(std::atoi(career.lifeGoalRef.c_str()));
}

static void Set(CareerState& career, GoalKind kind, std::string reference, int64_t amount) {
    career.lifeGoalKind = static_cast<int>(kind);
    career.lifeGoalRef = std::move(reference);
    career.lifeGoalAmount = amount;
    career.lifeGoalNotified = false;
}

void SetItem(CareerState& career, const LifestyleItemDef& item, const OriginDef* origin) {
    Set(career, GoalKind::Item, item.id, LifestyleService::BuyPrice(item, origin));
}
void SetUpgrade(CareerState& career, HomeUpgrade upgrade, const OriginDef* origin) {
    const int id = static_cast<int>(upgrade);
    if (const HomeUpgradeDef* def = HomeService::Find(id))
        Set(career, GoalKind::Upgrade, std::to_string(id), HomeService::Price(*def, origin));
}
void Clear(CareerState& career) {
    Set(career, GoalKind::None, {}, 0);
}

bool Active(const CareerState& career) {
    return KindOf(career) != GoalKind::None && career.lifeGoalAmount > 0;
}

std::string Title(const CareerState& career, const Pool& pool) {
    if (!Active(career)) return {};
    if (KindOf(career) == GoalKind::Item) {
        const LifestyleItemDef* item = LifestyleService::Find(pool, career.lifeGoalRef);
        return item ? L::T(item->displayName) : "";
    }
    const HomeUpgradeDef* upgrade = UpgradeOf(career);
    return upgrade ? L::T(upgrade->title) : "";
}

int64_t WeeksAtCurrentRate(const PlayerState& player, const CareerState& career, int64_t surplus) {
    const int64_t missing = career.lifeGoalAmount - player.money;
    if (!Active(career) || missing <= 0) return 0;
    return surplus < 1 ? -1 : (missing + surplus - 1) / surplus;
}

static bool Achieved(const PlayerState& player, const CareerState& career) {
    if (KindOf(career) == GoalKind::Item)
        return LifestyleService::IsOwnedId(player, career.lifeGoalRef);
    const HomeUpgradeDef* upgrade = UpgradeOf(career);
    return upgrade && HomeService::Has(player, upgrade->id);
}

void Week(const PlayerState& player, CareerState& career) {
    if (!Active(career)) return;
    if (Achieved(player, career)) return Clear(career);
    if (career.lifeGoalNotified || player.money < career.lifeGoalAmount) return;
    career.lifeGoalNotified = true;
    LifeDeedService::OnGoalReached(career);
}

}  // namespace SavingsGoalService
