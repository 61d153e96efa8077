// The album and the hall outlive every career: damage, a full storage and a vanished page cost
// nothing that was won.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "Honours/CareerVerdict.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Files.h"
#include "Records/SaveData.h"
#include "Save/AlbumFile.h"
#include "Save/HallOfFame.h"
#include "Save/HeroDraft.h"
#include "Save/ProgressReset.h"
#include "Save/SaveService.h"

namespace {

class Kept : public testing::Test {
protected:
    Kept() {
        folder = std::filesystem::temp_directory_path() / ("kept-" + std::to_string(getpid()));
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        Files::UseDataFolder(folder.string());
        StartAgain();
        hero.player.firstName = "Miro";
        hero.player.lastName = "Calden";
        hero.player.positionId = "st";
        hero.career.clubId = "club";
        hero.career.careerUid = "one";
    }
    ~Kept() override {
        Files::allowChange = nullptr;
        StartAgain();
        std::filesystem::remove_all(folder);
    }

    static void StartAgain() {
        GlobalAchievements::Forget();
        HallOfFame::Forget();
    }
    void Win(const std::string& id) {
        hero.player.unlockedAchievementIds.push_back(id);
        GlobalAchievements::Record(hero.player, hero.career);
    }
    static std::string Won() {
        std::string ids;
        for (const GlobalAchievementEntry& entry : GlobalAchievements::Read().entries)
            ids += entry.id + " ";
        return ids;
    }
    HallEntry Card(int64_t time, CareerRank rank = CareerRank::Star) {
        const CareerVerdict::Result verdict{rank, "", ""};
        HallEntry card = HallOfFame::EntryOf(hero, {verdict, "Club", "", ""});
        card.finishedUnixTime = time;
        return card;
    }

    std::filesystem::path folder;
    SaveData hero;
};

}  // namespace

TEST_F(Kept, TheAlbumSurvivesDamage) {
    Win("a");
    Win("b");
    StartAgain();
    EXPECT_EQ(Won(), "a b ");

    Files::Write(GlobalAchievements::Path(), "{\"ent");
    StartAgain();
    EXPECT_EQ(Won(), "a b ") << "from its copy";
    Win("c");
    StartAgain();
    EXPECT_EQ(Won(), "a b c ");

    Files::Write(GlobalAchievements::Path(), "{}");
    Files::Write(GlobalAchievements::Path() + ".bak", "?");
    StartAgain();
    EXPECT_EQ(Won(), "");
    Win("d");
    EXPECT_EQ(Won(), "a b c d ") << "the career still knows what it has won";
    EXPECT_EQ(Files::Read(GlobalAchievements::Path() + ".damaged"), "{}")
        << "nothing is thrown away";
}

TEST_F(Kept, TheAlbumIsWrittenOnlyWhenSomethingIsNew) {
    Win("a");
    int changes = 0;
    Files::allowChange = [&](const std::string&) { return ++changes > 0; };
    GlobalAchievements::Record(hero.player, hero.career);
    EXPECT_EQ(changes, 0);
    Files::allowChange = [](const std::string&) { return false; };
    Win("b");
    Files::allowChange = nullptr;
    GlobalAchievements::Record(hero.player, hero.career);
    StartAgain();
    EXPECT_EQ(Won(), "a b ") << "what a full storage refused was tried again";
}

TEST_F(Kept, SavedCareersComeIntoANewAlbum) {
    SaveService saves;
    saves.OpenSlot(2) = hero;
    saves.Data()->player.unlockedAchievementIds = {"a"};
    saves.Save();
    saves.FinishWriting();
    EXPECT_TRUE(GlobalAchievements::KnowsSavedCareers()) << "it was there when it was saved";
    Files::Delete(GlobalAchievements::Path());
    Files::Delete(GlobalAchievements::Path() + ".bak");
    StartAgain();
    EXPECT_FALSE(GlobalAchievements::KnowsSavedCareers());
    EXPECT_EQ(GlobalAchievements::ImportSavedCareers().entries.size(), 1u);
    GlobalAchievements::Read().entries.clear();
    EXPECT_TRUE(GlobalAchievements::ImportSavedCareers().entries.empty()) << "it read them again";
}

