#include "Flow/World/WorldSeason.h"

#include <gtest/gtest.h>

#include "Flow/SampleDays.h"
#include "Flow/SmallWorld.h"
#include "Flow/WholeWorld.h"
#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Platform/Resources.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/QualificationService.h"

namespace {

struct World : PlayedWorld {
    explicit World(int seed) : PlayedWorld(Definition(), Config(), Bank(), seed) {}

    static const WorldDef& Definition() {
        static const WorldDef definition = SmallWorld();
        return definition;
    }
    static const BalanceConfig& Config() {
        static const BalanceConfig config;
        return config;
    }
    static const NameBankDef& Bank() {
        static const NameBankDef bank = SmallBank();
        return bank;
    }
};

// The weeks of all league rounds and domestic and super cups, as a career sees them that was just
// loaded.
std::map<std::string, std::vector<int>> WeeksAfterLoading(World& world) {
    std::map<std::string, std::vector<int>> weeks;
    WorldState loaded = world.state;
    const WorldContext ctx{&world.definition, &loaded};
    for (const LeagueState& division : loaded.divisions)
        for (const auto& round :
             LeagueTimetable::Of(ctx, division, world.season, world.Weeks()).rounds)
            weeks[division.leagueId].push_back(round.midweek ? -round.week : round.week);
    const WeekSet continental = ContinentalCalendar::WeeksOf(&loaded, world.season);
    for (const CupState& cup : loaded.cups)
        if (!cup.countryId.empty() || cup.cupId.starts_with("scup_"))
            weeks[cup.cupId] =
                CalendarService::DomesticCupWeeks(&cup, world.Weeks(), continental, ctx);
    return weeks;
}

}  // namespace

TEST(WorldSeason, DatesStandFromTheFirstWeekToTheLast) {
    World world(2);
    world.PlaySeason();
    world.Turn();  // the second season has super cups
    const auto announced = WeeksAfterLoading(world);
    EXPECT_TRUE(announced.contains("scup_uefa"));
    for (int week = 1; week <= world.Weeks(); ++week) {
        world.PlayWeek(week);
        EXPECT_EQ(WeeksAfterLoading(world), announced) << "after week " << week;
    }
}

TEST(WorldSeason, EverySeasonIsPlayedOutAndTurnsWithoutLoss) {
    World world(7);
    for (int year = 0; year < 4; ++year) {
        SCOPED_TRACE(world.season);
        world.PlaySeason();
        ExpectWholeSeason(world);
        world.Turn();
        ExpectWholeWorld(world);
        for (const CupState& cup : world.state.cups)
            EXPECT_EQ(cup.season, world.season) << cup.cupId;
    }
}

TEST(WorldSeason, ACountryPlaysAsItsFileSays) {
    std::string file = *Resources::Text("world/countries/fra");
    const auto change = [&](const std::string& from, const std::string& to) {
        ASSERT_NE(file.find(from), file.npos) << from;
        file.replace(file.find(from), from.size(), to);
    };
    change(R"("playoffFormat": "CrossDivision")", R"("playoffFormat": "FourClub")");
    change(R"("playoffBracket": "FranceChain")",
           R"("tieRule": "Wins", "superCup": {"four": true}, "leagueCup": true)");
    WorldDef definition = SmallWorld();
    CountryDef& france = *FindById(definition.countries, "fra");
    std::vector<std::string> problems;
    ASSERT_TRUE(ReadJson(file, france, &problems));
    EXPECT_TRUE(problems.empty());

    PlayedWorld world(definition, World::Config(), World::Bank(), 5);
    world.PlaySeason();
    EXPECT_TRUE(world.state.FindCup(CupService::LeagueCupId("fra"))->finished);
    const WorldContext ctx = world.Run(1).ctx;
    const auto second = SeasonService::TierStates(std::as_const(world.state), france.Division(1));
    const LeagueService::Table table = LeagueService::SortedTable(ctx, *second[0]);
    for (size_t i = 1; i < table.size(); ++i)
        EXPECT_GE(std::pair(table[i - 1].points, table[i - 1].won),
                  std::pair(table[i].points, table[i].won));
    const auto zones = StandingsService::Zones(ctx, &france, second, 1, true);
    for (size_t i = 0; i < 6; ++i) {
        const auto zone = zones.find(table[i].clubId);
        EXPECT_EQ(zone == zones.end() ? StandingsService::Zone::None : zone->second,
                  i == 0  ? StandingsService::Zone::Promotion
                  : i < 5 ? StandingsService::Zone::PromotionPlayoff
                          : StandingsService::Zone::None);
    }
    world.Turn();
    const auto& top = world.state.FindByLeagueId("league_fra_top")->clubIds;
    const auto wentUp = [&](const ClubStanding& row) { return Contains(top, row.clubId); };
    EXPECT_TRUE(wentUp(table[0]));
    EXPECT_EQ(std::count_if(table.begin() + 1, table.begin() + 5, wentUp), 1);
    EXPECT_EQ(world.state.FindCup("scup_fra")->clubIds.size(), 4u);
}

