#include "Life/OfferService.h"

#include <algorithm>

#include "Data/EventDef.h"
#include "Life/Things.h"
#include "Platform/Random.h"
#include "Records/Career.h"

namespace OfferService {

constexpr int kDeferMin = 8, kDeferMax = 12;  // weeks

int64_t OfferedPrice(const EventDef& def, const std::vector<LifestyleItemDef>& pool) {
    int64_t price = 0;
    for (const EventOption& option : def.options)
        if (const LifestyleItemDef* item = LifestyleService::Find(pool, option.offersDepositId))
            price = std::max(price, item->price);
    return price;
}

bool Affordable(const EventDef& def, const std::vector<LifestyleItemDef>& pool, int64_t weeklyNet,
                int64_t money) {
    if (def.offerIncomeWeeks < 1 && def.offerWealthShare <= 0) return true;
    const int64_t price = OfferedPrice(def, pool);
    if (price <= 0) return true;
    if (def.offerWealthShare > 0)
        return static_cast<int64_t>(def.offerWealthShare *
                                    static_cast<float>(std::max<int64_t>(0, money))) >= price;
    return def.offerIncomeWeeks * std::max<int64_t>(0, weeklyNet) >= price;
}

static auto FindDeferred(auto& career, const std::string& eventId) {
    return std::find_if(career.deferredOffers.begin(), career.deferredOffers.end(),
                        [&](const DeferredOffer& offer) { return offer.eventId == eventId; });
}

bool WasPutOff(const CareerState& career, const std::string& eventId) {
    return FindDeferred(career, eventId) != career.deferredOffers.end();
}

bool IsDeferred(const CareerState& career, const std::string& eventId) {
    const auto offer = FindDeferred(career, eventId);
    return offer != career.deferredOffers.end() && career.weeksLived < offer->returnWeek;
}

int Defer(CareerState& career, const std::string& eventId, Random& random) {
    if (eventId.empty()) return 0;
    const int returnWeek = career.weeksLived + random.Next(kDeferMin, kDeferMax + 1);
    const auto offer = FindDeferred(career, eventId);
    if (offer == career.deferredOffers.end())
        career.deferredOffers.push_back({eventId, returnWeek});
    else
        offer->returnWeek = returnWeek;
    return returnWeek;
}

}  // namespace OfferService
