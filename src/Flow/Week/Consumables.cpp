#include "Flow/Week/Consumables.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/National/Status.h"
#include "Life/ConsumableService.h"

namespace GameFlow {

std::string ConsumableBlocker(const Career& career, const ConsumableDef& service) {
    return IsAtFinals(career) && service.kind != ConsumableKind::Rehab
               ? std::string(L::T("Турнир сборной"))
               : ConsumableService::BlockReason(service, career.hero, career.state);
}

std::string BuyConsumable(Career& career, const ConsumableDef& service) {
    if (!ConsumableBlocker(career, service).empty()) return {};
    const std::string result =
        ConsumableService::Buy(service, career.hero, career.state, career.content.balance);
    if (result.empty()) return {};
    RefreshSquadRole(career);
    career.AddToReport(LineKind::Event, result);
    career.SaveSoon();
    return result;
}

}  // namespace GameFlow
