// A career goes to another device and comes back: nothing is lost on the way, and the player is
// asked only when both places have changed.
#include "Save/CareerFile.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Platform/Json.h"
#include "Platform/Preferences.h"
#include "Records/Album.h"
#include "Records/Hall.h"
#include "Save/AlbumFile.h"
#include "Save/HallOfFame.h"
#include "Save/SaveService.h"
#include "Save/SharedFolder.h"

namespace {

// Each device is a folder of files with its own settings.
class Travel : public testing::Test {
protected:
    Travel() {
        root = std::filesystem::temp_directory_path() / ("travel-" + std::to_string(getpid()));
        std::filesystem::remove_all(root);
        SharedFolder::files.clear();
        Use("phone");
    }
    ~Travel() override {
        Files::actStorage = nullptr;
        CloudSync::Attach(nullptr);
        std::filesystem::remove_all(root);
        Preferences::Reload();
    }

    void Use(const std::string& device) {
        CloudSync::Attach(nullptr);
        std::filesystem::create_directories(root / device);
        Files::UseDataFolder((root / device).string());
        Preferences::Reload();
        GlobalAchievements::Forget();
        HallOfFame::Forget();
    }

    // Plays on until this moment.
    static void Play(int slot, const std::string& uid, int season, int64_t moment, int number = 0) {
        SaveData data;
        data.version = SaveData::CurrentVersion;
        data.player.firstName = uid;
        data.player.positionId = "st";
        data.career.clubId = "club";
        data.career.careerUid = uid;
        data.career.season = season;
        data.lastSaveUnixTime = moment;
        data.saveNumber = number;
        const std::string path = SaveService::SlotPath(slot);
        Files::Write(path, WriteJson(data));
        Files::SetWrittenAt(path, moment);
    }
    static int SeasonIn(int slot) {
        std::string failure;
        const auto data = SlotFiles::Read(SaveService::SlotPath(slot), failure);
        return data ? data->career.season : 0;
    }
    static std::string Pack() {
        std::string packed;
        CareerFile::Pack([&](const std::string& text) { packed = text; });
        CareerFile::WentOut();
        return packed;
    }
    static std::vector<CloudOffer> Check() {
        std::vector<CloudOffer> offers;
        CloudSync::CheckAtMenu([&](const auto& given) { offers = given; });
        return offers;
    }
    static CloudResult Answer(void (*question)(int, const CloudSync::Answer&), int slot) {
        CloudResult result = CloudResult::Busy;
        question(slot, [&](CloudResult given) { result = given; });
        return result;
    }
    static CloudResult BringBack(int slot, const std::string& copy) {
        CloudResult result = CloudResult::Busy;
        TravelRecords::BringBack(slot, copy, [&](CloudResult given) { result = given; });
        return result;
    }

    std::filesystem::path root;
};

}  // namespace

TEST_F(Travel, AFileBringsACareerThereAndBack) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Luka", 1, now - 1000);
    const std::string out = Pack();

    Use("tablet");
    Play(1, "Miro", 5, now - 900);  // another career lies where Luka's lay
    CareerFile::Arrival arrival = CareerFile::Arrive(out);
    ASSERT_EQ(arrival.offers.size(), 1u);
    EXPECT_EQ(arrival.offers[0].slot, 2) << "nobody has to give way";
    EXPECT_EQ(Answer(CareerFile::Take, 2), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 5);
    EXPECT_EQ(SeasonIn(2), 1);
    EXPECT_EQ(CareerFile::Arrive(out).result, CloudResult::Nothing) << "the same file once more";
    Play(2, "Luka", 3, now + 100);
    const std::string back = Pack();

    Use("phone");
    arrival = CareerFile::Arrive(back);
    ASSERT_EQ(arrival.offers.size(), 2u);
    EXPECT_EQ(arrival.offers[0].slot, 1);
    EXPECT_EQ(arrival.offers[0].action, CloudAction::OfferDownload) << "only there was it played";
    Play(1, "Luka", 2, now + 200);
    arrival = CareerFile::Arrive(back);
    ASSERT_EQ(arrival.offers.size(), 2u);
    EXPECT_EQ(arrival.offers[0].action, CloudAction::Conflict) << "it was played in both places";
    EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 3);
    const auto copies = Files::List(Files::DataFolder(), "save_1.json.before-cloud");
    ASSERT_EQ(copies.size(), 1u) << "the version that gave way is kept";
}

