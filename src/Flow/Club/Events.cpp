#include "Flow/Club/Events.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Names.h"
#include "Hero/CaptainService.h"
#include "Hero/ClubIntroService.h"
#include "Hero/EventHistory.h"
#include "Hero/OutcomeService.h"
#include "Hero/TrustService.h"
#include "Life/EventService.h"
#include "Life/IncomeService.h"
#include "Life/WageDelayService.h"
#include "Press/HeroPostService.h"
#include "Season/LeagueService.h"
#include "World/CoachService.h"
#include "World/WorldPlayerCard.h"
#include "World/WorldRecordService.h"

namespace GameFlow {

// ---- Situations ----

// A club's interest that is worth talking about.
static std::string InterestedClub(const Career& career) {
    constexpr float kSerious = 25;
    const ClubInterest* most = nullptr;
    for (const ClubInterest& club : career.state.interest)
        if (club.clubId != career.state.clubId && club.level >= kSerious &&
            (!most || club.level > most->level))
            most = &club;
    return most ? career.World().ClubName(most->clubId) : std::string();
}

static bool HasNewOwner(const Career& career) {
    return std::any_of(career.data.world.clubFortunes.begin(), career.data.world.clubFortunes.end(),
                       [&](const ClubFortune& fortune) {
                           return fortune.kind == ClubFortuneService::Kind::NewOwner &&
                                  fortune.clubId == career.state.clubId &&
                                  fortune.season == career.state.season;
                       });
}

static EventSituation EventSituationNow(const Career& career) {
    EventSituation now;
    now.interestedClub = InterestedClub(career);
    now.clubNewOwner = HasNewOwner(career);
    now.clubInContinental = PlaysContinentalCup(career);
    now.playsSaturday =
        !IsOffseason(career) && !IsFifaWeekNow(career) && PlayerLeagueThisWeek(career);
    const std::string& own = career.state.clubId;
    if (now.playsSaturday)
        now.atHome = LeagueService::PlayerFixture(*PlayerDivision(career), own)->homeId == own;
    now.goalsToLeagueRecord = WorldRecordService::GoalsToLeagueRecord(
        career.data.world, career.state.leagueId, career.hero.LeagueTotals().goals);
    now.rivalAge =
        WorldPlayerCard::Find(career.data.world, career.state.rival.playerId, {}, {}).age;
    return now;
}

bool HearsForeignTongue(const Career& career) {
    const CountryDef* there = career.World().CountryOfClub(career.state.clubId);
    const auto isSpokenIn = [&](std::string_view countryId) {
        const CountryDef* known = career.content.world.FindCountry(countryId);
        return known && known->SpeaksLike(*there);
    };
    const StableList<SeasonRecord>& history = career.state.history;
    return there && !isSpokenIn(career.state.countryId) &&
           std::none_of(history.begin(), history.end(),
                        [&](const SeasonRecord& season) { return isSpokenIn(season.countryId); });
}

static int64_t WageAfterTax(const Career& career) {
    return IncomeService::Net(career.state.wagePerWeek, MoneySource::Football,
                              HomeCountryOfClub(career), career.content.balance, career.state);
}

static EventContext ContextOf(const Career& career, const EventSituation* situation) {
    return {career.hero,
            career.state,
            career.data.national,
            career.content.lifestyle,
            career.content.balance,
            IsAbroad(career),
            WageAfterTax(career),
            situation,
            HearsForeignTongue(career)};
}

static void Raise(Career& career, const EventDef& event) {
    career.state.pendingEventId = event.id;
    EventHistory::Remember(career.state, event.id);
    MarkInterrupt(career);
}

static bool Draw(Career& career, double chance, EventTiming timing,
                 const EventSituation& situation) {
    if (career.random.NextDouble() > chance) return false;
    const EventDef* event = EventService::Pick(career.content.events, ContextOf(career, &situation),
                                               timing, career.random);
    if (event) Raise(career, *event);
    return event != nullptr;
}

void RollEvent(Career& career) {
    if (!MayInterrupt(career)) return;
    if (const EventDef* due =
            EventService::DueFollowUp(career.content.events, ContextOf(career, nullptr),
                                      career.state, EventTiming::AfterMatch)) {
        if (!RaiseDirectedEvent(career, due->id))
            career.state.eventFollowUps.push_back({due->id, GameCalendar::TodayOf(&career.state),
                                                   career.state.followUpWage,
                                                   career.state.coach.name});
        return;
    }
    EventSituation situation = EventSituationNow(career);
    situation.lastMatchGoals = career.state.thisWeek.matchGoals;
    situation.lastMatchOpponentId = career.state.thisWeek.matchOpponentId;
    Draw(career, career.content.balance.eventChancePerWeek, EventTiming::AfterMatch, situation);
}

bool RollPreMatchEvent(Career& career, const std::string& opponentId, std::optional<bool> atHome) {
    if (!MayInterrupt(career)) return false;
    EventSituation situation = EventSituationNow(career);
    situation.opponentId = opponentId;
    situation.atHome = atHome;
    // What they tell happens abroad: two clubs of one country can meet in such a cup, too.
    situation.clubInContinental = career.World().CountryOfClub(opponentId) !=
                                  career.World().CountryOfClub(career.state.clubId);
    if (const EventDef* due =
            EventService::DueFollowUp(career.content.events, ContextOf(career, &situation),
                                      career.state, EventTiming::BeforeMatch)) {
        Raise(career, *due);
        return true;
    }
    return Draw(career, career.content.balance.preMatchEventChance, EventTiming::BeforeMatch,
                situation);
}

bool RaiseDirectedEvent(Career& career, std::string_view id) {
    if (HasPendingInterrupt(career)) return false;
    const EventSituation situation = EventSituationNow(career);
    const EventContext ctx = ContextOf(career, &situation);
    const EventDef* event = EventService::InTurn(career.content.events, ctx, id);
    if (!event || !EventService::MatchesGates(*event, ctx)) return false;
    Raise(career, *event);
    return true;
}

// ---- The answer ----

// As it is shown: with today's rival and for today's wage.
const EventDef* PendingEvent(Career& career) {
    const EventDef* event = EventService::Find(career.content.events, career.state.pendingEventId);
    if (!event) return nullptr;
    EventDef& shown = career.Kept<EventDef>();
    shown = EventService::Resolved(*event, career.state, EventSituationNow(career),
                                   career.content.balance);
    return &shown;
}

void ChooseEventOption(Career& career, int index) {
    const EventDef* pending = PendingEvent(career);
    if (!pending) return;
    const EventDef event = *pending;
    const OutcomeSnapshot before = OutcomeService::Take(career.hero, career.state);
    const bool wasCaptain = career.state.captain;
    const auto told =
        EventService::ApplyChoice(event, index,
                                  {career.hero, career.state, career.content.lifestyle,
                                   HomeNameBank(career), career.content.balance, career.random});
    if (!told) return;
    if (career.state.captain && !wasCaptain)
        HeroPostService::Offer(career.data,
                               {.kind = HeroPostKind::Captain, .refId = career.state.clubId});
    RefreshSquadRole(career);
    EventOutcome outcome{
        event,
        index,
        {},
        OutcomeService::Between(before, OutcomeService::Take(career.hero, career.state))};
    std::string head = L::T(event.title);
    head += head.ends_with('?') ? " " : ": ";
    for (const ReportLine& line : *told) {
        career.AddToReport(LineKind::Event, std::exchange(head, "") + line.text);
        if (line.kind != LineKind::Trust) outcome.told.push_back(line.text);  // that is a figure
    }
    career.Save();  // he reads it now: a page that goes meanwhile would ask again
    if (career.view) career.view->ShowOutcome(outcome);
}

// ---- Weekly checks ----

std::string CheckCoachSacking(Career& career) {
    CareerState& state = career.state;
    const WorldContext ctx = career.World();
    const LeagueState* division = ctx.DivisionOfClub(state.clubId);
    if (!division) return {};
    if (!CoachService::WatchWeek(state, LeagueService::PositionOf(ctx, *division, state.clubId),
                                 ExpectedPlace(career), division->round, career.content.balance))
        return {};
    return CoachService::Sack(state, career.hero, NameBankOfClub(career, state.clubId),
                              career.random, ctx.ClubName(state.clubId));
}

// Whether the offer of the armband has lapsed, or was made.
static bool SettleCaptainOffer(Career& career) {
    return career.state.captain ||
           !CaptainService::CanWearArmband(career.state, career.hero, career.content.balance) ||
           RaiseDirectedEvent(career, "captain_armband_offer");
}

std::string CaptainWeek(Career& career) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    if (career.hero.retired) return {};
    if (state.captainOfferDue && SettleCaptainOffer(career)) state.captainOfferDue = false;
    if (!CaptainService::ShouldLose(state, career.hero, config)) return {};
    const bool benched = state.benchWeeksInRow >= config.captainBenchWeeksLost;
    // The armband itself has kept the team's trust in him from falling.
    const bool followed = state.teamTrust >= TrustService::Neutral;
    CaptainService::Revoke(state);
    return L::T(benched    ? "Повязку передали другому: капитан не смотрит матчи со скамейки."
                : followed ? "Повязку с тебя сняли — тренер больше не видит в тебе капитана."
                           : "Повязку с тебя сняли — раздевалка больше за тобой не идёт.");
}

// A new club's welcome waits until nothing else is going on, and not for ever.
void IntroWeek(Career& career) {
    CareerState& state = career.state;
    if (state.clubIntroKind == ClubIntroKind::None) return;
    // Nobody is at the club yet, or he is away with his country.
    if (IsVacation(career) || !career.data.national.tournamentId.empty()) {
        state.clubIntroDay = GameCalendar::TodayOf(&state);
        return;
    }
    if (career.hero.retired ||
        ClubIntroService::Expired(GameCalendar::TodayOf(&state), state.clubIntroDay) ||
        RaiseDirectedEvent(career, ClubIntroService::EventId(state.clubIntroKind)))
        state.clubIntroKind = ClubIntroKind::None;
}

void WageDelayWeek(Career& career) {
    if (!career.hero.retired && WageDelayService::Due(career.state, career.data.world) &&
        RaiseDirectedEvent(career, WageDelayService::EventId))
        WageDelayService::MarkRaised(career.state);
}

}  // namespace GameFlow
