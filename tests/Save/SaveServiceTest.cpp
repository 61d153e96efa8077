#include "Save/SaveService.h"

#include <gtest/gtest.h>

#include <ctime>
#include <filesystem>

#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Platform/Json.h"
#include "Save/CloudSync.h"
#include "Save/HeroDraft.h"
#include "Save/MatchDiary.h"
#include "Save/ProgressReset.h"
#include "Save/SaveRelocation.h"

namespace {

class Saves : public testing::Test {
protected:
    Saves() {
        folder = std::filesystem::temp_directory_path() /
                 ("saves-" + std::to_string(getpid()) + "/data");
        std::filesystem::remove_all(folder.parent_path());
        std::filesystem::create_directories(folder);
        Files::UseDataFolder(folder.string());
    }
    ~Saves() override {
        Files::allowChange = nullptr;
        Files::actStorage = nullptr;
        CloudSync::DropUnsaved = [](int) {};
        std::filesystem::remove_all(folder.parent_path());
    }

    // A service whose clock is ours, and which remembers what the player was told.
    std::unique_ptr<SaveService> Start() {
        auto service = std::make_unique<SaveService>();
        service->DeferClock = [this] { return now; };
        service->Tell = [this](const std::string& text) { told.push_back(text); };
        return service;
    }

    static void Begin(SaveService& service, int slot, int season) {
        SaveData& data = service.OpenSlot(slot);
        data.player.firstName = "Ян";
        data.player.positionId = "st";
        data.career.clubId = "club";
        data.career.season = season;
    }
    static void SaveSeason(SaveService& service, int season) {
        service.Data()->career.season = season;
        service.Save();
        service.FinishWriting();
    }
    void PumpUntilWritten(SaveService& service) {
        for (int frame = 0; service.IsSaving() && frame < 1000; ++frame)
            service.PumpDeferred();
    }
    int SeasonOnDisk(int slot = 1) { return Start()->OpenSlot(slot).career.season; }

    static std::string Path(const std::string& suffix = "") {
        return SaveService::SlotPath(1) + suffix;
    }
    static void Age(const std::string& path, int seconds) {
        Files::SetWrittenAt(path, std::time(nullptr) - seconds);
    }
    static std::string TextOf(const std::string& path) { return Files::Read(path).value_or(""); }

    std::filesystem::path folder;
    double now = 100;
    std::vector<std::string> told;
};

}  // namespace

TEST_F(Saves, TheSlotIsAlwaysOneOfThree) {
    for (const auto& [slot, name] :
         {std::pair(-5, "save_1.json"), {0, "save_1.json"}, {2, "save_2.json"}, {7, "save_3.json"}})
        EXPECT_TRUE(SaveService::SlotPath(slot).ends_with(name)) << slot;
    EXPECT_TRUE(SaveService::IsSlotPath("/a/save_3.json"));
    EXPECT_FALSE(SaveService::IsSlotPath("/a/save_4.json"));
}

TEST_F(Saves, ASavedCareerOpensAgain) {
    const auto service = Start();
    Begin(*service, 2, 3);
    service->Data()->world.divisions.emplace_back().leagueId = "eng1";
    service->Save();
    EXPECT_FALSE(service->LastSaveSucceeded());
    service->Data()->career.season = 99;  // after the moment that is saved
    PumpUntilWritten(*service);
    EXPECT_TRUE(service->LastSaveSucceeded());

    const auto reader = Start();
    const SaveData& read = reader->OpenSlot(2);
    EXPECT_EQ(read.career.season, 3);
    EXPECT_EQ(read.world.divisions[0].leagueId, "eng1");
    EXPECT_TRUE(told.empty());
}

TEST_F(Saves, ACareerInCreationIsNotSaved) {
    const auto service = Start();
    service->OpenSlot(1).player.positionId = "st";
    SaveSeason(*service, 1);
    EXPECT_FALSE(service->LastSaveSucceeded());
    EXPECT_FALSE(Files::Exists(Path()));
}

