#include "Flow/SeasonEnd/ContractYear.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandService.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/SeasonBonusService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Months.h"
#include "Flow/Money.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/TransferNotice.h"
#include "Hero/AgingService.h"
#include "Platform/Text.h"
#include "Season/QualificationService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

namespace {

void TellNext(Career& career, std::string_view text) {
    TellSeason(career, ReportBlock::Next, text);
}

std::string ContractEndText(const CareerState& state) {
    return SeasonDate::Of(GameCalendar::ContractEnd(state)).Long();
}

void LayOnTable(CareerState& state, StableList<ContractOffer> offers, bool optional) {
    state.offers.Lay(std::move(offers), optional);
    state.pendingInterviewId.clear();
}

// ---- A loan is over ----

using LoanBuyoutService::Want;

// The club that had him on loan would like to keep him.
std::optional<ContractOffer> BuyoutOffer(Career& career, const std::string& loanClubId, Want want) {
    CareerState& state = career.state;
    if (want == Want::No || (state.hasPreContract && state.contractSeasonsLeft < 2)) return {};
    const std::string buyer = career.World().ClubName(loanClubId);
    if (state.contractSeasonsLeft > 1 &&  // else he is free now
        LoanBuyoutService::HomeClubKeeps(career.hero, state, PlayerPosition(career),
                                         career.content.balance)) {
        TellNext(career, L::F("Клуб «{0}» хотел оставить тебя насовсем, но клуб «{1}» не отпустил: "
                              "ты нужен здесь.",
                              buyer, career.World().ClubName(state.clubId)));
        return {};
    }
    TellNext(career, L::F("«{0}» хочет выкупить тебя из аренды — предложение на столе.", buyer));
    return TransferService::LoanBuyoutOffer(MarketOf(career), loanClubId, want);
}

void QueueLoanReturn(Career& career, const std::string& loanClubId, int64_t loanWage,
                     std::vector<std::string> news) {
    const CareerState& state = career.state;
    TransferNotice notice;
    notice.kind = TransferNotice::Kind::LoanReturn;
    notice.fromClubId = loanClubId;
    notice.terms = {state, state.clubId};
    notice.terms.usesRole = state.role != RolePromise::None;
    if (state.contractSeasonsLeft > 0) notice.until = ContractEndText(state);
    notice.previousWage = loanWage;
    notice.demand = state.demand.level;
    notice.demandPremium = state.demand.premiumPerTask;
    notice.news = std::move(news);
    QueueNotice(career, std::move(notice));
}

// ---- The contract has run out ----

void KeepPromisedMove(Career& career) {
    ContractOffer promised = std::exchange(career.state.preContract, {});
    career.state.hasPreContract = promised.isPreContract = false;
    for (const std::string& line : SignContract(career, promised))
        TellNext(career, line);
}

void OfferContracts(Career& career, std::optional<ContractOffer> buyout) {
    CareerState& state = career.state;
    const bool lowered = state.promise.downgradeRenewal;
    StableList<ContractOffer> offers;
    for (ContractOffer& offer : TransferService::GenerateOffers(MarketOf(career))) {
        if (offer.isRenewal && !lowered && !offer.wageFrozen)  // in a crisis it pays what it can
            TransferService::KeepPresentPay(offer, state, career.content.balance);
        offers.push_back(std::move(offer));
    }
    const auto any = [&](auto test) { return std::any_of(offers.begin(), offers.end(), test); };
    if (buyout &&
        !any([&](const ContractOffer& offer) { return offer.clubId == buyout->clubId; })) {
        buyout->transferFee = 0;  // he is free
        offers.insert(0, std::move(*buyout));
    }
    // He means to end where he began, and costs nothing now.
    const std::string& home = career.hero.homeClubId;
    if (state.lateGoal == LateGoal::HomeComeback && home != state.clubId &&
        career.World().DivisionOfClub(home) &&
        !any([&](const ContractOffer& offer) { return offer.clubId == home; })) {
        offers.push_back(TransferService::BuildClubOffer(MarketOf(career), home));
        offers.back().transferFee = 0;
    }
    TellNext(career, L::T("Контракт истекает 30 июня — на столе новые предложения."));
    if (!any([](const ContractOffer& offer) { return offer.isRenewal; }) &&
        !DemandService::BlocksRenewal(state))
        TellNext(career, L::F(state.squadRole == SquadRole::Starter
                                  ? "«{0}» не продлевает контракт: на твоё место ищут другого."
                                  : "«{0}» не продлевает контракт: клубу нужен был игрок основы.",
                              career.World().ClubName(state.clubId)));
    LayOnTable(state, std::move(offers), false);
}

// ---- It goes on ----

// A year before its end the club asks a key player to stay, unless it has agreed to let him go.
void OfferRenewal(Career& career) {
    CareerState& state = career.state;
    const HeroMarket market = MarketOf(career);
    if (state.contractSeasonsLeft != 1 || !state.offers.pending.empty() || state.hasPreContract ||
        state.transferListed || state.loanApproved || DemandService::BlocksRenewal(state) ||
        state.coachTrust < career.content.balance.clubRenewalTrust ||
        !TransferService::KeyPlayer(market))
        return;
    const bool lowered = state.promise.downgradeRenewal;
    ContractOffer offer = TransferService::RenewalOffer(market);
    if (!lowered) TransferService::KeepPresentPay(offer, state, career.content.balance);
    TellNext(career, L::F("Клуб предлагает продлить контракт, который кончается {0}.",
                          ContractEndText(state)));
    LayOnTable(state, {std::move(offer)}, true);
}

}  // namespace

