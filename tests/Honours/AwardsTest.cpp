// Who is honoured for a month and for a season, and why.
#include "Context/WorldContext.h"
#include "Data/NamePackService.h"
#include "Flow/ShippedContent.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Honours/AwardBarService.h"
#include "Honours/AwardCalendar.h"
#include "Honours/MonthlyAwardService.h"
#include "Honours/NationalAwardService.h"
#include "Honours/SeasonReport.h"
#include "Honours/SeasonScoreService.h"
#include "Platform/Files.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "Season/StandingsService.h"

using SeasonScoreService::Line;

namespace {

PositionDef Position(const char* id, const char* shortName, float output, float defense) {
    PositionDef position;
    position.id = id;
    position.shortName = shortName;
    position.awardOutput = output;
    position.defenseShare = defense;
    return position;
}

struct AwardsTest : HeroTest {
    AwardsTest() { career.clubId = "eng_a1"; }

    ScorerState& Add(const char* name, const char* clubId, int share, int goals, int assists = 0) {
        ScorerState& player = state.scorers.emplace_back();
        player.name = name;
        player.clubId = clubId;
        player.share = share;
        player.goals = goals;
        player.assists = assists;
        player.id = static_cast<int>(state.scorers.size());
        player.age = 25;
        return player;
    }
    SeasonScoreService::Season Hero(int goals, float rating) const {
        return {"Miro Calden",
                "eng_a1",
                "eng",
                goals,
                0,
                rating,
                SeasonScoreService::PositionProfile::Of(&positions[0]),
                true};
    }
    std::vector<Line> Rank(const SeasonScoreService::Season* hero, int maxAge = 0) {
        return SeasonScoreService::Ranking({{"league_eng_top"}, hero, maxAge}, world, trophies,
                                           SeasonScoreService::RoleProfiles(positions), config);
    }
    static std::string Names(const std::vector<Line>& lines) {
        std::string names;
        for (const Line& line : lines)
            names += line.name + " ";
        return names;
    }

    std::vector<PositionDef> positions = {
        Position("st", "ST", 1, 0.16f), Position("lw", "LW", 0.9f, 0.16f),
        Position("cm", "CM", 0.65f, 0.28f), Position("cb", "CB", 0.3f, 0.72f)};
    WorldDef definition = SmallWorld();
    WorldState state = SeasonService::CreateWorld(definition);
    WorldContext world{&definition, &state};
    SeasonScoreService::Trophies trophies;
};

constexpr int kStriker = 30, kDefender = 23;  // places in a squad

}  // namespace

// ---- A season ----

TEST_F(AwardsTest, ASeasonIsFiguresRatingPlaceAndTrophies) {
    SeasonScoreService::Season season{"A", "eng_a1", "eng", 20, 5, 7.3f, {}};
    const auto score = [&] { return SeasonScoreService::Score(season, world, trophies, config); };
    const float share =
        SeasonScoreService::PlaceShare(world, world.DivisionOfClub("eng_a1"), "eng_a1");
    const float plain = 2 * 23.5f + (7.3f - 6.5f) * 30 + 10 * share + (share == 1 ? 8 : 0);
    EXPECT_NEAR(score(), plain, 0.01f);
    trophies.nationalCup = {"eng_a1"};
    trophies.nationChampions = {"eng"};
    EXPECT_NEAR(score(), plain + 5 + 10, 0.01f);
    season.countryId.clear();
    EXPECT_NEAR(score(), plain + 5, 0.01f) << "he was not in the team that won";
    season.position = SeasonScoreService::PositionProfile::Of(&positions[3]);
    EXPECT_GT(score(), plain + 5 + 40) << "a defender's goals are rare";
}

TEST_F(AwardsTest, NoPositionIsHonouredForNothing) {
    const Content& content = ShippedContent();
    const auto score = [&](const char* id, int goals, int assists) {
        const auto position = SeasonScoreService::PositionProfile::Of(content.FindPosition(id));
        return SeasonScoreService::Score({"A", "eng_a1", "eng", goals, assists, 7.4f, position},
                                         world, trophies, content.balance);
    };
    EXPECT_GT(score("st", 30, 0), score("cb", 6, 0));
    for (const char* id : {"lw", "rw", "attacking_mid"})
        EXPECT_GT(score(id, 16, 14), score("cm", 11, 16)) << id;
}

