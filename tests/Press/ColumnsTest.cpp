// Columns built on statistics: each is told once, and only when it is certain.
#include "Press/PressFixture.h"

#include "Press/PressColumnRaces.h"
#include "Press/PressColumnService.h"
#include "Records/Players.h"
#include "World/WorldStatsService.h"

struct ColumnsTest : PressTest {
    using Kinds = std::vector<ColumnKind>;

    static StatRow Row(const char* name, int goals, bool hero = false) {
        StatRow row;
        row.name = name;
        row.isHero = hero;
        row.playerId = hero ? -1 : name[0];
        row.At(StatKind::Goals) = goals;
        return row;
    }

    // What a week has to tell about a race for goals; a week passes.
    Kinds Race(std::vector<StatRow> rows) {
        PressColumns::Pass pass(state, day += 7);
        pass.Race(rows, StatKind::Goals, field, {});
        return Tell(pass);
    }
    Kinds Tell(PressColumns::Pass& pass) {
        Kinds kinds;
        for (const PressColumns::Candidate& candidate : pass.Sorted()) {
            last = candidate.column;
            kinds.push_back(static_cast<ColumnKind>(last.kind));
            if (!candidate.fire.empty()) state.fired.push_back(candidate.fire);
        }
        return kinds;
    }

    PressColumnState state;
    PressColumns::Field field{StatScope::League, "eng", "league_eng_top"};
    PressColumn last;
    int day = 1000;
};

using enum ColumnKind;

TEST_F(ColumnsTest, ANewLeaderIsNewsOnceAMonth) {
    EXPECT_EQ(Race({Row("Al", 5), Row("Bo", 4)}), Kinds{});
    EXPECT_EQ(Race({Row("Al", 5), Row("Bo", 6)}), Kinds{Overtaken});
    EXPECT_EQ(last.otherName, "Al");
    EXPECT_EQ(last.second, 5);
    EXPECT_EQ(Race({Row("Al", 7), Row("Bo", 6)}), Kinds{});
    EXPECT_EQ(Race({Row("Al", 7), Row("Bo", 7)}), Kinds{}) << "nobody was passed";
}

TEST_F(ColumnsTest, MilestonesPassedTogetherAreOne) {
    EXPECT_EQ(Race({Row("Al", 21)}), Kinds{Milestone});
    EXPECT_EQ(last.second, 20);
    EXPECT_EQ(Race({Row("Al", 22)}), Kinds{}) << "nor is the tenth told later";
}

TEST_F(ColumnsTest, WhoTakesTheLeadWithARoundNumberIsWrittenAbout) {
    Race({Row("Al", 9), Row("Bo", 8)});
    EXPECT_EQ(Race({Row("Al", 9), Row("Bo", 10)}), (Kinds{Overtaken, Milestone}));
    EXPECT_EQ(Race({Row("Al", 20), Row("Bo", 18)}), Kinds{Milestone}) << "a lead told lately";
}

TEST_F(ColumnsTest, TheHeroRisesAndFalls) {
    const auto at = [&](int goals) {
        return Race({Row("Al", 9), Row("Bo", 8), Row("Cy", 7), Row("Di", 6), Row("Ed", 5),
                     Row("Ada Moss", goals, true)});
    };
    EXPECT_EQ(at(1), Kinds{});
    EXPECT_EQ(at(8), Kinds{TopThree});
    PressColumns::Mark(state, PressColumns::RaceKey("H", StatScope::League, 0, field.leagueId))
        .playerId = 1;  // it was printed
    EXPECT_EQ(at(8), Kinds{}) << "he is among them still";
    EXPECT_EQ(at(2), Kinds{DroppedOut});
    EXPECT_EQ(last.place, 6);
    EXPECT_EQ(at(2), Kinds{});
}

TEST_F(ColumnsTest, AStreakGrowsWithEveryMatchAndGoal) {
    LeagueState& division = Division();
    ScorerState& scorer = AddPlayer("Al One", "eng_a2");
    ClubStanding& row = LeagueService::FindStanding(division, "eng_a2");
    const auto week = [&](int matches, int goals) {
        row.played += matches;
        scorer.goals += goals;
        PressColumns::Pass pass(state, day += 7);
        pass.PlayerStreaks(division, {&scorer}, field, PressColumns::InLeague);
        pass.KeepStreaks();
        return Tell(pass);
    };
    week(1, 1);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(week(1, 2), Kinds{});
    EXPECT_EQ(week(1, 1), Kinds{PlayerStreak});
    EXPECT_EQ(last.value, 4);
    EXPECT_EQ(week(0, 0), Kinds{}) << "it was told";
    EXPECT_EQ(week(2, 2), Kinds{PlayerStreak}) << "two matches in one week";
    EXPECT_EQ(last.value, 6);
    EXPECT_EQ(week(2, 1), Kinds{});
    EXPECT_EQ(state.streaks[3], 1);
}

