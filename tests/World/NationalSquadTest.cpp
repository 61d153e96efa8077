// The squads of the national teams, and who stands in the hero's place there.
#include "Hero/HeroFixture.h"
#include "Hero/NationalRivalService.h"
#include "Records/World.h"
#include "World/NationalSquadService.h"

struct NationalSquadTest : HeroTest {};

TEST_F(NationalSquadTest, TheSquadHasTheBestManOfEachPlace) {
    WorldState world;
    world.livingPlayers = world.fullSquads = true;
    const auto add = [&](int id, const char* name, int share, int ovr, const char* nat,
                         const char* club) {
        world.scorers.push_back(
            {.name = name, .clubId = club, .share = share, .id = id, .ovr = ovr, .nat = nat});
    };
    add(1, "Al Bay", 30, 80, "eng", "esp_a1");
    add(2, "Cy Dorn", 30, 84, "eng", "esp_a2");
    add(3, "Ed Fay", 30, 90, "esp", "esp_a2");
    add(4, "Cy Dorn", 29, 88, "eng", "eng_a2");
    add(5, "Gus Hale", 29, 70, "eng", "eng_a1");
    const auto squad = NationalSquadService::SquadOf(world, "eng");
    ASSERT_EQ(squad.size(), 10u);
    EXPECT_EQ(squad[0]->id, 2);
    EXPECT_EQ(squad[1]->id, 5) << "two of one name would be taken for one man";
    EXPECT_EQ(squad[2], nullptr);
    EXPECT_EQ(NationalSquadService::AllSquads(world)["eng"], squad);

    const ScorerState* rival = NationalSquadService::PlaceRival(world, "eng", "st");
    ASSERT_TRUE(rival);
    EXPECT_EQ(NationalRivalService::Shift(82, rival, config), 2);
    EXPECT_EQ(NationalRivalService::Shift(60, rival, config), 6);
    EXPECT_EQ(NationalRivalService::Shift(60, nullptr, config), 0);

    const auto clubName = [](const std::string& id) { return id; };
    const auto notes = NationalSquadService::CallUpNotes(career, world, "eng", "st", clubName);
    ASSERT_EQ(notes.size(), 2u);
    EXPECT_NE(notes[0].text.find("и Cy Dorn"), std::string::npos) << notes[0].text;
    EXPECT_EQ(notes[0].playerId, rival->id);  // his card
    EXPECT_NE(notes[1].text.find("Gus Hale — твой одноклубник"), std::string::npos)
        << notes[1].text;
    EXPECT_TRUE(NationalSquadService::DroppedNote(world, "eng", "cb", 0).empty());
    for (const auto& [besideHim, told] : {std::pair{0, "вызван Cy Dorn"}, {2, "остался Cy Dorn"}}) {
        const ReportLines dropped =
            NationalSquadService::DroppedNote(world, "eng", "st", besideHim);
        ASSERT_EQ(dropped.size(), 1u);
        EXPECT_NE(dropped[0].text.find(told), std::string::npos) << dropped[0].text;
    }
}
