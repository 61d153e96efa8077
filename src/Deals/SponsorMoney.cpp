// What brands pay, and how a move changes it.
#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/SponsorService.h"
#include "Hero/OriginService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace SponsorService {

static float Multiplier(float stored) {
    return stored > 0 ? stored : 1;
}
// In single precision, where 1.15 times 1,000 are 1,150 and not a little less.
static float Times(int64_t amount, float stored) {
    return static_cast<float>(amount) * Multiplier(stored);
}

int64_t PlayerWeeklyFee(const SponsorDef& brand, const SponsorContract& deal,
                        const OriginDef* origin) {
    const float fee = Times(brand.weeklyFee, deal.feeMultiplier);
    return OriginService::SponsorIncome(origin, RoundToInt64(static_cast<double>(fee)));
}

int64_t BonusOf(int64_t written, const SponsorContract& deal) {
    return static_cast<int64_t>(Times(written, deal.bonusMultiplier));
}

template <class Amount>
static int64_t Sum(const PlayerState& player, const std::vector<SponsorDef>& pool, Amount amount) {
    int64_t sum = 0;
    for (const SponsorContract& deal : player.sponsors)
        if (const SponsorDef* brand = Find(pool, deal.sponsorId)) sum += amount(*brand, deal);
    return sum;
}

int64_t WeeklyGross(const PlayerState& player, const std::vector<SponsorDef>& pool,
                    const OriginDef* origin) {
    return Sum(player, pool, [&](const SponsorDef& brand, const SponsorContract& deal) {
        return PlayerWeeklyFee(brand, deal, origin);
    });
}

static int64_t BonusSum(const PlayerState& player, const std::vector<SponsorDef>& pool,
                        int64_t SponsorDef::*bonus) {
    return Sum(player, pool, [&](const SponsorDef& brand, const SponsorContract& deal) {
        return BonusOf(brand.*bonus, deal);
    });
}
int64_t GoalMoneyGross(const PlayerState& player, const std::vector<SponsorDef>& pool, int goals) {
    return std::max(0, goals) * BonusSum(player, pool, &SponsorDef::goalBonus);
}
int64_t TrophyMoneyGross(const PlayerState& player, const std::vector<SponsorDef>& pool) {
    return BonusSum(player, pool, &SponsorDef::trophyBonus);
}

// ---- A new price ----

// What talks have won above the ceiling stays won.
static float Repriced(float old, float factor) {
    constexpr float kLeast = 0.5f, kMost = 2.0f;
    const float price = old * factor;
    return factor >= 1 ? std::max(old, std::min(price, kMost)) : std::max(price, kLeast);
}

static float StepOf(float change) {
    return change >= 15   ? 1.5f
           : change >= 7  ? 1.25f
           : change > -7  ? 1
           : change > -15 ? 0.8f
                          : 0.65f;
}

bool WorksAt(const SponsorDef& brand, float clubStrength) {
    constexpr float kLeastForWorldBrands = 55;
    return brand.tier < WorldTier || clubStrength >= kLeastForWorldBrands;
}

ReportLines OnTransfer(const BrandMarket& hero, float strengthBefore, float strengthNow) {
    constexpr float kWorthTelling = 0.02f;
    const float step = StepOf(strengthNow - strengthBefore);
    ReportLines lines;
    auto& deals = hero.player.sponsors;
    for (size_t i = deals.size(); i-- > 0;) {
        SponsorContract& deal = deals[i];
        const SponsorDef* brand = Find(hero.pool, deal.sponsorId);
        if (!brand) continue;
        if (!WorksAt(*brand, strengthNow)) {
            Tell(lines, LineKind::Week,
                 L::F("«{0}» разрывает контракт: в клубе такого уровня их реклама не "
                      "работает. Неустойку платят они.",
                      brand->brandName));
            deals.erase(i);
            continue;
        }
        const float old = Multiplier(deal.feeMultiplier);
        const float price = Repriced(old, step);
        if (std::abs(price - old) < kWorthTelling) continue;
        deal.feeMultiplier = price;
        Tell(lines, LineKind::Week,
             L::F(price > old ? "«{0}» поднимает оплату: теперь {1}."
                              : "«{0}» урезает оплату: теперь {1}.",
                  brand->brandName, Money::PerWeek(PlayerWeeklyFee(*brand, deal, hero.origin))));
    }
    return lines;
}

std::string OnContinentalQualification(const BrandMarket& hero) {
    constexpr float kRaise = 1.15f;
    int count = 0;
    std::string name;
    for (SponsorContract& deal : hero.player.sponsors) {
        const SponsorDef* brand = Find(hero.pool, deal.sponsorId);
        if (!brand) continue;
        deal.feeMultiplier = Repriced(Multiplier(deal.feeMultiplier), kRaise);
        name = brand->brandName;
        ++count;
    }
    if (count == 0) return {};
    const std::string sum = Money::PerWeek(WeeklyGross(hero.player, hero.pool, hero.origin));
    return count == 1 ? L::F("«{0}» доплачивает за континентальный турнир: {1}.", name, sum)
                      : L::F(
                            "Спонсоры доплачивают за континентальный турнир: теперь {0} со всех "
                            "контрактов ({1}).",
                            sum, count);
}

}  // namespace SponsorService