void PaySeasonBonuses(Career& career, const SeasonRecord& ended) {
    CareerState& state = career.state;
    const bool continental = QualificationService::SlotOf(career.data.world, state.clubId);
    std::vector<std::string> titles;
    const int64_t gross = SeasonBonusService::SeasonMoney(
        state, {ended.place, ended.relegated, continental, career.World().InEurope(state.clubId)},
        titles);
    if (gross < 1) return;
    const int64_t net = PayFootball(career, gross);
    TellSeason(career, ReportBlock::Honours,
               L::F("Премии контракта за сезон: {0} — {1} на руки.", Text::Join(titles, ", "),
                    Money::Format(net)));
}

void TurnContractYear(Career& career, const ContractSeason& ended) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    // A lost challenge doesn't count here: it is judged by where his contract takes him.
    const bool lastSeason = AgingService::InLastSeason(career.hero, config);
    const Want want =
        LoanBuyoutService::WantsToBuy(ended.loan, state, config, PlayerPosition(career));
    const int64_t loanWage = state.wagePerWeek;
    std::vector<std::string> back = ReturnFromLoan(career);
    const auto move =
        SeasonService::MoveBetween(ended.leagueId, LeagueIdOfClub(career, state.clubId));
    if (!back.empty() && move != SeasonService::ClubMove::Stayed)
        back.insert(back.begin() + 1, L::F(move == SeasonService::ClubMove::Promoted
                                               ? "Твой клуб теперь дивизионом выше: {0}."
                                               : "Твой клуб теперь дивизионом ниже: {0}.",
                                           career.World().DivisionName(state.leagueId)));
    for (const std::string& line : back)
        TellNext(career, line);
    std::optional<ContractOffer> buyout;
    if (!lastSeason) buyout = BuyoutOffer(career, ended.loan.loanClubId, want);

    --state.contractSeasonsLeft;
    TellNext(career, ContractClauseService::ApplyNewSeason(state, move, config));
    TellSeason(career, ReportBlock::Honours, PayAwardBonus(career, ended.awardUnits));
    if (lastSeason) return;
    if (!back.empty()) {
        back.erase(back.begin());  // its page says by itself that he is back
        QueueLoanReturn(career, ended.loan.loanClubId, loanWage, std::move(back));
    }

    if (state.contractSeasonsLeft < 1)
        return state.hasPreContract ? KeepPromisedMove(career)
                                    : OfferContracts(career, std::move(buyout));
    BlockOf(career, ReportBlock::Next).Line(L::F("Контракт: до {0}.", ContractEndText(state)));
    if (buyout) LayOnTable(state, {std::move(*buyout)}, true);
    OfferRenewal(career);
}

}  // namespace GameFlow
