#include "Season/NationalCampaigns.h"

#include <algorithm>
#include <charconv>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "Season/LeagueService.h"

namespace NationalCampaigns {

constexpr int kSeasonDays = 364;

// ---- The windows ----

int SummerWeeks(int season) {
    const Date lastPlayed = season > 1 ? GameCalendar::LastRound(season - 1)
                                       : AddDays(GameCalendar::LastRound(1), -kSeasonDays);
    return GameCalendar::OffseasonWeeks(std::max(1, season), lastPlayed);
}

bool IsJuneWindow(int season, int offseasonWeeksLeft) {
    return offseasonWeeksLeft > 0 && offseasonWeeksLeft == SummerWeeks(season);
}

Date SlotDate(int season, int slot) {
    if (season < 1) return AddDays(SlotDate(season + 1, slot), -kSeasonDays);
    const bool second = slot % 2 != 0;
    if (slot >= JuneFirst)
        return AddDays(GameCalendar::OffseasonSaturday(season, SummerWeeks(season)),
                       second ? 1 : -2);
    using enum GameCalendar::StopKind;
    const int week = GameCalendar::FifaWeeks(season)[static_cast<size_t>(std::max(0, slot / 2))];
    return GameCalendar::StopDate(season, week, second ? NationalSecond : National);
}

int CurrentSlot(const CareerState& career, int windowMatchesPlayed) {
    const int second = windowMatchesPlayed > 0;
    if (career.offseasonWeeksLeft > 0)
        return IsJuneWindow(career.season, career.offseasonWeeksLeft) ? JuneFirst + second : -1;
    const auto weeks = GameCalendar::FifaWeeks(career.season);
    const auto week = std::find(weeks.begin(), weeks.end(), career.week);
    return week == weeks.end() ? -1 : 2 * static_cast<int>(week - weeks.begin()) + second;
}

// ---- Campaigns ----

namespace {

struct Slot {
    int season, number;
    bool operator==(const Slot&) const = default;
};

Slot SlotOf(int finalsSeason, int matchday) {
    if (matchday < 2) return {finalsSeason - 1, matchday + 6};
    if (matchday < 4) return {finalsSeason, matchday + 6};
    return {finalsSeason, matchday - 4};
}

constexpr std::string_view kFinalsTag = "_q_f";

std::string GroupId(const TournamentDef& def, int finalsSeason, Confederation confederation,
                    size_t group) {
    return def.id + std::string(kFinalsTag) + std::to_string(finalsSeason) + "_" +
           std::to_string(static_cast<int>(confederation)) + "_g" + std::to_string(group);
}

// There are no pots: who meets whom is luck alone.
void DrawGroups(const WorldContext& ctx, const TournamentDef& def, int finalsSeason,
                Confederation confederation, Random& random) {
    constexpr size_t kGroupSize = 5, kFewest = 4;
    Ids countries;
    for (const CountryDef& country : ctx.def->countries)
        if (country.confederation == confederation) countries.push_back(country.id);
    if (countries.size() < kFewest) return;
    random.Shuffle(countries);
    const size_t groups = (countries.size() + kGroupSize - 1) / kGroupSize;
    auto next = countries.begin();
    for (size_t group = 0; group < groups; ++group) {
        const size_t size = countries.size() / groups + (group < countries.size() % groups);
        const auto end = next + static_cast<std::ptrdiff_t>(size);
        ctx.world->nationQualifying.push_back(
            BuildGroup(GroupId(def, finalsSeason, confederation, group), {next, end}));
        next = end;
    }
}

int MatchdaysDue(const LeagueState& table, int currentSeason, int today) {
    const bool legacy = IsLegacy(table);
    const int finalsSeason = FinalsSeasonOf(table, currentSeason);
    int due = 0;
    for (int matchday = 0; matchday < MatchdaysOf(table); ++matchday) {
        const Slot slot = legacy ? Slot{currentSeason, matchday} : SlotOf(finalsSeason, matchday);
        due += GameCalendar::ToDay(SlotDate(slot.season, slot.number)) <= today;
    }
    return due;
}

}  // namespace

bool FinalsIn(const TournamentDef& def, int season) {
    return season > 0 && season % def.period == def.offset % def.period;
}

std::vector<const TournamentDef*> TournamentsOfSeason(int season) {
    std::vector<const TournamentDef*> held;
    for (const TournamentDef& def : NationsService::All())
        if (FinalsIn(def, season)) held.push_back(&def);
    return held;
}

int MatchdayAt(int finalsSeason, int season, int slot) {
    for (int matchday = 0; matchday < CampaignMatchdays; ++matchday)
        if (SlotOf(finalsSeason, matchday) == Slot{season, slot}) return matchday;
    return -1;
}

bool IsLegacy(const LeagueState& table) {
    return !table.leagueId.empty() && table.leagueId.find(kFinalsTag) == std::string::npos;
}

int FinalsSeasonOf(const LeagueState& table, int currentSeason) {
    if (IsLegacy(table)) return currentSeason;
    const std::string_view id = table.leagueId;
    const size_t tag = id.find(kFinalsTag);
    if (tag == id.npos) return -1;
    const size_t start = tag + kFinalsTag.size();
    const char* end = id.data() + std::min(id.find('_', start), id.size());
    int season = -1;
    const auto [read, error] = std::from_chars(id.data() + start, end, season);
    return error == std::errc() && read == end ? season : -1;
}

int MatchdaysOf(const LeagueState& table) {
    return IsLegacy(table) ? LegacyMatchdays : CampaignMatchdays;
}

Tables TablesOf(WorldState& world, const TournamentDef& def, int finalsSeason, int currentSeason) {
    Tables tables = NationsService::TablesOf(world.nationQualifying, def);
    std::erase_if(tables, [&](const LeagueState* table) {
        return FinalsSeasonOf(*table, currentSeason) != finalsSeason;
    });
    return tables;
}

void Ensure(const WorldContext& ctx, int season, Random& random) {
    for (const TournamentDef& def : NationsService::All()) {
        if (!def.hasQualifying) continue;
        for (const int finals : {season, season + 1}) {
            if (!FinalsIn(def, finals) || !TablesOf(*ctx.world, def, finals, season).empty())
                continue;
            for (const Confederation confederation : NationsService::ConfederationsOf(def))
                DrawGroups(ctx, def, finals, confederation, random);
        }
    }
}

void CatchUp(const WorldContext& ctx, int season, int today, const BalanceConfig& config,
             Random& random) {
    for (LeagueState& table : ctx.world->nationQualifying) {
        if (table.round >= MatchdaysOf(table)) continue;
        for (const int due = MatchdaysDue(table, season, today); table.round < due; ++table.round)
            LeagueService::SimulateRound(table, ctx, random, config);
    }
}

// ---- Groups ----

LeagueState BuildGroup(const std::string& id, const Ids& countries) {
    return LeagueService::CreateSeason(
        id, countries, 2, [](int, int round, int pair) { return (round + pair) % 2 == 0; });
}

bool Finished(const Tables& tables) {
    return std::all_of(tables.begin(), tables.end(), [](const LeagueState* table) {
        return table->round >= MatchdaysOf(*table);
    });
}

LeagueState* GroupOf(const Tables& tables, const std::string& countryId) {
    for (LeagueState* table : tables)
        if (Contains(table->clubIds, countryId)) return table;
    return nullptr;
}

Fixture* FixtureOf(LeagueState& group, const std::string& countryId, int matchday) {
    return FirstOf(group.fixtures, [&](const Fixture& fixture) {
        return fixture.round == matchday && fixture.Involves(countryId);
    });
}

}  // namespace NationalCampaigns