TEST_F(Saves, SaveSoonWaitsForQuiet) {
    const auto service = Start();
    Begin(*service, 1, 1);
    const auto savedAfter = [&](double seconds) {
        now += seconds;
        service->PumpDeferred();
        return !service->HasDeferredSave();
    };
    service->SaveSoon();
    EXPECT_FALSE(savedAfter(1));
    service->SaveSoon();
    EXPECT_FALSE(savedAfter(1.4));
    EXPECT_TRUE(savedAfter(0.2));
    for (int second = 0; second < 6; ++second) {
        service->SaveSoon();
        EXPECT_EQ(savedAfter(1), second == 5) << second;
    }
    service->SaveSoon();
    service->OpenSlot(2);  // the request belongs to the first slot
    EXPECT_FALSE(service->HasDeferredSave());
    EXPECT_TRUE(Files::Exists(Path()));
    EXPECT_FALSE(Files::Exists(SaveService::SlotPath(2)));
}

TEST_F(Saves, BackupsAreKeptFiveMinutesAndADayApart) {
    const auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 1);
    EXPECT_FALSE(Files::Exists(Path(".bak")));
    const std::string first = TextOf(Path());
    SaveSeason(*service, 2);
    EXPECT_EQ(TextOf(Path(".bak")), first);
    EXPECT_EQ(TextOf(Path(".daily.bak")), first);
    const std::string second = TextOf(Path());
    Age(Path(".bak"), 290);
    Age(Path(".daily.bak"), 86390);
    SaveSeason(*service, 3);
    EXPECT_EQ(TextOf(Path(".bak")), first);
    Age(Path(".bak"), 300);
    const std::string third = TextOf(Path());
    SaveSeason(*service, 4);
    EXPECT_EQ(TextOf(Path(".bak")), third);
    EXPECT_EQ(TextOf(Path(".daily.bak")), first);
    Age(Path(".daily.bak"), 86400);
    SaveSeason(*service, 5);
    EXPECT_NE(TextOf(Path(".daily.bak")), first);
    EXPECT_NE(second, third);

    // The clock was a day ahead and is set back.
    const int64_t ahead = std::time(nullptr) + 86400;
    service->Data()->lastSaveUnixTime = ahead;
    const int64_t number = service->Data()->saveNumber;
    Age(Path(".bak"), -86400);
    const std::string fifth = TextOf(Path());
    SaveSeason(*service, 6);
    EXPECT_EQ(TextOf(Path(".bak")), fifth);
    EXPECT_LT(service->Data()->lastSaveUnixTime, ahead);
    EXPECT_EQ(service->Data()->saveNumber, number + 1) << "no older than its backups";
}

// Every change of a file is broken off in turn, once as if the game ended there and once as if only
// that change failed.
TEST_F(Saves, NothingIsLostWhereverASaveBreaksOff) {
    for (const bool gameEnds : {true, false}) {
        int changes = 0;
        for (int broken = 0; broken <= changes; ++broken) {
            std::filesystem::remove_all(folder);
            std::filesystem::create_directories(folder);
            const auto service = Start();
            Begin(*service, 1, 5);
            service->Data()->player.chronicle.resize(5000);  // some slices long
            SaveSeason(*service, 5);
            SaveSeason(*service, 6);
            Age(Path(".bak"), 90000);
            Age(Path(".daily.bak"), 90000);

            changes = 0;
            Files::allowChange = [&](const std::string&) {
                const int number = changes++;
                return gameEnds ? number < broken : number != broken;
            };
            SaveSeason(*service, 7);
            const bool saved = service->LastSaveSucceeded();
            Files::allowChange = nullptr;

            const int season = SeasonOnDisk();
            EXPECT_TRUE(season == 7 || (season == 6 && !saved)) << broken << ": " << season;
            if (gameEnds) continue;
            now += 10;
            PumpUntilWritten(*service);
            EXPECT_EQ(SeasonOnDisk(), 7) << broken << ": a refused save is tried again";
        }
        EXPECT_GT(changes, 8) << "each of these was refused once";
    }
}

