// Where the hero comes from: what it does to him, and what people say of it.

#include "Context/GameCalendar.h"
#include "Data/OriginDef.h"
#include "Hero/HeroFixture.h"
#include "Hero/OriginService.h"
#include "Hero/OriginVoices.h"
#include "Hero/VoiceService.h"

struct OriginTest : HeroTest {
    OriginTest() { origin.id = player.originId = "street"; }

    OriginDef origin;
};

TEST_F(OriginTest, ANewHeroIsChangedOnceAndWithinBounds) {
    player.attributes[0] = 97;
    player.attributes[1] = 40;
    player.attributes[2] = 3;
    player.reputation = 10;
    origin.allAttributes = 5;
    origin.reputation = -20;
    origin.ageOffset = 3;
    origin.attributes = {{static_cast<AttributeType>(1), 2.5f},  // to the even one: 2
                         {static_cast<AttributeType>(2), -50}};
    const int age = player.ageYears;
    OriginService::Apply(player, &origin);
    EXPECT_EQ(player.attributes[0], 99);
    EXPECT_EQ(player.attributes[1], 47);
    EXPECT_EQ(player.attributes[2], 1);
    EXPECT_EQ(player.reputation, 0);
    EXPECT_EQ(player.ageYears, age + 3);
}

TEST_F(OriginTest, YouthAndHungerPass) {
    origin.youthGrowthUntilAge = 20;
    origin.youthGrowthMultiplier = 1.5f;
    origin.hungerSeasons = 2;
    origin.hungerXpMultiplier = 2;
    struct Case {
        int age, season;
        float xp;
    };
    for (const Case& one : {Case{19, 2, 3}, {20, 2, 2}, {19, 3, 1.5f}, {20, 3, 1}}) {
        player.ageYears = one.age;
        career.season = one.season;
        EXPECT_FLOAT_EQ(OriginService::MatchXpMultiplier(&origin, player, career), one.xp)
            << one.age << " years, season " << one.season;
    }
}

TEST_F(OriginTest, ClubsFansAndBrandsSeeHimByIt) {
    origin.earlyContractsWage = 0.7f;
    origin.earlyContractsCount = 2;
    EXPECT_EQ(OriginService::EarlyWage(&origin, 1, 10000, 8000), 8000);
    EXPECT_EQ(OriginService::EarlyWage(&origin, 2, 10000, 8000), 10000);

    origin.fanTrustGainMultiplier = 1.5f;
    origin.fanTrustLossMultiplier = 0.5f;
    EXPECT_EQ(OriginService::ScaleFans(&origin, 3), 4);
    EXPECT_EQ(OriginService::ScaleFans(&origin, -3), -2);

    player.reputation = 30;
    origin.sponsorReputationScale = 0.2f;
    EXPECT_EQ(OriginService::SponsorReputation(&origin, player), 100) << "never below 0.3";

    player.homeClubId = career.clubId;
    career.coachTrust = 98;
    origin.homeClubContractTrust = 5;
    OriginService::OnSigned(&origin, player, career, false);
    EXPECT_EQ(career.coachTrust, 98) << "he has not moved";
    OriginService::OnSigned(&origin, player, career, true);
    EXPECT_EQ(career.coachTrust, 100);

    EXPECT_EQ(OriginService::SponsorReputation(nullptr, player), 30);
}

