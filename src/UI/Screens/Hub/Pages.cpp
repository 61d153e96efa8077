#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Match/MatchTaskService.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/PreseasonService.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/DuelSheet.h"
#include "UI/Screens/Hub/EnergyOffer.h"
#include "UI/Screens/Hub/PreseasonVerdict.h"
#include "UI/Screens/Hub/Situations.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Pages.h"

// After a week with a match and a little of everything else.
static PageEntry Week(std::string name, bool homeSold) {
    return {std::move(name), [homeSold](CareerScreen& screen) {
                Career& career = *screen.career;
                CareerState& state = career.state;
                state.lastMatchDay = GameCalendar::TodayOf(&state);
                career.data.world.heroPress.lastMatch = {
                    .day = state.lastMatchDay,
                    .opponentId = GameFlow::NextClubMatch(career).opponentId,
                    .minutes = 90,
                    .rating = 7.9f,
                    .teamScore = 2,
                    .opponentScore = 1,
                    .outcome = 1,
                    .xp = 84};
                state.lastReport.clear();
                const std::string score =
                    L::F("{0} {1}:{2}, рейтинг {3:F1}, +{4} XP", L::T("Победа"), 2, 1, 7.9, 84);
                career.AddToReport(LineKind::Score, L::F("Последний матч: {0}", score));
                career.Kept<WeekMoney>() = {
                    .wage = 3120, .bonuses = 640, .brands = 840, .upkeep = 1260};
                career.AddToReport(LineKind::Account,
                                   GameFlow::WeekMoneyLine(career.Kept<WeekMoney>()));
                career.AddToReport(LineKind::Trust, MatchTaskService::TrustLine(2, false));
                const std::string& club = GameFlow::PlayerDivision(career)->clubIds.front();
                state.lastReport.push_back(OfInterest(
                    L::F("Слухи: тобой интересуется «{0}» ({1}).", career.World().ClubName(club),
                         career.World().DivisionName(state.leagueId))));
                for (const LineTone tone :
                     {LineTone::Money, LineTone::Good, LineTone::Bad, LineTone::Plain})
                    career.AddToReport(LineKind::Event,
                                       L::T("Неделя без матчей: тренировки и отдых."), tone);
                if (homeSold)
                    state.lastReport.insert(
                        state.lastReport.begin(),
                        {.kind = LineKind::Week,
                         .tone = LineTone::Bad,
                         .text = L::F("На содержание не хватило: «{0}» пришлось продать за {1}.",
                                      L::T("Дом с садом"), Money::Format(153'000)),
                         .forcedSale = true});
                screen.Open<CareerPages>();
                screen.Open<WeekSummary>();
            }};
}

// Of all situations the one that needs the most room.
static PageEntry LongEvent() {
    return {"event?long", [](CareerScreen& screen) {
                const auto room = [](const EventDef& event) {
                    constexpr size_t kOption = 80;  // as letters of the text
                    return event.options.size() * kOption + Text::Length(event.text) +
                           Text::Length(event.title) + Text::Length(event.riskWarning);
                };
                const auto& events = screen.content.events;
                screen.career->state.pendingEventId =
                    std::max_element(events.begin(), events.end(),
                                     [&](const EventDef& one, const EventDef& other) {
                                         return room(one) < room(other);
                                     })
                        ->id;
                screen.Open<EventPage>();
            }};
}

static PageEntry Outcome() {
    return {"outcome", [](CareerScreen& screen) {
                const EventDef& event = screen.content.events.front();
                const EventOutcome outcome{event,
                                           0,
                                           {L::T(event.options[0].effect.resultText)},
                                           {{L::T("Настрой"), "+6%", OutcomeTone::Good},
                                            {L::T("Репутация"), "+3", OutcomeTone::Good},
                                            {L::T("Болельщики"), "−4", OutcomeTone::Bad}}};
                screen.Open<OutcomePage>(outcome);
            }};
}

// The week of a hero who is out of breath and out of spirits, or hurt.
static PageEntry BadWeek(std::string name, int injuryWeeks) {
    return {std::move(name), [injuryWeeks](CareerScreen& screen) {
                PlayerState& hero = screen.career->hero;
                hero.energy = 0.25f;
                hero.morale = 0.3f;
                hero.injuryWeeksLeft = hero.injuryWeeksTotal = injuryWeeks;
                screen.Open<CareerPages>();
            }};
}

// At home against the club's old rival, in any league that has such a match next, and on a run.
static PageEntry Derby() {
    return {"match?derby", [](CareerScreen& screen) {
                Career& career = *screen.career;
                career.hero.streak = 7;
                for (const LeagueState& division : career.data.world.divisions)
                    for (const Fixture& fixture : division.fixtures)
                        if (fixture.round == division.round && !fixture.played &&
                            career.World().IsDerby(fixture.homeId, fixture.awayId))
                            career.state.clubId = fixture.homeId;
                screen.Open<CareerPages>();
            }};
}

// No club plays: on his holiday, or before a friendly.
static PageEntry Summer(std::string name, int weeksLeft) {
    return {std::move(name), [weeksLeft](CareerScreen& screen) {
                Career& career = *screen.career;
                career.state.offseasonWeeksLeft = weeksLeft;
                career.state.calendarDay = GameCalendar::TodayOf(&career.state) - 4;
                screen.Open<CareerPages>();
            }};
}

// The week in which his country calls him.
static PageEntry Called(std::string name, bool summary) {
    return {std::move(name), [summary](CareerScreen& screen) {
                Career& career = *screen.career;
                career.data.national.trust = 100;
                career.data.national.trustSeeded = true;
                GameFlow::UpdateNationalCallUp(career);
                career.ShowReport();
                screen.Open<CareerPages>();
                if (summary) screen.Open<WeekSummary>();
            }};
}

// A week of the national teams, on the eve of his match.
static PageEntry National() {
    return {"match?national", [](CareerScreen& screen) {
                Career& career = *screen.career;
                CareerState& state = career.state;
                NationalState& national = career.data.national;
                GameFlow::EnsureNationalPlan(career);
                national.calledUp = national.everCalledUp = national.pendingMatch = true;
                national.trust = 58;
                state.week = GameCalendar::FifaWeeks(state.season)[1];
                state.calendarDay = GameCalendar::ToDay(GameFlow::StopDate(career)) - 1;
                screen.Open<CareerPages>();
            }};
}

// A cup that has drawn its next matches, and a club that plays one.
static std::pair<std::string, std::string> DrawnCup(Career& career, bool continental) {
    for (CupState& cup : career.data.world.cups)
        for (const std::string& club : cup.clubIds)
            if (cup.countryId.empty() == continental && CupService::MatchOf(cup, club))
                return {cup.cupId, club};
    return {};
}

static PageEntry BeforeCup(std::string name, bool continental) {
    return {std::move(name), [continental](CareerScreen& screen) {
                Career& career = *screen.career;
                CareerState& state = career.state;
                const auto [cupId, clubId] = DrawnCup(career, continental);
                if (!clubId.empty()) state.clubId = clubId;
                for (int week = 0; week < 20 && GameFlow::NextClubMatch(career).cupId != cupId;
                     ++week) {
                    ++state.week;
                    ++state.matchWeek;
                }
                state.calendarDay = GameCalendar::ToDay(GameFlow::StopDate(career)) - 1;
                screen.Open<CareerPages>();
            }};
}

PageList HubPages() {
    return {
        National(),
        BeforeCup("match?cup", false),
        BeforeCup("match?continental", true),
        Plain<CareerPages>("match", CareerPages::Match),
        Called("match?called", false),
        Called("week?called", true),
        BadWeek("match?tired", 0),
        BadWeek("match?injured", 4),
        Derby(),
        Summer("match?holiday", 6),
        Summer("match?friendly", 3),
        {"event",
         [](CareerScreen& screen) {
             screen.career->state.pendingEventId = screen.content.events.front().id;
             screen.Open<EventPage>();
         }},
        LongEvent(),
        Outcome(),
        {"interview",
         [](CareerScreen& screen) {
             screen.career->state.pendingInterviewId = screen.content.interviews.front().id;
             screen.Open<InterviewPage>();
         }},
        {"promise",
         [](CareerScreen& screen) {
             screen.career->state.role = RolePromise::Regular;
             screen.career->state.promise.lastShare = 0.45f;
             screen.Open<PromisePage>();
         }},
        Week("week", false),
        Week("week?sale", true),
        {"duel",
         [](CareerScreen& screen) {
             screen.Open<CareerPages>();
             screen.Open<DuelSheet>();
         }},
        {"energy-offer",
         [](CareerScreen& screen) {
             screen.Open<CareerPages>();
             screen.Open<EnergyOffer>([] {});
         }},
        {"preseason-verdict",
         [](CareerScreen& screen) {
             CareerState& state = screen.career->state;
             PreseasonService::Record(state, 0, 1.4f, screen.content.balance);
             PreseasonService::CloseCamp(state, screen.content.balance);
             screen.Open<CareerPages>();
             screen.Open<PreseasonVerdict>();
         }},
    };
}