TEST_F(Saves, ARefusedSaveIsToldAndWaitsHere) {
    const auto service = Start();
    Begin(*service, 1, 1);
    Files::allowChange = [](const std::string&) { return false; };
    SaveSeason(*service, 7);
    EXPECT_FALSE(service->LastSaveSucceeded());
    EXPECT_EQ(told.size(), 1u);
    EXPECT_EQ(service->ProgressNow(), SaveService::Progress::Refused);
    SaveSeason(*service, 7);
    EXPECT_EQ(told.size(), 2u) << "he goes on playing and must know that nothing is kept";
    service->CloseSlot();
    EXPECT_EQ(service->OpenSlot(1).career.season, 7) << "nothing of it is on the disk";
    Files::allowChange = [](const std::string& path) { return path.find("save_1") == path.npos; };
    Begin(*service, 2, 1);
    SaveSeason(*service, 4);
    EXPECT_TRUE(service->LastSaveSucceeded()) << "another career is not held up";
    now += 10;
    service->PumpDeferred();
    EXPECT_EQ(service->ProgressNow(), SaveService::Progress::Saved) << "nor called unsaved";
    EXPECT_EQ(told.size(), 2u);
    Files::allowChange = nullptr;
    now += 10;
    PumpUntilWritten(*service);
    EXPECT_EQ(SeasonOnDisk(), 7);
    EXPECT_EQ(SeasonOnDisk(2), 4);
}

TEST_F(Saves, OnAFullPhoneTheBackupsGiveWay) {
    const auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 1);
    SaveSeason(*service, 2);
    ASSERT_TRUE(Files::Exists(Path(".bak")));
    Files::allowChange = [&](const std::string& path) {  // room for one more only without them
        return !path.ends_with(".tmp") || !Files::Exists(Path(".bak"));
    };
    SaveSeason(*service, 3);
    PumpUntilWritten(*service);
    EXPECT_TRUE(service->LastSaveSucceeded());
    EXPECT_EQ(SeasonOnDisk(), 3);
    EXPECT_TRUE(told.empty()) << "nothing was lost";
}

// His phone is full, and the power goes before there is room.
TEST_F(Saves, WhatStandsInForABrokenSaveStaysUntilThereIsAnother) {
    auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 4);
    SaveSeason(*service, 5);
    for (const bool isMissing : {false, true}) {
        isMissing ? Files::Delete(Path()) : Files::Write(Path(), "broken");
        service = Start();
        EXPECT_EQ(service->OpenSlot(1).career.season, 4);
        Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
        SaveSeason(*service, 6);
        EXPECT_TRUE(Files::Exists(Path(".bak")) && Files::Exists(Path(".daily.bak")));
        Files::actStorage = nullptr;
    }
}

TEST_F(Saves, ABrokenSaveOpensTheNewestWholeCopy) {
    auto service = Start();
    Begin(*service, 1, 1);
    for (int season : {1, 2, 3}) {
        service->Data()->career.week = season + 10;
        SaveSeason(*service, season);
        Age(Path(".bak"), 1000);
    }
    SaveData daily;
    ASSERT_TRUE(ReadJson(TextOf(Path(".bak")), daily));
    ++daily.saveNumber;  // newer than the backup, whatever its name and the clock
    daily.lastSaveUnixTime -= 1000;
    daily.career.season = 8;
    Files::Write(Path(".daily.bak"), WriteJson(daily));

    Files::Write(Path(), TextOf(Path()).substr(0, 500));
    service = Start();
    EXPECT_EQ(service->OpenSlot(1).career.season, 8);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_NE(told[0].find("сезон 2033/34, неделя 12"), std::string::npos) << told[0];

    const std::string backup = TextOf(Path(".bak"));
    SaveSeason(*service, 9);
    EXPECT_EQ(SeasonOnDisk(), 9);
    EXPECT_EQ(TextOf(Path(".bak")), backup) << "the broken text never reaches the backups";
    EXPECT_EQ(TextOf(Path(".damaged")).size(), 500u);

    std::filesystem::remove(Path());  // lost altogether
    EXPECT_EQ(SeasonOnDisk(), 8);
}