TEST_F(AwardsTest, GoalsSayMoreThanTheCupsOfAClub) {
    const Content& content = ShippedContent();
    const auto striker = SeasonScoreService::PositionProfile::Of(content.FindPosition("st"));
    const auto score = [&](const char* clubId, int goals) {
        return SeasonScoreService::Score({"A", clubId, "eng", goals, 0, 8, striker}, world,
                                         trophies, content.balance);
    };
    trophies.continentalCup = {"eng_a1"};
    EXPECT_GT(score("eng_a2", 25), score("eng_a1", 10));
}

TEST_F(AwardsTest, LevelPlayersAreOrderedByGoalsThenByName) {
    config.awardGoalWeight = 2;  // a goal is worth as much as two assists
    config.awardAssistWeight = 1;
    Add("Cole", "eng_a2", kStriker, 10, 4);
    Add("Ames", "eng_a2", kStriker, 10, 4);
    Add("Boyd", "eng_a2", kStriker, 11, 2);
    Add("Old", "eng_a2", kStriker, 30).age = 35;
    Add("Far", "esp_a1", kStriker, 50);
    EXPECT_EQ(Names(Rank(nullptr, 34)), "Boyd Ames Cole ");
    EXPECT_EQ(Names(Rank(nullptr)), "Old Boyd Ames Cole ");
    const auto hero = Hero(60, 8.5f);
    EXPECT_TRUE(Rank(&hero).front().isPlayer);
}

TEST_F(AwardsTest, ALeagueCountsItsOwnGoalsAndTheWorldTheWholeSeason) {
    Add("Newcomer", "eng_a2", kStriker, 18).LeaveLeague();
    state.scorers.back().goals = 4;
    Add("Native", "eng_a2", kStriker, 12);
    const SeasonScoreService::RoleProfiles profiles(positions);
    const auto race = [&](bool wholeSeason) {
        return SeasonScoreService::Ranking({{"league_eng_top"}, nullptr, 0, wholeSeason}, world,
                                           trophies, profiles, config);
    };
    EXPECT_EQ(Names(race(false)), "Native Newcomer ");
    EXPECT_EQ(Names(race(true)), "Newcomer Native ");
    EXPECT_EQ(race(true)[0].goals, 22);
}

TEST_F(AwardsTest, ATitleOfHisCountryIsHisWhereverHePlays) {
    Add("Abroad", "eng_a2", kStriker, 9).nat = "esp";
    Add("Native", "eng_a2", kStriker, 10).nat = "eng";
    EXPECT_EQ(Names(Rank(nullptr)), "Native Abroad ");
    trophies.nationChampions = {"esp"};
    EXPECT_EQ(Names(Rank(nullptr)), "Abroad Native ");
}

TEST(SeasonTeam, HasAPlaceForEveryLine) {
    const auto line = [](const char* name, const char* position, float score) {
        Line made;
        made.name = name;
        made.clubId = "club";
        made.positionShort = position;
        made.score = score;
        return made;
    };
    std::vector<Line> race = {line("s1", "ST", 99), line("s2", "ST", 98), line("w1", "LW", 97),
                              line("s3", "ST", 96), line("c1", "CB", 50), line("c2", "CB", 49),
                              line("c3", "CB", 48), line("l1", "LB", 10), line("m1", "AM", 60),
                              line("m2", "DM", 30), line("x", "—", 100)};
    std::string team;
    for (const Line& chosen : SeasonScoreService::TeamOfSeason(race))
        team += chosen.name + " ";
    EXPECT_EQ(team, "l1 c1 c2 c3 m1 m2 w1 s1 s2 ");
    EXPECT_TRUE(SeasonScoreService::TeamOfSeason({}).empty());
}

TEST_F(AwardsTest, WhoHardlyPlayedWinsNothing) {
    const LeagueState& division = *world.DivisionOfClub("eng_a1");
    EXPECT_EQ(AwardBarService::ClubLeagueMatches(division, "eng_a1"), 38);
    for (const auto& [club, needed] : {std::pair{30, 18}, {34, 21}, {38, 23}})
        EXPECT_EQ(AwardBarService::MatchesNeeded(club, config), needed) << club;
    EXPECT_FALSE(AwardBarService::PlayedEnough(22, 38, config));
    EXPECT_TRUE(AwardBarService::PlayedEnough(23, 38, config));
    EXPECT_FALSE(AwardBarService::PlayedEnough(5, 0, config));
    Add("Best", "eng_a2", kStriker, 20);
    player.seasonTotals.goals = 20;
    EXPECT_FALSE(AwardBarService::LedButBenched(state, division, player));
    player.seasonTotals.goals = 21;
    EXPECT_TRUE(AwardBarService::LedButBenched(state, division, player));
    player.LeaveLeague();
    EXPECT_FALSE(AwardBarService::LedButBenched(state, division, player)) << "goals of another";
}

