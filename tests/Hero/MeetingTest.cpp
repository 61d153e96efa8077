// The clubs that the hero remembers, and what a match against them means.
#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Hero/MatchMarkService.h"
#include "Hero/MeetingMemory.h"
#include "Match/MatchMark.h"
#include "Records/World.h"

struct MeetingTest : HeroTest {};

TEST_F(MeetingTest, AMatchMeansWhatWasBetweenTheClubs) {
    WorldDef definition = SmallWorld();
    WorldState world;
    const WorldContext ctx{&definition, &world};
    const auto mark = [&](const char* club) { return MatchMarkService::For(ctx, career, club); };
    MeetingMemory::Record(career, "eng_a3", 1, 2);
    EXPECT_EQ(mark("eng_a3"), MatchMark::None);
    EXPECT_EQ(mark("eng_a2"), MatchMark::Derby);
    MeetingMemory::Record(career, "eng_a2", 0, 2);
    EXPECT_EQ(mark("eng_a2"), MatchMark::Revenge);
    career.history.push_back({});
    career.history.back().clubId = "eng_a2";
    EXPECT_EQ(mark("eng_a2"), MatchMark::FormerClub);
    EXPECT_EQ(mark("eng_a1"), MatchMark::None) << "his own club";
}

TEST_F(MeetingTest, TwentyFourClubsAreRememberedWithWhatHeDid) {
    for (int club = 0; club < 24; ++club) {
        career.season = club == 5 ? 1 : 2;
        MeetingMemory::Record(career, "club" + std::to_string(club), 3, 0);
    }
    MeetingMemory::Tally(career, "club7", {90, 2, 1, true});
    MeetingMemory::Tally(career, "club7", {0, 0, 0, true});  // he watched
    MeetingMemory::Record(career, "club7", 0, 1);
    MeetingMemory::Record(career, "new", 0, 0);
    EXPECT_FALSE(MeetingMemory::Find(career, "club5")) << "the longest ago";
    const ClubMeeting* met = MeetingMemory::Find(career, "club7");
    ASSERT_TRUE(met);
    EXPECT_EQ(met->goals, 2);
    EXPECT_EQ(met->played, 1);
    EXPECT_EQ(met->opponentScore, 1);
}