TEST_F(Saves, HoweverASaveIsBrokenItsBackupOpensAndStays) {
    auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 1);
    SaveSeason(*service, 2);
    const std::string whole = TextOf(Path()), backup = TextOf(Path(".bak"));
    std::string zeros = whole, wrongType = whole, tooBig = whole;
    zeros.replace(1000, 500, 500, '\0');
    wrongType.insert(wrongType.find("\"career\":") + 9, "7,\"was\":");
    tooBig.replace(tooBig.find("\"energy\":1") + 9, 1, "1e999");
    const std::string texts[] = {
        "",     "{}",           whole.substr(0, whole.size() - 1), zeros, wrongType,
        tooBig, "\xFF" + whole, std::string(300'000, '[')};
    for (size_t i = 0; i <= std::size(texts); ++i) {
        SCOPED_TRACE(i);
        std::filesystem::remove_all(Path());
        std::filesystem::remove_all(Path(".damaged"));
        if (i < std::size(texts))
            Files::Write(Path(), texts[i]);
        else
            std::filesystem::create_directories(Path() + "/folder");
        Files::Write(Path(".bak"), backup);
        Age(Path(".bak"), 1000);
        std::filesystem::remove(Path(".daily.bak"));

        service = Start();
        told.clear();
        EXPECT_EQ(service->OpenSlot(1).career.season, 1);
        EXPECT_EQ(told.size(), 1u);
        // The storage refuses the next save, and meanwhile another career is opened.
        Files::allowChange = [](const std::string&) { return false; };
        SaveSeason(*service, 3);
        Files::allowChange = nullptr;
        service->OpenSlot(2);
        now += 10;
        PumpUntilWritten(*service);
        EXPECT_EQ(SeasonOnDisk(), 3);
        EXPECT_EQ(TextOf(Path(".bak")), backup);
    }
}

// A game that ended between writing a save and putting it in its place leaves it beside the others.
TEST_F(Saves, TheNextSaveDoesNotEndangerTheOnlyCopy) {
    for (const bool broken : {true, false}) {
        int changes = 0;
        for (int allowed = 0; allowed <= changes; ++allowed) {
            std::filesystem::remove_all(folder);
            std::filesystem::create_directories(folder);
            auto service = Start();
            Begin(*service, 1, 1);
            SaveSeason(*service, 1);
            SaveSeason(*service, 2);
            std::filesystem::rename(Path(), Path(".tmp"));
            if (broken) Files::Write(Path(), "{");
            service = Start();
            EXPECT_EQ(service->OpenSlot(1).career.season, 2);
            changes = 0;
            Files::allowChange = [&](const std::string&) { return changes++ < allowed; };
            SaveSeason(*service, 3);
            Files::allowChange = nullptr;
            EXPECT_GE(SeasonOnDisk(), 2) << broken << " " << allowed;
        }
    }
}

TEST_F(Saves, NobodyIsAlarmedWhenNothingIsMissing) {
    auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 1);
    SaveSeason(*service, 2);
    const std::string last = TextOf(Path());
    for (const char* copy : {".tmp", ".bak"}) {
        std::filesystem::remove(Path());
        Files::Write(Path(copy), last);  // the page was gone before the save had its name
        service = Start();
        EXPECT_EQ(service->Describe(1, nullptr).season, 2);
        EXPECT_EQ(service->OpenSlot(1).career.season, 2);
        EXPECT_TRUE(told.empty()) << copy;
        SaveSeason(*service, 2);
    }
}

TEST_F(Saves, ThePageThatGoesHandsOverItsNewestStateAlone) {
    const auto service = Start();
    Begin(*service, 1, 1);
    service->Data()->player.chronicle.resize(50'000);
    service->Save();
    service->PumpDeferred();  // it is being written
    service->Data()->career.season = 2;
    service->SaveAtOnce();
    EXPECT_TRUE(service->LastSaveSucceeded());
    EXPECT_EQ(SeasonOnDisk(), 2);
    EXPECT_FALSE(Files::Exists(Path(".bak"))) << "the first was never finished";
}

TEST_F(Saves, AnOldCareerGoesWhenTheNewOneIsSigned) {
    auto service = Start();
    Begin(*service, 1, 7);
    SaveSeason(*service, 7);
    SaveSeason(*service, 8);
    HeroDraft draft;
    draft.slot = 1;
    draft.lastName = "Veresov";
    service->OpenAnew(1);
    draft.Keep();
    Age(Path(), -86400);    // the clock was a day ahead when he played there
    service->SaveAtOnce();  // the page is hidden meanwhile
    EXPECT_EQ(SeasonOnDisk(), 8);
    EXPECT_EQ(HeroDraft::Read().lastName, "Veresov");
    service->OpenSlot(1);  // he thinks better of it
    SaveSeason(*service, 9);
    EXPECT_TRUE(Files::Exists(Path(".bak")));

    service->OpenAnew(1);
    draft.Keep();
    service->Data()->player.positionId = "st";
    service->Data()->career.clubId = "club";
    SaveSeason(*service, 1);
    EXPECT_EQ(SeasonOnDisk(), 1);
    EXPECT_FALSE(Files::Exists(Path(".bak"))) << "of another career";
    EXPECT_EQ(HeroDraft::Read().slot, 0) << "he is made";
}

TEST_F(Saves, ADeletedCareerStaysDeleted) {
    const auto service = Start();
    Begin(*service, 1, 7);
    SaveSeason(*service, 7);
    service->SaveSoon();
    service->DeleteSlot(1);
    now += 60;
    PumpUntilWritten(*service);
    service->PumpDeferred();
    service->FinishWriting();
    EXPECT_FALSE(Files::Exists(Path()));
}

TEST_F(Saves, WhoHasSignedBeginsAnewUntilHeIsSafe) {
    const auto service = Start();
    HeroDraft draft;
    draft.slot = 1;
    draft.signature.strokes = {{.points = {{10, 80}, {120, 30}}}};
    draft.careerUid = "his";
    draft.Keep();
    Begin(*service, 2, 7);
    SaveSeason(*service, 7);
    EXPECT_EQ(HeroDraft::Read().slot, 1) << "another one is safe";
    HeroDraft next;
    next.slot = 3;
    next.Keep();
    EXPECT_EQ(HeroDraft::Read().slot, 1) << "another one is being made";

    Begin(*service, 1, 1);
    service->Data()->career.careerUid = "his";
    SaveSeason(*service, 1);
    EXPECT_EQ(HeroDraft::Read().slot, 3);
    HeroDraft::Forget(3);
    EXPECT_FALSE(Files::Exists(HeroDraft::PathOf(1)));
    draft.Keep();       // the page has gone sooner
    Age(Path(), 3600);  // and the clock was set back after he had signed
    EXPECT_EQ(HeroDraft::Read().slot, 0) << "he would begin anew over what he has played";
}

TEST_F(Saves, WhoWasMadeBeforeAnUpdateIsMadeOn) {
    const std::string single = Files::DataFolder() + "/newcomer.json";
    Files::Write(single, R"({"slot":2,"step":3,"firstName":"Ян"})");
    Start();
    EXPECT_EQ(HeroDraft::Read().firstName, "Ян");
    EXPECT_FALSE(Files::Exists(single));
}

TEST_F(Saves, AMatchIsKeptUntilItsResultIsSafe) {
    const auto service = Start();
    Begin(*service, 1, 1);
    MatchDiary diary;
    diary.seed = 5;
    diary.minutes = 61;
    diary.deeds.push_back({.minutes = 40, .kind = DeedKind::Tempo, .choice = 2});
    service->Data()->career.matchBegun = true;
    SaveSeason(*service, 1);
    service->KeepMatch(diary);
    SaveSeason(*service, 1);
    EXPECT_EQ(WriteJson(service->ReadMatch()), WriteJson(diary));

    service->Data()->career.matchBegun = false;
    Files::allowChange = [](const std::string&) { return false; };
    SaveSeason(*service, 1);
    Files::allowChange = nullptr;
    EXPECT_EQ(service->ReadMatch().minutes, 61) << "its result is not safe yet";
    const MatchDiary next{.seed = 6, .minutes = 1};
    EXPECT_FALSE(service->KeepMatch(next));
    EXPECT_EQ(service->ReadMatch().minutes, 61) << "the next match has begun too soon";
    SaveSeason(*service, 1);
    EXPECT_EQ(service->ReadMatch().minutes, 0);
    EXPECT_TRUE(service->KeepMatch(next));
    EXPECT_EQ(service->ReadMatch().seed, next.seed);
}

TEST_F(Saves, ASummaryDoesNotHideThatItsCareerIsBroken) {
    auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 2);
    service->CloseSlot();
    const int64_t moment = Files::WrittenAt(Path());
    for (const char* copy : {"", ".bak", ".daily.bak"}) {
        Files::Write(Path(copy), std::string(1, '\0'));
        Files::SetWrittenAt(Path(copy), moment);
    }
    EXPECT_TRUE(service->Describe(1, nullptr).damaged);
}

TEST_F(Saves, WhatWaitedForRoomDoesNotGoOverTheNextCareer) {
    const auto service = Start();
    CloudSync::DropUnsaved = [&](int slot) { service->Drop(slot); };
    Begin(*service, 1, 9);
    service->Data()->lastSaveUnixTime = 1;  // long ago
    const std::string came = WriteJson(*service->Data());
    HeroDraft signedSince;
    signedSince.slot = 1;
    signedSince.signature.strokes = {{.points = {{10, 80}, {120, 30}}}};
    signedSince.Keep();
    Files::allowChange = [](const std::string&) { return false; };
    SaveSeason(*service, 2);
    service->CloseSlot();
    Files::allowChange = nullptr;
    Files::actStorage = [](const std::string&) {
        const bool hasCome = SlotFiles::Open(Path()).data != nullptr;
        EXPECT_FALSE(hasCome && HeroDraft::Read().slot == 1) << "the page may go now";
        return Files::Storage::Stored;
    };
    TravelRecords::PutInSlot(1, TravelRecords::ReadCareer(Gzip::Pack(came)), [](CloudResult) {});
    now += 10;
    PumpUntilWritten(*service);
    EXPECT_EQ(SeasonOnDisk(), 9);
    EXPECT_EQ(HeroDraft::Read().slot, 0) << "he would begin anew over it";
}

TEST_F(Saves, ACareerThatNeverArrivedTakesNoRoom) {
    Files::Write(Path(".cloud.tmp"), "{");
    Start();
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

TEST_F(Saves, ALostCareerLeavesItsSlotTaken) {
    const auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 3);
    service->CloseSlot();
    Files::Delete(Path());
    SaveService::SlotInfo info = service->Describe(1, nullptr);
    EXPECT_TRUE(info.used && info.damaged && info.lost);
    EXPECT_EQ(info.playerName, "Ян");
    Files::Move(Path(".meta.json"), Path(".before-cloud-7.bak"));  // an earlier version is left
    EXPECT_TRUE(service->Describe(1, nullptr).lost);
    service->DeleteSlot(1);
    EXPECT_FALSE(service->Describe(1, nullptr).used);
}

TEST_F(Saves, TheMenuNotesNothingOfASaveThatTheStorageLacks) {
    const auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 3);
    Files::Delete(Path(".meta.json"));
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    EXPECT_EQ(service->Describe(1, nullptr).season, 3);
    EXPECT_FALSE(Files::Exists(Path(".meta.json"))) << "it would outlive the save";
}

