// The weeks in which a division plays its rounds this season, around its winter break and its
// country's cups.
#pragma once

#include <vector>

#include "Season/CalendarService.h"

struct LeagueState;
struct WorldContext;

struct LeagueTimetable {
    WeekSet weekends, midweeks;
    std::vector<CalendarService::RoundWeek> rounds;
    int breakWeeks = 0, firstBreakWeek = 0;  // of the winter; 0 without one
    int lastWeek = 0;                        // of the season

    // Of a league that isn't over. An update may have moved rounds into weeks that had passed:
    // these are played at the weekends after the last one, or the season would never end.
    bool HasRound(int week, bool midweek) const {
        return (midweek ? midweeks : weekends).Has(week) || (!midweek && week > lastWeek);
    }
    bool HasRound(int week) const { return HasRound(week, false) || HasRound(week, true); }

    // Worked out once a season: cups and continental places stand when it begins.
    static const LeagueTimetable& Of(const WorldContext& ctx, const LeagueState& division,
                                     int season, int seasonWeeks);
};
