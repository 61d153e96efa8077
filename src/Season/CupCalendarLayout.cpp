#include "Season/CupCalendarLayout.h"

#include <algorithm>
#include <cstdlib>

#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"
#include "Season/SeasonService.h"
#include "Season/SuperCupFormat.h"

namespace CupCalendarLayout {

constexpr int EuroPenalty = 3;  // how far a cup round goes to avoid a continental week

// The national cup first: it chooses before the league cup.
static std::vector<CupState*> OpenCups(WorldState& world, const CountryDef& country) {
    std::vector<CupState*> cups;
    for (CupState& cup : world.cups)
        if (cup.countryId == country.id && !cup.finished && !SuperCupService::IsSuperCup(&cup))
            cups.push_back(&cup);
    std::stable_partition(cups.begin(), cups.end(),
                          [&](const CupState* cup) { return !CupService::IsLeagueCup(cup); });
    return cups;
}

void Build(WorldState* world, const CountryDef* country, int season, int seasonWeeks) {
    if (!world || !country) return;
    const std::vector<CupState*> cups = OpenCups(*world, *country);
    if (cups.empty()) return;

    struct Plan {
        CupState* cup;
        std::vector<int> targets, weeks;
    };
    const CountryCalendar::Profile profile = CountryCalendar::For(country);
    std::vector<Plan> plans;
    size_t mostSteps = 0;
    for (CupState* cup : cups) {
        const int steps = CupService::CalendarSteps(*cup);
        plans.push_back({cup, Targets(profile, *cup, season, steps, seasonWeeks),
                         std::vector<int>(static_cast<size_t>(steps))});
        mostSteps = std::max(mostSteps, static_cast<size_t>(steps));
    }

    const auto euro = ContinentalCalendar::CountryWeeks(world, country->id, season);
    BusyWeeks busy{euro.all, euro.phase, PauseOf(*world, *country, season, seasonWeeks)};
    // From the finals back to the first rounds, so that the great matches get their dates.
    for (size_t fromEnd = 0; fromEnd < mostSteps; ++fromEnd) {
        for (Plan& plan : plans) {
            if (fromEnd >= plan.weeks.size()) continue;
            const size_t step = plan.weeks.size() - 1 - fromEnd;
            const bool important = fromEnd <= (plan.cup->twoLegSemi ? 2u : 1u);
            plan.weeks[step] = Pick(plan.weeks, static_cast<int>(step), plan.targets[step],
                                    seasonWeeks, busy, important);
            busy.taken.Add(plan.weeks[step]);
        }
    }
    for (Plan& plan : plans) {
        plan.cup->season = season;
        plan.cup->calendarWeeks = plan.weeks;
    }
}

WeekSet PauseOf(const WorldState& world, const CountryDef& country, int season, int seasonWeeks) {
    WeekSet pause;
    const auto top = SeasonService::TierStates(world, country.Division(0));
    if (top.empty()) return pause;
    const auto span = PlayoffService::SpanOf(&country, top[0], seasonWeeks, season, world);
    const int weeks =
        CalendarService::BreakWeeksFor(LeagueService::RoundsPerSeason(*top[0]), span, &country);
    for (int week = 1; week <= seasonWeeks; ++week)
        if (CalendarService::InWinterBreak(week, weeks, span)) pause.Add(week);
    return pause;
}

std::vector<int> Targets(const CountryCalendar::Profile& profile, const CupState& cup, int season,
                         int steps, int seasonWeeks) {
    const bool ownDates = CupService::IsLeagueCup(&cup) && !profile.leagueCupFromEnd.empty();
    const auto& fromEnd = ownDates ? profile.leagueCupFromEnd : profile.cupFromEnd;
    const CountryCalendar::DateSpec start = ownDates ? profile.leagueCupStart : profile.cupStart;

    std::vector<int> targets(static_cast<size_t>(steps));
    const int dated = std::min(steps, static_cast<int>(fromEnd.size()));
    const auto target = [&](int step) -> int& { return targets[static_cast<size_t>(step)]; };
    for (int i = 0; i < dated; ++i)
        target(steps - 1 - i) = CountryCalendar::Week(season, fromEnd[static_cast<size_t>(i)]);

    const int undated = steps - dated;
    if (undated > 0 && dated > 0) {
        const int earliest = target(undated);
        int first = CountryCalendar::Week(season, start);
        if (first >= earliest) first = std::max(1, earliest - undated);
        for (int step = 0; step < undated; ++step)
            target(step) = first + step * (earliest - first) / undated;
    }
    for (int& week : targets)
        week = std::clamp(week, 1, seasonWeeks);
    return targets;
}

// The allowed week nearest the target, counting a penalty as distance; 0 when there is none.
template <class Allowed, class Penalty>
static int Nearest(int target, int lowest, int highest, Allowed allowed, Penalty penalty) {
    int best = 0, bestCost = 0, bestDistance = 0;
    for (int week = lowest; week <= highest; ++week) {
        if (!allowed(week)) continue;
        const int distance = std::abs(week - target), cost = distance + penalty(week);
        if (best == 0 || cost < bestCost || (cost == bestCost && distance < bestDistance)) {
            best = week;
            bestCost = cost;
            bestDistance = distance;
        }
    }
    return best;
}

int Pick(const std::vector<int>& assigned, int step, int target, int seasonWeeks,
         const BusyWeeks& busy, bool important) {
    const int steps = static_cast<int>(assigned.size());
    int lowest = step + 1, highest = step + seasonWeeks - steps + 1;
    for (int other = 0; other < steps; ++other) {
        const int week = assigned[static_cast<size_t>(other)];
        if (week <= 0 || other == step) continue;
        if (other < step) lowest = std::max(lowest, week + (step - other));
        if (other > step) highest = std::min(highest, week - (other - step));
    }
    if (highest < lowest) return std::clamp(target, 1, seasonWeeks);

    const auto any = [](int) { return true; };
    const auto free = [&](int week) { return !busy.taken.Has(week); };
    const auto offPhase = [&](int week) { return free(week) && !busy.phase.Has(week); };
    const auto offEuro = [&](int week) { return free(week) && !busy.euro.Has(week); };
    const auto nothing = [](int) { return 0; };
    const auto euro = [&](int week) { return busy.euro.Has(week) ? EuroPenalty : 0; };
    if (important) {
        if (const int week = Nearest(target, lowest, highest, offEuro, nothing)) return week;
        if (const int week = Nearest(target, lowest, highest, offPhase, nothing)) return week;
        if (const int week = Nearest(target, lowest, highest, free, nothing)) return week;
    } else {
        if (const int week = Nearest(target, lowest, highest, offPhase, euro)) return week;
        if (const int week = Nearest(target, lowest, highest, free, euro)) return week;
    }
    return Nearest(target, lowest, highest, any, nothing);
}

}  // namespace CupCalendarLayout
