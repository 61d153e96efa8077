// Lays a country's domestic cups out on the match weeks of a season, once, when its cups are made:
// near the dates that the country keeps, off the winter break, and off its clubs' continental weeks
// as far as that goes. No two cup steps of a country share a week.
#pragma once

#include <vector>

#include "Season/CountryCalendar.h"
#include "Season/WeekSet.h"

struct CupState;
struct WorldState;

namespace CupCalendarLayout {

void Build(WorldState* world, const CountryDef* country, int season, int seasonWeeks);

// The weeks of the top division's winter break.
WeekSet PauseOf(const WorldState& world, const CountryDef& country, int season, int seasonWeeks);
// The wished week of each step of a cup.
std::vector<int> Targets(const CountryCalendar::Profile& profile, const CupState& cup, int season,
                         int steps, int seasonWeeks);

struct BusyWeeks {
    WeekSet euro;   // all continental weeks of the country's clubs
    WeekSet phase;  // those of qualifying and the league phase
    WeekSet taken;  // by the winter break and by cup steps
};
int Pick(const std::vector<int>& assigned, int step, int target, int seasonWeeks,
         const BusyWeeks& busy, bool important);

}  // namespace CupCalendarLayout
