#include <algorithm>
#include <chrono>
#include <map>
#include <set>

#include "Data/ContentRules.h"
#include "Platform/Text.h"

namespace {

constexpr const char* kPool = "world";

// ---- Countries ----

constexpr struct {
    Confederation confederation;
    int leagueCountries;  // so that every continental cup fills
} kNeeded[] = {{Confederation::Uefa, 24},    {Confederation::Conmebol, 7},
               {Confederation::Concacaf, 6}, {Confederation::Caf, 8},
               {Confederation::Afc, 20},     {Confederation::Ofc, 6}};

// The game has papers and colours of their own for these.
constexpr const char* kKnownCountries[] = {"eng", "sco", "esp", "ita", "ger", "fra",
                                           "ned", "por", "tur", "rus", "usa", "jpn",
                                           "bra", "arg", "ukr", "pol", "bel", "mex"};

void CheckCountry(const CountryDef& country, Problems& problems) {
    const std::string& id = country.id;
    if (id.size() != 3 ||
        !std::all_of(id.begin(), id.end(), [](char c) { return c >= 'a' && c <= 'z'; }))
        problems.Add(kPool, id, "a country's id is three small letters");
    if (country.displayName.empty()) problems.Add(kPool, id, "displayName is missing");
    if (country.nationalTeamName.empty()) problems.Add(kPool, id, "nationalTeamName is missing");
    if (country.prestige < 1 || country.prestige > 5)
        problems.Add(kPool, id, "prestige is {}, not 1 to 5", country.prestige);
    if (country.nationalStrength < 0 || country.nationalStrength > 100)
        problems.Add(kPool, id, "nationalStrength is {}", country.nationalStrength);
}

void CheckPlayoffs(const CountryDef& country, Problems& problems) {
    const auto check = [&](std::string_view field, PlayoffFormat format, int leastDivisions) {
        const int leastSwaps = format == PlayoffFormat::FourClub ? 2 : 1;
        if (format != PlayoffFormat::None &&
            (country.Count() < leastDivisions || country.swapSlots < leastSwaps))
            problems.Add(kPool, country.id, "{} {} needs {} divisions and swapSlots {}", field,
                         NameOf(format), leastDivisions, leastSwaps);
    };
    check("playoffFormat", country.playoffFormat, 2);
    check("lowerPlayoffFormat", country.lowerPlayoffFormat, 3);
    if (country.lowerPlayoffFormat != PlayoffFormat::None &&
        country.playoffFormat == PlayoffFormat::None)
        problems.Add(kPool, country.id, "lowerPlayoffFormat needs a playoffFormat");
    const PlayoffFormat needed = FormatOf(country.playoffBracket);
    if (country.playoffBracket != PlayoffService::Bracket::Classic &&
        country.playoffFormat != needed)
        problems.Add(kPool, country.id, "playoffBracket {} needs playoffFormat {}",
                     NameOf(country.playoffBracket), NameOf(needed));
}

void CheckDates(const CountryDef& country, Problems& problems) {
    using Date = CountryCalendar::DateSpec;
    const auto check = [&](std::string_view what, const std::vector<Date>& dates) {
        const auto ofSeason = [](Date date) { return (date.month + 5) % 12 * 31 + date.day; };
        for (const auto [month, day] : dates)
            if (!(std::chrono::month(static_cast<unsigned>(month)) /
                  std::chrono::day(static_cast<unsigned>(day)))
                     .ok())
                problems.Add(kPool, country.id, "{}: there is no day {} in month {}", what, day,
                             month);
        if (!std::is_sorted(dates.begin(), dates.end(),
                            [&](Date a, Date b) { return ofSeason(a) < ofSeason(b); }))
            problems.Add(kPool, country.id, "{}: these dates are out of order", what);
    };
    const auto checkCup = [&](std::string_view what, Date start, std::vector<Date> fromEnd) {
        fromEnd.push_back(start);
        check(what, {fromEnd.rbegin(), fromEnd.rend()});
    };
    if (const auto& super = country.superCup; super.month || super.day)
        check("superCup", {{super.month, super.day}});
    if (!country.calendar) return;
    const CountryCalendar::Profile& own = *country.calendar;
    if (own.cupFromEnd.empty()) problems.Add(kPool, country.id, "calendar needs cupFromEnd");
    checkCup("cupStart, cupFromEnd", own.cupStart, own.cupFromEnd);
    if (!own.leagueCupFromEnd.empty())
        checkCup("leagueCupStart, leagueCupFromEnd", own.leagueCupStart, own.leagueCupFromEnd);
    if (!own.leagueCupFromEnd.empty() && !country.leagueCup)
        problems.Add(kPool, country.id, "leagueCupFromEnd needs a leagueCup");
    // With dates of its own, the climate alone gives it no break any more.
    if (own.breakStart.IsSet() || own.breakEnd.IsSet() || country.winterBreak != WinterBreak::None)
        check("breakStart, breakEnd", {own.breakStart, own.breakEnd});
    for (const Date holiday : own.holidayMidweeks)
        check("holidayMidweeks", {holiday});
}

void CheckConfederations(const WorldDef& world, Problems& problems) {
    for (const auto& [confederation, needed] : kNeeded) {
        std::vector<int> ranks;
        for (const CountryDef& country : world.countries)
            if (country.HasLeagues() && country.confederation == confederation)
                ranks.push_back(country.accessRank);
        const std::string_view name = NameOf(confederation);
        if (static_cast<int>(ranks.size()) < needed)
            problems.Add(kPool, name, "{} countries with leagues, {} are needed", ranks.size(),
                         needed);
        std::stable_sort(ranks.begin(), ranks.end());
        for (size_t i = 0; i < ranks.size(); ++i)
            if (ranks[i] != static_cast<int>(i) + 1) {
                problems.Add(kPool, name, "accessRank {} is missing or given twice", i + 1);
                break;
            }
    }
}

// Lines of the season report are told apart by the country that they begin with.
void CheckCountryNames(const WorldDef& world, Problems& problems) {
    for (const CountryDef& one : world.countries)
        for (const CountryDef& other : world.countries)
            if (&one != &other && one.HasLeagues() && other.HasLeagues() &&
                other.displayName.starts_with(one.displayName))
                problems.Add(kPool, other.id, "its name begins with that of {}", one.id);
}

// ---- Divisions ----

int Rounds(const LeagueDef& league) {
    const int clubs = static_cast<int>(league.clubs.size()) / std::max(1, league.zoneCount);
    return league.circlesPerSeason * (clubs % 2 ? clubs : clubs - 1);
}

void CheckDivision(const CountryDef& country, int tier, Problems& problems) {
    const LeagueDef& league = *country.Division(tier);
    const std::string ending = tier == 0 ? "top" : fmt::format("d{}", tier + 1);
    const std::string expected = fmt::format("league_{}_{}", country.id, ending);
    if (league.id != expected) problems.Add(kPool, league.id, "its id must be {}", expected);
    if (league.displayName.empty()) problems.Add(kPool, league.id, "displayName is missing");
    if (league.clubs.size() < 8) problems.Add(kPool, league.id, "fewer than 8 clubs");
    if (Rounds(league) > 46) problems.Add(kPool, league.id, "{} rounds, 46 fit", Rounds(league));
    if (league.stagesPerSeason < 1 || league.stagesPerSeason > 2)
        problems.Add(kPool, league.id, "stagesPerSeason is 1 or 2");
    else if (Rounds(league) % league.stagesPerSeason)
        problems.Add(kPool, league.id, "its rounds do not divide into stages");
}

void CheckAuthoredCrests(const LeagueDef& league, Problems& problems) {
    std::map<int, std::string> looks;
    for (const ClubEntry& club : league.clubs) {
        if (!club.authored) continue;
        if (club.primaryColor.alpha <= 0.1f) problems.Add(kPool, club.id, "no primaryColor");
        const int key = ClubIdentity::VisibleKey(club.Look(0));
        const auto [same, isNew] = looks.emplace(key, club.id);
        if (!isNew) problems.Add(kPool, club.id, "its crest looks like that of {}", same->second);
    }
}

// ---- Clubs ----

void CheckClubs(const WorldDef& world, Problems& problems) {
    std::set<std::string> ids, names;
    const auto check = [&](const ClubEntry& club) {
        if (!IsId(club.id)) problems.Add(kPool, club.id, "an id is made of a-z, 0-9 and _");
        if (!ids.insert(club.id).second) problems.Add(kPool, club.id, "this id is given twice");
        if (world.FindCountry(club.id)) problems.Add(kPool, club.id, "this is a country's id");
        if (club.clubName.empty()) problems.Add(kPool, club.id, "clubName is missing");
        if (!names.insert(club.clubName).second)
            problems.Add(kPool, club.id, "another club is called {}", club.clubName);
        if (club.strength < 15 || club.strength > 96)
            problems.Add(kPool, club.id, "strength is {}, not 15 to 96", club.strength);
        // A short name is shown untranslated in every language.
        if (std::any_of(club.shortName.begin(), club.shortName.end(), [](char c) { return c < 0; }))
            problems.Add(kPool, club.id, "shortName must be plain Latin: {}", club.shortName);
    };
    for (const CountryDef& country : world.countries) {
        for (const LeagueDef& league : country.divisions)
            std::for_each(league.clubs.begin(), league.clubs.end(), check);
        std::for_each(country.reserveClubs.begin(), country.reserveClubs.end(), check);
    }
    if (ids.size() < 1000) problems.Add(kPool, "clubs", "only {}", ids.size());
}

// A new hero must find clubs that are no better than he is.
void CheckFirstClubs(const CountryDef& country, Problems& problems) {
    int fitting = 0;
    for (int tier = std::max(0, country.Count() - 2); tier < country.Count(); ++tier)
        for (const ClubEntry& club : country.Division(tier)->clubs)
            fitting += club.strength >= 34 && club.strength <= 43;
    if (country.HasLeagues() && fitting < 3)
        problems.Add(kPool, country.id,
                     "{} clubs of strength 34 to 43 in the lowest divisions, 3 are needed",
                     fitting);
}

// Who plays in Brazil's second division doesn't believe that an island's champion is stronger.
void CheckSmallCountries(const CountryDef& country, Problems& problems) {
    if (country.prestige > 1) return;
    for (const LeagueDef& league : country.divisions)
        for (const ClubEntry& club : league.clubs)
            if (club.strength > 43)
                problems.Add(kPool, club.id, "{} is too strong for such a country", club.strength);
}

}  // namespace

