#include "Life/LifestyleService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Hero/OriginService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeContext.h"
#include "Life/RelationsService.h"
#include "Life/StaffService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifestyleService {

constexpr float kPriceFloor = 0.35f, kPriceCeiling = 2.0f;

// ---- What he owns ----

bool Own(PlayerState& player, const LifestyleItemDef& item, LifestyleOrigin origin, When when) {
    if (IsOwned(player, item)) return false;
    player.ownedLifestyle.push_back({item.id, origin, when.season, when.week});
    if (origin != LifestyleOrigin::Bought)
        LifeChronicle::Add(player, when, LifeChronicle::KindOf(item.category),
                           std::string(SourceKey(origin)), 0, item.id);
    return true;
}

// ---- Paths ----

static bool FollowsBranch(const LifestyleItemDef& item) {
    return !item.branch.empty();
}
static bool SameBranch(const LifestyleItemDef& one, const LifestyleItemDef& other) {
    return one.category == other.category && one.branch == other.branch;
}

std::string ChosenBranch(const PlayerState& player, const Pool& pool, LifestyleCategory category) {
    for (const LifestyleItemDef& item : pool)
        if (item.category == category && FollowsBranch(item) && IsOwned(player, item))
            return item.branch;
    return {};
}

std::string BranchName(const Pool& pool, LifestyleCategory category, std::string_view branch) {
    for (const LifestyleItemDef& item : pool)
        if (!branch.empty() && item.category == category && item.branch == branch &&
            !item.branchName.empty())
            return L::T(item.branchName);
    return {};
}

static bool PreviousStepOwned(const PlayerState& player, const Pool& pool,
                              const LifestyleItemDef& item) {
    return item.step < 2 || std::any_of(pool.begin(), pool.end(), [&](const auto& other) {
               return SameBranch(item, other) && other.step == item.step - 1 &&
                      IsOwned(player, other);
           });
}
bool HasDeeperStep(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item) {
    return std::any_of(pool.begin(), pool.end(), [&](const auto& other) {
        return SameBranch(item, other) && other.step > item.step && IsOwned(player, other);
    });
}

// ---- Homes and cars ----

static OwnedItem* RecordOf(PlayerState& player, const LifestyleItemDef& item) {
    return FindById(player.ownedLifestyle, item.id);
}

bool SetActive(PlayerState& player, const Pool& pool, const LifestyleItemDef& item) {
    OwnedItem* chosen = RecordOf(player, item);
    if (!LifestyleKinds::IsPossession(item.category) || !chosen || chosen->active) return false;
    if (const LifestyleItemDef* before = Active(player, pool, item.category))
        RecordOf(player, *before)->active = false;
    return chosen->active = true;
}

// The first of the owned items that no other beats.
template <class Better>
static const LifestyleItemDef* BestOf(const PlayerState& player, const Pool& pool,
                                      LifestyleCategory category, Better better) {
    const LifestyleItemDef* best = nullptr;
    for (const LifestyleItemDef& item : pool)
        if (item.category == category && IsOwned(player, item) && (!best || better(item, *best)))
            best = &item;
    return best;
}

bool EnsureActive(PlayerState& player, const Pool& pool) {
    bool changed = false;
    for (LifestyleCategory category : {LifestyleCategory::Housing, LifestyleCategory::Car}) {
        if (Active(player, pool, category)) continue;
        const LifestyleItemDef* dearest =
            BestOf(player, pool, category,
                   [](const auto& one, const auto& other) { return one.price > other.price; });
        if (dearest) changed |= SetActive(player, pool, *dearest);
    }
    return changed;
}

const LifestyleItemDef* BestOwned(const PlayerState& player, const Pool& pool,
                                  LifestyleCategory category) {
    if (LifestyleKinds::IsPossession(category)) return Active(player, pool, category);
    return BestOf(player, pool, category, [](const auto& one, const auto& other) {
        return one.step != other.step ? one.step > other.step : one.price > other.price;
    });
}

bool IsIdle(const PlayerState& player, const LifestyleItemDef& item) {
    const OwnedItem* owned = Record(player, item.id);
    return LifestyleKinds::IsPossession(item.category) && owned && !owned->active;
}

// ---- Buying and selling ----

int64_t BuyPrice(const LifestyleItemDef& item, const OriginDef* origin) {
    if (LifestyleKinds::IsStaff(item.category)) return item.price;
    return RoundToInt64(static_cast<double>(item.price) *
                        static_cast<double>(OriginService::LifeCostMultiplier(origin)));
}

int64_t CurrentPrice(const LifeContext& life, const LifestyleItemDef& item) {
    const int64_t price = BuyPrice(item, life.origin);
    const OwnedItem* owned = Record(life.player, item.id);
    if (!owned || owned->season < 1 || item.pricePerSeason == 0) return price;
    const auto seasons = static_cast<float>(std::max(0, life.career.season - owned->season));
    const float factor = std::clamp(1 + item.pricePerSeason * seasons, kPriceFloor, kPriceCeiling);
    return RoundToInt64(static_cast<double>(factor * static_cast<float>(price)));
}

