// The stages of a week's end, an area a file: EndWeek.cpp takes them in their order. Those that ask
// nothing of the week get the career alone.
#pragma once

#include "Flow/MatchDay/WeekEnd.h"

struct Career;

// The week as it was when its end began: most of its stages already see the next one.
struct PassingWeek {
    WeekEnd end;
    bool club = false;  // a week of club football
    bool vacation = false;
    bool injured = false;      // he spent it injured
    bool freshInjury = false;  // its first week is still to come
    bool twoMatches = false;
    int today = 0;  // the day after its Saturday
};

namespace GameFlow {

// ---- The world around him: WorldWeek.cpp ----
void MovePlayers(Career& career, PassingWeek& week);
void PlayNationalTeams(Career& career, PassingWeek& week);
void PlayMidweekGames(Career& career, PassingWeek& week);
void PlayLeagues(Career& career, PassingWeek& week);
void ReportTournaments(Career& career, PassingWeek& week);
void WriteColumns(Career& career, PassingWeek& week);
void ConfirmRumours(Career& career);
void PlanWinterWindow(Career& career);

// ---- What he earns and what he lives on: MoneyWeek.cpp ----
void PayForWeek(Career& career, PassingWeek& week);

// ---- The next week begins: NextWeek.cpp ----
void WatchCoach(Career& career, PassingWeek& week);
void MoveOn(Career& career, PassingWeek& week);
void CountDown(Career& career, PassingWeek& week);

// ---- His body and his mind: HeroWeek.cpp ----
void Train(Career& career, PassingWeek& week);
void HearAdvice(Career& career, PassingWeek& week);
void RestFromWeek(Career& career, PassingWeek& week);
void SettleMorale(Career& career, PassingWeek& week);
void Heal(Career& career, PassingWeek& week);
void WatchNationalTeam(Career& career);

// ---- His life away from football: LifeWeek.cpp ----
void FollowLifePlan(Career& career);
void SpendTimeWithFamily(Career& career, PassingWeek& week);
void ServeSupport(Career& career);  // paid help does its work, ends and goes on
void FollowLife(Career& career);    // stories, moments, projects and savings
void KeepMementos(Career& career);  // of what he has achieved

// ---- What comes up for him, or the end of the season: LateSteps.cpp ----
void TakeLateSteps(Career& career);

}  // namespace GameFlow
