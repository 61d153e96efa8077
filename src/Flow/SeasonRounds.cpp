#include <map>

#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/WorldSeason.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"

namespace SeasonRounds {

int SeasonWeeks(const WorldSeason& run) {
    return CalendarService::SeasonWeeks(&run.World(), run.config.seasonWeeks);
}

// The weeks that the country's cups need: no league round is put beside them.
static WeekSet CupWeeks(const WorldSeason& run, const CountryDef& country,
                        const LeagueState& division, int seasonWeeks) {
    const WorldState& world = run.World();
    const WeekSet continental =
        ContinentalCalendar::WeeksOf(&world, run.season).value_or(WeekSet());
    WeekSet weeks;
    for (const CupState& cup : world.cups)
        if (cup.countryId == country.id)
            for (int week :
                 CalendarService::DomesticCupWeeks(&cup, seasonWeeks, continental, &world))
                weeks.Add(week);
    return ContinentalCalendar::LeagueMidweekBlocked(weeks, &division, &world, run.season);
}

static Timetable MakeTimetable(const WorldSeason& run, const LeagueState& division) {
    Timetable timetable;
    const CountryDef* country =
        division.clubIds.empty() ? nullptr : run.ctx.CountryOfClub(division.clubIds[0]);
    if (!country) return timetable;
    const int weeks = SeasonWeeks(run), rounds = LeagueService::RoundsPerSeason(division);
    const auto span = PlayoffService::SpanOf(country, &division, weeks, run.season, run.World());
    const int breakWeeks = CalendarService::BreakWeeksFor(rounds, span, country);
    const bool dated = run.World().continentalCalendar == 1;
    const auto cupWeeks = CupWeeks(run, *country, division, weeks);
    for (int week : CalendarService::DoubledWeeks(rounds, span, breakWeeks, cupWeeks, dated))
        timetable.midweeks.Add(week);
    for (int week = 1; week <= span.lastWeek; ++week)
        if (CalendarService::LeaguePlaysThisWeek(rounds, week, span, breakWeeks))
            timetable.weekends.Add(week);
    return timetable;
}

// A season's timetables follow from its cups and places, which stand when it begins.
const Timetable& TimetableOf(const WorldSeason& run, const LeagueState& division) {
    static std::pair<uint64_t, int> madeFor;
    static std::map<std::string, Timetable> known;
    const std::pair<uint64_t, int> now = {run.World().Serial(), run.season};
    if (madeFor != now) {
        known.clear();
        madeFor = now;
    }
    const auto found = known.find(division.leagueId);
    if (found != known.end()) return found->second;
    return known[division.leagueId] = MakeTimetable(run, division);
}

static void Play(const WorldSeason& run, WeekSet Timetable::*when) {
    for (LeagueState& division : run.World().divisions) {
        if (LeagueService::SeasonOver(division)) continue;
        if (!(TimetableOf(run, division).*when).Has(run.matchWeek)) continue;
        LeagueService::SimulateRound(division, run.ctx, run.random, run.config);
        ++division.round;
    }
}

void PlayMidweek(const WorldSeason& run) {
    Play(run, &Timetable::midweeks);
}
void PlayWeekend(const WorldSeason& run) {
    Play(run, &Timetable::weekends);
}

}  // namespace SeasonRounds