void CheckWorld(const Content& content, Problems& problems) {
    const WorldDef& world = content.world;
    CheckIds(kPool, world.countries, problems);
    if (world.CountryCount() < 100)
        problems.Add(kPool, "countries", "only {}", world.CountryCount());
    for (const char* id : kKnownCountries)
        if (!world.FindCountry(id)) problems.Add(kPool, id, "this country is missing");
    for (const CountryDef& country : world.countries) {
        CheckCountry(country, problems);
        CheckPlayoffs(country, problems);
        CheckDates(country, problems);
        CheckFirstClubs(country, problems);
        CheckSmallCountries(country, problems);
        for (int tier = 0; tier < country.Count(); ++tier) {
            CheckDivision(country, tier, problems);
            CheckAuthoredCrests(*country.Division(tier), problems);
        }
    }
    CheckConfederations(world, problems);
    CheckCountryNames(world, problems);
    CheckClubs(world, problems);
}

// ---- Names of people ----

namespace {

constexpr const char* kNames = "names";

// The fonts have the Latin letters of Europe, and none of those that came later.
bool CanBeShown(char32_t c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '\'' || c == '-' ||
           (c >= 0xC0 && c <= 0x17F && c != 0xD7 && c != 0xF7) || (c >= 0x218 && c <= 0x21B);
}
bool IsOneWord(std::string_view name, size_t most) {
    const bool fits = !name.empty() && Text::Length(name) <= most;
    while (!name.empty())
        if (!CanBeShown(Text::TakeCharacter(name))) return false;
    return fits;
}

std::string WithoutAccents(std::string_view name) {
    std::string plain;
    while (!name.empty())
        Text::Append(plain, Text::WithoutAccent(Text::TakeCharacter(name)));
    return plain;
}

void CheckList(const CountryDef& country, std::string_view list,
               const std::vector<std::string>& names, size_t most, Problems& problems) {
    std::set<std::string> seen;
    for (const std::string& name : names) {
        if (!IsOneWord(name, most))
            problems.Add(kNames, country.id,
                         "{}: \"{}\" is not one word of at most {} letters that the fonts have",
                         list, name, most);
        if (!seen.insert(name).second)
            problems.Add(kNames, country.id, "{}: \"{}\" stands twice", list, name);
    }
}

}  // namespace