TEST_F(Travel, AnotherCareerIsNoOtherVersion) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Luka", 1, now - 1000);
    Play(2, "Miro", 1, now - 900);
    Files::Write(SaveService::SlotPath(2), "damaged");
    Play(3, "Vito", 1, now - 800);
    Files::Move(SaveService::SlotPath(3), SaveService::SlotPath(3) + SlotFiles::Backup);
    Files::Write(SaveService::SlotPath(3), "damaged");
    const std::string out = Pack();

    Use("tablet");
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        Play(slot, "Own" + std::to_string(slot), 2, now);
    const CareerFile::Arrival arrival = CareerFile::Arrive(out);
    ASSERT_EQ(arrival.offers.size(), 2u) << "only what can't be read at all stays at home";
    EXPECT_EQ(arrival.offers[0].action, CloudAction::OfferDownload);
    EXPECT_TRUE(arrival.offers[1].cloudDescription.starts_with("Vito"));
}

TEST_F(Travel, OnAFullShelfEachNewcomerHasAPlaceOfItsOwn) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Nino", 1, now);
    Play(2, "Luka", 2, now);
    const std::string out = Pack();
    Use("tablet");
    const char* const here[] = {"Luka", "Own2", "Own3"};
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        Play(slot, here[slot - 1], 1, now - 500);
    const CareerFile::Arrival arrival = CareerFile::Arrive(out);
    ASSERT_EQ(arrival.offers.size(), 2u);
    EXPECT_EQ(arrival.offers[0].slot, 1) << "Luka goes to Luka";
    EXPECT_NE(arrival.offers[1].slot, 1);
}

TEST_F(Travel, ACareerThatWasPlayedOnInTwoSlotsComesBackToBoth) {
    const int64_t now = Clock::UnixTime();
    const auto playBoth = [&](int season) {
        Play(1, "Luka", season, now - 100 + season);
        Play(2, "Luka", season + 1, now - 50 + season);
    };
    playBoth(5);
    const std::string out = Pack();
    Use("tablet");
    playBoth(1);
    const CareerFile::Arrival arrival = CareerFile::Arrive(out);
    ASSERT_EQ(arrival.offers.size(), 2u);
    EXPECT_EQ(Answer(CareerFile::Take, 2), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(2), 6);
}

TEST_F(Travel, AClockThatIsAheadHidesNothing) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Luka", 1, now + 5000);
    const std::string out = Pack();
    Use("tablet");
    CareerFile::Arrive(out);
    ASSERT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    Play(1, "Luka", 2, now + 10);
    Use("phone");
    Play(1, "Luka", 3, now + 6000);
    const std::string back = Pack();
    Use("tablet");
    const CareerFile::Arrival arrival = CareerFile::Arrive(back);
    ASSERT_EQ(arrival.offers.size(), 1u);
    EXPECT_EQ(arrival.offers[0].action, CloudAction::Conflict) << "he has played here, too";
}

TEST_F(Travel, AClockOf2040LeavesNoCareerOut) {
    Play(1, "Luka", 1, -5);
    const std::string out = Pack();
    Use("tablet");
    EXPECT_EQ(CareerFile::Arrive(out).offers.size(), 1u);
}

// A flat battery, or a wrong year typed in: what was saved then must not hide what comes later.
TEST_F(Travel, AClockThatWasAheadOnceHoldsNothingBack) {
    const int64_t now = Clock::UnixTime(), ahead = now + 366 * 86400;
    for (const int number : {0, 7}) {  // of an older game; of this one
        Use("phone" + std::to_string(number));
        SharedFolder::files.clear();
        CloudSync::Attach(std::make_unique<SharedFolder>());
        Play(1, "Luka", 1, ahead, number);
        Check();
        const std::string early = Pack();
        // A game that never let its time go back gave the same one to all saves of that year.
        Play(1, "Luka", 5, number ? ahead : now + 10, number ? number + 1 : 0);
        Check();
        const std::string late = Pack();

        Use("tablet" + std::to_string(number));
        CloudSync::Attach(std::make_unique<SharedFolder>());
        EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
        EXPECT_EQ(SeasonIn(1), 5) << "the folder has the new one";
        ASSERT_EQ(CareerFile::Arrive(early).offers.size(), 1u);
        EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
        ASSERT_EQ(CareerFile::Arrive(late).offers.size(), 1u);
        EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
        EXPECT_EQ(SeasonIn(1), 5);
    }
}

TEST_F(Travel, WhatGaveWayComesBack) {
    const int64_t now = Clock::UnixTime();
    std::vector<std::string> files;
    for (int season = 1; season <= 6; ++season) {
        Play(1, "Luka", season, now - 100 + season, season);
        files.push_back(Pack());
    }
    EXPECT_FALSE(TravelRecords::HasCopies(1));
    for (const int season : {1, 2, 3, 4}) {  // 6, 1, 2 and 3 give way
        CareerFile::Arrive(files[static_cast<size_t>(season - 1)]);
        ASSERT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    }
    const auto seasons = [] {
        std::vector<int> kept;
        for (const auto& copy : TravelRecords::CopiesIn(1))
            kept.push_back(copy.career.season);
        return kept;
    };
    EXPECT_EQ(seasons(), (std::vector{3, 2, 6})) << "of the furthest there is no later one";
    EXPECT_EQ(BringBack(1, TravelRecords::CopiesIn(1)[1].path), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 2);
    EXPECT_EQ(seasons(), (std::vector{4, 3, 6})) << "they change places";
}

