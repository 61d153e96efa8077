#include "Flow/Deals/Window.h"

#include <utility>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/ClubTalkService.h"
#include "Deals/DemandService.h"
#include "Deals/InterestService.h"
#include "Deals/PeopleResults.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/Suitors.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Deals/CoachCall.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "Hero/AgingService.h"
#include "Hero/RivalService.h"
#include "Life/EventService.h"
#include "Platform/Lists.h"
#include "Season/CalendarService.h"
#include "Season/DeadlineLabels.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

using CalendarService::SummerWindow;
using CalendarService::WinterWindow;

// The day by which a window is open to him or not.
static Date WindowDay(Career& career) {
    const Date today = CalendarDate(career), saturday = TodaySaturday(career);
    return today < saturday && !CalendarService::TransferWindowOpen(today) ? saturday : today;
}
bool TransferWindowOpen(Career& career) {
    return CalendarService::TransferWindowOpen(WindowDay(career));
}
std::string WindowLine(Career& career) {
    return DeadlineLabels::Window(WindowDay(career));
}
static bool WinterIsOver(const Career& career, Date day) {
    return GameCalendar::SecondHalfOfSeason(day, IsOffseason(career)) &&
           day > CalendarService::WinterEnd(YearOf(day));
}
bool LastWindowOver(const Career& career) {
    return LastWindowOver(career, GameCalendar::FromDay(GameCalendar::CalendarDayOf(career.state)));
}
bool LastWindowOver(const Career& career, Date day) {
    return AgingService::InLastSeason(career.hero, career.content.balance) &&
           (TransferService::HasMoved(career.state) || WinterIsOver(career, day));
}
bool TooLateToLeave(const Career& career) {
    const Date nextOffers = AddDays(TodaySaturday(career), 7);
    return (career.state.contractSeasonsLeft < 2 ||
            AgingService::InLastSeason(career.hero, career.content.balance)) &&
           WinterIsOver(career, nextOffers);
}
bool IsForSale(const Career& career) {
    const CareerState& state = career.state;
    return state.transferListed && !state.hasPreContract && !LastWindowOver(career) &&
           !TooLateToLeave(career);
}
bool IsForLoan(const Career& career) {
    return career.state.loanApproved && !career.state.hasPreContract && !TooLateToLeave(career);
}

// 0 while no window is open.
static int PhaseOf(Date today) {
    const int window = CalendarService::SummerWindowOpen(today)   ? SummerWindow
                       : CalendarService::WinterWindowOpen(today) ? WinterWindow
                                                                  : 0;
    return window > 0 && CalendarService::IsDeadlineWeek(today) ? window + WinterWindow : window;
}
static bool HasRolled(const CareerState& state, int phase) {
    return state.lastWindowSeason == state.season && state.lastWindowKind == phase;
}

// ---- What it costs, and whether he may go ----

static void MarkHomeVeto(Career& career, std::vector<ContractOffer>& offers) {
    const float sells = ClubTalkService::Chance(ClubTalkService::Request::Transfer,
                                                MarketOf(career), ClubTalkService::Tone::Ask);
    for (ContractOffer& offer : offers)
        offer.homeClubRefuses =
            ReleaseFeeService::HomeRefuses(offer, career.state, sells, career.content.balance);
}

ReportLines SettleFees(Career& career, std::vector<ContractOffer>& offers) {
    const CareerState& state = career.state;
    const WorldContext world = career.World();
    const std::vector<ContractOffer> tooDear = TransferFeeService::Apply(
        offers, {CurrentValue(career), state.contractSeasonsLeft, state.releaseFee, state.clubId},
        [&](const std::string& clubId) { return world.Strength(clubId); }, career.data.world,
        career.random, career.content.balance);
    MarkHomeVeto(career, offers);
    ReportLines news;
    for (const ContractOffer& offer : tooDear)
        news.push_back(
            OfInterest(L::F("Клуб «{0}» хотел тебя, но не потянул {1}.",
                            world.ClubName(offer.clubId), Money::Format(offer.transferFee))));
    return news;
}

// ---- The rival for his place ----

