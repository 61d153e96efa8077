#include "Flow/Week/Events.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/WageDelayService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Hero.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Interrupts.h"
#include "Flow/Week/Place.h"
#include "Hero/CaptainService.h"
#include "Hero/ClubIntroService.h"
#include "Hero/CoachService.h"
#include "Hero/EventHistory.h"
#include "Hero/EventService.h"
#include "Hero/NationalFarewellService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrainerService.h"
#include "Hero/TrustService.h"
#include "Life/IncomeService.h"
#include "Platform/Lists.h"
#include "Press/HeroPostService.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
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

static bool PlaysContinentalCup(const Career& career) {
    return std::any_of(career.data.world.cups.begin(), career.data.world.cups.end(),
                       [&](const CupState& cup) {
                           return CupService::KindOf(cup) == CupKind::Continental &&
                                  Contains(cup.clubIds, career.state.clubId);
                       });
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
    now.goalsToLeagueRecord = WorldRecordService::GoalsToLeagueRecord(
        career.data.world, career.state.leagueId, career.hero.LeagueTotals().goals);
    return now;
}

// Where he comes from or has played he can read the menu.
static bool HearsForeignTongue(const Career& career) {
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

static EventContext ContextOf(const Career& career, const EventSituation* situation) {
    return {career.hero,
            career.state,
            career.data.national,
            career.content.lifestyle,
            career.content.balance,
            IsAbroad(career),
            WeeklyNet(career),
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
    if (HasPendingInterrupt(career) || !InterruptCooldownPassed(career) ||
        career.random.NextDouble() > chance)
        return false;
    const EventDef* event = EventService::Pick(career.content.events, ContextOf(career, &situation),
                                               timing, career.random);
    if (event) Raise(career, *event);
    return event != nullptr;
}

void RollEvent(Career& career) {
    if (HasPendingInterrupt(career) || !InterruptCooldownPassed(career)) return;
    if (const EventDef* due = EventService::DueFollowUp(career.content.events,
                                                        ContextOf(career, nullptr), career.state)) {
        if (!RaiseDirectedEvent(career, due->id))
            career.state.eventFollowUps.push_back({due->id, GameCalendar::TodayOf(&career.state)});
        return;
    }
    EventSituation situation = EventSituationNow(career);
    situation.lastMatchGoals = career.state.thisWeek.matchGoals;
    situation.lastMatchOpponentId = career.state.thisWeek.matchOpponentId;
    Draw(career, career.content.balance.eventChancePerWeek, EventTiming::AfterMatch, situation);
}

bool RollPreMatchEvent(Career& career, const std::string& opponentId) {
    EventSituation situation = EventSituationNow(career);
    situation.opponentId = opponentId;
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
    career.SaveSoon();
    EventOutcome outcome{
        event,
        index,
        {},
        OutcomeService::Between(before, OutcomeService::Take(career.hero, career.state))};
    std::string head = L::T(event.title) + ": ";
    for (const ReportLine& line : *told) {
        career.AddToReport(LineKind::Event, std::exchange(head, "") + line.text);
        if (line.kind != LineKind::Trust) outcome.told.push_back(line.text);  // that is a figure
    }
    if (career.view) career.view->ShowOutcome(outcome);
}

// ---- What he is worth to the world ----

int64_t WeeklyNet(const Career& career) {
    return IncomeService::Net(career.state.wagePerWeek, MoneySource::Football,
                              HomeCountryOfClub(career), career.content.balance, career.state);
}

// The share of the season's minutes that he played; nobody knows it in its first weeks.
static float StartShare(const Career& career) {
    const int played = ClubLeagueMatchesPlayed(career);
    if (played < 5) return FameContext().startShare;
    const float minutes = static_cast<float>(career.hero.seasonTotals.minutes);
    return std::clamp(minutes / static_cast<float>(played * 90), 0.0f, 1.0f);
}

static float ContributionsPerMatch(const Career& career) {
    const auto share = [](int contributions, int matches) {
        return matches < 1 ? 0 : static_cast<float>(contributions) / static_cast<float>(matches);
    };
    const CareerTotals& season = career.hero.seasonTotals;
    if (season.matches >= 5) return share(season.goals + season.assists, season.matches);
    if (career.state.history.empty()) return 0;
    const SeasonRecord& last = career.state.history.back();
    return share(last.goals + last.assists, last.matches);
}

FameContext FameContextNow(const Career& career) {
    const CareerState& state = career.state;
    FameContext fame;
    fame.ovr = HeroOvr(career);
    if (const CountryDef* country = HomeCountryOfClub(career)) {
        fame.countryPrestige = country->prestige;
        fame.divisionTier =
            std::max(0, country->TierOfLeague(SeasonService::BaseLeagueId(state.leagueId)));
    }
    fame.clubStrength = career.World().Strength(state.clubId);
    fame.continental = PlaysContinentalCup(career);
    fame.nationalCalledUp = NationalFarewellService::CountsForFame(career.data.national);
    fame.captain = state.captain;
    fame.startShare = StartShare(career);
    fame.contributionsPerMatch = ContributionsPerMatch(career);
    fame.fanTrust = state.fanTrust;
    fame.legacy = state.reputationLegacy;
    fame.image =
        ReputationService::Image(career.hero, career.content.lifestyle, career.content.balance) +
        TrainerService::Image(state, career.content.balance);
    const OriginDef* origin = PlayerOrigin(career);
    if (origin && origin->reputationGain > 0) fame.originGain = origin->reputationGain;
    fame.ageYears = career.hero.ageYears;
    return fame;
}

// ---- Weekly checks ----

std::string CheckCoachSacking(Career& career) {
    CareerState& state = career.state;
    const WorldContext ctx = career.World();
    const LeagueState* division = ctx.DivisionOfClub(state.clubId);
    if (!division) return {};
    if (!CoachService::WatchWeek(state, LeagueService::PositionOf(*division, state.clubId),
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
    CaptainService::Revoke(state);
    return L::T(benched ? "Повязку передали другому: капитан не смотрит матчи со скамейки."
                        : "Повязку с тебя сняли — раздевалка больше за тобой не идёт.");
}

// A new club's welcome waits until nothing else is going on, and not for ever.
void IntroWeek(Career& career) {
    CareerState& state = career.state;
    if (state.clubIntroKind == ClubIntroKind::None) return;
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
