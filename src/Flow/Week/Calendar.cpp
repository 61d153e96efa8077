#include "Flow/Week/Calendar.h"

#include <algorithm>

#include <utility>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/MatchDay/ClubMatch.h"
#include "Flow/MatchDay/Friendlies.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Tournaments.h"
#include "Flow/SeasonEnd/Challenge.h"
#include "Flow/SeasonEnd/Months.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/EndWeek.h"
#include "Flow/Week/Events.h"
#include "Flow/Week/Interrupts.h"
#include "Hero/InjuryService.h"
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

bool NationalMatchPending(const Career& career) {
    const NationalState& national = career.data.national;
    return national.pendingMatch || national.pendingTournamentMatch;
}

// ---- Where a week stops ----

GameCalendar::StopKind MidweekStop(Career& career) {
    using enum GameCalendar::StopKind;
    const int games = MidweekGamesAhead(career);
    if (games >= 2) return MidweekFirst;
    if (games == 0) return Weekend;
    const CareerState& state = career.state;
    const bool second = state.midweekDoneWeek == state.matchWeek && !state.midweekDoneCups.empty();
    return second ? MidweekSecond : Midweek;
}

GameCalendar::StopKind StopOf(Career& career) {
    using enum GameCalendar::StopKind;
    if (IsFifaWeekNow(career)) {
        const NationalState& national = career.data.national;
        if (!national.pendingMatch) return Weekend;
        return national.windowMatchesPlayed > 0 ? NationalSecond : National;
    }
    return MidweekOpen(career) ? MidweekStop(career) : Weekend;
}

}  // namespace

Date StopDate(Career& career) {
    if (IsOffseason(career)) return SummerNationalDate(career).value_or(SaturdayOfWeek(career));
    return GameCalendar::StopDate(career.state.season, career.state.week, StopOf(career));
}

// ---- Decisions ----

bool PromiseBreachPending(const Career& career) {
    return career.state.promise.breachPending;
}

bool CalendarImmediateDecision(Career& career) {
    const CareerState& state = career.state;
    return PendingSeasonReport(career) || career.hero.retired || HasPendingNationalAward(career) ||
           PendingBallonDor(career) || !state.offers.pending.empty() ||
           !state.pendingInterviewId.empty() || PromiseBreachPending(career) ||
           TransferNoticePending(career) || ChallengeOutcomePending(career);
}

bool CalendarDatedDecision(const Career& career) {
    return !career.state.pendingEventId.empty() || !career.state.pendingSponsorId.empty();
}

bool HasPendingInterrupt(const Career& career) {
    const CareerState& state = career.state;
    return CalendarDatedDecision(career) || !state.pendingInterviewId.empty() ||
           PromiseBreachPending(career) || !state.offers.pending.empty();
}

static Date InterruptDate(Career& career) {
    const int day = career.state.calendarDecisionDay;
    return day > 0 ? GameCalendar::FromDay(day) : GameCalendar::InterruptDate(StopDate(career));
}

// A decision gets its day when it is first asked for.
bool CalendarDefersDecision(Career& career) {
    CareerState& state = career.state;
    if (career.hero.positionId.empty() || CalendarImmediateDecision(career)) return false;
    if (!CalendarDatedDecision(career)) {
        state.calendarDecisionDay = 0;
        return false;
    }
    const int today = GameCalendar::ToDay(CalendarDate(career));
    if (state.calendarDecisionDay < 1)
        state.calendarDecisionDay = std::max(today, GameCalendar::ToDay(InterruptDate(career)));
    return today < state.calendarDecisionDay;
}

// ---- The way to the next stop ----

bool CalendarHasMatch(Career& career) {
    if (career.state.playoff.active) return true;
    if (InjuryService::IsInjured(career.hero)) return false;
    if (NationalMatchPending(career)) return true;
    if (IsOffseason(career)) return FriendlyDueNow(career);
    if (IsFifaWeekNow(career)) return false;
    if (MidweekOpen(career) && MidweekGamesAhead(career) > 0) return true;
    return PlayerLeagueThisWeek(career);
}

std::optional<Date> CalendarFixtureDate(Career& career) {
    if (!CalendarHasMatch(career)) return {};
    const bool watchesPlayoff =
        career.state.playoff.active && InjuryService::IsInjured(career.hero);
    return watchesPlayoff ? SaturdayOfWeek(career) : StopDate(career);
}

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

bool CalendarRunning(Career& career) {
    return Of(career).running;
}
bool CalendarFast() {
    return Preferences::GetInt(kFast) == 1;
}
void ToggleCalendarSpeed() {
    Preferences::SetInt(kFast, CalendarFast() ? 0 : 1);
}

