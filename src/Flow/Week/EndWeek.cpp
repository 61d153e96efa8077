#include "Flow/Week/EndWeek.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/Honours/Months.h"
#include "Flow/Money.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/PassingWeek.h"
#include "Flow/WeekTimer.h"
#include "Hero/InjuryService.h"

namespace GameFlow {

namespace {

void CountHonours(Career& career, PassingWeek& week) {
    CloseAwardMonths(career, GameCalendar::FromDay(week.today));
    career.Tell(LineKind::Event, CheckAchievements(career), LineTone::Good);
    KeepMementos(career);
}

// A stage that asks nothing of the week.
template <void (*Run)(Career&)>
void Just(Career& career, PassingWeek&) {
    Run(career);
}

struct Stage {
    const char* name;  // as the timer calls it
    void (*run)(Career&, PassingWeek&);
};
constexpr Stage kStages[] = {
    {"week.transfers", MovePlayers},
    {"week.news-capture", Just<CaptureNews>},
    {"week.national-qualifying", PlayNationalTeams},
    {"week.midweek-cups", PlayMidweekGames},
    {"week.league-rounds", PlayLeagues},
    {"week.tournament-news", ReportTournaments},
    {"week.coach-sacking", WatchCoach},
    {"week.followers", Just<GrowAudience>},
    {"week.press-columns", WriteColumns},
    {"week.money", PayForWeek},
    {"week.life-plan", Just<FollowLifePlan>},
    {"week.reputation", MoveOn},
    {"week.winter-window", Just<PlanWinterWindow>},
    {"week.midseason", CountDown},
    {"week.training", Train},
    {"week.relations", SpendTimeWithFamily},
    {"week.voices", HearAdvice},
    {"week.energy", RestFromWeek},
    {"week.deposits", Just<ResolveDeposits>},
    {"week.morale", SettleMorale},
    {"week.injury-form", Heal},
    {"week.rival-rest", Just<RestRival>},
    {"week.support", Just<ServeSupport>},
    {"week.call-up", Just<WatchNationalTeam>},
    {"week.late-steps", Just<TakeLateSteps>},
    {"week.tournament", Just<UpdateTournamentWeek>},
    {"week.squad-role", Just<RefreshSquadRole>},
    {"week.life", Just<FollowLife>},
    {"week.honours", CountHonours},
    {"week.rumours", Just<ConfirmRumours>},
};

}  // namespace

// What each week brings anew: its trainings, his strength, what he pays and who trusts him.
static bool IsRoutine(const ReportLine& line) {
    return line.kind == LineKind::Account || line.kind == LineKind::Trust ||
           (line.kind == LineKind::Week && line.tone == LineTone::Plain && !line.ofInterest);
}

// What was new in weeks that nobody could read is told until time stands still.
static void ShowWeekReport(Career& career) {
    const bool runs = CalendarRunning(career);
    const bool unread = std::exchange(career.Kept<RunningCalendar>().ranOver, runs) && runs;
    ReportLines before = unread ? std::move(career.state.lastReport) : ReportLines();
    career.ShowReport();
    std::erase_if(before, IsRoutine);
    ReportLines& report = career.state.lastReport;
    const auto opening = std::find_if(report.begin(), report.end(),
                                      [](const ReportLine& line) { return !line.forcedSale; });
    report.insert(opening, before.begin(), before.end());
}

void EndWeek(Career& career, const WeekEnd& end) {
    CareerState& state = career.state;
    PassingWeek week{end};
    week.club = end.playsClubFootball && !IsOffseason(career) && !IsFifaWeekNow(career);
    week.vacation = IsVacation(career);
    week.freshInjury = std::exchange(state.thisWeek.injuredInMatch, false);
    week.injured = InjuryService::IsInjured(career.hero) && !week.freshInjury;
    week.today = GameCalendar::TodayOf(&state) + 1;
    state.calendarDecisionDay = 0;
    // Hurt in his country's first match, he doesn't wait for the second one.
    if (state.calendarDay > 0 && state.calendarDay < week.today - 1) state.calendarDay = week.today;

    for (const Stage& stage : kStages) {
        WeekTimer::Mark(stage.name);
        stage.run(career, week);
    }
    WeekTimer::Mark("week.save");
    ShowWeekReport(career);
    if (CalendarRunning(career))
        career.SaveSoon();
    else
        career.Save();
    WeekTimer::Stop();
    if (career.view) career.view->WeekPassed();
    ShowCareer(career);
}

}  // namespace GameFlow