TEST_F(Travel, AVersionThatIsTakenAgainPushesNoOtherOut) {
    const auto take = [](int season) {
        SaveData data;
        data.player.positionId = "st";
        data.career.clubId = "club";
        data.career.careerUid = "Luka";
        data.career.season = season;
        data.saveNumber = season;
        TravelRecords::PutInSlot(1, TravelRecords::ReadCareer(Gzip::Pack(WriteJson(data))),
                                 [](CloudResult result) { EXPECT_EQ(result, CloudResult::Ok); });
    };
    for (const int season : {5, 4, 3, 3, 3, 3})
        take(season);
    std::set<int> kept;
    for (const auto& copy : TravelRecords::CopiesIn(1))
        kept.insert(copy.career.season);
    EXPECT_EQ(kept, (std::set{3, 4, 5}));
}

TEST_F(Travel, AnotherCareerGivesWayToNoEarlierVersion) {
    const int64_t now = Clock::UnixTime();
    const std::string path = SaveService::SlotPath(1);
    for (const char* other : {"1", "2", "3"}) {
        Play(1, other, 7, now - 1000, 70);
        Files::Move(path, path + ".before-cloud-100000000" + other + ".bak");
    }
    for (const int season : {6, 5}) {  // he takes the later one twice
        Play(1, "Luka", season, now, season);
        const std::string file = Pack();
        Play(1, "Luka", season - 3, now - 500, season - 3);
        CareerFile::Arrive(file);
        ASSERT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
        std::set<std::string> kept;
        for (const auto& copy : TravelRecords::CopiesIn(1))
            kept.insert(copy.careerUid);
        EXPECT_EQ(kept, (std::set<std::string>{"1", "2", "3", "Luka"}));
        EXPECT_EQ(TravelRecords::CopiesIn(1).size(), 4u);
    }
}

TEST_F(Travel, WhoeverGivesWayToFriendsStaysBesideThem) {
    const int64_t now = Clock::UnixTime();
    for (const int slot : {1, 2, 3})
        Play(slot, "Luka" + std::to_string(slot), 12, now);
    for (const char* friendOfHis : {"Bert", "Carl", "Dean", "Eric", "Finn"}) {
        Use("tablet");
        Play(1, friendOfHis, 2, now);
        const std::string file = Pack();
        Use("phone");
        CareerFile::Arrive(file);
        ASSERT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    }
    const auto kept = TravelRecords::CopiesIn(1);
    ASSERT_EQ(kept.size(), 5u);
    EXPECT_EQ(kept.back().careerUid, "Luka1");
}

// The storage may have its bytes again at the next start.
TEST_F(Travel, WhatCannotBeReadJustNowGivesWayLikeAnyOther) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Miro", 5, now);
    const std::string file = Pack();
    Use("tablet");
    for (const int slot : {1, 2, 3})
        Play(slot, "Luka" + std::to_string(slot), 12, now);
    const std::string path = SaveService::SlotPath(1), career = Files::Read(path).value();
    Files::Write(path, std::string(1, '\0'));
    CareerFile::Arrive(file);
    ASSERT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    EXPECT_TRUE(TravelRecords::CopiesIn(1).empty());
    const auto copies = Files::List(Files::DataFolder(), "save_1.json.before-cloud-");
    ASSERT_EQ(copies.size(), 1u);
    Files::Write(Files::DataFolder() + "/" + copies[0], career);
    ASSERT_EQ(TravelRecords::CopiesIn(1).size(), 1u);
    EXPECT_EQ(BringBack(1, TravelRecords::CopiesIn(1)[0].path), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 12);
}

// Ten whole ones take a slow phone seconds.
TEST_F(Travel, ACopyIsReadOnceAndNoneIsOverlooked) {
    const std::string path = SaveService::SlotPath(1), copy = path + ".before-cloud-5.bak";
    const auto keep = [&](const std::string& uid) {
        Play(1, uid, 7, Clock::UnixTime());
        Files::Move(path, copy);
    };
    const auto told = [] {
        const auto copies = TravelRecords::CopiesIn(1);
        return copies.size() == 1 ? copies[0].careerUid : "";
    };
    keep("Luka");
    EXPECT_EQ(told(), "Luka");
    const int64_t time = Files::WrittenAt(copy);
    Files::Write(copy, std::string(static_cast<size_t>(Files::Size(copy)), '?'));
    Files::SetWrittenAt(copy, time);
    EXPECT_EQ(told(), "Luka") << "nobody has touched it";
    keep("Anton");
    EXPECT_EQ(told(), "Anton");
    Files::Write(path + ".copies.bak", "broken");
    EXPECT_EQ(told(), "Anton");
    TravelRecords::DeleteCopies(1);
    EXPECT_TRUE(Files::List(Files::DataFolder(), "save_1").empty());
}

