// What the hero's family says to him over the years.
#include <set>

#include "Hero/VoiceService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeStoryService.h"

struct FamilyTest : OwnLifeTest {
    const OriginDef* origin = ShippedContent().FindOrigin("standard");

    // The sentences of one speaker in twenty years.
    std::set<std::string> Heard(const std::string& speaker) {
        std::set<std::string> heard;
        for (career.weeksLived = 0; career.weeksLived < 20 * 52; ++career.weeksLived) {
            std::vector<Voice> voices;
            RelationsService::WeeklyVoices(player, career, origin, voices);
            for (const Voice& voice : voices)
                if (voice.speaker == speaker) heard.insert(voice.line);
        }
        return heard;
    }
};

TEST_F(FamilyTest, AForgottenFatherFindsOtherWords) {
    RelationsService::AddFace(player.relations, RelationRole::Father, "Odo", 1);
    player.relations.parents = 0.1f;
    EXPECT_GE(Heard(RelationsService::NameOr(player.relations, RelationRole::Father, "")).size(),
              8u);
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
        ASSERT_EQ(heard.size(), 2u);
        EXPECT_TRUE(heard.begin()->starts_with("Ann ")) << *heard.begin();
        lines.insert(heard.begin(), heard.end());
        if (LifeStoryService::Available(player, career, question))
            asks += std::to_string(age) + " ";
    }
    EXPECT_EQ(lines.size(), 14u);
    EXPECT_EQ(asks, "5 6 7 8 9 10 11 12 ");
}
