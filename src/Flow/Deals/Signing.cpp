#include "Flow/Deals/Signing.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/WageDelayService.h"
#include "Deals/WageService.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Week/Dates.h"

namespace GameFlow {

bool IsAbroad(const Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    return country && country->id != career.state.countryId;
}

void PayDeferredWage(Career& career) {
    const int64_t held = WageDelayService::Release(career.state);
    if (held > 0) career.hero.money += TakeFootball(career, held);
}

// Nobody bids for him yet: his club keeps him, at what he is worth to it now.
void EndContract(Career& career) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const CountryDef* country = HomeCountryOfClub(career);
    WageService::Worth worth;
    worth.appeal = static_cast<float>(career.hero.reputation);
    worth.prime = WageService::Prime(career.hero.ageYears, career.hero.reputation, config);
    worth.wealth = WageService::Wealth(country, config);
    state.wagePerWeek = std::max(
        state.wagePerWeek,
        WageService::Weekly(career.World().Strength(state.clubId), worth, config));
    state.contractSeasonsLeft = config.startContractSeasons;
    TellSeason(career, ReportBlock::Next,
               L::F("«{0}» продлил с тобой контракт на {1}: {2}.",
                    career.World().ClubName(state.clubId),
                    Plural::Seasons(state.contractSeasonsLeft), Money::PerWeek(state.wagePerWeek)));
}

// Offers are still to come: none waits, and none can be signed.
std::string SignContract(Career&, const ContractOffer&) {
    return {};
}
void AcceptOffer(Career&, int) {}
void DeclineOffers(Career&) {}
std::string ReturnFromLoan(Career&) {
    return {};
}
bool TransferNoticePending(const Career&) {
    return false;
}

}  // namespace GameFlow
