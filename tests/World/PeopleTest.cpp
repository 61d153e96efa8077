// Whom the hero remembers.
#include "Hero/HeroFixture.h"
#include "Records/World.h"
#include "World/PeopleMemory.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"

struct PeopleTest : HeroTest {
    static PersonMemory Person(const char* name, PersonRole role, const char* clubId = "eng_b1") {
        return {.name = name, .role = role, .clubId = clubId};
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const PersonMemory& person : career.people)
            names.push_back(person.name);
        return names;
    }
};

TEST_F(PeopleTest, ThePeopleOfAClubAreRememberedWhenHeLeavesIt) {
    WorldState world;
    world.livingPlayers = true;
    for (const auto& [name, id] : {std::pair{"Jon Adler", 7}, {"Max Ober", 8}}) {
        ScorerState& player = world.scorers.emplace_back();
        player.name = name;
        player.id = id;
        player.clubId = "eng_a1";
    }
    ScorerService::InvalidateIndex();
    for (int season : {4, 5, 6}) {
        SeasonRecord record;
        record.season = season;
        record.clubId = season == 4 ? "eng_b1" : "eng_a1";
        career.history.push_back(record);
    }
    career.season = 7;
    career.coach.name = "Vic Moor";
    career.coachTrust = 70;
    career.rival.playerId = 7;
    PeopleMemory::OnLeaveClub(career, world, "eng_a1");
    EXPECT_EQ(Names(), (std::vector<std::string>{"Vic Moor", "Jon Adler", "Max Ober"}));
    EXPECT_EQ(career.people[0].fromSeason, 5);
    EXPECT_EQ(career.people[0].toSeason, 7);
    EXPECT_EQ(career.people[0].trustAtParting, 70);

    world.leaderClubId = "eng_a1";
    world.leaderName = "Top Scorer";
    career.offseasonWeeksLeft = 3;
    PeopleMemory::OnLeaveClub(career, world, "eng_a1");
    EXPECT_EQ(Names().back(), "Top Scorer");
    EXPECT_EQ(career.people.size(), 4u) << "nobody stands there twice";

    // Years later they meet.
    career.clubId = "eng_b2";
    EXPECT_EQ(PeopleMemory::FormerRivals(career, world, "eng_a1"),
              (PeopleMemory::Known{{"Jon Adler", "eng_a1"}}));
    EXPECT_EQ(PeopleMemory::FormerTeammates(career, world, "eng_a1"),
              (PeopleMemory::Known{{"Max Ober", "eng_a1"}}));
    career.clubId = "eng_a1";
    EXPECT_TRUE(PeopleMemory::OnArrive(career, world).starts_with("Adler всё ещё здесь"));
    career.rival.playerId = 9;
    EXPECT_EQ(PeopleMemory::OnArrive(career, world), "") << "somebody else by now";
}

TEST_F(PeopleTest, OnlyTheLatestAreRemembered) {
    for (int i = 0; i < 17; ++i)
        PeopleMemory::Remember(career, Person(std::to_string(i).c_str(), PersonRole::Teammate));
    EXPECT_EQ(career.people.size(), 16u);
    EXPECT_EQ(Names().front(), "1");
}

TEST_F(PeopleTest, NationalPartnersAreCountedByTheMatchesTogether) {
    // The squad's places, the first for a striker and the second for a left winger.
    WorldState squads;
    squads.livingPlayers = true;
    for (int i = 0; i < 6; ++i)
        squads.scorers.push_back({.name = std::string(1, static_cast<char>('A' + i)), .id = i + 1});
    const auto play = [&](std::vector<int> squad, const char* position) {
        for (ScorerState& player : squads.scorers) {
            const auto place = std::find(squad.begin(), squad.end(), player.id);
            player.nat = place == squad.end() ? "" : "eng";
            player.share =
                SquadLayout::Classic.Share(static_cast<int>(std::distance(squad.begin(), place)));
        }
        PeopleMemory::OnNationalMatch(career, squads, "eng", position);
    };
    play({1, 2}, "lw");
    EXPECT_EQ(Names(), (std::vector<std::string>{"B", "A"}));
    play({2}, "lw");
    EXPECT_EQ(Names(), (std::vector<std::string>{"A", "B"}));
    EXPECT_EQ(career.people[1].together, 2);
    play({3, 4}, "st");
    play({5}, "st");
    EXPECT_EQ(Names(), (std::vector<std::string>{"B", "C", "D", "E"})) << "four at most";
    play({}, "st");

    PeopleMemory::Remember(career, Person("Vic Moor", PersonRole::Coach));
    const auto lines = PeopleMemory::EpilogueLines(
        career, [](const std::string&) { return "Rast"; }, 9);
    ASSERT_EQ(lines.size(), 3u) << "two of them are enough for the end";
    EXPECT_EQ(lines[0], "Vic Moor тренировал тебя в клубе «Rast».");
    EXPECT_TRUE(lines[1].starts_with("E — 1 матч"));
}
