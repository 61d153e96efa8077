// The records of the world, and the statistics that nobody counts.
#include "World/WorldRecordService.h"

#include <gtest/gtest.h>

#include <numeric>

#include "Records/SaveData.h"
#include "Season/FinishedSeason.h"
#include "World/ScorerService.h"
#include "World/WorldStatsService.h"

namespace {

struct Recorded : FinishedSeason {
    NameBankDef bank = SmallBank();
    const std::string league = "season:league_por_top";

    Recorded() : FinishedSeason({SmallCountry("por", {20})}) {
        world.livingPlayers = world.fullSquads = true;
        ScorerService::CreateSquads(Ctx(), bank, random);
        WorldRecordService::Seed(Ctx(), config);
    }
    const WorldRecord& Of(std::string_view key) { return *WorldRecordService::Find(world, key); }
};

}  // namespace

TEST(WorldRecords, BeginWithBelievableOnes) {
    Recorded world, other;
    ASSERT_EQ(world.world.records.size(), 4u);
    EXPECT_GE(world.Of(world.league).value, 33);  // of 38 rounds
    EXPECT_LE(world.Of(world.league).value, 36);
    EXPECT_EQ(world.Of("fee").value % 500'000, 0);
    for (size_t i = 0; i < world.world.records.size(); ++i) {
        EXPECT_EQ(world.world.records[i].holder, other.world.records[i].holder);
        EXPECT_GE(world.world.records[i].year, 1975);
        EXPECT_LE(world.world.records[i].year, 2020);
    }
    WorldRecordService::Seed(world.Ctx(), world.config);
    EXPECT_EQ(world.world.records.size(), 4u);
}

TEST(WorldRecords, FallToWhoeverIsBetter) {
    Recorded world;
    const int old = static_cast<int>(world.Of(world.league).value);
    ScorerState& best = world.world.scorers.front();
    CareerState career;
    career.leagueId = "league_por_top";
    PlayerState player;
    player.firstName = "Our";
    player.lastName = "Hero";
    struct Case {
        const char* what;
        const char* playsIn;
        int best, hero;
        bool told, heros;
        int value;
    };
    const Case cases[] = {
        {"nobody", "league_por_top", old, old, false, false, old},
        {"the hero, as good as the world's best", "league_por_top", old + 1, old + 1, true, true,
         old + 1},
        {"again, without a word", "league_por_top", old + 1, old + 2, false, true, old + 2},
        {"a player of the world, once he has moved", "league_esp_top", old + 3, old, false, false,
         old + 3},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.what);
        best.goals = of.best;
        career.leagueId = of.playsIn;
        const WorldRecordService::HeroYear hero{career, player, of.hero};
        const auto lines = WorldRecordService::CloseSeason(
            world.Ctx(), 3, WorldRecordService::SeasonTops(world.world), &hero);
        EXPECT_EQ(lines.size(), of.told ? 1u : 0u);
        if (of.heros)
            EXPECT_EQ(world.world.recordsThisSummer.size(), lines.size()) << "in the papers";
        EXPECT_EQ(world.Of(world.league).hero, of.heros);
        EXPECT_EQ(world.Of(world.league).value, of.value);
        EXPECT_EQ(WorldRecordService::LeagueLine(world.world, "league_por_top", of.value + 1)
                      .starts_with("Ты побил рекорд лиги"),
                  !of.heros)
            << "he beats nobody by bettering his own";
    }
    EXPECT_EQ(world.Of(world.league).holder, best.name);
    ASSERT_EQ(world.world.recordsThisSummer.size(), 1u);
    career.leagueId = "league_por_top";
    EXPECT_EQ(WorldRecordService::LeagueLine(world.world, career.leagueId, old + 2),
              "Рекорд лиги по голам за сезон: " + std::to_string(old + 3) + " — " + best.name +
                  ", 2028. Чтобы побить — ещё 2 гола.");

    const int64_t fee = world.Of("fee").value;
    EXPECT_EQ(WorldRecordService::Fee(world.world, {"A", 1, "por_a1", fee, 2030}), "");
    EXPECT_EQ(world.Of("fee").value, fee);
    EXPECT_NE(WorldRecordService::Fee(world.world, {"Our Hero", 0, "por_a1", fee + 1, 2030, true}),
              "");
    EXPECT_EQ(world.Of("fee").holder, "Our Hero");

    const int balls = static_cast<int>(world.Of(WorldRecordService::BallonKey).value) + 1;
    const WorldRecordService::HeroYear hero{career, player, 0, balls};
    EXPECT_EQ(WorldRecordService::CloseSeason(world.Ctx(), 4, {}, &hero).size(), 1u);
    EXPECT_TRUE(world.Of(WorldRecordService::BallonKey).hero);
}

