#include "Life/InvestmentOpportunityService.h"

#include <algorithm>
#include <tuple>

#include "Context/GameCalendar.h"
#include "Life/DepositService.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace InvestmentOpportunityService {

constexpr size_t kOffers = 5, kAffordable = 3, kStretch = 2;
constexpr int kMostOfABand = 2;
constexpr int64_t kAffordableWeeks = 8, kStretchWeeks = 20, kCashWeeks = 16, kSmallShare = 10;

// ---- Half-years ----

static int Period(const CareerState& career) {
    const Date today = GameCalendar::FromDay(GameCalendar::CalendarDayOf(career));
    return YearOf(today) * 2 + (MonthOf(today) > 6 ? 1 : 0);
}

Date NextRefresh(const CareerState& career) {
    const Date today = GameCalendar::FromDay(GameCalendar::CalendarDayOf(career));
    return MonthOf(today) > 6 ? MakeDate(YearOf(today) + 1, 1, 1) : MakeDate(YearOf(today), 7, 1);
}

static uint32_t Rank(std::string_view id, int seed, int period) {
    const uint32_t start = Hash::kFnvStart ^ static_cast<uint32_t>(seed) ^
                           (static_cast<uint32_t>(period) * 2654435761u);
    const uint32_t hash = Hash::Fnv1a(id, start);
    const uint32_t mixed = (hash ^ (hash >> 16)) * 2246822519u;
    return mixed ^ (mixed >> 13);
}

// ---- What is offered ----

namespace {

// The ventures of one half-year, from those he could pay today to those far above him.
struct Market {
    Offered affordable, stretch, small, far;
};

Market MarketFor(const PlayerState& player, const Pool& pool, int64_t weeklyNet) {
    const int64_t net = std::max<int64_t>(0, weeklyNet), money = std::max<int64_t>(0, player.money);
    const int64_t cash = net > 0 ? std::min(money, net * kCashWeeks) : money;
    const int64_t reach = cash + net * kAffordableWeeks;
    Market market;
    for (const LifestyleItemDef& item : pool) {
        if (!LifestyleKinds::IsPortfolio(item.category) || player.ageYears < item.minAge ||
            DepositService::DoorReputation(player) < item.minReputation)
            continue;
        Offered& group = item.price <= reach
                             ? (item.price < reach / kSmallShare ? market.small : market.affordable)
                         : item.price <= cash + net * kStretchWeeks ? market.stretch
                                                                    : market.far;
        group.push_back(&item);
    }
    return market;
}

template <class Key>  // key(item): the lowest first
void SortBy(Offered& items, Key key) {
    std::stable_sort(items.begin(), items.end(),
                     [&](const auto* one, const auto* other) { return key(*one) < key(*other); });
}

void Take(Offered& picked, const Offered& source, size_t count, bool spread) {
    for (const LifestyleItemDef* item : source) {
        if (count == 0) return;
        const auto ofItsBand = std::count_if(picked.begin(), picked.end(), [&](const auto* other) {
            return other->riskBand == item->riskBand;
        });
        if (Contains(picked, item) || (spread && ofItsBand >= kMostOfABand)) continue;
        picked.push_back(item);
        --count;
    }
}

Offered Build(const PlayerState& player, const Pool& pool, int64_t weeklyNet, int seed, int period,
              const std::vector<std::string>& previous) {
    Market market = MarketFor(player, pool, weeklyNet);
    const auto old = [&](const LifestyleItemDef& item) { return Contains(previous, item.id); };
    const auto byChance = [&](const LifestyleItemDef& item) {
        return std::tuple(old(item), Rank(item.id, seed, period), item.id);
    };
    SortBy(market.affordable, byChance);
    SortBy(market.stretch, byChance);
    SortBy(market.small, [](const auto& item) { return std::tuple(-item.price, item.id); });
    SortBy(market.far,
           [&](const auto& item) { return std::tuple(old(item), item.price, item.id); });

    Offered picked;
    Take(picked, market.affordable, kAffordable, true);
    Take(picked, market.stretch, kStretch, true);
    for (const bool spread : {true, false})
        for (const Offered* group :
             {&market.affordable, &market.stretch, &market.small, &market.far})
            Take(picked, *group, kOffers - picked.size(), spread);
    return picked;
}

}  // namespace

Offered Offers(const PlayerState& player, CareerState& career, const Pool& pool,
               int64_t weeklyNet) {
    const int period = Period(career);
    if (career.investmentOffersPeriod != period) {
        std::vector<std::string> previous = std::move(career.investmentOffers);
        for (const Deposit& deposit : player.deposits)
            previous.push_back(deposit.id);
        career.investmentOffers.clear();
        for (const LifestyleItemDef* item :
             Build(player, pool, weeklyNet, career.lifeStorySeed, period, previous))
            career.investmentOffers.push_back(item->id);
        career.investmentOffersPeriod = period;
        career.investmentOffersTaken.clear();
    }
    Offered offers;
    for (const std::string& id : career.investmentOffers)
        if (const LifestyleItemDef* item = LifestyleService::Find(pool, id)) offers.push_back(item);
    return offers;
}

bool Taken(const CareerState& career, std::string_view id) {
    return career.investmentOffersPeriod == Period(career) &&
           Contains(career.investmentOffersTaken, id);
}
bool IsOffered(const CareerState& career, std::string_view id) {
    return career.investmentOffersPeriod == Period(career) &&
           Contains(career.investmentOffers, id) && !Contains(career.investmentOffersTaken, id);
}

int64_t Stretch(const PlayerState& player, const LifestyleItemDef& item) {
    return std::max<int64_t>(0, item.price - std::max<int64_t>(0, player.money));
}

bool Place(PlayerState& player, CareerState& career, const LifestyleItemDef& item, Random& random) {
    if (!DepositService::TryPlace(player, item, LifeChronicle::Now(career),
                                  IsOffered(career, item.id), random))
        return false;
    career.investmentOffersTaken.push_back(item.id);
    return true;
}

}  // namespace InvestmentOpportunityService
