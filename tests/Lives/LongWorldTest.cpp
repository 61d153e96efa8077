// The whole football world plays for a generation, from several seeds. What a designer would ask
// about it is printed as a table.
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "Flow/ShippedContent.h"
#include "Flow/WholeWorld.h"
#include "Honours/SeasonScoreService.h"
#include "World/SquadLayout.h"

namespace {

constexpr int kSeasons = 25, kGeneration = 15;
constexpr size_t kFirstClubs = 10;

// What became of a division in all these years.
struct History {
    std::map<std::string, int> titles;
    std::set<std::string> firstTen;  // all who were ever among the first ten

    void Add(const WorldContext& ctx, const LeagueState& division) {
        const LeagueService::Table table = LeagueService::SortedTable(ctx, division);
        ++titles[table.front().clubId];
        for (size_t i = 0; i < std::min(table.size(), kFirstClubs); ++i)
            firstTen.insert(table[i].clubId);
    }
    int MostTitles() const {
        int most = 0;
        for (const auto& [club, won] : titles)
            most = std::max(most, won);
        return most;
    }
};

// Of the players at clubs of a country, those from elsewhere.
double ForeignShare(const PlayedWorld& world, bool small) {
    double foreign = 0, all = 0;
    for (const ScorerState& player : world.state.scorers) {
        const CountryDef* country = world.definition.CountryOfClub(player.clubId);
        if ((country->prestige < 3) != small) continue;
        foreign += player.nat != country->id;
        ++all;
    }
    return foreign / all;
}

// Who is a league's player of the season.
struct Best {
    double defenders = 0, all = 0;

    void Add(PlayedWorld& world, const Content& content) {
        const WorldContext ctx = world.Run(1).ctx;
        const auto trophies = SeasonScoreService::Trophies::Collect(world.state);
        const SeasonScoreService::RoleProfiles positions(content.positions);
        for (const LeagueState& division : world.state.divisions) {
            const auto race = SeasonScoreService::Ranking({{division.leagueId}}, ctx, trophies,
                                                          positions, content.balance);
            defenders += race.front().defensive;
            ++all;
        }
    }
};

struct Spread {
    double goals = 0, age = 0, rating = 0, best = 0;
    double stars = 0, attackers = 0;  // who has 90 and more, and those of them who attack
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
        const bool star = player.ovr >= 90;
        spread.stars += star;
        spread.attackers += star && SquadLayout::IsAttackShare(player.share);
        ++players;
    }
    spread.goals /= matches;
    spread.age /= players;
    spread.rating /= players;
    return spread;
}

class LongWorldTest : public testing::TestWithParam<int> {};

}  // namespace

TEST_P(LongWorldTest, StaysWholeAndBelievable) {
    const Content& content = ShippedContent();
    PlayedWorld world(content.world, content.balance, content.nameBank, GetParam());
    const Spread first = SpreadOf(world.state);
    std::map<std::string, History> leagues;
    Best best;
    Spread later;
    fmt::print("seed {}\n{:>6} {:>12} {:>6} {:>8} {:>6} {:>5} {:>10} {:>9} {:>9}\n", GetParam(),
               "season", "goals/match", "age", "rating", "best", "90+", "attackers", "foreign",
               "in small");
    while (world.season <= kSeasons) {
        SCOPED_TRACE(world.season);
        world.PlaySeason();
        ExpectWholeSeason(world);
        for (const LeagueState& division : world.state.divisions)
            leagues[division.leagueId].Add(world.Run(1).ctx, division);
        const Spread spread = SpreadOf(world.state);
        if (world.season % 8 == 1) best.Add(world, content);
        if (world.season % 4 == 1)
            fmt::print(
                "{:>6} {:>12.2f} {:>6.1f} {:>8.1f} {:>6.0f} {:>5.0f} {:>9.0f}% {:>8.0f}% "
                "{:>8.0f}%\n",
                world.season, spread.goals, spread.age, spread.rating, spread.best, spread.stars,
                100 * spread.attackers / spread.stars, 100 * ForeignShare(world, false),
                100 * ForeignShare(world, true));
        EXPECT_NEAR(spread.goals, 2.75, 0.35);
        EXPECT_NEAR(spread.age, 26, 2.5);
        EXPECT_NEAR(spread.rating, first.rating, 4);
        EXPECT_LE(spread.best, 99);
        if (world.season >= kGeneration) {
            later.stars += spread.stars;
            later.attackers += spread.attackers;
        }
        world.Turn();
        ExpectWholeWorld(world);
    }
    later.stars /= kSeasons - kGeneration + 1;
    later.attackers /= kSeasons - kGeneration + 1;
    EXPECT_GT(later.stars / first.stars, 0.5);
    EXPECT_LT(later.stars / first.stars, 1.8);
    EXPECT_NEAR(later.attackers / later.stars, first.attackers / first.stars, 0.25);
    fmt::print("defenders among the players of the season: {:.0f}%\n",
               100 * best.defenders / best.all);
    EXPECT_NEAR(best.defenders / best.all, 0.2, 0.15);
    fmt::print("\n{:26} {:>9} {:>12} {:>17}\n", "league", "champions", "most titles",
               "ever among ten");
    double champions = 0, top = 0, among = 0, large = 0;
    std::vector<std::string> shared;  // leagues that two clubs had among themselves
    for (const auto& [id, league] : leagues) {
        if (!id.ends_with("_top")) continue;
        fmt::print("{:26} {:>9} {:>12} {:>17}\n", id, league.titles.size(), league.MostTitles(),
                   league.firstTen.size());
        EXPECT_GE(league.titles.size(), 2u) << id;
        if (league.titles.size() == 2) shared.push_back(id);
        if (content.world.FindLeague(id)->clubs.size() >= 16) {
            EXPECT_GT(league.firstTen.size(), kFirstClubs) << id;
            among += static_cast<double>(league.firstTen.size());
            ++large;
        }
        champions += static_cast<double>(league.titles.size());
        ++top;
    }
    fmt::print("champions of a top league: {:.1f}\n", champions / top);
    EXPECT_LE(shared.size(), 1u) << fmt::format("{}", fmt::join(shared, ", "));
    EXPECT_GE(champions / top, 5);
    EXPECT_LE(champions / top, 8);
    EXPECT_GE(among / large, kFirstClubs + 3) << "the first ten of a large league change";
}

INSTANTIATE_TEST_SUITE_P(Seeds, LongWorldTest, testing::Values(1, 21, 300));
