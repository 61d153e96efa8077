#include "Flow/WorldSeason.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/SmallWorld.h"
#include "Platform/Json.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/LeagueService.h"

namespace {

struct World {
    const WorldDef definition = SmallWorld();
    const BalanceConfig config;
    const NameBankDef bank = SmallBank();
    Random random;
    WorldState state;
    int season = 1;

    explicit World(int seed)
        : random(seed), state(SeasonTurn::NewWorld(definition, config, bank, random)) {}

    WorldSeason Run(int week) {
        return {{&definition, &state}, config, bank, random, season, week};
    }

    void PlayWeek(int week) {
        const WorldSeason run = Run(week);
        SeasonCups::ResolveRounds(run);
        SeasonRounds::PlayMidweek(run);
        SeasonRounds::PlayWeekend(run);
    }
    void PlaySeason() {
        for (int week = 1; week <= SeasonRounds::SeasonWeeks(Run(1)); ++week)
            PlayWeek(week);
    }
    void Turn() {
        SeasonTurn::CapturePlaces(Run(1));
        SeasonTurn::RollOver(Run(1), nullptr, nullptr);
        ++season;
        SeasonTurn::Summer(Run(1), nullptr, "");
    }
};

// Every match was played once, and every table tells what the matches tell.
void ExpectWholeTables(const WorldState& world) {
    for (const LeagueState& division : world.divisions) {
        SCOPED_TRACE(division.leagueId);
        EXPECT_TRUE(LeagueService::SeasonOver(division)) << division.round;
        std::map<std::string, int> points, played;
        for (const Fixture& fixture : division.fixtures) {
            EXPECT_TRUE(fixture.played);
            ++played[fixture.homeId];
            ++played[fixture.awayId];
            const int difference = fixture.homeGoals - fixture.awayGoals;
            points[fixture.homeId] += difference > 0 ? 3 : difference == 0;
            points[fixture.awayId] += difference < 0 ? 3 : difference == 0;
        }
        for (const ClubStanding& row : division.standings) {
            EXPECT_EQ(row.points, points[row.clubId]);
            EXPECT_EQ(row.played, played[row.clubId]);
        }
    }
}

void ExpectWholeWorld(const WorldState& world, const WorldDef& definition) {
    std::set<std::string> clubs;
    std::map<std::string, size_t> sizes;
    for (const LeagueState& division : world.divisions) {
        sizes[SeasonService::BaseLeagueId(division.leagueId)] += division.clubIds.size();
        for (const std::string& club : division.clubIds)
            EXPECT_TRUE(clubs.insert(club).second) << club;
    }
    for (const CountryDef& country : definition.countries)
        for (const LeagueDef& league : country.divisions)
            EXPECT_EQ(sizes[league.id], league.clubs.size());
    EXPECT_EQ(world.scorers.size(), clubs.size() * 10);
}

}  // namespace

TEST(WorldSeason, EverySeasonIsPlayedOutAndTurnsWithoutLoss) {
    World world(7);
    for (int year = 0; year < 4; ++year) {
        SCOPED_TRACE(world.season);
        world.PlaySeason();
        ExpectWholeTables(world.state);
        for (const CupState& cup : world.state.cups) {
            EXPECT_TRUE(cup.finished)
                << cup.cupId << " with " << cup.clubIds.size() << " clubs left";
            EXPECT_FALSE(cup.winnerId.empty()) << cup.cupId;
        }
        world.Turn();
        ExpectWholeWorld(world.state, world.definition);
    }
}

TEST(WorldSeason, TheSameSeedGivesTheSameSeason) {
    World one(3), other(3), another(4);
    for (World* world : {&one, &other, &another}) {
        world->PlaySeason();
        world->Turn();
    }
    EXPECT_EQ(WriteJson(one.state), WriteJson(other.state));
    EXPECT_NE(WriteJson(one.state), WriteJson(another.state));
}