// A phone that is nearly full refuses one file after the other.
TEST_F(Travel, OnAFullPhoneNothingGivesWay) {
    const int64_t now = Clock::UnixTime();
    CloudSync::Attach(std::make_unique<SharedFolder>());
    const std::string path = SaveService::SlotPath(1), backup = path + SlotFiles::Backup;
    const std::string earlier = path + ".before-cloud-5.bak";
    Play(1, "Luka", 9, now - 1000, 9);
    const std::string file = Pack(), season9 = Files::Read(path).value();
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    const struct {
        const char* what;
        std::string known;  // what it notes as the same in both places
        std::function<CloudResult()> take;
    } ways[] = {
        {"from a file", "file_1",
         [&] {
             CareerFile::Arrive(file);
             return Answer(CareerFile::Take, 1);
         }},
        {"from the folder", "slot_1", [] { return Answer(CloudSync::Download, 1); }},
        {"an earlier one", "", [&] { return BringBack(1, earlier); }},
    };
    for (const auto& [what, known, take] : ways) {
        CloudResult result = CloudResult::Busy;
        for (int refused = 0; result != CloudResult::Ok; ++refused) {
            SCOPED_TRACE(fmt::format("{}, refused {}", what, refused));
            ASSERT_LT(refused, 5);
            TravelRecords::DeleteCopies(1);
            Play(1, "Luka", 1, now - 500, 1);
            Files::Write(backup, "his last save but one");
            Files::Write(earlier, season9);
            CloudSync::KnowAsSame("file_1", 1, 1);
            CloudSync::KnowAsSame("slot_1", 1, 1);
            int asked = 0;
            Files::actStorage = [&](const std::string&) {
                return asked++ == refused ? Files::Storage::Refused : Files::Storage::Stored;
            };
            result = take();
            Files::actStorage = nullptr;
            const bool done = result == CloudResult::Ok;
            EXPECT_EQ(SeasonIn(1), done ? 9 : 1);
            EXPECT_EQ(Files::Exists(backup), !done) << "it would stand in for another career";
            for (const char* record : {"file_1", "slot_1"})
                EXPECT_EQ(CloudSync::Get(record, "syncedLocal"), done && record == known ? 9 : 1);
            const auto kept = TravelRecords::CopiesIn(1);
            EXPECT_TRUE(std::any_of(kept.begin(), kept.end(), [&](const auto& copy) {
                return copy.career.season == (done ? 1 : 9);
            }));
            EXPECT_FALSE(Files::Exists(path + ".cloud.tmp"));
        }
    }
    // All is taken but the career that gives way.
    TravelRecords::DeleteCopies(1);
    Play(1, "Luka", 1, now - 500, 1);
    Files::Write(earlier, season9);
    Files::actStorage = [&](const std::string& file) {
        const bool gaveWay = file != earlier && file.find(".before-cloud-") != file.npos;
        return gaveWay ? Files::Storage::Refused : Files::Storage::Stored;
    };
    EXPECT_EQ(BringBack(1, earlier), CloudResult::NoRoom);
    EXPECT_EQ(SeasonIn(1), 1);
    EXPECT_EQ(Files::Read(earlier), season9);
}

TEST_F(Travel, AFileSurvivesTheWayThroughAMailProgram) {
    Play(1, "Luka", 4, Clock::UnixTime());
    GlobalAchievements::Read().entries = {{"won", "Luka", 500}};
    GlobalAchievements::Save();
    const std::string sent = Pack();
    std::string wrapped, trimmed;
    for (const char letter : sent) {
        wrapped += letter;
        const size_t line = wrapped.size() - wrapped.rfind('\n');
        if (line > 76 && wrapped.find(' ', wrapped.rfind('\n')) == wrapped.npos) wrapped += "\r\n";
        if (letter == '\n' && trimmed.ends_with(' ')) trimmed.pop_back();
        trimmed += letter;
    }
    ASSERT_GT(wrapped.size(), sent.size());
    ASSERT_LT(trimmed.size(), sent.size()) << "the album has no description";
    std::string longName = sent, lastWord = sent;
    longName.replace(longName.find(" · "), 1, "\r\n");
    lastWord.replace(lastWord.find(" 4\n"), 1, "\r\n");
    const std::string earlier = sent.substr(0, sent.size() - 1);  // no empty line ended a record
    for (const std::string& came :
         {sent + "\n", sent + "\r\n\r\n", wrapped, trimmed, longName, lastWord,
          trimmed + "-- \nLuka\n", sent + "Luka", wrapped + "Luka 17\nslot",
          earlier + "--\nSent from my phone"}) {
        SCOPED_TRACE(came.substr(came.size() - 20));
        Use("tablet");
        SlotFiles::Delete(SaveService::SlotPath(1));
        ASSERT_EQ(CareerFile::Arrive(came).offers.size(), 1u);
        EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
        EXPECT_EQ(SeasonIn(1), 4);
    }
}

