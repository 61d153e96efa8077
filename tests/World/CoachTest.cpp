// Who coaches a club, and when he has to go.
#include "Data/NameBankDef.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Hero/TrustService.h"
#include "World/CoachService.h"
#include "World/PeopleMemory.h"

struct CoachTest : HeroTest {};

TEST_F(CoachTest, AClubHasTheSameCoachForSomeSeasons) {
    const NameBankDef names = SmallBank();
    std::string before;
    int since = 0, changes = 0;
    for (int season = 1; season <= 40; ++season) {
        const CoachState coach = CoachService::ForClub("eng_a1", season, names);
        EXPECT_EQ(coach.name, CoachService::ForClub("eng_a1", season, names).name);
        EXPECT_TRUE(coach.sinceSeason <= season && season < coach.sinceSeason + 5);
        if (coach.sinceSeason == since) {
            EXPECT_EQ(coach.name, before);
        } else {
            ++changes;
        }
        before = coach.name;
        since = coach.sinceSeason;
    }
    EXPECT_TRUE(changes >= 8 && changes <= 20) << changes;
}

TEST_F(CoachTest, ACoachIsSackedAfterSevenBadWeeksInARow) {
    const auto week = [&](int place) {
        return CoachService::WatchWeek(career, place, 4, 10, config);
    };
    for (int bad = 0; bad < 6; ++bad)
        EXPECT_FALSE(week(9));
    EXPECT_FALSE(week(8)) << "one better week";
    for (int bad = 0; bad < 6; ++bad)
        EXPECT_FALSE(week(9));
    EXPECT_TRUE(week(9));
    EXPECT_EQ(career.coachTroubleWeeks, 0);

    CoachService::SeasonFate fate{
        .finalPlace = 20, .relegated = true, .coachSince = 2, .season = 2};
    EXPECT_FALSE(CoachService::SacksAtSeasonEnd(fate, config)) << "he has just come";
    fate.coachSince = 1;
    EXPECT_TRUE(CoachService::SacksAtSeasonEnd(fate, config));
    fate.heroLeaves = true;
    EXPECT_FALSE(CoachService::SacksAtSeasonEnd(fate, config));
}

TEST_F(CoachTest, AfterASackingTrustBeginsAnew) {
    const NameBankDef names = SmallBank();
    career.people = {{.name = "Old Friend",
                      .role = PersonRole::Coach,
                      .clubId = "eng_b1",
                      .fromSeason = 1,
                      .toSeason = 1,
                      .bias = CoachBias::Worker}};
    career.rival.name = "Jon Lastaa";
    int known = 0;
    for (int sacked = 0; sacked < 100; ++sacked) {
        career.coach = {"Vic Moor", CoachBias::Result, 1, 0};
        career.coachTrust = 90;
        career.coachTroubleWeeks = 6;
        career.rival.preseason = 5;  // on the one who goes
        const std::string news = CoachService::Sack(career, player, names, random, "Rast", 0);
        EXPECT_NE(news.find("«Rast» расстался"), news.npos);
        EXPECT_NE(news.find(career.coach.name), news.npos);
        EXPECT_EQ(career.coachTrust, TrustService::TrustFromName(player));
        EXPECT_NE(career.coach.name, "Vic Moor");
        EXPECT_FALSE(CoachService::WatchWeek(career, 9, 4, 10, config)) << "it isn't his fault";
        EXPECT_EQ(career.rival.preseason, 0);
        EXPECT_FALSE(career.coach.name.ends_with("Lastaa"));
        known += career.coach.name == "Old Friend";
    }
    EXPECT_NEAR(known, 25, 15);
    EXPECT_EQ(career.people.size(), 2u) << "the same man is remembered once";

    PeopleMemory::OnCoachLeft(career, {"Old Friend", CoachBias::Worker, 1, 0}, 2);
    for (int sacked = 0; sacked < 100; ++sacked)
        EXPECT_FALSE(PeopleMemory::FamiliarCoach(career, "Vic Moor", random))
            << "the club has sent him away, too";
}