void CheckNames(const Content& content, Problems& problems) {
    std::map<std::string, std::string> female;
    for (const CountryDef& country : content.world.countries)
        for (const std::string& name : country.nameBank.femaleFirstNames)
            female.emplace(WithoutAccents(name), country.id);
    for (const CountryDef& country : content.world.countries) {
        const NameBankDef& bank = country.nameBank;
        CheckList(country, "firstNames", bank.firstNames, 16, problems);
        CheckList(country, "femaleFirstNames", bank.femaleFirstNames, 16, problems);
        CheckList(country, "lastNames", bank.lastNames, 20, problems);
        // A child whose name is a woman's anywhere counts as a daughter.
        for (const std::string& name : bank.firstNames)
            if (const auto found = female.find(WithoutAccents(name)); found != female.end())
                problems.Add(kNames, country.id, "firstNames: \"{}\" is a woman's name in {}", name,
                             found->second);
        if (!country.HasLeagues()) continue;
        size_t clubs = 0;
        for (const LeagueDef& league : country.divisions)
            clubs += league.clubs.size();
        const size_t pairs = bank.firstNames.size() * bank.lastNames.size();
        if (pairs < clubs * 100)
            problems.Add(kNames, country.id, "{} pairs of names for {} clubs", pairs, clubs);
        if (bank.femaleFirstNames.empty()) problems.Add(kNames, country.id, "no femaleFirstNames");
    }
}
