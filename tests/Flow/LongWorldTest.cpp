// The whole football world plays for a generation, from several seeds. What a designer would ask
// about it is printed as a table.
#include <fmt/format.h>

#include "Flow/ShippedContent.h"
#include "Flow/WholeWorld.h"

namespace {

constexpr int kSeasons = 25;
constexpr int kMostTitles = 20;  // of one club in a league

struct Spread {
    double goals = 0, age = 0, rating = 0, best = 0;
};

Spread SpreadOf(const WorldState& world) {
    Spread spread;
    double matches = 0, players = 0;
    for (const LeagueState& division : world.divisions)
        for (const Fixture& fixture : division.fixtures) {
            spread.goals += fixture.homeGoals + fixture.awayGoals;
            ++matches;
        }
    for (const ScorerState& player : world.scorers) {
        spread.age += player.age;
        spread.rating += player.ovr;
        spread.best = std::max(spread.best, static_cast<double>(player.ovr));
        ++players;
    }
    return {spread.goals / matches, spread.age / players, spread.rating / players, spread.best};
}

class LongWorldTest : public testing::TestWithParam<int> {};

}  // namespace

TEST_P(LongWorldTest, StaysWholeAndBelievable) {
    const Content& content = ShippedContent();
    PlayedWorld world(content.world, content.balance, content.nameBank, GetParam());
    const Spread first = SpreadOf(world.state);
    std::map<std::string, std::map<std::string, int>> titles;
    fmt::print("seed {}\n{:>6} {:>12} {:>6} {:>8} {:>6}\n", GetParam(), "season", "goals/match",
               "age", "rating", "best");
    while (world.season <= kSeasons) {
        SCOPED_TRACE(world.season);
        world.PlaySeason();
        ExpectWholeSeason(world);
        for (const LeagueState& division : world.state.divisions)
            ++titles[division.leagueId][LeagueService::SortedTable(division).front().clubId];
        const Spread spread = SpreadOf(world.state);
        if (world.season % 4 == 1)
            fmt::print("{:>6} {:>12.2f} {:>6.1f} {:>8.1f} {:>6.0f}\n", world.season, spread.goals,
                       spread.age, spread.rating, spread.best);
        EXPECT_NEAR(spread.goals, 2.75, 0.35);
        EXPECT_NEAR(spread.age, 26, 2.5);
        EXPECT_NEAR(spread.rating, first.rating, 4);
        EXPECT_LE(spread.best, 99);
        world.Turn();
        ExpectWholeWorld(world);
    }
    fmt::print("\n{:26} {:>9} {:>12}\n", "league", "champions", "most titles");
    for (const auto& [league, champions] : titles) {
        int most = 0;
        for (const auto& [club, won] : champions)
            most = std::max(most, won);
        if (league.ends_with("_top"))
            fmt::print("{:26} {:>9} {:>12}\n", league, champions.size(), most);
        EXPECT_LE(most, kMostTitles) << league;
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, LongWorldTest, testing::Values(1, 20, 300));
