#include "Life/SavingsGoalService.h"

#include <algorithm>
#include <cstdlib>

#include "Core/L.h"
#include "Life/LifeContext.h"
#include "Life/LifeProjectService.h"
#include "Life/LifestyleService.h"
#include "Platform/Lists.h"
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

// ---- What he could save for ----

std::string Wish::Title() const {
    return L::T(item ? item->displayName : upgrade->title);
}

static std::vector<Wish> Cheapest(std::vector<Wish> wishes, size_t count) {
    std::stable_sort(wishes.begin(), wishes.end(),
                     [](const Wish& one, const Wish& other) { return one.price < other.price; });
    if (wishes.size() > count) wishes.resize(count);
    return wishes;
}

template <class Fits>
static std::vector<Wish> TooDear(const LifeContext& life, Fits fits) {
    std::vector<Wish> wishes;
    for (const LifestyleItemDef& item : life.pool) {
        const int64_t price = LifestyleService::BuyPrice(item, life.origin);
        if (price > life.player.money && !LifestyleService::IsOwned(life.player, item) &&
            fits(item))
            wishes.push_back({.item = &item, .price = price});
    }
    return Cheapest(std::move(wishes), 4);
}

std::vector<Wish> Wishes(const LifeContext& life) {
    const PlayerState& player = life.player;
    std::vector<Wish> wishes;
    for (const HomeUpgradeDef& upgrade : HomeService::All()) {
        const int64_t price = HomeService::Price(upgrade, life.origin);
        if (price > player.money && !HomeService::Has(player, upgrade.id))
            wishes.push_back({.upgrade = &upgrade, .price = price});
    }
    const auto open = [&](const LifestyleItemDef& item) {
        return item.minReputation <= player.reputation && item.minAge <= player.ageYears;
    };
    const std::vector<Wish> things = TooDear(life, [&](const LifestyleItemDef& item) {
        return LifestyleKinds::IsPossession(item.category) && open(item);
    });
    wishes.insert(wishes.end(), things.begin(), things.end());
    if (!wishes.empty()) return wishes;
    // He can pay for every home: there is still what he could build, and what his name must grow
    // to.
    wishes = TooDear(life, [&](const LifestyleItemDef& item) {
        const LifeProjectDef* project =
            FirstOf(life.tales.projects, [&](const auto& one) { return one.itemId == item.id; });
        return project && LifeProjectService::VisibleTo(player, *project);
    });
    return !wishes.empty() ? wishes : TooDear(life, [](const LifestyleItemDef& item) {
        return LifestyleKinds::IsPossession(item.category);
    });
}

std::optional<Wish> NextWish(const LifeContext& life) {
    const bool hasHome =
        LifestyleService::Active(life.player, life.pool, LifestyleCategory::Housing);
    const auto isStepUp = [&](const Wish& wish) {
        if (!wish.item) return hasHome || !wish.upgrade->needsOwnHome;
        const auto* now = LifestyleService::Active(life.player, life.pool, wish.item->category);
        return !now || wish.item->price > now->price;
    };
    const std::vector<Wish> wishes = Cheapest(Wishes(life), 20);
    const Wish* next = FirstOf(wishes, isStepUp);
    if (!next && !wishes.empty()) next = &wishes.front();
    return next ? std::optional(*next) : std::nullopt;
}

void Choose(const LifeContext& life, const Wish& wish) {
    if (wish.item)
        SetItem(life.career, *wish.item, life.origin);
    else
        SetUpgrade(life.career, wish.upgrade->id, life.origin);
}

// ---- How far he is ----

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
    return Active(career) ? WeeksAtCurrentRate(career.lifeGoalAmount - player.money, surplus) : 0;
}
int64_t WeeksAtCurrentRate(int64_t missing, int64_t surplus) {
    if (missing <= 0) return 0;
    return surplus < 1 ? -1 : (missing + surplus - 1) / surplus;
}

static bool Achieved(const PlayerState& player, const CareerState& career) {
    if (KindOf(career) == GoalKind::Item)
        return LifestyleService::IsOwnedId(player, career.lifeGoalRef);
    const HomeUpgradeDef* upgrade = UpgradeOf(career);
    return upgrade && HomeService::Has(player, upgrade->id);
}

std::string BlockReason(const LifeContext& life) {
    if (KindOf(life.career) == GoalKind::Upgrade)
        return HomeService::BlockReason(
            life, static_cast<HomeUpgrade>(std::atoi(life.career.lifeGoalRef.c_str())));
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, life.career.lifeGoalRef);
    return item ? LifestyleService::BlockReason(life, *item) : L::T("Занятие недоступно");
}

void ClearIfAchieved(const LifeContext& life) {
    if (Active(life.career) && Achieved(life.player, life.career)) Clear(life.career);
}

bool Week(const LifeContext& life) {
    CareerState& career = life.career;
    ClearIfAchieved(life);
    if (!Active(career) || career.lifeGoalNotified || !BlockReason(life).empty()) return false;
    career.lifeGoalNotified = true;
    return true;
}

}  // namespace SavingsGoalService
