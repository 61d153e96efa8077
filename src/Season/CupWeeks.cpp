// The weeks of domestic cups and super cups.
#include <algorithm>
#include <cstdlib>
#include <set>

#include "Context/WorldContext.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/CountryCalendar.h"
#include "Season/CupService.h"
#include "Season/SuperCupFormat.h"

namespace CalendarService {

bool ContinentalPlaysThisWeek(int matchWeek) {
    return matchWeek >= 2 && matchWeek % 2 == 0;
}

int NationalCupRoundWeek(int round, int totalRounds, int seasonWeeks) {
    const int last = MakeOdd(seasonWeeks - 1);
    if (totalRounds <= 1) return last;
    const int early = std::max(3, RoundToInt(static_cast<float>(seasonWeeks) * 0.1f));
    const int first = early % 2 == 0 ? early - 1 : early;
    if (last - first <= 0) return last;
    int gap = CupRoundGap;
    if (last - first < CupRoundGap * (totalRounds - 1)) {
        const int even = (last - first) / (totalRounds - 1);
        gap = even <= 3 ? 2 : MakeEven(even);
    }
    return last + gap * (round - (totalRounds - 1));
}

int NationalCupRoundWeek(int round, int totalRounds, int seasonWeeks, const WeekSet& blocked) {
    std::vector<int> free;
    for (int week = 1; week <= std::max(1, seasonWeeks - 1); ++week)
        if (!blocked.Has(week)) free.push_back(week);
    if (blocked.IsEmpty() || static_cast<int>(free.size()) < totalRounds)
        return NationalCupRoundWeek(round, totalRounds, seasonWeeks);

    // From the final back, each round takes the free week nearest its wish before the next one.
    int next = seasonWeeks + 1;
    for (int of = totalRounds - 1; of >= round; --of) {
        const int wish = NationalCupRoundWeek(of, totalRounds, seasonWeeks);
        int nearest = -1;
        for (size_t i = static_cast<size_t>(std::max(0, of)); i < free.size() && free[i] < next;
             ++i)
            if (nearest < 0 || std::abs(free[i] - wish) < std::abs(nearest - wish))
                nearest = free[i];
        next = nearest;
    }
    return next;
}

bool NationalCupPlaysThisWeek(int matchWeek, int seasonWeeks, int round, int totalRounds,
                              const WeekSet& blocked) {
    return seasonWeeks >= 6 && round >= 0 && round < totalRounds &&
           matchWeek == NationalCupRoundWeek(round, totalRounds, seasonWeeks, blocked);
}

// A league cup is played early in the season, around the national cup and, when it can, around the
// continental weeks too.
static int LeagueCupStepWeek(const CupState& cup, int step, int steps, int seasonWeeks,
                             const WeekSet& continental, const WorldContext& ctx) {
    WeekSet national;
    const CupState* nationalCup = ctx.world->FindCup(CupService::NationalCupId(cup.countryId));
    if (nationalCup) {
        const int rounds = CupService::CalendarSteps(*nationalCup);
        for (int i = 0; i < rounds; ++i)
            national.Add(NationalCupRoundWeek(i, rounds, seasonWeeks, continental));
    }
    const int span = std::max(6, RoundToInt(static_cast<float>(seasonWeeks) * 0.72f));
    WeekSet both = national;
    both.Add(continental);
    int free = 0;
    for (int week = 1; week < span; ++week)
        if (!both.Has(week)) ++free;
    return NationalCupRoundWeek(step, steps, span, free >= steps ? both : national);
}

int DomesticCupStepWeek(const CupState& cup, int step, int seasonWeeks, const WeekSet& continental,
                        const WorldContext& ctx) {
    if (step >= 0 && step < static_cast<int>(cup.calendarWeeks.size()))
        return cup.calendarWeeks[static_cast<size_t>(step)];
    const int steps = CupService::CalendarSteps(cup);
    if (!CupService::IsLeagueCup(&cup))
        return NationalCupRoundWeek(step, steps, seasonWeeks, continental);
    return LeagueCupStepWeek(cup, step, steps, seasonWeeks, continental, ctx);
}

// ---- Super cups: on their own date, or the nearest week that is free ----

static void AddCupsOf(WeekSet& busy, const std::string& countryId, int seasonWeeks,
                      const WeekSet& continental, const WorldContext& ctx) {
    for (const CupState& cup : ctx.world->cups)
        if (cup.countryId == countryId && !SuperCupService::IsSuperCup(&cup))
            busy.Add(DomesticCupWeeks(&cup, seasonWeeks, continental, ctx));
}

static bool TakesPart(const CupState& cup, const std::string& clubId) {
    return Contains(cup.clubIds, clubId) || Contains(cup.directQualified, clubId) ||
           std::any_of(cup.history.begin(), cup.history.end(),
                       [&](const CupTie& tie) { return tie.Involves(clubId); });
}

static int EuropeanWeek(const CupState& cup, int seasonWeeks, const WeekSet& continental,
                        const WorldContext& ctx) {
    const int last = std::max(2, seasonWeeks - 1);
    WeekSet busy{1};
    std::vector<std::string> clubs = cup.clubIds;
    for (const CupTie& tie : cup.history)  // the date stands when one of them has lost
        clubs.insert(clubs.end(), {tie.homeId, tie.awayId});
    std::set<std::string> countries;
    for (const CupState& domestic : ctx.world->cups) {
        if (domestic.countryId.empty() || SuperCupService::IsSuperCup(&domestic)) continue;
        for (const std::string& club : clubs)
            if (TakesPart(domestic, club)) countries.insert(domestic.countryId);
    }
    for (const std::string& country : countries)
        AddCupsOf(busy, country, seasonWeeks, continental, ctx);
    const int target = std::clamp(CountryCalendar::Week(cup.season, {8, 13}), 2, last);
    for (int week = target; week <= last; ++week)
        if (!busy.Has(week)) return week;
    return target;
}

static int SuperCupWeek(const CupState& cup, int round, int seasonWeeks, const WeekSet& continental,
                        const WorldContext& ctx) {
    if (SuperCupService::IsContinental(&cup))
        return EuropeanWeek(cup, seasonWeeks, continental, ctx);
    const int last = std::max(1, seasonWeeks - 1);
    const SuperCupService::Format format = SuperCupService::FormatOf(ctx, cup.countryId);
    if (format.month == 0) return round == 0 ? 1 : std::min(2, last);

    WeekSet busy = continental;
    AddCupsOf(busy, cup.countryId, seasonWeeks, continental, ctx);
    const int target = CountryCalendar::Week(cup.season, {format.month, format.day});
    int base = std::clamp(target, 1, last);
    for (int away = 0; away <= last; ++away) {
        const int before = target - away, after = target + away;
        if (before >= 1 && !busy.Has(before)) {
            base = before;
            break;
        }
        if (after <= last && !busy.Has(after)) {
            base = after;
            break;
        }
    }
    if (round == 0) return base;
    for (int week = base + 1; week <= last; ++week)
        if (!busy.Has(week)) return week;
    return std::min(base + 1, last);
}

// ---- All of them ----

int DomesticCupRoundWeek(const CupState& cup, int round, int seasonWeeks,
                         const WeekSet& continental, const WorldContext& ctx) {
    return DomesticCupLegWeek(cup, round, 0, seasonWeeks, continental, ctx);
}

int DomesticCupLegWeek(const CupState& cup, int round, int leg, int seasonWeeks,
                       const WeekSet& continental, const WorldContext& ctx) {
    if (SuperCupService::IsSuperCup(&cup))
        return SuperCupWeek(cup, round, seasonWeeks, continental, ctx);
    return DomesticCupStepWeek(cup, CupService::CalendarStep(cup, round, leg), seasonWeeks,
                               continental, ctx);
}

std::vector<int> DomesticCupWeeks(const CupState* cup, int seasonWeeks, const WeekSet& continental,
                                  const WorldContext& ctx) {
    std::vector<int> weeks;
    if (!cup) return weeks;
    if (SuperCupService::IsSuperCup(cup)) {
        for (int round = 0; round < cup->TotalRounds(); ++round)
            weeks.push_back(DomesticCupRoundWeek(*cup, round, seasonWeeks, continental, ctx));
    } else {
        for (int step = 0; step < CupService::CalendarSteps(*cup); ++step)
            weeks.push_back(DomesticCupStepWeek(*cup, step, seasonWeeks, continental, ctx));
    }
    return weeks;
}

bool DomesticCupPlaysThisWeek(const CupState* cup, int matchWeek, int seasonWeeks,
                              const WeekSet& continental, const WorldContext& ctx) {
    if (!cup || cup->finished || seasonWeeks <= 5) return false;
    const int rounds = cup->TotalRounds();
    if (rounds < 1 || cup->round >= rounds) return false;
    return matchWeek == DomesticCupLegWeek(*cup, cup->round, CupService::CurrentLeg(*cup),
                                           seasonWeeks, continental, ctx);
}

}  // namespace CalendarService
