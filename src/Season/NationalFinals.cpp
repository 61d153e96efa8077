#include "Season/NationalFinals.h"

#include <algorithm>
#include <set>

#include "Context/GameCalendar.h"
#include "Records/Cup.h"
#include "Season/CupService.h"
#include "Season/NationalCampaigns.h"

namespace NationalFinals {

constexpr int kGroupDays = 3;

// Two a week from the second week of summer on; the first one belongs to qualifying.
static int SlotOf(int matchday) {
    return matchday < kGroupDays ? std::max(0, matchday) : 2 * matchday - 3;
}
static int WeeksLeftOn(int summerSeason, int matchday) {
    return std::max(1, NationalCampaigns::SummerWeeks(summerSeason) - 1 - SlotOf(matchday) / 2);
}

Date DayDate(int summerSeason, int matchday) {
    const Date saturday =
        GameCalendar::OffseasonSaturday(summerSeason, WeeksLeftOn(summerSeason, matchday));
    return AddDays(saturday, SlotOf(matchday) % 2 == 0 ? -2 : 1);
}

std::vector<int> DaysOfWeek(int season, int offseasonWeeksLeft) {
    const int week = NationalCampaigns::SummerWeeks(season) - offseasonWeeksLeft;
    std::vector<int> days;
    if (offseasonWeeksLeft < 1 || week < 1) return days;
    for (int day = 0; SlotOf(day) < 2 * week; ++day)
        if (SlotOf(day) >= 2 * week - 2) days.push_back(day);
    return days;
}

int DaysInWeek(int season, int offseasonWeeksLeft) {
    return static_cast<int>(DaysOfWeek(season, offseasonWeeksLeft).size());
}

int DayAt(int season, int offseasonWeeksLeft, int playedThisWeek) {
    const std::vector<int> days = DaysOfWeek(season, offseasonWeeksLeft);
    if (days.empty()) return -1;
    return days[std::min(static_cast<size_t>(std::max(0, playedThisWeek)), days.size() - 1)];
}

int DaysPlayed(const CupState& cup) {
    if (cup.inGroupStage) return cup.groups.empty() ? 0 : cup.groups[0].round;
    std::set<int> rounds;
    for (const CupTie& tie : cup.history)
        rounds.insert(tie.round);
    return static_cast<int>(rounds.size()) + std::max(0, cup.groupSize - 1);
}

bool Alive(const CupState& cup, const std::string& countryId) {
    return CupService::IsInCup(&cup, countryId);
}

void AdvanceDay(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                Random& random) {
    if (cup.finished) return;
    if (cup.inGroupStage) {
        CupService::AdvanceGroupRound(cup, ctx, config, random);
        if (CupService::GroupStageFinished(cup)) CupService::PromoteFromGroups(ctx, cup);
    } else {
        CupService::ResolveRound(&cup, ctx, config, random);
    }
}

bool DayDue(const CupState& cup, int summerSeason, int today) {
    return !cup.finished && GameCalendar::ToDay(DayDate(summerSeason, DaysPlayed(cup))) <= today;
}

}  // namespace NationalFinals
