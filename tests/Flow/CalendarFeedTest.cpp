#include "Hero/CalendarFeed.h"

#include <gtest/gtest.h>

#include <set>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Flow/ShippedContent.h"
#include "Flow/SmallWorld.h"
#include "Flow/World/WorldSeason.h"
#include "Platform/Random.h"
#include "Players/PlayedWorld.h"
#include "Records/SaveData.h"

// What the calendar shows is what the weeks play.
TEST(CalendarFeed, ShowsEveryMatchInTheWeekInWhichItIsPlayed) {
    const WorldDef definition = SmallWorld();
    const BalanceConfig config;
    const NameBankDef bank = SmallBank();
    Random random(11);
    SaveData save;
    save.world = SeasonTurn::NewWorld(definition, config, bank, random);
    save.career.clubId = "eng_a1";
    const WorldContext ctx{&definition, &save.world};

    // The matches before the knockout stay in the calendar when it has begun.
    const auto beforeKnockout = [&] {
        const auto feed = CalendarFeed::Build(ctx, save, 40);
        return std::count_if(feed.begin(), feed.end(), [](const CalendarFeed::Entry& entry) {
            return entry.competition == CalendarFeed::Competition::Continental &&
                   entry.roundName.find("тур ") != std::string::npos;
        });
    };
    std::ptrdiff_t most = 0;
    for (int week = 1; week <= 40; ++week) {
        save.career.matchWeek = week;
        const WorldSeason run{ctx, config, bank, random, 1, week, "eng_a1"};
        std::set<std::string> coming;
        for (const auto& entry : CalendarFeed::Build(ctx, save, 40)) {
            if (entry.competition == CalendarFeed::Competition::WinterBreak) continue;
            EXPECT_EQ(entry.played, entry.week < week)
                << "week " << week << ": " << entry.competitionName << ", " << entry.roundName
                << " in week " << entry.week;
            if (entry.week == week) coming.insert(entry.competitionName + entry.roundName);
            const Date saturday =
                GameCalendar::Saturday(1, GameCalendar::CalendarWeekOf(1, entry.week));
            EXPECT_EQ(entry.date == saturday, !entry.midweek) << entry.roundName;
        }
        EXPECT_LE(coming.size(), 3u) << week;
        most = std::max(most, beforeKnockout());
        SeasonCups::ResolveRounds(run);
        SeasonRounds::PlayMidweek(run);
        SeasonRounds::PlayWeekend(run);
    }
    EXPECT_GE(most, 6);
    EXPECT_EQ(beforeKnockout(), most);
    const auto feed = CalendarFeed::Build(ctx, save, 40);
    EXPECT_TRUE(std::is_sorted(feed.begin(), feed.end(),
                               [](const auto& a, const auto& b) { return a.date < b.date; }));
    EXPECT_GT(feed.size(), 40u);
    EXPECT_TRUE(CalendarFeed::Build(ctx, SaveData{}, 40).empty());
}

TEST(CalendarFeed, ABreakIsBetweenChampionshipsWhenTheFirstHasEnded) {
    const Content& content = ShippedContent();
    SaveData save;
    save.world = PlayedWorld(content.world, content.balance, content.nameBank, 1).state;
    const WorldContext ctx{&content.world, &save.world};
    const auto nameOfBreak = [&](const char* leagueId) -> std::string {
        save.career.clubId = save.world.FindByLeagueId(leagueId)->clubIds.front();
        for (const auto& entry : CalendarFeed::OfClub(ctx, save, 40))
            if (entry.competition == CalendarFeed::Competition::WinterBreak)
                return entry.competitionName;
        return {};
    };
    EXPECT_EQ(nameOfBreak("league_col_top"), "Перерыв между турнирами");
    EXPECT_EQ(nameOfBreak("league_mex_top"), "Зимний перерыв") << "a round is still to come";
}

TEST(CalendarFeed, NamesCupRounds) {
    EXPECT_EQ(CalendarFeed::StageNameOfRound(0, 5, 0, 0), "1/16 финала");
    EXPECT_EQ(CalendarFeed::StageNameOfRound(4, 5, 0, 0), "финал");
    EXPECT_EQ(CalendarFeed::StageNameOfRound(1, 8, 0, 0), "раунд 2");
    EXPECT_EQ(CalendarFeed::StageNameOfRound(0, 6, 1, 2), "предварительный раунд");
    EXPECT_EQ(CalendarFeed::PlayoffRound("полуфинал стыков", true, 0, false),
              "полуфинал стыков, 1-й матч");
}
