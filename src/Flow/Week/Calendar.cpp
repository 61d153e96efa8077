#include "Flow/Week/Calendar.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/MatchDay/MatchDay.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Tournaments.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/EmptyWeek.h"
#include "Flow/Week/EndWeek.h"
#include "Hero/InjuryService.h"
#include "Match/MatchResult.h"
#include "Platform/Preferences.h"
#include "Season/CalendarService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

namespace {

constexpr float kDaySeconds = 0.45f, kFastDaySeconds = 0.15f;
constexpr std::string_view kFast = "calendar.fast";

RunningCalendar& Of(Career& career) {
    return career.Kept<RunningCalendar>();
}

}  // namespace

// ---- The way to the next stop ----

Date CalendarTarget(Career& career) {
    if (CalendarDatedDecision(career)) {
        CalendarDefersDecision(career);
        return GameCalendar::FromDay(
            std::max(career.state.calendarDay, career.state.calendarDecisionDay));
    }
    if (const auto fixture = CalendarFixtureDate(career)) return *fixture;
    return GameCalendar::FromDay(GameCalendar::TodayOf(&career.state) + 1);
}

bool CalendarCanPlay(Career& career) {
    return !HasPendingInterrupt(career) && CalendarHasMatch(career) &&
           CalendarDate(career) >= CalendarTarget(career);
}

// ---- Running ----

bool CalendarFast() {
    return Preferences::GetInt(kFast) == 1;
}
void ToggleCalendarSpeed() {
    Preferences::SetInt(kFast, CalendarFast() ? 0 : 1);
}

void Tick(Career& career, float seconds) {
    RunningCalendar& calendar = Of(career);
    if (!calendar.running) return;
    calendar.waited += seconds;
    if (calendar.waited < (CalendarFast() ? kFastDaySeconds : kDaySeconds)) return;
    calendar.waited = 0;
    AdvanceCalendarDay(career);
}

static void StopAndShow(Career& career) {
    StopCalendar(career, true);
    ShowCareer(career);
}

static void StopAtHub(Career& career) {
    StopCalendar(career, true);
    if (career.view) career.view->Show(Due::Hub);
}

static bool SeasonMayClose(const Career& career) {
    return !IsOffseason(career) && (career.state.matchWeek >= SeasonWeeks(career) ||
                                    SeasonService::SeasonOver(career.data.world));
}

// Takes the last step of a week. One that may close the season is left to whoever watches.
static void EndWeekWith(Career& career, std::function<void()> step) {
    if (career.view && SeasonMayClose(career))
        career.view->TakeTime(std::move(step));
    else
        step();
}

void AdvanceCalendarDay(Career& career) {
    if (!CalendarRunning(career)) return;
    if (CalendarImmediateDecision(career)) return StopAndShow(career);
    CareerState& state = career.state;
    const Date target = CalendarTarget(career);
    state.calendarDay = CalendarSimulation::NextDay(GameCalendar::ToDay(CalendarDate(career)),
                                                    GameCalendar::ToDay(target));
    const Date today = GameCalendar::FromDay(state.calendarDay);
    if (PendingBallonDor(career)) return StopAndShow(career);
    if (CalendarSimulation::WindowNotice(today, state.calendarWindowNoticeDay)) {
        state.calendarWindowNoticeDay = state.calendarDay;
        return StopAtHub(career);
    }
    if (today < target) return;
    if (CalendarDatedDecision(career)) return StopAndShow(career);
    if (CalendarHasMatch(career)) return StopAtHub(career);
    EndWeekWith(career, [&career] { EndWeek(career, SpendEmptyWeek(career)); });
}

// ---- Matches ----

// The week ends with it, or other games of his follow.
static void EndDay(Career& career, const std::optional<WeekEnd>& week) {
    if (week) return EndWeek(career, *week);
    career.Tell(LineKind::Event, CheckAchievements(career), LineTone::Good);
    career.ShowReport();
    career.Save();
    ShowCareer(career);
}

// He has played the match, or watched it when there is no result of his.
static void TakeMatch(Career& career, const MatchInPlay& match,
                      const std::optional<MatchResult>& result) {
    const auto end = [&career, match, result] {
        career.state.matchBegun = false;
        EndDay(career, result ? EndMatchDay(career, match, *result) : WatchMatchDay(career, match));
    };
    match.midweek ? end() : EndWeekWith(career, end);  // no season closes in midweek
}

// False when there is none. The save knows of a match from its beginning until its result is taken.
static bool StartDueMatch(Career& career, bool comesBack) {
    const std::optional<MatchInPlay> match = BeginMatchDay(career, comesBack);
    if (!match) return false;
    if (!match->setup) {
        TakeMatch(career, *match, {});
    } else if (career.view) {
        career.state.matchBegun = true;
        career.Save();
        career.view->Play(match->setup, [&career, match = *match](const MatchResult& result) {
            TakeMatch(career, match, result);
        });
    }
    return true;
}

bool ResumeMatch(Career& career) {
    if (!std::exchange(career.state.matchBegun, false)) return false;
    StartDueMatch(career, true);
    return career.state.matchBegun;
}

void CalendarAction(Career& career) {
    if (CalendarRunning(career)) return StopAtHub(career);
    if (CalendarImmediateDecision(career) ||
        (CalendarDatedDecision(career) && !CalendarDefersDecision(career)))
        return ShowCareer(career);
    if (!CalendarCanPlay(career)) {
        Of(career) = {.running = true, .isPoor = CantPayNextWeek(career)};
        return;
    }
    if (StartDueMatch(career, false)) return;
    Of(career).toMatch = CalendarDatedDecision(career);  // it has come up on his way
    ShowCareer(career);
}

bool GoesOnToMatch(Career& career) {
    return std::exchange(Of(career).toMatch, false) && CalendarCanPlay(career);
}

std::string CalendarStatus(Career& career) {
    if (CalendarRunning(career)) return L::T("Идёт время");
    if (CalendarImmediateDecision(career)) return L::T("Требуется решение");
    const Date today = CalendarDate(career);
    if (career.state.calendarWindowNoticeDay == career.state.calendarDay) {
        const Date tomorrow = GameCalendar::FromDay(career.state.calendarDay + 1);
        return L::T(CalendarService::TransferWindowOpen(tomorrow)
                        ? "Открылось трансферное окно"
                        : "Последний день трансферного окна");
    }
    if (CalendarDatedDecision(career) && today >= CalendarTarget(career))
        return L::T("Требуется решение");
    if (CalendarCanPlay(career)) {
        const std::string country = PendingNationalTitle(career);
        return country.empty() ? std::string(L::T("День матча")) : country;
    }
    const auto fixture = CalendarFixtureDate(career);
    if (!fixture)
        return L::T(InjuryService::IsInjured(career.hero) ? "Восстановление"
                    : PlayerNationCup(career)             ? "Турнир сборной"
                    : IsVacation(career)                  ? "Отпуск"
                                                          : "Тренировки и отдых");
    return L::F("Матч · {0}", SeasonDate::Of(*fixture).DayMonth());
}

}  // namespace GameFlow