TEST_F(Travel, AStrangeFileTouchesNothing) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Luka", 1, now);
    const std::string good = Pack();
    const auto file = [&](const std::string& name, const std::string& packed) {
        return CareerFile::TextOf({{{name, "", now}, packed}});
    };
    const auto withCups = [](size_t count, size_t blanks = 0) {
        std::string text =
            R"({"version":120,"player":{"positionId":"st"},"career":{"clubId":"club"},)"
            R"("world":{"cups":[)";
        for (size_t i = 0; i < count; ++i)
            text += "{},";
        return Gzip::Pack(text + "{}]}}" + std::string(blanks, ' '));
    };
    GlobalAchievements::Read().entries.resize(6000, {"won"});
    const std::string endlessAlbum = TravelRecords::PackAlbum();
    GlobalAchievements::Forget();
    const struct {
        const char* what;
        std::string text;
        CloudResult result;
    } cases[] = {
        {"empty", "", CloudResult::Failed},
        {"another text", "Dear Luka,\nI write to you", CloudResult::Failed},
        {"cut off", good.substr(0, good.size() / 2), CloudResult::Failed},
        {"no career", file("slot_1", Gzip::Pack("{\"version\":120}")), CloudResult::Failed},
        {"not packed", file("slot_1", "abcdef"), CloudResult::Failed},
        {"a bomb", file("slot_1", withCups(1, 60 << 20)), CloudResult::Failed},
        {"a bomb of records", file("slot_1", withCups(200'000)), CloudResult::Failed},
        {"a career many times",
         CareerFile::TextOf(std::vector<CareerFile::Record>(9, {{"slot_1", "", now}, withCups(1)})),
         CloudResult::Failed},
        {"an album without end", file("album", endlessAlbum), CloudResult::Failed},
        {"of no time", CareerFile::TextOf({{{"slot_1", "", INT64_MAX}, Gzip::Pack("{}")}}),
         CloudResult::Failed},
        {"a path", file("../../slot_1", Gzip::Pack("{}")), CloudResult::Failed},
        {"of a later game",
         file("slot_1", Gzip::Pack(R"({"version":121,"player":{"positionId":"st"},)"
                                   R"("career":{"clubId":"club"}})")),
         CloudResult::NewerVersion},
    };
    for (const auto& [what, text, result] : cases) {
        const CareerFile::Arrival arrival = CareerFile::Arrive(text);
        EXPECT_EQ(arrival.result, result) << what;
        EXPECT_TRUE(arrival.offers.empty()) << what;
        EXPECT_EQ(arrival.hasDamaged, std::string_view(what) == "no career") << what;
    }
    EXPECT_EQ(SeasonIn(1), 1);
    EXPECT_EQ(Files::List(Files::DataFolder(), "save_").size(), 1u);
}

TEST_F(Travel, OfAFileThatWasCutOffComesWhatIsWhole) {
    Play(1, "Luka", 4, Clock::UnixTime());
    Play(2, "Miro", 5, Clock::UnixTime());
    const std::string sent = Pack();
    Use("tablet");
    const size_t second = sent.find("slot_2");
    for (size_t end = sent.size() - 9; end > second + 60; end -= 7) {
        const CareerFile::Arrival arrival = CareerFile::Arrive(sent.substr(0, end));
        ASSERT_EQ(arrival.result, CloudResult::Failed) << end << ": he must know";
        ASSERT_EQ(arrival.offers.size(), 1u);
    }
    EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 4);
}

TEST_F(Travel, WhatWasWonIsMerged) {
    GlobalAchievements::Read().entries = {{"both", "Luka", 500}, {"phone", "Luka", 100}};
    GlobalAchievements::Save();
    HallEntry card;
    card.lastName = "Veresov";
    card.finishedUnixTime = 77;
    HallOfFame::Add(card);
    for (const std::string& path : {GlobalAchievements::Path(), HallOfFame::Path()})
        Files::Write(path, "broken");  // their copies stand in
    GlobalAchievements::Forget();
    HallOfFame::Forget();
    const std::string out = Pack();

    Use("tablet");
    GlobalAchievements::Read().entries = {{"both", "Luka", 300}, {"tablet", "Luka", 0}};
    GlobalAchievements::Save();
    EXPECT_EQ(CareerFile::Arrive(out).result, CloudResult::Ok);
    EXPECT_TRUE(HallOfFame::Read().empty()) << "it may be a friend's";
    CareerFile::TakeAlbum();
    EXPECT_EQ(CareerFile::Arrive(out).result, CloudResult::Nothing);
    EXPECT_FALSE(CareerFile::AlbumWaits()) << "all is here";
    const auto& entries = GlobalAchievements::Read().entries;
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_EQ(entries[0].unlockedUnixTime, 300) << "the earlier day counts";
    ASSERT_EQ(HallOfFame::Read().size(), 1u);
}

TEST_F(Travel, WhatWasWonElsewhereIsNotWrittenOver) {
    const auto inFolder = [] {
        const std::string& album = SharedFolder::files[TravelRecords::AlbumName].bytes;
        return std::pair(TravelRecords::AlbumHoldsAll(album),
                         TravelRecords::AlbumHoldsNew(album) == true);
    };
    for (const char* device : {"phone", "tablet"}) {
        Use(device);
        CloudSync::Attach(std::make_unique<SharedFolder>());
        GlobalAchievements::Read().entries = {{device, "Luka", 500}};
        SharedFolder::isLocked = true;  // where something lies there it can't be read at first
        SharedFolder::meanwhile = [] {
            EXPECT_NE(CloudSync::Get(TravelRecords::AlbumName, "syncedLocal"),
                      TravelRecords::AlbumChangedAt())
                << "the page may go before it has arrived";
        };
        GlobalAchievements::Save();
        for (int tries = 2; tries > 0; --tries)
            CloudSync::UploadAlbum(true);
        SharedFolder::isLocked = false;
        EXPECT_EQ(inFolder(), std::pair(true, false));
    }
    EXPECT_EQ(GlobalAchievements::Read().entries.size(), 2u);
    SharedFolder::files[TravelRecords::AlbumName] = {{TravelRecords::AlbumName, "", 9}, "broken"};
    CloudSync::UploadAlbum(true);
    EXPECT_EQ(inFolder(), std::pair(true, false));
}

// A full phone refuses the merged album and still takes its settings: the next start finds the one
// of before.
TEST_F(Travel, WhatIsWonElsewhereOutlivesAFullPhone) {
    for (const bool hasWonMore : {false, true}) {
        SCOPED_TRACE(hasWonMore);
        SharedFolder::files.clear();
        Use(fmt::format("tablet{}", hasWonMore));
        CloudSync::Attach(std::make_unique<SharedFolder>());
        GlobalAchievements::Read().entries = {{"tablet", "Miro", 500}, {"both", "Luka", 300}};
        GlobalAchievements::Save();
        Use(fmt::format("phone{}", hasWonMore));
        GlobalAchievements::Read().entries = {{hasWonMore ? "phone" : "both", "Luka", 300}};
        GlobalAchievements::Save();
        const std::string path = GlobalAchievements::Path(), before = Files::Read(path).value();

        CloudSync::Attach(std::make_unique<SharedFolder>());
        Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
        Check();
        EXPECT_GT(GlobalAchievements::Read().entries.size(), 1u);
        Files::actStorage = nullptr;

        Files::Write(path, before);
        GlobalAchievements::Forget();
        CloudSync::Attach(std::make_unique<SharedFolder>());
        GlobalAchievements::Read().entries.push_back({"later", "Luka", 700});
        GlobalAchievements::Save();
        CloudSync::UploadAlbum(true);
        EXPECT_EQ(GlobalAchievements::Read().entries.size(), hasWonMore ? 4u : 3u);
        EXPECT_TRUE(
            TravelRecords::AlbumHoldsAll(SharedFolder::files[TravelRecords::AlbumName].bytes));
    }
}

TEST_F(Travel, WhatHeHasForgottenDoesNotComeBack) {
    CloudSync::Attach(std::make_unique<SharedFolder>());
    const auto win = [](const char* what) {
        GlobalAchievements::Read().entries = {{what, "Luka", 500}};
        GlobalAchievements::Save();
        CloudSync::UploadAlbum(true);
    };
    win("before");
    SharedFolder::isAway = true;  // it can't be deleted there just then
    CloudSync::OnProgressReset();
    win("after");
    EXPECT_EQ(GlobalAchievements::Read().entries.size(), 1u);
}

TEST_F(Travel, WhatAFriendHasWonComesOnlyWhenAskedFor) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Miro", 1, now - 1000);
    GlobalAchievements::Read().entries = {{"his", "Miro", 500}};
    GlobalAchievements::Save();
    const std::string file = Pack();
    const auto won = [] { return GlobalAchievements::Read().entries.size(); };

    Use("tablet");
    ASSERT_EQ(CareerFile::Arrive(file).offers.size(), 1u);
    CareerFile::KeepLocal(1);
    EXPECT_EQ(won(), 0u) << "not now";
    EXPECT_TRUE(CareerFile::AlbumWaits());
    CareerFile::Arrive(file);
    EXPECT_EQ(Answer(CareerFile::Take, 1), CloudResult::Ok);
    EXPECT_EQ(won(), 0u) << "he only looks at the career";
    CareerFile::Arrive(file);
    EXPECT_EQ(won(), 0u) << "it lies here now, and the file is his friend's all the same";
    CareerFile::TakeAlbum();
    EXPECT_FALSE(CareerFile::AlbumWaits());
    EXPECT_EQ(won(), 1u);
}

