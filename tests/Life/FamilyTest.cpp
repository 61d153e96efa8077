// What the hero's family is worth to him, and what it says to him over the years.
#include <set>

#include "Flow/InEnglish.h"
#include "Hero/MoraleService.h"
#include "Hero/VoiceService.h"
#include "Life/FamilyVoices.h"
#include "Life/FreeEvening.h"
#include "Life/LifeFixture.h"
#include "Life/LifeStories.h"
#include "Life/RelationsService.h"

struct FamilyTest : OwnLifeTest {
    const OriginDef* origin = ShippedContent().FindOrigin("standard");

    // The voice of a week in which others speak, too.
    std::optional<Voice> Week(std::vector<Voice> voices = {}) {
        RelationsService::WeeklyVoices(player, career, origin, voices);
        const auto heard = VoiceService::WeeklyPick(voices, career, random);
        RelationsService::NoteReproach(player, career, heard ? &*heard : nullptr);
        return heard;
    }
    // What one speaker says in three years.
    std::set<std::string> Heard(const std::string& speaker) {
        std::set<std::string> heard;
        for (int week = 0; week < 156; ++week)
            if (const auto voice = Week(); voice && voice->speaker == speaker)
                heard.insert(voice->line);
        return heard;
    }
};

TEST_F(FamilyTest, ABlowIsLighterWithAFamilyBehindHim) {
    player.relations.home = RelationsService::Absent;
    const auto left = [&](float parents) {
        player.relations.parents = parents;
        player.morale = 0.8f;
        return MoraleService::Apply(player, -0.2f, config);
    };
    const float alone = left(RelationsService::Absent);
    EXPECT_GT(left(0.9f), alone);
    EXPECT_LT(left(0), alone) << "a quarrel hurts, too";
}

TEST_F(FamilyTest, AForgottenFatherFindsOtherWordsAndLetsOthersSpeak) {
    RelationsService::AddFace(player.relations, RelationRole::Father, "Odo", 1);
    player.relations.parents = 0.1f;
    EXPECT_EQ(Heard("Отец").size(), origin->lines.parentsBottom.size())
        << "nobody knows his own father by his first name";
    player.relations.parents = 0.5f;
    EXPECT_TRUE(Heard("Отец").empty());
    const InEnglish english;
    std::string speakers;
    for (int week = 0; week < 4; ++week) {
        player.relations.parents = week < 3 ? 0.3f : 0.1f;
        const bool newCoach = week == 0 || week == 1;
        const auto voice = Week(newCoach ? std::vector{Voice{"Coach", "hi", VoiceService::Stage}}
                                         : std::vector<Voice>());
        speakers += voice ? voice->speaker.front() : '-';
    }
    EXPECT_EQ(speakers, "FC-F") << "the first word after each fall is always heard";
    Marry();
    player.relations.home = 0.1f;
    speakers.clear();
    for (int week = 0; week < 17; ++week)
        if (const auto voice = Week()) speakers += voice->speaker.front();
    EXPECT_TRUE(speakers.starts_with("IFIF")) << "and at home they take turns";
}

TEST_F(FamilyTest, NobodyAsksWhereHeIsWhoHasJustComeOrCalled) {
    player.relations.parents = 0.1f;
    const auto isOnTheirPage = [&] {
        return !RelationsService::LastReproach(player, career, origin, RelationsLine::Parents)
                    .empty();
    };
    career.visitedParentsThisWeek = true;
    EXPECT_FALSE(isOnTheirPage());
    EXPECT_FALSE(Week());
    RelationsService::EndWeek(career);
    EXPECT_FALSE(isOnTheirPage()) << "he was there days ago";
    RelationsService::EndWeek(career);
    EXPECT_TRUE(isOnTheirPage());
    FreeTimeService::Spend(career, FreeTimeActivity::Parents, "");
    NextWeeks();  // in which the last one's voices are heard
    EXPECT_FALSE(isOnTheirPage());
    EXPECT_FALSE(Week());
    NextWeeks();
    EXPECT_TRUE(isOnTheirPage());
    EXPECT_TRUE(Week());
}

TEST_F(FamilyTest, HeTakesThemOutOnceAWeek) {
    Marry();
    const int64_t cost = RelationsService::VisitCost(career, config);
    for (int week = 0; week < 2; ++week, RelationsService::EndWeek(career))
        for (const RelationsLine line : {RelationsLine::Parents, RelationsLine::Home}) {
            const int64_t money = player.money;
            EXPECT_TRUE(RelationsService::Visit(player, career, line, config)) << week;
            EXPECT_FALSE(RelationsService::Visit(player, career, line, config));
            EXPECT_EQ(player.money, money - cost);
        }
}

TEST_F(FamilyTest, AChildIsSpokenOfByItsAge) {
    Marry();
    player.relations.home = 0.6f;
    career.season = 1;
    ASSERT_TRUE(RelationsService::AddChild(player.relations, "Ann", 1, RelationFace::Daughter));
    const LifeStoryDef& question = *tales.FindStory("child_question");
    std::set<std::string> lines;
    std::string asks;
    for (int age = 0; age <= 19; ++age, ++career.season) {
        const auto heard = Heard("Ida");
        ASSERT_GE(heard.size(), 2u);
        EXPECT_TRUE(heard.begin()->starts_with("Ann ")) << *heard.begin();
        lines.insert(heard.begin(), heard.end());
        if (LifeStoryService::Available(player, career, question))
            asks += std::to_string(age) + " ";
    }
    EXPECT_EQ(lines.size(), 30u);
    EXPECT_TRUE(lines.contains("Ann сегодня сказала новое слово."));
    EXPECT_EQ(asks, "5 6 7 8 9 10 11 12 ");
}

TEST_F(FamilyTest, EachChildIsSpokenOfAndNobodyReproachesHimAfterADivorce) {
    Marry();
    for (const char* child : {"Ann", "Leo", "Kit"})
        RelationsService::AddFace(player.relations, RelationRole::Child, child, 1);
    career.season = 8;
    std::set<std::string> named;
    for (const std::string& line : Heard("Ida"))
        named.insert(line.substr(0, 3));
    EXPECT_EQ(named, (std::set<std::string>{"Ann", "Kit", "Leo"}));
    RelationsService::Divorce(player, Today());
    career.season += 4;
    player.relations.home = 0.1f;
    ASSERT_TRUE(RelationsService::Speaks(player.relations, RelationsLine::Home, Today()));
    EXPECT_FALSE(Week()) << "she has gone";
    EXPECT_EQ(RelationsService::LastReproach(player, career, origin, RelationsLine::Home), "");
}

TEST_F(FamilyTest, ANewPartnerTellsOfHerOwnChildren) {
    RelationsService::AddFace(player.relations, RelationRole::Child, "Ann", 1);
    career.season = 8;
    Marry();
    EXPECT_TRUE(Heard("Ida").empty());
    RelationsService::AddFace(player.relations, RelationRole::Child, "Tom", 8);
    const auto heard = Heard("Ida");
    ASSERT_FALSE(heard.empty());
    for (const std::string& line : heard)
        EXPECT_TRUE(line.starts_with("Tom")) << line;
}
