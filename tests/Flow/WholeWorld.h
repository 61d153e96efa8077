// What holds in every world after every season.
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Players/PlayedWorld.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "Season/StandingsService.h"

// Every match was played once, and the table tells what the matches tell.
inline void ExpectWholeTable(const WorldContext& ctx, const LeagueState& division) {
    EXPECT_TRUE(LeagueService::SeasonOver(division)) << division.round;
    std::map<std::string, int> points, played;
    std::map<std::pair<std::string, std::string>, int> pairs;
    for (const Fixture& fixture : division.fixtures) {
        EXPECT_TRUE(fixture.played);
        ++pairs[{fixture.homeId, fixture.awayId}];
        ++played[fixture.homeId];
        ++played[fixture.awayId];
        const int difference = fixture.homeGoals - fixture.awayGoals;
        points[fixture.homeId] += difference > 0 ? 3 : difference == 0;
        points[fixture.awayId] += difference < 0 ? 3 : difference == 0;
    }
    for (const auto& [pair, times] : pairs)
        EXPECT_LE(times, (division.circles + 1) / 2) << pair.first << " and " << pair.second;
    for (const ClubStanding& row : LeagueService::AnnualStandings(division)) {
        EXPECT_EQ(row.points, points[row.clubId]);
        EXPECT_EQ(row.played, played[row.clubId]);
    }
    const auto stages = static_cast<size_t>(StandingsService::StageInfo(&division).count);
    ASSERT_EQ(division.stageChampionIds.size(), stages);
    if (stages == 0) return;
    EXPECT_EQ(LeagueService::SortedTable(ctx, division).front().clubId,
              division.stageChampionIds.back())
        << "the season ends with the last stage's table";
}

inline void ExpectWholeSeason(PlayedWorld& world) {
    const int weeks = world.Weeks();
    for (const LeagueState& division : world.state.divisions) {
        SCOPED_TRACE(division.leagueId);
        ExpectWholeTable(world.Run(1).ctx, division);
        int last = 0;  // as weeks and halves of weeks
        for (const auto& round :
             LeagueTimetable::Of(world.Run(1).ctx, division, world.season, weeks).rounds) {
            const int at = round.week * 2 + !round.midweek;
            EXPECT_GT(at, last) << "two rounds on one day";
            EXPECT_LE(round.week, weeks);
            last = at;
        }
    }
    for (const CupState& cup : world.state.cups) {
        EXPECT_TRUE(cup.finished) << cup.cupId << " with " << cup.clubIds.size() << " clubs left";
        EXPECT_FALSE(cup.winnerId.empty()) << cup.cupId;
    }
}

// Every club is in one division, no division has lost or gained a place, and squads are full.
inline void ExpectWholeWorld(const PlayedWorld& world) {
    std::set<std::string> clubs;
    std::map<std::string, size_t> sizes, squads;
    for (const LeagueState& division : world.state.divisions) {
        sizes[SeasonService::BaseLeagueId(division.leagueId)] += division.clubIds.size();
        for (const std::string& club : division.clubIds)
            EXPECT_TRUE(clubs.insert(club).second) << club;
    }
    for (const CountryDef& country : world.definition.countries)
        for (const LeagueDef& league : country.divisions)
            EXPECT_EQ(sizes[league.id], league.clubs.size()) << league.id;
    for (const ScorerState& player : world.state.scorers)
        ++squads[player.clubId];
    EXPECT_EQ(squads.size(), clubs.size());
    for (const auto& [club, players] : squads)
        EXPECT_EQ(players, 10u) << club;
}