TEST_F(Travel, AFolderKeepsTwoDevicesTheSame) {
    const int64_t now = Clock::UnixTime();
    Play(1, "Luka", 1, now - 1000);
    CloudSync::Attach(std::make_unique<SharedFolder>());
    EXPECT_TRUE(Check().empty()) << "what is only here goes there unasked";
    EXPECT_TRUE(SharedFolder::files.contains("slot_1"));
    EXPECT_FALSE(CloudSync::HasPending());

    Use("tablet");
    CloudSync::Attach(std::make_unique<SharedFolder>());
    ASSERT_EQ(Check().size(), 1u);
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 1);
    EXPECT_TRUE(Check().empty());
    Play(1, "Luka", 4, now + 50, 12);
    EXPECT_TRUE(CloudSync::HasPending());
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);

    Use("phone");
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 2, now + 60);
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Conflict);
    ASSERT_EQ(Check().size(), 1u);
    EXPECT_EQ(Check()[0].action, CloudAction::Conflict);
    EXPECT_EQ(Check()[0].career.saveNumber, 12)
        << "it tells the older one, whenever it was put there";
    CloudSync::IsSlotOpen = [](int) { return true; };
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::SlotOpen);
    CloudSync::IsSlotOpen = [](int) { return false; };
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    EXPECT_EQ(Answer(CloudSync::KeepLocal, 1), CloudResult::NoRoom);
    Files::actStorage = nullptr;
    for (bool* trouble : {&SharedFolder::isAway, &SharedFolder::isLocked}) {
        *trouble = true;
        EXPECT_EQ(Answer(CloudSync::KeepLocal, 1), CloudResult::Failed);
    }
    EXPECT_EQ(Check().size(), 1u) << "without a copy here nothing is written over there";
    EXPECT_EQ(Answer(CloudSync::KeepLocal, 1), CloudResult::Ok);
    EXPECT_TRUE(Check().empty()) << "he has decided";
    EXPECT_EQ(SeasonIn(1), 2);
    ASSERT_TRUE(TravelRecords::HasCopies(1));
    EXPECT_EQ(TravelRecords::CopiesIn(1)[0].career.season, 4) << "and can think better of it";
}

