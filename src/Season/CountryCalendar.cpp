// The texts say where dates come from; they are not shown.
#include "Season/CountryCalendar.h"

#include <algorithm>
#include <map>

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

static Profile Dated(std::string_view source, DateSpec cupStart, Dates cupFromEnd,
                     DateSpec breakStart = None, DateSpec breakEnd = None) {
    Profile profile;
    profile.source = source;
    profile.cupStart = cupStart;
    profile.cupFromEnd = std::move(cupFromEnd);
    SetBreak(profile, breakStart, breakEnd);
    return profile;
}

static Profile OfConfederation(Confederation confederation) {
    const Dates warm = {D(16, 5), D(15, 4), D(4, 3), D(4, 2), D(3, 12), D(29, 10)};
    switch (confederation) {
        case Confederation::Conmebol:
            return Dated("шаблон: Южная Америка (календарный год, правило сжатия)", D(20, 8),
                         {D(26, 5), D(28, 4), D(18, 3), D(18, 2), D(5, 11), D(1, 10)}, D(20, 12),
                         D(24, 1));
        case Confederation::Concacaf:
            return Dated("шаблон: КОНКАКАФ", D(24, 9), warm, D(13, 12), D(10, 1));
        case Confederation::Caf:
            return Dated("шаблон: Африка", D(24, 9), warm);
        case Confederation::Afc:
            return Dated("шаблон: Азия", D(24, 9), warm);
        case Confederation::Ofc:
            return Dated("шаблон: Океания", D(29, 10), {warm.begin(), warm.end() - 1});
        default:
            return Dated("шаблон: Европа", D(1, 10),
                         {D(20, 5), D(22, 4), D(4, 3), D(4, 2), D(14, 1), D(3, 12)});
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

// What a country keeps itself, in place of its confederation's template.
static Profile Own(std::string_view source, DateSpec cupStart, Dates cupFromEnd,
                   DateSpec breakStart = None, DateSpec breakEnd = None, Dates holidays = {}) {
    Profile profile = Dated(source, cupStart, std::move(cupFromEnd), breakStart, breakEnd);
    profile.real = true;
    profile.holidayMidweeks = std::move(holidays);
    return profile;
}

static Profile FromTemplate(std::string_view source, Confederation confederation,
                            DateSpec breakStart = None, DateSpec breakEnd = None) {
    Profile profile = Template(confederation, WinterBreak::None);
    profile.source = source;
    profile.real = true;
    if (breakStart.IsSet()) SetBreak(profile, breakStart, breakEnd);
    return profile;
}

static std::map<std::string, Profile, std::less<>> MakeReal() {
    std::map<std::string, Profile, std::less<>> real;
    real["eng"] = Own("календарь Англии", D(6, 12),
                      {D(16, 5), D(25, 4), D(4, 4), D(7, 3), D(14, 2), D(10, 1)}, None, None,
                      {D(3, 12), D(30, 12), D(7, 1)});
    real["eng"].leagueCupStart = D(13, 8);
    real["eng"].leagueCupFromEnd = {D(22, 3),  D(4, 2),  D(14, 1), D(17, 12),
                                    D(29, 10), D(17, 9), D(27, 8)};
    real["sco"] = Own("календарь Шотландии", D(29, 11),
                      {D(23, 5), D(18, 4), D(7, 3), D(7, 2), D(17, 1)}, None, None, {D(30, 12)});
    real["esp"] = Own("календарь Испании", D(3, 12),
                      {D(25, 4), D(4, 3), D(4, 2), D(14, 1), D(17, 12)}, D(20, 12), D(3, 1));
    real["ita"] =
        Own("календарь Италии", D(6, 8),
            {D(13, 5), D(22, 4), D(4, 2), D(3, 12), D(24, 9), D(16, 8)}, None, None, {D(7, 1)});
    real["ger"] = Own("календарь Германии", D(16, 8),
                      {D(23, 5), D(22, 4), D(4, 2), D(3, 12), D(29, 10)}, D(20, 12), D(10, 1));
    real["fra"] =
        Own("календарь Франции", D(15, 11),
            {D(23, 5), D(22, 4), D(4, 3), D(4, 2), D(11, 1), D(21, 12)}, D(20, 12), D(3, 1));
    real["ned"] = Own("календарь Нидерландов", D(29, 10),
                      {D(19, 4), D(4, 3), D(11, 2), D(14, 1), D(17, 12)}, D(20, 12), D(17, 1));
    real["por"] =
        Own("календарь Португалии", D(30, 8),
            {D(24, 5), D(22, 4), D(11, 2), D(14, 1), D(22, 11), D(18, 10)}, D(20, 12), D(3, 1));
    real["tur"] = Own("календарь Турции", D(29, 10),
                      {D(22, 5), D(13, 5), D(22, 4), D(14, 1), D(17, 12)}, D(20, 12), D(3, 1));
    real["rus"] =
        Own("календарь России", D(6, 8),
            {D(24, 5), D(22, 4), D(8, 4), D(11, 3), D(29, 10), D(24, 9)}, D(6, 12), D(28, 2));
    real["usa"] =
        Own("календарь США", D(10, 9),
            {D(16, 5), D(15, 4), D(25, 3), D(11, 3), D(11, 11), D(14, 10)}, D(12, 12), D(6, 2));
    real["jpn"] = FromTemplate("календарь Японии", Confederation::Afc, D(12, 12), D(20, 2));
    real["ksa"] = Own("календарь Саудовской Аравии", D(31, 8),
                      {D(8, 5), D(18, 3), D(29, 11), D(28, 10), D(24, 9)});
    real["bra"] = FromTemplate("календарь Бразилии", Confederation::Conmebol);
    real["arg"] = FromTemplate("календарь Аргентины", Confederation::Conmebol);
    return real;
}

bool Active(const WorldState* world, int season) {
    return world && season >= world->realCalendarFromSeason;
}

Profile For(const CountryDef* country) {
    static const auto real = MakeReal();
    if (!country) return Template(Confederation::Uefa, WinterBreak::None);
    const auto found = real.find(country->id);
    return found != real.end() ? found->second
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