TEST_F(Saves, ASlotThatCannotBeReadIsDamagedNotEmpty) {
    Files::Write(Path(), "{\"version\":");
    Files::Write(Path(".bak"), "nothing");
    auto service = Start();
    EXPECT_TRUE(service->Describe(1, nullptr).damaged);
    EXPECT_TRUE(service->Describe(1, nullptr).used);
    Begin(*service, 1, 1);
    EXPECT_EQ(told.size(), 1u);
    SaveSeason(*service, 2);
    EXPECT_EQ(SeasonOnDisk(), 2);
    EXPECT_EQ(TextOf(Path(".damaged")), "{\"version\":");

    service->DeleteSlot(1);
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    EXPECT_FALSE(service->Describe(1, nullptr).used);
}

TEST_F(Saves, TheMenuShowsWhatIsInASlot) {
    const auto service = Start();
    service->ClubStrengthOf = [](const std::string&) { return 71.5f; };
    const auto nameOf = [](const std::string& id) { return id + "!"; };
    EXPECT_FALSE(service->Describe(1, nameOf).used);
    Begin(*service, 1, 4);
    SaveSeason(*service, 4);
    const auto check = [&] {
        const SaveService::SlotInfo info = service->Describe(1, nameOf);
        EXPECT_TRUE(info.used);
        EXPECT_EQ(info.playerName, "Ян");
        EXPECT_EQ(info.clubName, "club!");
        EXPECT_EQ(info.clubStrength, 71.5f);
        EXPECT_EQ(info.season, 4);
        EXPECT_NEAR(static_cast<double>(info.savedAt), static_cast<double>(std::time(nullptr)), 5);
    };
    check();
    Files::Write(Path(".meta.json"), "{");
    check();
    SlotSummary earlier;
    earlier.playerName = "Ян";
    SlotSummary::Write(Path(), earlier);  // the game ended before it wrote the new one
    Age(Path(".meta.json"), 60);
    check();
    EXPECT_GT(TextOf(Path(".meta.json")).size(), 50u);
    std::filesystem::rename(Path(), Path(".bak"));
    check();
    Files::Write(SaveService::SlotPath(2), R"({"version":120})");
    EXPECT_FALSE(service->Describe(2, nameOf).used);
}