TEST_F(OriginTest, TheCoachWelcomesHimForFourWeeksThenTalksOfHisPlace) {
    career.coach.name = "Leo Rast";
    career.coach.sinceSeason = career.coach.sinceWeek = 1;
    career.benchWeeksInRow = 3;
    player.recentRatings = {6, 8, 8, 7};
    const int today = career.lastMatchDay = GameCalendar::TodayOf(&career);
    OriginLines& lines = origin.lines;
    OriginLines standard;
    standard.resultCoach.takeover = {"takeover"};
    lines.coach = {{"welcome"}, {"bench"}, {"form"}};
    lines.AddForAnybody(standard);
    const auto heard = [&] {
        std::vector<Voice> voices;
        OriginVoices::CoachVoices(player, career, &origin, voices);
        return voices.empty() ? Voice{} : voices[0];
    };
    career.clubArrivalDay = today - 27;
    EXPECT_EQ(heard().line, "welcome");
    EXPECT_EQ(heard().priority, VoiceService::Stage);
    career.clubArrivalDay = today - 28;
    EXPECT_EQ(heard().line, "bench");
    career.coach.sinceSeason = career.season;
    career.coach.sinceWeek = career.week;
    EXPECT_EQ(heard().line, "welcome") << "now the coach is the newcomer";
    VoiceService::WeeklyPick({heard()}, career, random);
    EXPECT_EQ(heard().line, "takeover") << "and then he speaks as all of his kind do";
    career.coach.sinceSeason = career.season + 1;
    EXPECT_EQ(heard().line, "bench") << "he came in summer; his season begins later";
    career.coach.sinceSeason = career.coach.sinceWeek = 1;
    career.benchWeeksInRow = 2;
    EXPECT_EQ(heard().line, "form");
    player.injuryWeeksLeft = 1;
    EXPECT_EQ(heard().line, "") << "he is in bed";
    player.injuryWeeksLeft = 0;
    career.thisWeek.seen.benched = true;
    EXPECT_EQ(heard().line, "") << "he has only watched the last one";
    career.thisWeek.seen.benched = false;
    player.recentRatings = {8, 8};
    EXPECT_EQ(heard().line, "") << "two matches are no form";
    player.recentRatings = {10, 10, 4};
    EXPECT_EQ(heard().line, "") << "nobody praises him after a bad match";
    career.clubArrivalDay = today;
    career.people.push_back({.name = career.coach.name, .role = PersonRole::Coach});
    EXPECT_EQ(heard().line, "") << "he worked with him elsewhere";
    player.recentRatings = {6, 8, 8, 7};
    career.clubArrivalDay = today - 28;
    EXPECT_EQ(heard().line, "form");
    career.lastMatchDay = today - 8;
    EXPECT_EQ(heard().line, "") << "in a winter break there is nothing to praise";
    career.lastMatchDay = today;
    for (int season = 0; season < 6; ++season)
        career.history.emplace_back();
    EXPECT_EQ(heard().line, "") << "where he comes from is no news any more";
}

TEST_F(OriginTest, TheCoachWaitsUntilTheHolidayIsOver) {
    career.coach.name = "Leo Rast";
    career.coach.sinceSeason = career.coach.sinceWeek = 1;
    origin.lines.resultCoach.welcome = {"welcome"};
    const auto speaks = [&](int weeksLeft) {
        career.offseasonWeeksLeft = weeksLeft;
        std::vector<Voice> voices;
        OriginVoices::CoachVoices(player, career, &origin, voices);
        return !voices.empty();
    };
    career.offseasonWeeksLeft = 9;
    career.clubArrivalDay = GameCalendar::TodayOf(&career);
    EXPECT_FALSE(speaks(9));
    EXPECT_FALSE(speaks(5));
    EXPECT_TRUE(speaks(4)) << "five weeks later the club is back";
    EXPECT_TRUE(speaks(1));
    ++career.season;
    EXPECT_FALSE(speaks(4)) << "a year later he is no newcomer";
}

TEST_F(OriginTest, ParentsWhoDontTalkToHimSayNothingBeforeABigMatch) {
    origin.lines.bigMatch = origin.lines.injury = {"one", "two"};
    const auto heard = [&](VoiceCue cue, bool bigMatch) {
        std::vector<Voice> voices;
        OriginVoices::ParentsOnCue(cue, player, career, &origin, bigMatch, voices);
        return voices.size();
    };
    EXPECT_EQ(heard(VoiceCue::Billboard, true), 1u);
    EXPECT_EQ(heard(VoiceCue::Billboard, false), 0u);
    EXPECT_EQ(heard(VoiceCue::Injured, false), 0u);
    player.injuryWeeksLeft = 1;
    EXPECT_EQ(heard(VoiceCue::Injured, false), 1u);
    EXPECT_EQ(*VoiceService::Next(origin.lines.injury, career), "one");
    OriginVoices::FindOtherWords(career, origin, VoiceCue::Injured);
    EXPECT_EQ(*VoiceService::Next(origin.lines.injury, career), "two");
    player.relations.parents = 0.3f;
    EXPECT_EQ(heard(VoiceCue::Injured, false), 0u) << "who reproaches him sends no broth";
    player.relations.parents = 0.75f;
    player.relations.parentsFrozenUntilDay = GameCalendar::TodayOf(&career) + 1;
    EXPECT_EQ(heard(VoiceCue::Billboard, true), 0u);
}