void StopCalendar(Career& career, bool save) {
    if (!std::exchange(Of(career).running, false)) return;
    if (save) career.Save();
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

void EndWeekWith(Career& career, std::function<void()> step) {
    if (career.view && SeasonMayClose(career))
        career.view->TakeTime(std::move(step));
    else
        step();
}

// The hero has no match: the week ends by itself.
static void EndEmptyWeek(Career& career) {
    career.state.calendarDecisionDay = 0;
    if (InjuryService::IsInjured(career.hero) || IsOffseason(career)) {
        SkipWeek(career);
    } else {
        career.Tell(LineKind::Week,
                    L::T(IsFifaWeekNow(career) ? "Пауза на матчи сборных: тренировки и отдых."
                                               : "Неделя без матчей: тренировки и отдых."));
        EndWeek(career);
    }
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
    EndWeekWith(career, [&career] { EndEmptyWeek(career); });
}

static void StartDueMatch(Career& career) {
    if (career.data.national.pendingTournamentMatch) return StartTournamentMatch(career);
    if (career.data.national.pendingMatch) return StartNationalMatch(career);
    StartMatch(career);
}

bool ResumeMatch(Career& career) {
    if (!std::exchange(career.state.matchBegun, false)) return false;
    career.Kept<ComingBack>().now = true;
    StartDueMatch(career);
    career.Kept<ComingBack>().now = false;
    return career.state.matchBegun;
}

void CalendarAction(Career& career) {
    if (CalendarRunning(career)) return StopAtHub(career);
    if (CalendarImmediateDecision(career) ||
        (CalendarDatedDecision(career) && !CalendarDefersDecision(career)))
        return ShowCareer(career);
    if (!CalendarCanPlay(career)) {
        Of(career) = {.running = true};
        return;
    }
    StartDueMatch(career);
}

bool GoesOnToMatch(Career& career) {
    return std::exchange(Of(career).toMatch, false) && CalendarCanPlay(career);
}

std::string CalendarStatus(Career& career) {
    if (CalendarRunning(career)) return L::T("Идёт время");
    const Date today = CalendarDate(career);
    if (career.state.calendarWindowNoticeDay == career.state.calendarDay) {
        const Date tomorrow = GameCalendar::FromDay(career.state.calendarDay + 1);
        return L::T(CalendarService::TransferWindowOpen(tomorrow)
                        ? "Открылось трансферное окно"
                        : "Последний день трансферного окна");
    }
    if (CalendarDatedDecision(career) && today >= CalendarTarget(career))
        return L::T("Требуется решение");
    if (CalendarCanPlay(career)) return L::T("День матча");
    const auto fixture = CalendarFixtureDate(career);
    if (!fixture)
        return L::T(PlayerNationCup(career) ? "Турнир сборной"
                    : IsVacation(career)    ? "Отпуск"
                                            : "Тренировки и отдых");
    return L::F("Матч · {0}", SeasonDate::Of(*fixture).DayMonth());
}

// ---- What is shown next ----

// Content may go with an update: what waited for it is forgotten.
static void DropStaleIds(Career& career) {
    CareerState& state = career.state;
    const bool stale = !state.pendingInterviewId.empty() || !state.pendingEventId.empty() ||
                       !state.pendingSponsorId.empty();
    if (!stale) return;
    state.pendingInterviewId.clear();
    state.pendingEventId.clear();
    state.pendingSponsorId.clear();
    state.pendingSponsorIsRenewal = false;
    career.SaveSoon();
}

Due NextDue(Career& career) {
    if (HasPendingNationalAward(career)) return Due::NationalAward;
    if (PendingBallonDor(career)) return Due::GoldenBall;
    if (CalendarDefersDecision(career)) return Due::Hub;
    if (career.hero.positionId.empty()) return Due::Creation;
    if (PendingSeasonReport(career)) return Due::SeasonReport;
    if (ChallengeOutcomePending(career)) return Due::ChallengeOutcome;
    if (career.hero.retired) return career.hero.epilogueShown ? Due::History : Due::Epilogue;
    if (TransferNoticePending(career)) return Due::TransferNotice;
    if (PromiseBreachPending(career)) return Due::PromiseBreach;
    if (!career.state.offers.pending.empty()) return Due::Offers;
    if (PendingInterview(career)) return Due::Interview;
    if (PendingEvent(career)) return Due::Event;
    if (PendingSponsor(career)) return Due::Sponsor;
    DropStaleIds(career);
    return Due::Hub;
}

static bool SomethingCameUp(Career& career) {
    const std::vector<ReportLine>& report = career.state.lastReport;
    return CalendarImmediateDecision(career) || NationalMatchPending(career) ||
           (HasPendingInterrupt(career) && !CalendarDefersDecision(career)) ||
           (!report.empty() && report.front().forcedSale);
}

// Time that runs goes on from one week to the next.
void ShowCareer(Career& career) {
    const Due due = NextDue(career);
    if (SomethingCameUp(career)) StopCalendar(career, false);
    if (career.view) career.view->Show(due);
}

}  // namespace GameFlow
