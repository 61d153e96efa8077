#include "Flow/Deals/Signing.h"

#include <algorithm>
#include <deque>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/WageDelayService.h"
#include "Deals/WageService.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Dates.h"
#include "Hero/OriginService.h"

namespace GameFlow {

bool IsAbroad(const Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    return country && country->id != career.state.countryId;
}

bool IsAbroadMove(const Career& career, const std::string& clubId) {
    const CountryDef* from = career.World().CountryOfClub(career.state.clubId);
    const CountryDef* to = career.World().CountryOfClub(clubId);
    return !from || !to || from->id != to->id;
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
    state.wagePerWeek =
        std::max(state.wagePerWeek,
                 WageService::Weekly(career.World().Strength(state.clubId), worth, config));
    state.contractSeasonsLeft = config.startContractSeasons;
    TellSeason(
        career, ReportBlock::Next,
        L::F("«{0}» продлил с тобой контракт на {1}: {2}.", career.World().ClubName(state.clubId),
             Plural::Seasons(state.contractSeasonsLeft), Money::PerWeek(state.wagePerWeek)));
}

// Signing them is still to come.
std::string SignContract(Career&, const ContractOffer&) {
    return {};
}
void AcceptOffer(Career&, int) {}
void DeclineOffers(Career&) {}
std::string ReturnFromLoan(Career&) {
    return {};
}

// ---- What waits for his answer ----

const StableList<ContractOffer>& PendingOffers(const Career& career) {
    return career.state.pendingOffers;
}
bool MustChoose(const Career& career) {
    return !career.state.pendingOffers.empty() && !career.state.offersOptional;
}
int LoanRefusalCost(const Career& career) {
    return OriginService::LoanRefusalTrust(PlayerOrigin(career), career.state);
}

// ---- New chapters ----

namespace {

struct Notices {
    std::deque<TransferNotice> waiting;
};

}  // namespace

bool TransferNoticePending(Career& career) {
    return PendingTransferNotice(career);
}
const TransferNotice* PendingTransferNotice(Career& career) {
    const auto& waiting = career.Kept<Notices>().waiting;
    return waiting.empty() ? nullptr : &waiting.front();
}
void CloseTransferNotice(Career& career) {
    auto& waiting = career.Kept<Notices>().waiting;
    if (!waiting.empty()) waiting.pop_front();
    ShowCareer(career);
}

}  // namespace GameFlow