TEST_F(AwardsTest, HonoursTeachLessInSmallLeaguesAndInOldAge) {
    for (const auto& [prestige, xp] : {std::pair{5, 1200}, {4, 900}, {3, 750}, {2, 600}})
        EXPECT_EQ(AwardBarService::LeagueAwardXp(1200, prestige), xp) << prestige;
    EXPECT_EQ(AwardBarService::AgedTrophyXp(2600, 24, config), 1500);
    EXPECT_EQ(AwardBarService::AgedTrophyXp(2600, 30, config), 600);
}

// ---- A month ----

struct MonthTest : AwardsTest {
    MonthTest() {
        awards.firstEligibleMonth = 202608;
        Add("Striker", "eng_a2", kStriker, 0);
        Add("Back", "eng_a1", kDefender, 0);
    }
    MonthlyAwardService::Judge Judge() { return {world, config, positions}; }
    LeagueState& Division() { return state.divisions[0]; }

    // Both clubs meet; the hero plays for the first one.
    void Play(Date day, int heroGoals, int strikerGoals, float rating = 7.5f) {
        Fixture& fixture = *FirstFixture();
        const auto before = MonthlyAwardService::Capture(state, Division(), &fixture);
        LeagueService::ApplyResult(Division(), fixture, heroGoals, strikerGoals);
        state.scorers[0].goals += strikerGoals;
        const MonthlyAwardService::HeroMatch own{player, "eng_a1", rating, heroGoals, 0, benchedId};
        for (int again = 0; again < 2; ++again)
            MonthlyAwardService::Record(awards, before, {Division(), day, 1}, Judge(), &own);
    }
    Fixture* FirstFixture() {
        for (Fixture& fixture : Division().fixtures)
            if (!fixture.played && fixture.Involves("eng_a1")) {
                fixture.homeId = "eng_a1";
                fixture.awayId = "eng_a2";
                return &fixture;
            }
        return nullptr;
    }

    MonthlyAwardsState awards;
    int benchedId = 0;
};

TEST_F(MonthTest, GoesToTheBestOfThoseWhoPlayedEnough) {
    for (int match = 0; match < 4; ++match)
        Play(MakeDate(2026, 9, 5 + match * 7), 2, 1);
    const auto race = MonthlyAwardService::CurrentRace(awards, 202609, Judge());
    ASSERT_EQ(race.size(), 3u);
    EXPECT_TRUE(race[0].isPlayer);
    EXPECT_EQ(race[0].goals, 8) << "a match that is told twice counts once";
    EXPECT_EQ(race[1].name, "Striker");

    const auto closed = MonthlyAwardService::CloseBefore(awards, MakeDate(2026, 10, 1), Judge());
    ASSERT_EQ(closed.size(), 1u);
    EXPECT_TRUE(closed[0].winner.isPlayer);
    EXPECT_EQ(closed[0].playerPlace, 1);
    EXPECT_TRUE(awards.performances.empty() && awards.fixtures.empty());
    EXPECT_TRUE(MonthlyAwardService::CloseBefore(awards, MakeDate(2026, 10, 8), Judge()).empty());
    Play(MakeDate(2026, 9, 29), 1, 1);
    EXPECT_TRUE(awards.performances.empty()) << "the month is over";
}

TEST_F(MonthTest, IsNotGivenWhenTheHeroHardlyPlayed) {
    Play(MakeDate(2026, 12, 5), 3, 0);
    EXPECT_TRUE(MonthlyAwardService::CloseBefore(awards, MakeDate(2027, 1, 2), Judge()).empty());
    EXPECT_EQ(awards.closedThrough, 202612);
    awards = {};
    Play(MakeDate(2026, 12, 20), 3, 0);
    EXPECT_EQ(awards.firstEligibleMonth, 202701);
    EXPECT_TRUE(awards.performances.empty()) << "the month had begun before anybody counted";
}

