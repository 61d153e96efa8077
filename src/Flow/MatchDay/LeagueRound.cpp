#include "Flow/MatchDay/LeagueRound.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/News.h"
#include "Flow/Stakes.h"
#include "Flow/WeekTimer.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/MeetingMemory.h"
#include "Match/MatchResult.h"
#include "Season/LeagueService.h"
#include "Season/SeasonStakes.h"

namespace GameFlow {

namespace {

using Snapshots = std::vector<MonthlyAwardService::Snapshot>;

void Count(Career& career, const Snapshots& before, Date day,
           const MonthlyAwardService::HeroMatch* heroMatch = nullptr) {
    const WorldContext world = career.World();
    MonthlyAwardService::Record(
        career.state.monthlyAwards, before, {*PlayerDivision(career), day, career.state.season},
        {world, career.content.balance, career.content.positions}, heroMatch);
}

}  // namespace

// How his league stands as a round begins: before his own match, which may settle it by itself.
struct LeagueRace {
    bool titleOpen = false;
    SeasonStakes::Fate fate = {};
    SeasonStakes::Stake stake = {};  // of his club
};

static LeagueRace RaceNow(const Career& career) {
    return {LeagueChampion(career).empty(), LeagueFate(career), StakesFor(career, {}).stake};
}

// The round that settles it, where his club was in the race.
static void TellChampion(Career& career, const LeagueRace& race) {
    const std::string& own = career.state.clubId;
    const LeagueState& division = *PlayerDivision(career);
    const LeagueService::Table table = LeagueService::SortedTable(career.World(), division);
    const ClubStanding &first = table[0], &second = table[1];
    const auto ours = std::find_if(table.begin(), table.end(),
                                   [&](const ClubStanding& of) { return of.clubId == own; });
    const bool won = first.clubId == own;
    const bool level = first.points == (won ? second : *ours).points;
    if (won)
        career.Tell(LineKind::Match,
                    L::F(level ? "Титул ваш: {0}, и столько же у клуба «{1}»."
                               : "Титул ваш: {0}, у клуба «{1}» {2}.",
                         Plural::Points(first.points), career.World().ClubName(second.clubId),
                         second.points),
                    LineTone::Good);
    else if (race.stake == SeasonStakes::Stake::Title ||
             (second.clubId == own && SeasonService::Tier(division.leagueId) == 1))
        career.Tell(
            LineKind::Match,
            L::F(level ? "Титул уходит клубу «{0}»: {1}, и столько же у вас."
                       : "Титул уходит клубу «{0}»: {1} против ваших {2}.",
                 career.World().ClubName(first.clubId), Plural::Points(first.points), ours->points),
            LineTone::Bad);
}

// The round that settles where his club plays next season.
static void TellFate(Career& career, const LeagueRace& race) {
    using enum SeasonStakes::Fate;
    const SeasonStakes::Fate fate = LeagueFate(career);
    if (fate == race.fate) return;
    if (fate == Up)
        career.Tell(LineKind::Match, L::T("Клуб поднимается дивизионом выше."), LineTone::Good);
    else if (fate == Down)
        career.Tell(LineKind::Match, L::T("Клуб вылетает дивизионом ниже."), LineTone::Bad);
    else if (fate == Safe && race.stake == SeasonStakes::Stake::Survival)
        career.Tell(LineKind::Match, L::T("Клуб остаётся в дивизионе."), LineTone::Good);
}

// Whom his club has met without him, too.
static void RememberMeeting(CareerState& state, const LeagueState& division) {
    for (const Fixture& match : division.fixtures) {
        if (match.round != division.round - 1 || !match.Involves(state.clubId)) continue;
        const Fixture::Side side = match.Of(state.clubId);
        if (match.played) MeetingMemory::Record(state, side.opponentId, side.scored, side.conceded);
    }
}

void PlayLeagueRound(Career& career, void (*play)(const WorldSeason&), Date day) {
    const LeagueState* division = PlayerDivision(career);
    if (!division) return play(WorldRun(career));
    WeekTimer::Mark("week.league-rounds.capture");
    const Snapshots before = MonthlyAwardService::Capture(career.data.world, *division);
    const int round = division->round;
    const auto begun = std::exchange(career.Kept<std::optional<LeagueRace>>(), {});
    const LeagueRace race = begun ? *begun : RaceNow(career);
    WeekTimer::Mark("week.league-rounds.simulate");
    play(WorldRun(career));
    WeekTimer::Mark("week.league-rounds.record");
    Count(career, before, day);
    if (division->round > round) RememberMeeting(career.state, *division);
    const bool decided = race.titleOpen && !LeagueChampion(career).empty();
    const size_t stages = division->stageChampionIds.size();
    career.Tell(
        SeasonService::CloseFinishedStages(career.World(), career.state.clubId, !race.titleOpen));
    // Where it ends a half-year, that has been told.
    if (decided && division->stageChampionIds.size() == stages) TellChampion(career, race);
    TellFate(career, race);
    WeekTimer::Mark("week.league-rounds");
    if (division->round > round && career.state.thisWeek.seen.benched) HearFromBench(career, day);
}

Snapshots BeforeLeagueMatch(Career& career, const Fixture& fixture) {
    career.Kept<std::optional<LeagueRace>>() = RaceNow(career);
    return MonthlyAwardService::Capture(career.data.world, *PlayerDivision(career), &fixture);
}

void AfterLeagueMatch(Career& career, const Snapshots& before, const MatchResult& result) {
    const bool hadPlace = result.minutes >= 45;
    const MonthlyAwardService::HeroMatch own{
        career.hero,        career.state.clubId,  result.rating,
        result.playerGoals, result.playerAssists, hadPlace ? career.state.rival.playerId : 0};
    Count(career, before, GameCalendar::FromDay(career.state.lastMatchDay), &own);
}

}  // namespace GameFlow
