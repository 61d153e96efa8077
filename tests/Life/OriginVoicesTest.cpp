// What his coach and his parents say, by where he comes from.
#include "Context/GameCalendar.h"
#include "Data/OriginDef.h"
#include "Hero/HeroFixture.h"
#include "Hero/VoiceService.h"
#include "Life/OriginVoices.h"

struct OriginVoicesTest : HeroTest {
    OriginVoicesTest() { origin.id = player.originId = "street"; }

    OriginDef origin;
};

TEST_F(OriginVoicesTest, TheCoachWelcomesHimForFourWeeksThenTalksOfHisPlace) {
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

TEST_F(OriginVoicesTest, TheCoachWaitsUntilTheHolidayIsOver) {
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

TEST_F(OriginVoicesTest, ParentsWhoDontTalkToHimSayNothingBeforeABigMatch) {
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