static std::string PathBlocker(const PlayerState& player, const Pool& pool,
                               const LifestyleItemDef& item) {
    const std::string chosen = ChosenBranch(player, pool, item.category);
    if (!chosen.empty() && chosen != item.branch) {
        const std::string name = BranchName(pool, item.category, chosen);
        return name.empty() ? std::string(L::T("Выбран другой путь"))
                            : L::F("Выбрано другое: {0}", name);
    }
    return PreviousStepOwned(player, pool, item) ? "" : L::T("Сначала предыдущий шаг");
}

static std::string PlaceBlocker(const PlayerState& player, const Pool& pool,
                                const LifestyleItemDef& item) {
    if (StaffService::Hired(player, pool, item.category, StaffService::RoleOf(item)) ||
        StaffService::HasFreePlace(player, pool))
        return {};
    return L::F("Нет места: занято {0} из {1}", StaffService::HiredCount(player, pool),
                StaffService::Places(player));
}

std::string BlockReason(const LifeContext& life, const LifestyleItemDef& item) {
    const PlayerState& player = life.player;
    const Pool& pool = life.pool;
    if (IsOwned(player, item)) return {};
    const bool staff = LifestyleKinds::IsStaff(item.category);
    if (staff && !StaffService::PreviousLevelHired(player, pool, item))
        return L::T("Сначала предыдущий уровень");
    if (LifestyleKinds::IsPath(item.category) && FollowsBranch(item))
        if (std::string blocker = PathBlocker(player, pool, item); !blocker.empty()) return blocker;
    if (player.ageYears < item.minAge) return L::F("Не раньше {0} лет", item.minAge);
    if (player.reputation < item.minReputation)
        return Gate::Reputation(item.minReputation, player.reputation);
    if (staff)
        if (std::string blocker = PlaceBlocker(player, pool, item); !blocker.empty())
            return blocker;
    return Gate::Money(BuyPrice(item, life.origin), player.money);
}

bool CanBuy(const LifeContext& life, const LifestyleItemDef& item) {
    return !IsOwned(life.player, item) && BlockReason(life, item).empty();
}

bool TryBuy(const LifeContext& life, const LifestyleItemDef& item, bool bringsFamilyCloser) {
    if (!CanBuy(life, item)) return false;
    PlayerState& player = life.player;
    const int64_t price = BuyPrice(item, life.origin);
    const When when = LifeChronicle::Now(life.career);
    player.money -= price;
    Own(player, item, LifestyleOrigin::Bought, when);
    LifeChronicle::Add(player, when, LifeChronicle::KindOf(item.category), "Куплено", -price,
                       item.id);
    SetActive(player, life.pool, item);
    if (item.category == LifestyleCategory::Family && bringsFamilyCloser)
        RelationsService::OnFamilyPurchase(player.relations, GameCalendar::TodayOf(&life.career),
                                           price);
    return true;
}

bool TryHire(const LifeContext& life, const LifestyleItemDef& item) {
    if (!LifestyleKinds::IsStaff(item.category) || !CanBuy(life, item)) return false;
    PlayerState& player = life.player;
    const When when = LifeChronicle::Now(life.career);
    const LifestyleItemDef* before =
        StaffService::Hired(player, life.pool, item.category, StaffService::RoleOf(item));
    if (before) Forget(player, before->id);
    player.money -= item.price;
    Own(player, item, LifestyleOrigin::Bought, when);
    LifeChronicle::Add(player, when, LifeRecordKind::Staff, before ? "Повышение" : "Нанят",
                       -item.price, item.id);
    return true;
}

int64_t Sell(const LifeContext& life, const LifestyleItemDef& item) {
    PlayerState& player = life.player;
    if (!IsOwned(player, item)) return 0;
    const int64_t money = CurrentPrice(life, item);
    Forget(player, item.id);
    player.money += money;
    EnsureActive(player, life.pool);
    LifeChronicle::Add(player, LifeChronicle::Now(life.career),
                       LifeChronicle::KindOf(item.category), "Продано", money, item.id);
    return money;
}

// ---- Texts ----

std::string OriginText(const OwnedItem& record) {
    const std::string source = L::T(SourceKey(record.origin));
    return record.season < 1
               ? source
               : L::F("{0}, сезон {1}", source, SeasonService::SeasonLabel(record.season));
}

std::string CategoryName(LifestyleCategory category) {
    static constexpr const char* kNames[] = {
        "Жильё", "Машина", "Подготовка", "Медицина", "Медиа", "Семья и окружение", "Вложения"};
    return L::T(kNames[static_cast<size_t>(category)]);
}

}  // namespace LifestyleService