TEST(WorldSeason, WhoHasEarnedAPlaceInACupNeedntQualify) {
    const WorldState& world = Sample(SampleDay::Second).world;
    int earned = 0;
    for (const CupState& cup : world.cups)
        if (cup.inQualifyingRound)
            for (const auto& club : QualificationService::DirectEntrantsOf(world, cup.cupId)) {
                EXPECT_FALSE(Contains(cup.clubIds, club)) << club << " in " << cup.cupId;
                ++earned;
            }
    EXPECT_GT(earned, 0);
}

// Statistics deal out a cup's goals when they are asked for them.
TEST(WorldSeason, GoalsInCupsCountForNoLeague) {
    World world(4);
    const auto goals = [&] {
        int all = 0;
        for (const ScorerState& player : world.state.scorers)
            all += player.goals;
        return all;
    };
    for (int week = 1; week <= world.Weeks(); ++week) {
        const int before = goals();
        SeasonCups::ResolveRounds(world.Run(week));
        EXPECT_EQ(goals(), before) << "week " << week;
        world.PlayWeek(week);
    }
    EXPECT_GT(goals(), 0);
}

// The window closes in September, when goals have been scored.
TEST(WorldSeason, WhoComesFromAnotherLeagueBringsNoGoals) {
    World world(3);
    world.PlaySeason();
    world.Turn();
    int came = 0;
    for (int week = 1; week <= 8; ++week) {
        std::map<int, const LeagueState*> leagues;
        const WorldContext ctx = world.Run(week).ctx;
        for (const ScorerState& player : world.state.scorers)
            if (player.goals > 0) leagues[player.id] = ctx.DivisionOfClub(player.clubId);
        WorldWindowService::Advance(ctx, nullptr, "", GameCalendar::ToDay(world.Saturday(week)));
        for (const ScorerState& player : world.state.scorers) {
            const auto before = leagues.find(player.id);
            if (before == leagues.end() || before->second == ctx.DivisionOfClub(player.clubId))
                continue;
            ++came;
            EXPECT_EQ(player.goals, 0) << player.name << " in week " << week;
            EXPECT_GT(player.SeasonGoals(), 0) << "his season remembers them";
        }
        world.PlayWeek(week);
    }
    EXPECT_GT(came, 0);
}

TEST(WorldSeason, TheSameSeedGivesTheSameSeason) {
    World one(3), other(3), another(4);
    EXPECT_NE(WriteJson(one.state.divisions[0]), WriteJson(another.state.divisions[0]))
        << "nor do they begin with the same matches";
    for (World* world : {&one, &other, &another}) {
        world->PlaySeason();
        world->Turn();
    }
    EXPECT_EQ(WriteJson(one.state), WriteJson(other.state));
    EXPECT_NE(WriteJson(one.state), WriteJson(another.state));
}

TEST(WorldSeason, CountsTheRoundsOfTheCupAsPagesDo) {
    World world(5);
    int drawn = 0;
    for (int week = 1; week <= world.Weeks(); ++week) {
        WorldSeason run = world.Run(week);
        run.heroClubId = "eng_a1";
        run.onCupRound = [&](int round) {
            for (const CupState& cup : world.state.cups)
                for (const CupTie& tie : cup.ties)
                    if (cup.cupId == CupService::NationalCupId("eng") &&
                        tie.Involves(run.heroClubId) && !tie.played) {
                        EXPECT_EQ(round, tie.round + 1) << "the one that his club plays next";
                        ++drawn;
                    }
        };
        SeasonCups::ResolveRounds(run);
        world.PlayWeek(week);
    }
    EXPECT_GT(drawn, 0);
}

TEST(WorldSeason, ACupMatchWithoutHimIsToldFromHisClubsSide) {
    World world(5);
    const CupState& cup = *world.state.FindCup(CupService::NationalCupId("eng"));
    int told = 0;
    for (int week = 1; week <= world.Weeks(); ++week) {
        WorldSeason run = world.Run(week);
        run.heroClubId = "eng_a1";
        const ReportLines news = SeasonCups::ResolveRounds(run);
        const char* untrue = Contains(cup.clubIds, run.heroClubId) ? "Поражение" : "Победа";
        for (const ReportLine& line : news)
            if (line.text.starts_with(WorldContext::CupName(&cup))) {
                EXPECT_EQ(line.text.find(untrue), line.text.npos) << line.text;
                told += line.text.ends_with("без тебя.");
            }
        world.PlayWeek(week);
    }
    EXPECT_GT(told, 0);
}