// In his holidays nobody is at the club: he sees it in the camp.
static void RaiseAtClub(Career& career, const char* eventId) {
    CareerState& state = career.state;
    const Date camp = GameCalendar::OffseasonSaturday(state.season, GameCalendar::PreseasonWeeks);
    if (IsVacation(career))
        state.eventFollowUps.push_back(
            {eventId, GameCalendar::ToDay(camp), state.wagePerWeek, state.coach.name});
    else
        RaiseDirectedEvent(career, eventId);
}

// What he has missed brings somebody better for his place.
static std::string BringRival(Career& career, int window) {
    CareerState& state = career.state;
    const RivalState old = state.rival;
    EventService::ForgetRival(career.content.events, state);
    MeetStranger(career);
    if (WorldRivalService::Upgrade(RivalHero(career), old.playerId)) BindWorldRival(career);
    const int missing = old.ovr + career.content.balance.demandRivalJump - state.rival.ovr;
    if (missing > 0) {
        state.rival.ovr += missing;
        state.rival.ovrAdjust += missing;
    }
    DemandService::RivalTaken(state);
    RaiseAtClub(career, "rival_new");
    return L::F(
        window == SummerWindow
            ? "После такого года клуб усилил твою позицию: теперь там не {0}, а {1} — OVR {2}."
            : "Клуб не стал ждать мая: на твоей позиции теперь не {0}, а {1} — OVR {2}.",
        old.name, state.rival.name, state.rival.ovr);
}

// Who sits too long goes, and leaves the hero his place for a while.
static std::string RivalLeaves(Career& career) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    if (!RivalService::WantsToLeave(state.rival, config)) return {};
    const WorldRivalService::Move move = WorldRivalService::Depart(RivalHero(career));
    const std::string name = std::exchange(state.rival, {}).name;
    EventService::ForgetRival(career.content.events, state);
    RivalService::HoldPositionVacant(state.rival, config.rivalVacantWeeks);
    RaiseAtClub(career, "rival_left");
    if (!move)
        return L::F(
            "{0} ушёл — он больше не хотел сидеть. Место в старте твоё, пока клуб ищет замену.",
            name);
    state.rival.incomingId = move.incoming->id;
    return L::F(
        "{0} ушёл в клуб «{1}» — он больше не хотел сидеть. Взамен пришёл {2}; пока тот "
        "осваивается, место в старте твоё.",
        name, career.World().ClubName(move.otherClubId), move.incoming->name);
}

// ---- Offers ----

static std::string ListUnwanted(Career& career) {
    if (!TransferService::ClubListsUnwanted(MarketOf(career))) return {};
    InterestService::PutUpForSale(career.state);
    return L::T("В основе на тебя не рассчитывают — клуб выставил тебя на трансфер.");
}

static std::vector<ContractOffer> Allowed(const Career& career, int window,
                                          std::vector<ContractOffer> offers) {
    const CareerState& state = career.state;
    const bool firstSummer = state.season == 1 && window == SummerWindow;
    TransferService::DropNewSigningLoans(offers, state, firstSummer);
    std::erase_if(offers, [&](const ContractOffer& offer) {
        return !offer.isRenewal && InterestService::HasTurnedDownOfferOf(state, offer.clubId);
    });
    // In July it is too late for a man in his last season: he goes now.
    if (!AgingService::InLastSeason(career.hero, career.content.balance) &&
        TransferService::PreContractOpen(state, TodaySaturday(career), IsOffseason(career)))
        for (ContractOffer& offer : offers)
            offer.isPreContract = !offer.isLoan && !offer.isRenewal && offer.clubId != state.clubId;
    return offers;
}

static std::string Announce(const std::vector<ContractOffer>& offers, Date today) {
    const std::string head =
        CalendarService::IsDeadlineWeek(today)
            ? L::F("Последние дни окна, до {0}",
                   SeasonDate::Of(CalendarService::WindowCloses(today)).DayMonth())
            : std::string(L::T("Трансферное окно"));
    return head + L::T(offers.front().isLoan ? ": тебе предлагают уехать в аренду и играть."
                                             : ": тобой интересуются.");
}