TEST_F(Kept, TheHallKeepsTheGreatest) {
    using enum Files::Storage;
    EXPECT_EQ(HallOfFame::Add(Card(5)), Stored);
    EXPECT_EQ(HallOfFame::Add(Card(5)), Stored);
    EXPECT_EQ(HallOfFame::Read().size(), 1u) << "once";
    EXPECT_TRUE(HallOfFame::HasRoomFor(CareerRank::Unfulfilled));
    for (int64_t time = 100; time < 150; ++time)
        HallOfFame::Add(Card(time, CareerRank::Legend));
    StartAgain();
    const std::vector<HallEntry>& hall = HallOfFame::Read();
    ASSERT_EQ(hall.size(), HallOfFame::MaxEntries);
    EXPECT_EQ(hall.front().finishedUnixTime, 149);
    EXPECT_EQ(hall.back().finishedUnixTime, 100) << "the star has made room";
    EXPECT_FALSE(HallOfFame::HasRoomFor(CareerRank::Star));
    EXPECT_TRUE(HallOfFame::HasRoomFor(CareerRank::Legend)) << "the oldest goes";
}

TEST_F(Kept, ACardIsSafeOrItIsNotSaidToBe) {
    using enum Files::Storage;
    hero.player.totals.matches = 300;
    HallOfFame::Add(Card(5));
    Files::allowChange = [](const std::string&) { return false; };
    hero.player.firstName = "Ivo";
    EXPECT_EQ(HallOfFame::Add(Card(6)), Refused);
    Files::allowChange = nullptr;
    EXPECT_EQ(HallOfFame::Add(Card(6)), Stored);
    Files::Write(HallOfFame::Path(), "broken");
    StartAgain();
    EXPECT_EQ(HallOfFame::Read().size(), 2u);
    // The page vanished before the career knew that its end was told.
    EXPECT_EQ(HallOfFame::Add(Card(70)), Stored);
    EXPECT_EQ(HallOfFame::Read().size(), 2u);
}

TEST_F(Kept, ACardTellsTheCareer) {
    hero.career.challengeId = "scorer";
    hero.career.challengeStatus = 2;
    hero.career.father.key = 9;
    hero.career.father.generation = 2;
    hero.career.history = {{.season = 1, .clubId = "first", .goals = 7}, {.clubId = "club"}};
    hero.player.relations.faces = {{RelationRole::Child, "Leo", 1},
                                   {RelationRole::Child, "Mia"},
                                   {RelationRole::Child, "Ann", 1, "", RelationFace::Daughter},
                                   {RelationRole::Partner, "Eva", 1}};
    const CareerVerdict::Result verdict{CareerRank::Star, "Star", ""};
    const auto cardNow = [&] {
        return HallOfFame::EntryOf(
            hero, {verdict, "Club", "", "", [](std::string_view name) { return name == "Mia"; }});
    };
    EXPECT_EQ(cardNow().mother, "") << "she came after them, though in Ann's season";
    auto& faces = hero.player.relations.faces;
    std::rotate(faces.begin(), faces.end() - 1, faces.end());
    const HallEntry card = cardNow();
    EXPECT_EQ(card.mother, "Eva");
    EXPECT_EQ(card.children, std::vector<std::string>{"Leo"});
    EXPECT_EQ(card.clubIds, (std::vector<std::string>{"first", "club"}));
    EXPECT_EQ(card.challengeMedal, -1);
    EXPECT_EQ(card.generation, 3);
    EXPECT_EQ(card.bestSeasonGoals, 7);
    const int64_t ahead = card.finishedUnixTime + 86400;  // the clock, when another career ended
    HallOfFame::Add(Card(ahead));
    EXPECT_GT(cardNow().finishedUnixTime, ahead) << "the newest";
}

TEST_F(Kept, NothingIsRememberedOfWhatWasReset) {
    Win("a");
    HallOfFame::Add(Card(5));
    SaveService saves;
    EXPECT_EQ(ProgressReset::ResetAll(saves), 0);
    EXPECT_EQ(Won(), "");
    EXPECT_TRUE(HallOfFame::Read().empty());
}

TEST_F(Kept, AResetThatWasCutShortIsFinished) {
    Win("a");
    HallOfFame::Add(Card(5));
    SaveService saves;
    saves.OpenSlot(1) = hero;
    saves.Save();
    saves.FinishWriting();
    HeroDraft next;
    next.slot = 2;
    next.Keep();
    // The page goes with the first file.
    int changes = 0;
    Files::allowChange = [&](const std::string&) { return ++changes < 6; };
    EXPECT_GT(ProgressReset::ResetAll(saves), 0);
    Files::allowChange = nullptr;
    const std::vector<std::string> settings{"preferences.json"};
    EXPECT_NE(Files::List(folder.string(), ""), settings);
    ProgressReset::FinishInterrupted();
    EXPECT_EQ(Files::List(folder.string(), ""), settings);
    StartAgain();
    EXPECT_EQ(Won(), "");
    hero.player.unlockedAchievementIds.clear();
    Win("b");
    ProgressReset::FinishInterrupted();
    StartAgain();
    EXPECT_EQ(Won(), "b ") << "a reset happens once";
}
