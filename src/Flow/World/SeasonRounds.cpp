// Plays the league rounds that fall into a week.
#include "Data/BalanceConfig.h"
#include "Flow/World/WorldSeason.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "World/ScorerService.h"

namespace SeasonRounds {

int SeasonWeeks(const WorldSeason& run) {
    return CalendarService::SeasonWeeks(&run.World(), run.config.seasonWeeks);
}

static void Play(const WorldSeason& run, bool midweek) {
    const int weeks = SeasonWeeks(run);
    // A player's goals are those of his league; statistics deal out a cup's when they are asked.
    const auto credit = [&](const std::string& clubId, int goals) {
        ScorerService::CreditGoals(run.World(), clubId, goals, run.random);
    };
    for (LeagueState& division : run.World().divisions) {
        if (LeagueService::SeasonOver(division)) continue;
        const auto& timetable = LeagueTimetable::Of(run.ctx, division, run.season, weeks);
        if (!timetable.HasRound(run.matchWeek, midweek)) continue;
        LeagueService::SimulateRound(division, run.ctx, run.random, run.config, credit);
        ++division.round;
    }
}

void PlayMidweek(const WorldSeason& run) {
    Play(run, true);
}
void PlayWeekend(const WorldSeason& run) {
    Play(run, false);
}

}  // namespace SeasonRounds