// Whoever is for sale doesn't wait in vain: when nobody who follows him comes, his club finds a
// buyer, or somebody who borrows him.
static ReportLines KeepWord(Career& career, int window, std::vector<ContractOffer>& offers) {
    const CareerState& state = career.state;
    ReportLines news;
    if (offers.empty() && !InterestService::HasTurnedDownOffers(state)) {
        offers = Allowed(career, window, TransferService::OffersToListed(MarketOf(career)));
        news = SettleFees(career, offers);
    }
    if (offers.empty() || state.loanApproved)
        for (ContractOffer& loan :
             Allowed(career, window, TransferService::LoanOffers(MarketOf(career), offers)))
            offers.push_back(std::move(loan));
    return news;
}

static ReportLines LayOffersOnTable(Career& career, int window) {
    CareerState& state = career.state;
    std::vector<ContractOffer> offers = Allowed(
        career, window, TransferService::GenerateWindowOffers(MarketOf(career), career.random));
    const std::optional<CoachCallState> call = TryCoachCall(career, offers);
    ReportLines news = SettleFees(career, offers);
    if (call && FirstOf(offers, [](const auto& offer) { return offer.fromFormerCoach; })) {
        state.coachCall = *call;
        state.coachCallSeason = state.season;
    }
    if (state.transferListed) {
        const ReportLines found = KeepWord(career, window, offers);
        news.insert(news.end(), found.begin(), found.end());
    }
    if (offers.empty()) return news;
    Tell(news, LineKind::Week, Announce(offers, TodaySaturday(career)));
    PeopleResults::Record(state, PeopleRole::Agent, {.offers = static_cast<int>(offers.size())});
    for (ContractOffer& offer : offers) {
        // It may have said no to his agent this very week, or in one that ran by unread.
        for (ReportLines* lines : {&state.lastReport, &state.thisWeek.lines})
            std::erase_if(*lines, [&](const ReportLine& line) {
                return line.ofInterest && line.clubId == offer.clubId;
            });
        state.offers.Add(std::move(offer));
    }
    return news;
}

ReportLines CloseWindow(Career& career) {
    const Date today = TodaySaturday(career);
    if (!CalendarService::IsDeadlineWeek(today)) return {};
    CareerState& state = career.state;
    const bool summer = CalendarService::SummerWindowOpen(today);
    // Who had moved already could not be sold yet.
    const bool forSale = state.transferListed && !TransferService::HasMoved(state);
    const bool stays = !LoanContractService::LeavesInSummer(state) && state.offers.pending.empty();
    const bool isTakenOff = summer && forSale && stays;
    const bool inVain =
        (forSale || state.loanApproved) && stays && !InterestService::HasTurnedDownOffers(state);
    if (summer) {
        state.loanApproved = false;
        if (!TransferService::HasMoved(state)) state.transferListed = false;
    }
    if (!inVain && !isTakenOff) return {};
    return {
        OfInterest(L::T(!inVain ? "Окно закрывается, и с трансфера тебя сняли."
                        : isTakenOff ? "Окно закрывается: за тобой никто не пришёл, и с трансфера "
                                       "тебя сняли."
                                     : "Окно закрывается: за тобой никто не пришёл."))};
}

ReportLines RollTransferWindow(Career& career) {
    CareerState& state = career.state;
    const int phase = PhaseOf(TodaySaturday(career));
    if (phase == 0 || !PlayerDivision(career) || HasRolled(state, phase)) return {};
    const int window = CalendarService::WindowOfPhase(phase);
    const bool firstRoll = !HasRolled(state, window);
    state.lastWindowKind = phase;
    state.lastWindowSeason = state.season;

    ReportLines news;
    if (firstRoll) {
        if (window == WinterWindow) news = ReviewDemands(career);
        const bool owed = state.demand.rivalOwed;
        Tell(news, LineKind::Week, owed ? BringRival(career, window) : RivalLeaves(career),
             owed ? LineTone::Bad : LineTone::Good);
    }
    if (!state.hasPreContract) {
        Tell(news, LineKind::Week, ListUnwanted(career), LineTone::Bad);
        const ReportLines offers = LayOffersOnTable(career, window);
        news.insert(news.end(), offers.begin(), offers.end());
    }
    return news;
}

}  // namespace GameFlow