// A hidden page has no frames, and one that is closed is told so twice.
TEST_F(Travel, WhatIsSavedAsHeLeavesGoesToTheFolder) {
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 1, Clock::UnixTime() - 500, 10);
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    SaveService saves;
    saves.OpenSlot(1).career.season = 2;
    Files::actStorage = [](const std::string&) { return Files::Storage::Waiting; };
    SharedFolder::meanwhile = [] { Files::actStorage = nullptr; };  // it has the save by then
    saves.SaveAtOnce();
    CloudSync::FlushPending();
    saves.SaveAtOnce();
    EXPECT_FALSE(CloudSync::HasPending()) << "he has not played since";
    CloudSync::KnowAsSame("slot_1", 10, 1);
    EXPECT_TRUE(Check().empty()) << "the page went before it heard that the save had arrived";

    Use("tablet");
    CloudSync::Attach(std::make_unique<SharedFolder>());
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 2);
}

// On a full phone he saves to the cloud and closes the game: the phone has only the save before.
TEST_F(Travel, WhatOnlyTheFolderHasIsNotWrittenOver) {
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 9, Clock::UnixTime(), 90);
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    Play(1, "Luka", 9, Clock::UnixTime() + 5, 91);
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok) << "he plays on";
    EXPECT_TRUE(CloudSync::HoldsSlot(1)) << "whoever deletes it here reads that it goes from there";
    Files::actStorage = nullptr;
    CloudSync::Attach(std::make_unique<SharedFolder>());  // the next start
    Play(1, "Luka", 1, Clock::UnixTime() - 500, 10);
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Conflict);
    ASSERT_EQ(Check().size(), 1u);
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 9);
}