TEST_F(MonthTest, NobodyIsItsBestFromTheBench) {
    const int rivalId = Add("Rival", "eng_a1", kStriker, 0).id;
    for (int match = 0; match < 6; ++match) {
        benchedId = match < 4 ? rivalId : 0;
        Play(MakeDate(2026, 9, 1 + match * 4), 1, 1);
    }
    const MonthlyPerformance* rival = FirstOf(
        awards.performances, [](const MonthlyPerformance& row) { return row.name == "Rival"; });
    ASSERT_TRUE(rival);
    EXPECT_EQ(rival->matches, 2);
}

TEST_F(MonthTest, IsRacedForWhereHePlaysNow) {
    for (const char* country : {"eng", "esp"}) {
        MonthlyPerformance& own = awards.performances.emplace_back();
        own.month = 202701;
        own.isPlayer = true;
        own.matches = 2;
        own.leagueId = "league_" + std::string(country) + "_top";
        own.clubId = std::string(country) + "_a1";
    }
    EXPECT_EQ(MonthlyAwardService::CurrentRace(awards, 202701, Judge())[0].clubId, "esp_a1");
}

// ---- A tournament ----

TEST_F(AwardsTest, TheTopScorerOfATournamentNeedntBeItsBestPlayer) {
    CupState cup;
    cup.finished = true;
    auto& players = cup.nationalAwards.emplace().players;
    players.push_back(
        {.countryId = "eng", .name = "Maker", .matches = 7, .goals = 4, .assists = 9});
    players.push_back({.countryId = "eng", .name = "Scorer", .matches = 7, .goals = 5});
    EXPECT_TRUE(NationalAwardService::Resolve(cup, world, config, positions));
    EXPECT_EQ(cup.nationalAwards->bestPlayer->name, "Maker");
    EXPECT_EQ(cup.nationalAwards->bestPlayer->assists, 9);
    EXPECT_EQ(cup.nationalAwards->topScorer->name, "Scorer");
    EXPECT_FALSE(NationalAwardService::Resolve(cup, world, config, positions)) << "once";
}

// ---- The golden ball ----

TEST(AwardCalendar, TheGoldenBallIsHandedOverOnceInAutumn) {
    EXPECT_EQ(AwardCalendar::BallonDorDate(2026), MakeDate(2026, 10, 26));
    EXPECT_EQ(AwardCalendar::BallonDorDate(2028), MakeDate(2028, 10, 30));
    CareerState career;
    for (int season : {1, 2}) {
        SeasonRecord& record = career.history.emplace_back();
        record.ballonDor = record.awardXpRecorded = true;
        record.ballonDorCeremonyDay = season * 100;
        record.ballonDorXp = season;
        record.ballonDorTop = {{"Miro Calden"}};
    }
    EXPECT_FALSE(AwardCalendar::Pending(career, 99));
    SeasonRecord* first = AwardCalendar::Pending(career, 300);
    ASSERT_EQ(first, &career.history[0]);
    EXPECT_EQ(AwardCalendar::CompleteCeremony(*first), 1);
    EXPECT_EQ(AwardCalendar::CompleteCeremony(*first), 0);
    EXPECT_EQ(AwardCalendar::Pending(career, 300), &career.history[1]);
    EXPECT_TRUE(AwardCalendar::InTheNews(*first, 113));
    EXPECT_FALSE(AwardCalendar::InTheNews(*first, 114));
}

// In Russian the game itself says "Champions Cup".
TEST(Awards, ACupIsCalledAsItsPackHasIt) {
    const std::string pack = NamePackService::FolderPath() + "/own.json";
    Files::MakeFolder(NamePackService::FolderPath());
    Files::Write(pack, R"({"entries": [{"id": "cup_champions", "name": "Лига чемпионов"}]})");
    NamePackService::Reload();
    const CountryDef england{.id = "eng", .confederation = Confederation::Uefa};
    const TrophyWon won{.trophy = ClubTrophy::ContinentalCup, .competitionId = "cup_champions"};
    EXPECT_EQ(StandingsService::ZoneLabel(StandingsService::Zone::Europe, &england),
              "Лига чемпионов");
    EXPECT_EQ(SeasonReportBuilder::NameOf(won), "Лига чемпионов");
    Files::Delete(pack);
    NamePackService::Reload();
}