TEST(WorldStats, CupGoalsAlwaysBelongToTheSamePlayers) {
    Recorded world;
    CupState cup;
    cup.cupId = "cup_por";
    cup.countryId = "por";
    CupTie final;
    final.homeId = "por_a2";
    final.awayId = "por_a1";
    final.homeGoals = 5;
    final.awayGoals = 6;  // by penalties
    final.awayShootoutGoal = final.played = final.twoLegs = true;
    final.leg = 2;
    final.firstHomeGoals = 4;
    final.firstAwayGoals = 1;
    cup.ties = {final};
    world.world.cups = {cup};
    const auto& squad = ScorerService::SquadOf(world.world, "por_a1");
    const auto season = WorldStatsService::CupMatches(world.world, StatScope::Cup, "por_a1", squad);
    EXPECT_EQ(season.matches, 2);
    const int goals = std::accumulate(season.goals.begin(), season.goals.end(), 0);
    EXPECT_GT(goals, 0);
    EXPECT_LE(goals, 5);
    EXPECT_EQ(season.goals,
              WorldStatsService::CupMatches(world.world, StatScope::Cup, "por_a1", squad).goals);
    EXPECT_EQ(
        WorldStatsService::CupMatches(world.world, StatScope::Continental, "por_a1", squad).matches,
        0);
}

TEST(WorldStats, SetsTheHeroBesideTheWorld) {
    Recorded world;
    SaveData save;
    save.career.clubId = "por_a1";
    save.player.firstName = "Our";
    save.player.lastName = "Hero";
    save.player.positionId = "cb";
    StatLine& line = save.player.seasonBook.Of(StatScope::League);
    line.matches = 10;
    line.minutes = 900;
    line.goals = 40;
    const auto rows = WorldStatsService::Race(save, world.Ctx(), StatScope::League,
                                              {"por_a1", "por_a2"}, StatKind::Goals, 70);
    ASSERT_EQ(rows.size(), 21u);
    EXPECT_TRUE(rows.front().isHero);
    EXPECT_GT(rows.front().Get(StatKind::Blocks), 20) << "also what nobody counted";
    save.player.seasonTotals = {.matches = line.matches, .goals = line.goals};
    save.player.LeaveLeague();
    const StatRow here =
        WorldStatsService::Rows(save, world.Ctx(), StatScope::League, {"por_a1"}, 70).back();
    EXPECT_TRUE(here.isHero);
    EXPECT_EQ(here.values, StatRow().values) << "all that he did was in another league";
    for (const bool abroad : {false, true}) {
        save.career.clubsBefore = {abroad ? "eng_a1" : "por_a2"};
        const auto cup = WorldStatsService::Rows(save, world.Ctx(), StatScope::Cup, {"por_a1"}, 70);
        EXPECT_EQ(cup.back().isHero, !abroad) << "he may have scored in other cups";
    }
    EXPECT_EQ(WorldStatsService::HeroRow(save, StatScope::League, 70).Get(StatKind::Goals), 40);
    for (size_t i = 1; i < rows.size(); ++i) {
        const bool defends = rows[i].role == "cb";
        EXPECT_EQ(rows[i].Get(StatKind::Blocks) > rows[i].Get(StatKind::KeyPasses), defends)
            << rows[i].role;
    }
}

TEST(WorldStats, OrdersEqualsByMatchesAndNameAndTheHeroLast) {
    const auto row = [](const char* name, int goals, int matches) {
        StatRow made;
        made.name = name;
        made.matches = matches;
        made.At(StatKind::Goals) = goals;
        return made;
    };
    std::vector<StatRow> rows = {row("Dee", 9, 20), row("Bo", 9, 21), row("Al", 9, 21),
                                 row("Cy", 10, 30), row("Abe", 9, 3)};
    rows.back().isHero = true;  // as in the table of scorers
    WorldStatsService::Sort(rows, StatKind::Goals);
    std::string order;
    for (const StatRow& one : rows)
        order += one.name + " ";
    EXPECT_EQ(order, "Cy Dee Al Bo Abe ");
}
