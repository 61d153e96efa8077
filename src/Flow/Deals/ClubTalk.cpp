#include "Flow/Deals/ClubTalk.h"

#include <algorithm>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TransferService.h"
#include "Deals/WageService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Window.h"
#include "Flow/LastSeason.h"
#include "Platform/Rounding.h"
#include "World/ClubFinanceService.h"

namespace GameFlow {

using ClubTalkService::Request;
using ClubTalkService::Tone;

bool CanTalkToClub(const Career& career) {
    return ClubTalkService::CanTalk(career.state);
}
RequestState StateOfRequest(const Career& career, Request request) {
    const CareerState& state = career.state;
    const bool contract = request == Request::Contract;
    const bool tooLate =
        TooLateToLeave(career) || (request == Request::Transfer && LastWindowOver(career));
    if (!contract && !LoanContractService::OnLoan(state) && tooLate) return RequestState::TooLate;
    if (ClubTalkService::IsGranted(request, state)) return RequestState::Granted;
    const bool frozen = ClubFinanceService::RenewalFrozen(
        ClubFinanceService::Level(career.data.world, state.clubId));
    return contract && frozen ? RequestState::InCrisis : RequestState::Open;
}
bool LoanHintDue(Career& career) {
    return ClubTalkService::LoanHintDue(career.hero, career.state, TodaySaturday(career));
}
std::string AfterLoan(const Career& career) {
    const std::string last = LastSeasonNote(career);
    return !last.empty() || career.state.loanParent.seasonsLeft > 1
               ? last
               : std::string(L::T("После аренды выберешь, где играть."));
}
float TalkChance(Career& career, Request request, Tone tone) {
    return ClubTalkService::Chance(request, MarketOf(career), tone);
}
bool TalkHopeless(Career& career, Request request) {
    return ClubTalkService::Hopeless(request, MarketOf(career));
}
std::vector<ClubTalkService::Factor> TalkFactors(Career& career, Request request) {
    return ClubTalkService::Factors(request, MarketOf(career));
}

std::string TalkToClub(Career& career, Request request, Tone tone) {
    if (!CanTalkToClub(career) || !ClubTalkService::ToneAvailable(tone, career.state) ||
        StateOfRequest(career, request) != RequestState::Open)
        return {};
    std::string line =
        ClubTalkService::Apply(request, MarketOf(career), tone, career.random.NextDouble());
    OpenRenewalTalk(career);
    career.AddToReport(LineKind::Event, L::T("Разговор с руководством.") + " " + line);
    career.Save();
    return line;
}

// ---- A new contract ----

// A new owner is generous for a season.
static void AddOwnersRaise(const CareerState& state, ContractOffer& offer) {
    constexpr double kOwnersRaise = 1.15;
    if (state.offers.ownerRaiseSeason < 1 || state.offers.ownerRaiseSeason != state.season) return;
    offer.wagePerWeek = offer.baseWage =
        WageService::Round(RoundToInt64(static_cast<double>(offer.wagePerWeek) * kOwnersRaise));
}

static ContractOffer RenewalOffer(Career& career) {
    const CareerState& state = career.state;
    ContractOffer offer = TransferService::RenewalOffer(MarketOf(career));
    AddOwnersRaise(state, offer);
    TransferService::KeepPresentPay(offer, state, career.content.balance);
    const int seasons = std::max(offer.seasons, state.contractSeasonsLeft);
    TeamBonusService::RescaleRaises(offer, offer.seasons, seasons);
    offer.seasons = seasons;
    offer.note = L::T("Руководство готово пересмотреть контракт");
    if (state.releaseFee > 0)
        offer.releaseOpening = offer.releaseFee = std::max(offer.releaseOpening, state.releaseFee);
    return offer;
}

int OpenRenewalTalk(Career& career) {
    CareerState& state = career.state;
    if (!state.offers.pendingRaise) return -1;
    const auto& offers = state.offers.pending;
    const auto own = std::find_if(offers.begin(), offers.end(), [&](const ContractOffer& offer) {
        return offer.isRenewal && offer.clubId == state.clubId;
    });
    if (own != offers.end()) return static_cast<int>(own - offers.begin());
    ContractOffer offer = RenewalOffer(career);
    state.offers.Add(std::move(offer));
    career.Save();
    return static_cast<int>(offers.size()) - 1;
}

}  // namespace GameFlow