TEST_F(Saves, TheMenuShowsNoEarlierSaveOfTheSameSecond) {
    const auto service = Start();
    Begin(*service, 1, 4);
    SaveSeason(*service, 4);
    const std::string earlier = TextOf(Path(".meta.json"));
    SaveSeason(*service, 5);
    Files::Write(Path(".meta.json"), earlier);  // the page went before it had the new one
    EXPECT_EQ(service->Describe(1, nullptr).season, 5);
    EXPECT_EQ(SlotFiles::VersionOf(Path()), 2);
}

TEST_F(Saves, TheMenuPutsTheLatestCareerFirst) {
    const auto slots = [](std::vector<int64_t> times) {
        std::vector<SaveService::SlotInfo> infos;
        for (int64_t time : times) {
            SaveService::SlotInfo& info = infos.emplace_back();
            info.slot = static_cast<int>(infos.size());
            info.used = time > 0;
            info.savedAt = time;
        }
        return infos;
    };
    EXPECT_EQ(SlotHighlight::Pick({}), -1);
    EXPECT_EQ(SlotHighlight::Pick(slots({5, 5, 5})), 1);
    EXPECT_EQ(SlotHighlight::Pick(slots({5, 0, 9})), 3);
    EXPECT_EQ(SlotHighlight::Pick(slots({0, 0, 0})), 1);
    std::vector<SaveService::SlotInfo> damaged = slots({5, 0, 9});
    damaged[2].damaged = true;
    EXPECT_EQ(SlotHighlight::Pick(damaged), 1);

    // The one that was saved last on this phone, whatever the clock said.
    const auto service = Start();
    Begin(*service, 1, 1);
    SaveSeason(*service, 2);
    Begin(*service, 2, 1);
    SaveSeason(*service, 3);
    Age(SaveService::SlotPath(1), -366 * 86400);
    const auto all = [&] {
        return std::vector{service->Describe(1, {}), service->Describe(2, {})};
    };
    EXPECT_EQ(SlotHighlight::Pick(all()), 2);
    EXPECT_LE(all()[0].savedAt, std::time(nullptr)) << "a day that has not come";
    service->DeleteSlot(2);
    EXPECT_EQ(SlotHighlight::Pick(all()), 1);
}