TEST_F(ColumnsTest, ARunThatEndsInDefeatIsRemembered) {
    for (int i = 0; i < 12; ++i)
        Play("eng_a1", 1, 0);
    const auto tell = [&] {
        PressColumns::Pass pass(state, day += 7);
        pass.ClubRuns(Division(), LeagueRuns(Division()), field, PressColumns::InLeague);
        return Tell(pass);
    };
    EXPECT_EQ(tell(), (Kinds{ClubRun, ClubRun})) << "won and unbeaten";
    Play("eng_a1", 1, 0);  // one more in the same week
    Play("eng_a1", 0, 2);
    EXPECT_EQ(tell(), Kinds{RunEnded});
    EXPECT_EQ(last.value, 13);
}

TEST_F(ColumnsTest, TheFirstWeekOfASeasonOnlyWatches) {
    for (int i = 0; i < 4; ++i) {
        Play("eng_a1", 1, 0);
        for (Fixture& match : Division().fixtures)
            if (match.round == i && !match.played)
                LeagueService::ApplyResult(Division(), match, 1, 1);
    }
    AddPlayer("Al One", "eng_a2", 12);
    AddPlayer("Bo Two", "eng_a3", 3);
    const auto& items = data.world.columns.items;
    PressColumnService::WeekEnd(room, 700, 60);
    EXPECT_TRUE(items.empty());
    PressColumnService::WeekEnd(room, 707, 60);
    ASSERT_EQ(items.size(), 1u) << "a quiet week: how the race stands";
    EXPECT_EQ(items[0].kind, static_cast<int>(QuietWeek));
    EXPECT_EQ(items[0].name, "Al One");
    PressColumnService::WeekEnd(room, 707, 60);
    EXPECT_EQ(items.size(), 1u);
    PressColumnService::WeekEnd(room, 714, 60);
    EXPECT_EQ(items.size(), 1u) << "the race hasn't moved";
    EXPECT_EQ(PressColumnService::Current(data.world.columns, 714).size(), 1u);
    EXPECT_EQ(PressColumnService::Current(data.world.columns, 715).size(), 0u);
    PressColumnService::WeekEnd(room, 735, 60);
    EXPECT_TRUE(items.empty()) << "nor has it in a winter without matches";
}

TEST_F(ColumnsTest, EachSeasonTellsItsOwnMilestones) {
    ScorerState& leader = AddPlayer("Al One", "eng_a2");
    for (int i = 0; i < 4; ++i) {
        for (Fixture& match : Division().fixtures)
            if (match.round == i) LeagueService::ApplyResult(Division(), match, 1, 1);
        ++Division().round;
    }
    for (data.career.season = 2; data.career.season < 4; ++data.career.season, day += 200) {
        std::vector<int> told;
        for (const int goals : {10, 19, 20}) {
            leader.goals = goals;
            PressColumnService::WeekEnd(room, day += 7, 60);
            for (const PressColumn& column : data.world.columns.items)
                if (column.day == day) told.push_back(column.kind);
        }
        EXPECT_EQ(told, (std::vector{static_cast<int>(QuietWeek), static_cast<int>(Milestone)}));
    }
}

TEST_F(ColumnsTest, NobodyLeadsARaceFromTheBench) {
    data.career.rival.playerId = AddPlayer("Rex Ball", "eng_a1").id;
    Division().round = 20;
    const auto duels = [&](int heroMinutes) {
        data.player.seasonTotals.minutes = heroMinutes;
        return WorldStatsService::Rows(data, room.world, StatScope::League, {"eng_a1"}, 60)[0].Get(
            StatKind::Duels);
    };
    EXPECT_GT(duels(0), 0);
    EXPECT_EQ(duels(20 * 90), 0) << "the hero has his place";
    data.career.clubsBefore = {"eng_a2"};
    EXPECT_GT(duels(20 * 90), 0) << "until now the hero played elsewhere in the league";
}

TEST_F(ColumnsTest, ThePaperAndTheSeasonsReportNameTheSameTopScorer) {
    AddPlayer("Al One", "eng_a2", 12);
    AddPlayer("Bo Two", "eng_a3", 12).assists = 4;
    data.player.seasonBook.Of(StatScope::League) = {.goals = 12, .assists = 9};
    PressColumnService::SeasonEnd(room, 700, 60);
    EXPECT_EQ(data.world.columns.items.front().name,
              ScorerService::TopScorers(data.world, Division(), 1).front()->name);
}