// The save breaks, and he plays on from an old copy of it.
TEST_F(Travel, AnOldCopyGoesOverNothingInTheFolder) {
    const std::string path = SaveService::SlotPath(1);
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 9, Clock::UnixTime(), 90);
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    Play(1, "Luka", 7, Clock::UnixTime() - 500, 70);
    Files::Move(path, path + SlotFiles::Backup);
    Files::Write(path, "broken");
    ASSERT_EQ(Check().size(), 1u) << "it can come from there";

    SaveService saves;
    EXPECT_EQ(saves.OpenSlot(1).career.season, 7) << "not now";
    saves.Save();
    saves.CloseSlot();
    EXPECT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Conflict);
    ASSERT_EQ(Check().size(), 1u);
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 9);
}

TEST_F(Travel, TwoEqualCopiesAreNoQuestion) {
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 1, Clock::UnixTime(), 10);
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    Use("tablet");
    CloudSync::Attach(std::make_unique<SharedFolder>());
    ASSERT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok) << "the same once more";
    Use("phone");
    CloudSync::Attach(std::make_unique<SharedFolder>());
    EXPECT_TRUE(Check().empty());
}

// The menu looks before the storage has refused what the folder has.
TEST_F(Travel, WhatIsEqualOnlyUntilThePageGoesIsNotWrittenOver) {
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Play(1, "Luka", 2, Clock::UnixTime(), 11);
    ASSERT_EQ(Answer(CloudSync::UploadNow, 1), CloudResult::Ok);
    CloudSync::KnowAsSame("slot_1", 10, 0);
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    EXPECT_TRUE(Check().empty());
    Files::actStorage = nullptr;
    CloudSync::Attach(std::make_unique<SharedFolder>());  // the next start
    Play(1, "Luka", 1, Clock::UnixTime() - 500, 10);
    EXPECT_EQ(Check().size(), 1u);
    EXPECT_EQ(Answer(CloudSync::Download, 1), CloudResult::Ok);
    EXPECT_EQ(SeasonIn(1), 2);
}

TEST_F(Travel, ADeletedCareerLeavesTheFolderOnlyIfItWasItsOwn) {
    SharedFolder::files["slot_1"] = {{"slot_1", "of another device", 500}, "?"};
    CloudSync::OnSlotDeleted(1);  // an old career went before there was a folder
    CloudSync::Attach(std::make_unique<SharedFolder>());
    EXPECT_EQ(Check().size(), 1u);
    EXPECT_TRUE(SharedFolder::files.contains("slot_1"));

    Play(2, "Luka", 1, Clock::UnixTime());
    EXPECT_EQ(Answer(CloudSync::UploadNow, 2), CloudResult::Ok);
    CloudSync::Attach(nullptr);
    SlotFiles::Delete(SaveService::SlotPath(2));
    CloudSync::OnSlotDeleted(2);
    CloudSync::Attach(std::make_unique<SharedFolder>());
    Check();
    EXPECT_FALSE(SharedFolder::files.contains("slot_2"));

    Play(3, "Miro", 1, Clock::UnixTime());
    SharedFolder::meanwhile = [] {
        SlotFiles::Delete(SaveService::SlotPath(3));
        CloudSync::OnSlotDeleted(3);
    };
    Answer(CloudSync::UploadNow, 3);
    EXPECT_FALSE(SharedFolder::files.contains("slot_3")) << "deleted while it was on its way";
}

// He deletes what is old or broken here, and the folder has the rest of the career.
TEST_F(Travel, WhatOnlyTheFolderHasStaysThere) {
    SaveService saves;
    for (const bool isBroken : {true, false}) {
        for (const bool isOpen : {true, false}) {
            SCOPED_TRACE(fmt::format("{} {}", isBroken, isOpen));
            CloudSync::Attach(std::make_unique<SharedFolder>());
            Play(1, "Luka", 1, Clock::UnixTime());
            ASSERT_EQ(Answer(CloudSync::KeepLocal, 1), CloudResult::Ok);
            if (isBroken)
                Files::Write(SaveService::SlotPath(1), "broken");
            else
                SharedFolder::files["slot_1"].entry.modifiedUnixTime = ++SharedFolder::time;
            if (!isOpen) CloudSync::Attach(nullptr);
            EXPECT_EQ(saves.DeleteSlot(1), 0);
            CloudSync::Attach(std::make_unique<SharedFolder>());
            EXPECT_EQ(Check().size(), 1u);
            EXPECT_TRUE(SharedFolder::files.contains("slot_1"));
        }
    }
}