TEST_F(Saves, RestoresABackupOnRequest) {
    const auto service = Start();
    Begin(*service, 1, 1);
    EXPECT_FALSE(service->RestoreFromBackup(false));
    SaveSeason(*service, 1);
    SaveSeason(*service, 2);
    const std::string backup = TextOf(Path(".bak"));
    Files::Write(Path(".bak"), backup.substr(1));
    EXPECT_FALSE(service->RestoreFromBackup(false));
    EXPECT_EQ(SeasonOnDisk(), 2) << "a broken backup takes no one's place";
    EXPECT_TRUE(service->RestoreFromBackup(true));
    EXPECT_EQ(service->Data()->career.season, 1);
    EXPECT_EQ(SeasonOnDisk(), 1);
}

TEST_F(Saves, AResetLeavesOnlySettings) {
    const auto service = Start();
    Begin(*service, 3, 1);
    SaveSeason(*service, 1);
    SaveSeason(*service, 2);
    Files::Write(folder.string() + "/save.json", "{}");
    bool marked = false;  // by the time that the storage is asked
    Files::actStorage = [&](const std::string& path) {
        marked |= path.ends_with("reset.mark") && Files::Exists(path);
        return Files::Storage::Stored;
    };
    EXPECT_EQ(ProgressReset::ResetAll(*service), 0);
    EXPECT_TRUE(marked);
    EXPECT_EQ(Files::List(folder.string(), ""), std::vector<std::string>{"preferences.json"});
}

