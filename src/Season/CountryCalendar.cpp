#include "Season/CountryCalendar.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Data/WorldDef.h"
#include "Records/World.h"

namespace CountryCalendar {

using Dates = std::vector<DateSpec>;

// Day and month, as dates are spoken.
static constexpr DateSpec D(int day, int month) {
    return {month, day};
}

static void SetBreak(Profile& profile, DateSpec first, DateSpec last) {
    profile.breakStart = first;
    profile.breakEnd = last;
}

static Profile Dated(DateSpec cupStart, Dates cupFromEnd, DateSpec breakStart = {},
                     DateSpec breakEnd = {}) {
    Profile profile;
    profile.cupStart = cupStart;
    profile.cupFromEnd = std::move(cupFromEnd);
    SetBreak(profile, breakStart, breakEnd);
    return profile;
}

static Profile OfConfederation(Confederation confederation) {
    const Dates warm = {D(16, 5), D(15, 4), D(4, 3), D(4, 2), D(3, 12), D(29, 10)};
    switch (confederation) {
        case Confederation::Conmebol:
            return Dated(D(20, 8), {D(26, 5), D(28, 4), D(18, 3), D(18, 2), D(5, 11), D(1, 10)},
                         D(20, 12), D(24, 1));
        case Confederation::Concacaf:
            return Dated(D(24, 9), warm, D(13, 12), D(10, 1));
        case Confederation::Caf:
        case Confederation::Afc:
            return Dated(D(24, 9), warm);
        case Confederation::Ofc:
            return Dated(D(29, 10), {warm.begin(), warm.end() - 1});
        default:
            return Dated(D(1, 10), {D(20, 5), D(22, 4), D(4, 3), D(4, 2), D(14, 1), D(3, 12)});
    }
}

Profile Template(Confederation confederation, WinterBreak climate) {
    Profile profile = OfConfederation(confederation);
    if (confederation == Confederation::Conmebol) return profile;
    if (climate == WinterBreak::Long) {
        SetBreak(profile, D(6, 12), D(27, 2));
    } else if (!profile.HasBreak()) {
        if (climate == WinterBreak::Month) SetBreak(profile, D(20, 12), D(17, 1));
        if (climate == WinterBreak::Short) SetBreak(profile, D(20, 12), D(3, 1));
    }
    return profile;
}

bool Active(const WorldState* world, int season) {
    return world && season >= world->realCalendarFromSeason;
}

Profile For(const CountryDef* country) {
    if (!country) return Template(Confederation::Uefa, WinterBreak::None);
    return country->calendar ? *country->calendar
                             : Template(country->confederation, country->winterBreak);
}

Date DateOf(int season, DateSpec date) {
    const int year = SeasonDate::StartYear(season) + (date.month <= 6 ? 1 : 0);
    return MakeDate(year, date.month, date.day);
}

int Week(int season, DateSpec date) {
    const Date first = GameCalendar::Midweek(season, 1);
    int nearest =
        GameCalendar::NearestWeek(DateOf(season, date), 1, GameCalendar::CalendarWeeks,
                                  [&](int week) { return AddDays(first, 7 * (week - 1)); });
    while (nearest < GameCalendar::CalendarWeeks && GameCalendar::IsFifaWeek(season, nearest))
        ++nearest;
    return std::clamp(GameCalendar::MatchWeekOf(season, nearest), 1, GameCalendar::ClubWeeks);
}

int WeekendWeek(int season, DateSpec date) {
    const auto saturdayOf = [&](int matchWeek) {
        return GameCalendar::Saturday(season, GameCalendar::CalendarWeekOf(season, matchWeek));
    };
    return GameCalendar::NearestWeek(DateOf(season, date), 1, GameCalendar::ClubWeeks, saturdayOf);
}

}  // namespace CountryCalendar
