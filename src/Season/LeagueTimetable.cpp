#include "Season/LeagueTimetable.h"

#include <map>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Records/World.h"
#include "Season/ContinentalCalendar.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"

// The weeks that the country's cups need: no league round is put beside them.
static WeekSet CupWeeks(const WorldContext& ctx, const CountryDef& country,
                        const LeagueState& division, int season, int seasonWeeks) {
    const WorldState& world = *ctx.world;
    const WeekSet continental = ContinentalCalendar::WeeksOf(&world, season);
    WeekSet weeks;
    for (const CupState& cup : world.cups)
        if (cup.countryId == country.id)
            weeks.Add(CalendarService::DomesticCupWeeks(&cup, seasonWeeks, continental, ctx));
    return ContinentalCalendar::LeagueMidweekBlocked(weeks, &division, &world, season);
}

static LeagueTimetable Make(const WorldContext& ctx, const LeagueState& division, int season,
                            int seasonWeeks) {
    LeagueTimetable timetable;
    const CountryDef* country =
        division.clubIds.empty() ? nullptr : ctx.CountryOfClub(division.clubIds[0]);
    if (!country) return timetable;
    timetable.lastWeek = seasonWeeks;
    const int rounds = LeagueService::RoundsPerSeason(division);
    const auto span = PlayoffService::SpanOf(country, &division, seasonWeeks, season, *ctx.world);
    timetable.breakWeeks = CalendarService::BreakWeeksFor(rounds, span, country);
    timetable.firstBreakWeek = CalendarService::WinterBreakFirstWeek(timetable.breakWeeks, span);
    const WeekSet cupWeeks = CupWeeks(ctx, *country, division, season, seasonWeeks);
    const bool dated = ctx.world->continentalCalendar == 1;
    timetable.rounds =
        CalendarService::WeeksOfRounds(rounds, span, timetable.breakWeeks, cupWeeks, dated);
    for (const auto& round : timetable.rounds)
        (round.midweek ? timetable.midweeks : timetable.weekends).Add(round.week);
    return timetable;
}

const LeagueTimetable& LeagueTimetable::Of(const WorldContext& ctx, const LeagueState& division,
                                           int season, int seasonWeeks) {
    static std::pair<uint64_t, int> madeFor;
    static std::map<std::string, LeagueTimetable> known;
    const std::pair<uint64_t, int> now = {ctx.world->Serial(), season};
    if (madeFor != now) {
        known.clear();
        madeFor = now;
    }
    const auto found = known.find(division.leagueId);
    if (found != known.end()) return found->second;
    return known[division.leagueId] = Make(ctx, division, season, seasonWeeks);
}