TEST_F(Saves, TakesOverTheCareersOfEarlierVersions) {
    const std::string legacy = SaveRelocation::LegacyFolderOf(folder.string());
    EXPECT_TRUE(legacy.ends_with("/Halvestra"));
    std::filesystem::create_directories(legacy + "/namepacks");
    Files::Write(legacy + "/save_2.json", R"({"version":120,"career":{"season":5}})");
    Files::Write(legacy + "/save_2.json.bak", "{}");
    Files::Write(legacy + "/settings.json", "{}");
    Files::Write(legacy + "/namepacks/a.json", "{}");
    EXPECT_EQ(SeasonOnDisk(2), 5);
    EXPECT_TRUE(Files::Exists(SaveService::SlotPath(2) + ".bak"));
    EXPECT_TRUE(Files::Exists(folder.string() + "/namepacks/a.json"));
    EXPECT_FALSE(Files::Exists(folder.string() + "/settings.json"));
    EXPECT_EQ(SaveRelocation::Adopt(legacy, folder.string()), 0) << "there is a save now";

    const std::string single = folder.string() + "/save.json";
    Files::Write(single, R"({"version":120,"career":{"season":6}})");
    EXPECT_EQ(SeasonOnDisk(1), 6);
    EXPECT_FALSE(Files::Exists(single));
    Files::Write(single, R"({"version":120,"career":{"season":7}})");
    EXPECT_EQ(SeasonOnDisk(1), 6);
    EXPECT_TRUE(Files::Exists(single));
}
