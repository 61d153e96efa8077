#include "Season/ContinentalCalendar.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "Context/GameCalendar.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/ContinentalCups.h"
#include "Season/CountryCalendar.h"
#include "Season/CupService.h"

namespace ContinentalCalendar {

namespace {

struct DayMonth {
    int day = 0, month = 0;  // month 0 is no date
};

struct Dates {
    DayMonth qualifying[3][2];  // by the cup's tier: two legs
    DayMonth phase8[8];
    DayMonth phase6[6];
    DayMonth knockout[9];  // play-off, last 16, quarter- and semi-finals in two legs, final
};

constexpr DayMonth kNone{};

constexpr Dates kUefa{
    {{{5, 8}, {12, 8}}, {{19, 8}, {26, 8}}, {{2, 9}, {9, 9}}},
    {{16, 9}, {30, 9}, {21, 10}, {4, 11}, {25, 11}, {9, 12}, {20, 1}, {28, 1}},
    {{2, 10}, {23, 10}, {6, 11}, {27, 11}, {11, 12}, {18, 12}},
    {{17, 2}, {24, 2}, {10, 3}, {17, 3}, {7, 4}, {14, 4}, {28, 4}, {5, 5}, {27, 5}}};
constexpr Dates kConmebol{
    {{{12, 8}, {19, 8}}, {{26, 8}, {2, 9}}, {{26, 8}, {2, 9}}},
    {{16, 9}, {30, 9}, {21, 10}, {4, 11}, {25, 11}, {9, 12}, {10, 2}, {17, 2}},
    {{16, 9}, {30, 9}, {21, 10}, {4, 11}, {25, 11}, {9, 12}},
    {kNone, kNone, {3, 3}, {10, 3}, {7, 4}, {14, 4}, {28, 4}, {5, 5}, {26, 5}}};
constexpr Dates kConcacaf{
    {{{4, 2}, {11, 2}}, {{4, 2}, {11, 2}}, {{4, 2}, {11, 2}}},
    {},
    {},
    {kNone, kNone, {11, 3}, {18, 3}, {8, 4}, {15, 4}, {29, 4}, {6, 5}, {27, 5}}};
constexpr Dates kCaf{{{{24, 9}, {21, 10}}, {{28, 10}, {4, 11}}, {{28, 10}, {4, 11}}},
                     {{25, 11}, {2, 12}, {16, 12}, {21, 1}, {28, 1}, {4, 2}, {11, 2}, {18, 2}},
                     {{25, 11}, {2, 12}, {21, 1}, {28, 1}, {4, 2}, {11, 2}},
                     {kNone, kNone, kNone, kNone, {11, 3}, {18, 3}, {15, 4}, {22, 4}, {20, 5}}};
constexpr Dates kAfc{
    {{{5, 8}, {12, 8}}, {{19, 8}, {26, 8}}, {{2, 9}, {9, 9}}},
    {{16, 9}, {30, 9}, {21, 10}, {4, 11}, {25, 11}, {9, 12}, {10, 2}, {17, 2}},
    {{16, 9}, {30, 9}, {21, 10}, {4, 11}, {25, 11}, {9, 12}},
    {{24, 2}, {3, 3}, {10, 3}, {17, 3}, {7, 4}, {14, 4}, {28, 4}, {5, 5}, {19, 5}}};
constexpr Dates kOfc{{{{14, 1}, {21, 1}}, {{14, 1}, {21, 1}}, {{14, 1}, {21, 1}}},
                     {{4, 2}, {11, 2}, {18, 2}, {25, 2}, {4, 3}, {11, 3}, {18, 3}, {25, 3}},
                     {{4, 2}, {11, 2}, {18, 2}, {25, 2}, {4, 3}, {11, 3}},
                     {kNone, kNone, kNone, kNone, {15, 4}, {22, 4}, {29, 4}, {6, 5}, {20, 5}}};

const Dates& DatesOf(Confederation confederation) {
    switch (confederation) {
        case Confederation::Conmebol:
            return kConmebol;
        case Confederation::Concacaf:
            return kConcacaf;
        case Confederation::Caf:
            return kCaf;
        case Confederation::Afc:
            return kAfc;
        case Confederation::Ofc:
            return kOfc;
        default:
            return kUefa;
    }
}

std::vector<int> BuildSchedule(int season, int matchdays, int tier, const Dates& table) {
    const auto& qualifying = table.qualifying[std::clamp(tier, 0, 2)];
    std::vector<DayMonth> dates(std::begin(qualifying), std::end(qualifying));
    if (matchdays < 8)
        dates.insert(dates.end(), std::begin(table.phase6), std::end(table.phase6));
    else
        dates.insert(dates.end(), std::begin(table.phase8), std::end(table.phase8));
    dates.insert(dates.end(), std::begin(table.knockout), std::end(table.knockout));

    std::vector<int> weeks;
    int previous = 0;
    for (const DayMonth& date : dates) {
        if (date.month > 0)
            previous = std::min(
                GameCalendar::ClubWeeks,
                std::max(CountryCalendar::Week(season, {date.month, date.day}), previous + 1));
        weeks.push_back(previous);
    }
    return weeks;
}

}  // namespace

const std::vector<int>& Schedule(int season, int matchdays, int tier, Confederation confederation) {
    static std::unordered_map<int, std::vector<int>> known;
    const int key =
        season * 1000 + static_cast<int>(confederation) * 100 + (matchdays < 8 ? 60 : 80) + tier;
    const auto found = known.find(key);
    if (found != known.end()) return found->second;
    return known[key] = BuildSchedule(season, matchdays, tier, DatesOf(confederation));
}

int Tier(const CupState& cup) {
    const auto* definition = QualificationService::FindCup(cup.cupId);
    return definition ? definition->tier : 0;
}

const std::vector<int>& ScheduleOf(const CupState& cup, int season) {
    const auto* definition = QualificationService::FindCup(cup.cupId);
    const bool own = cup.realCalendar && definition;
    return Schedule(season, CupService::Matchdays(cup), definition ? definition->tier : 0,
                    own ? definition->confederation : Confederation::Uefa);
}

int WeekOfStep(const CupState* cup, int step, int season) {
    if (!cup || step < 0) return 0;
    const std::vector<int>& schedule = ScheduleOf(*cup, season);
    return step < static_cast<int>(schedule.size()) ? schedule[static_cast<size_t>(step)] : 0;
}

int StepWeek(const CupState* cup, int season) {
    return WeekOfStep(cup, CupService::StepIndex(cup), season);
}

// A step whose week has passed stays due until it is played.
bool Due(const CupState* cup, int season, int matchWeek) {
    const int week = StepWeek(cup, season);
    return week >= 1 && matchWeek >= week && cup->lastStepWeek < matchWeek;
}

const WeekSet& Weeks(int season) {
    static std::unordered_map<int, WeekSet> known;
    const auto found = known.find(season);
    if (found != known.end()) return found->second;
    WeekSet weeks;
    for (int matchdays : {8, 6})
        for (int tier = 0; tier < 3; ++tier)
            weeks.Add(Schedule(season, matchdays, tier));
    return known[season] = weeks;
}

WeekSet WeeksOf(const WorldState* world, int season) {
    return world && world->continentalCalendar == 1 ? Weeks(season) : WeekSet();
}

void AddCupWeeks(EntrantWeeks& weeks, const WorldState& world,
                 const QualificationService::CupDef& cup, int season, bool withQualifying) {
    const CupState* running = world.FindCup(cup.id);
    const int matchdays = running ? CupService::Matchdays(*running) : cup.groupSize < 2 ? 8 : 6;
    const std::vector<int>& schedule =
        running ? ScheduleOf(*running, season)
                : Schedule(season, matchdays, cup.tier, cup.confederation);
    const auto phaseEnd = static_cast<size_t>(CupService::PhaseStep(matchdays));
    for (size_t step = withQualifying ? 0 : CupService::KnockoutStart; step < schedule.size();
         ++step) {
        weeks.all.Add(schedule[step]);
        if (step < phaseEnd) weeks.phase.Add(schedule[step]);
    }
}

static std::unordered_set<std::string_view> ClubsOfCup(const CupState& cup) {
    std::unordered_set<std::string_view> clubs;
    for (const auto* list : {&cup.clubIds, &cup.directQualified, &cup.lateEntrants})
        clubs.insert(list->begin(), list->end());
    for (const CupTie& tie : cup.history) {
        clubs.insert(tie.homeId);
        clubs.insert(tie.awayId);
    }
    return clubs;
}

EntrantWeeks CountryWeeks(const WorldState* world, const std::string& countryId, int season) {
    EntrantWeeks weeks;
    if (!world || world->euroSlots.empty() || countryId.empty()) return weeks;
    const CupState* nationalCup = world->FindCup(CupService::NationalCupId(countryId));
    if (!nationalCup) return weeks;
    const auto clubs = ClubsOfCup(*nationalCup);
    for (const EuroSlot& slot : world->euroSlots) {
        if (!clubs.contains(slot.clubId)) continue;
        const auto* cup = QualificationService::FindCup(slot.cupId);
        if (!cup) continue;
        AddCupWeeks(weeks, *world, *cup, season, !slot.direct);
        if (slot.direct) continue;
        // Who fails to qualify may drop into the cups below.
        for (const auto& lower : QualificationService::CupsOf(cup->confederation))
            if (lower.tier > cup->tier) AddCupWeeks(weeks, *world, lower, season, false);
    }
    return weeks;
}

bool HasContinentalEntrant(const LeagueState& division, const WorldState& world) {
    return std::any_of(world.euroSlots.begin(), world.euroSlots.end(), [&](const EuroSlot& slot) {
        return Contains(division.clubIds, slot.clubId);
    });
}

WeekSet LeagueMidweekBlocked(const WeekSet& nationalCupWeeks, const LeagueState* division,
                             const WorldState* world, int season) {
    const WeekSet continental = WeeksOf(world, season);
    if (continental.IsEmpty() || !division || !HasContinentalEntrant(*division, *world))
        return nationalCupWeeks;
    WeekSet blocked = nationalCupWeeks;
    blocked.Add(CountryCalendar::Active(world, season)
                    ? CountryWeeks(world, CountryIdOfLeague(division->leagueId), season).all
                    : continental);
    return blocked;
}

std::string CountryIdOfLeague(std::string_view leagueId) {
    constexpr std::string_view kPrefix = "league_";
    if (!leagueId.starts_with(kPrefix)) return {};
    const size_t end = leagueId.find('_', kPrefix.size());
    if (end == leagueId.npos) return {};
    return std::string(leagueId.substr(kPrefix.size(), end - kPrefix.size()));
}

}  // namespace ContinentalCalendar
