// Careers are begun, played, deleted, packed into files, taken from them and from the folder, and
// brought back, in any order, while the phone fills up and the page goes. What the player was told
// is there stays. The storage below is tried in the same way (tests/browser/StorageLivesTest.mjs).
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "Platform/Files.h"
#include "Platform/Preferences.h"
#include "Platform/Random.h"
#include "Save/AlbumFile.h"
#include "Save/CareerFile.h"
#include "Save/HallOfFame.h"
#include "Save/SaveService.h"
#include "Save/SharedFolder.h"

namespace {

// The game's files are in memory; what it has not taken goes with the page. A full one takes only
// small files and new names.
class PhoneStorage {
public:
    PhoneStorage() {
        Files::allowChange = [this](const std::string&) { return changed = true; };
        Files::actStorage = [this](const std::string& path) {
            Take();
            const auto found = kept.find(path);
            const bool same = found == kept.end() ? !Files::Exists(path)
                                                  : Files::Read(path) == found->second.text;
            return same ? Files::Storage::Stored : Files::Storage::Refused;
        };
    }
    ~PhoneStorage() {
        Files::allowChange = nullptr;
        Files::actStorage = nullptr;
    }

    void FillUp(bool isFull) {
        full = isFull;
        changed = true;
    }
    bool Has(const std::string& path) const { return kept.contains(path); }
    void Break(const std::string& path) {
        if (Has(path)) kept[path].text = "?";
    }
    void PageGoes() {
        std::filesystem::remove_all(Files::DataFolder());
        std::filesystem::create_directories(Files::DataFolder());
        for (const auto& [path, file] : kept) {
            Files::Write(path, file.text);
            Files::SetWrittenAt(path, file.time);
        }
    }

private:
    struct File {
        std::string text;
        int64_t time = 0;
    };

    void Take() {
        constexpr size_t kSmall = 3000;
        if (!std::exchange(changed, false)) return;
        std::set<std::string> known;
        for (const auto& [path, file] : kept)
            known.insert(file.text);
        const std::map<std::string, File> before = std::move(kept);
        kept.clear();
        for (const std::string& name : Files::List(Files::DataFolder(), "")) {
            const std::string path = Files::DataFolder() + "/" + name;
            File file{Files::Read(path).value(), Files::WrittenAt(path)};
            const auto old = before.find(path);
            if (!full || file.text.size() < kSmall || known.contains(file.text))
                kept[path] = std::move(file);
            else if (old != before.end())
                kept[path] = old->second;
        }
    }

    std::map<std::string, File> kept;
    bool full = false, changed = true;
};

class Story {
public:
    explicit Story(int seed) : random(seed) {
        SharedFolder::files.clear();
        Open();
    }
    ~Story() {
        CloudSync::Attach(nullptr);
        CloudSync::DropUnsaved = [](int) {};
    }

    void Go(int deeds) {
        for (int deed = 0; deed < deeds && !testing::Test::HasFailure(); ++deed) {
            Do(1 + random.Next(SaveService::SlotCount));
            Note();
        }
        if (!testing::Test::HasFailure()) return;
        for (const std::string& line : told)
            fmt::print("  {}\n", line);
    }

private:
    using Names = std::vector<std::string>;  // "Luka7 in season 12"; no season is told twice
    using Deed = std::function<void(const CloudSync::Answer&)>;

    void Open() {
        Preferences::Reload();
        GlobalAchievements::Forget();
        HallOfFame::Forget();
        CloudSync::Attach(std::make_unique<SharedFolder>());
        saves = std::make_unique<SaveService>();
        saves->DeferClock = [this] { return seconds; };
        CloudSync::DropUnsaved = [this](int slot) { saves->Drop(slot); };
    }

    // ---- What there is ----

    static std::string NameOf(const std::string& name, int season) {
        return name.empty() ? name : fmt::format("{} in season {}", name, season);
    }
    static std::string NameIn(int slot) {
        const SlotFiles::Opened opened = SlotFiles::Open(SaveService::SlotPath(slot));
        return opened.data ? NameOf(opened.data->player.firstName, opened.data->career.season) : "";
    }
    static Names CopiesIn(int slot) {
        Names names;
        for (const TravelRecords::KeptCopy& copy : TravelRecords::CopiesIn(slot))
            names.push_back(NameOf(copy.career.playerName, copy.career.season));
        return names;
    }
    static bool Has(const Names& names, const std::string& name) {
        return std::find(names.begin(), names.end(), name) != names.end();
    }
    // Nothing changes but by his deeds. Until the storage has it, the next start may find what was
    // there before.
    void Note() {
        for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
            EXPECT_EQ(NameIn(slot), there[slot]) << slot;
            if (Files::StateOf(SaveService::SlotPath(slot)) == Files::Storage::Stored)
                expected[slot].clear();
            expected[slot].push_back(NameIn(slot));
        }
    }

    // ---- What he does ----

    void Do(int slot) {
        switch (random.Next(13)) {
            case 0:
                return Begin(slot);
            case 1:
                return Delete(slot);
            case 2:
                return Pack();
            case 3:
                return TakeFromFile();
            case 4:
            case 5:
                return BringBack(slot);
            case 6:
            case 7:
                return AskFolder();
            case 8:
                return FillUp(random.Happens(0.5));
            case 9:
                return StartAgain();
            default:
                return Play(slot);
        }
    }

    void Begin(int slot) {
        SaveData& data = saves->OpenAnew(slot);
        data.player.firstName = fmt::format("Luka{}", ++seasons);
        data.player.positionId = "st";
        data.player.chronicle.resize(30);
        data.career.clubId = "club";
        data.career.careerUid = data.player.firstName;
        expected[slot].push_back("");  // with the first save the old one goes
        PlayOn(slot, data);
    }
    void Play(int slot) {
        if (!NameIn(slot).empty()) PlayOn(slot, saves->OpenSlot(slot));
    }
    void PlayOn(int slot, SaveData& data) {
        for (int saved = random.Next(3); saved >= 0; --saved) {
            data.career.season = ++seasons;
            saves->Save();
            if (random.Happens(0.5)) saves->PumpDeferred();
        }
        random.Happens(0.5) ? saves->FinishWriting() : saves->SaveAtOnce();
        saves->PumpDeferred();
        const bool isSaved = saves->ProgressNow() == SaveService::Progress::Saved;
        const std::string name = NameOf(data.player.firstName, data.career.season);
        told.push_back(fmt::format("{}: plays {}{}", slot, name, isSaved ? "" : ", unsaved"));
        EXPECT_TRUE(!isSaved || NameIn(slot) == name);
        saves->CloseSlot();
        there[slot] = name;
    }
    void Delete(int slot) {
        told.push_back(fmt::format("{}: deletes it", slot));
        saves->DeleteSlot(slot);
        there[slot].clear();
        EXPECT_FALSE(saves->Describe(slot, {}).used);
    }
    void Pack() {
        CareerFile::Pack([&](const std::string& text) { files.push_back(text); });
        CareerFile::WentOut();
    }
    void TakeFromFile() {
        if (files.empty()) return;
        for (const CloudOffer& offer : CareerFile::Arrive(random.OneOf(files)).offers)
            Exchange(offer.slot, "takes from a file",
                     [&](const auto& done) { CareerFile::Take(offer.slot, done); });
    }
    void BringBack(int slot) {
        const auto copies = TravelRecords::CopiesIn(slot);
        if (copies.empty()) return;
        const std::string path = random.OneOf(copies).path;
        Exchange(slot, "brings back",
                 [&](const auto& done) { TravelRecords::BringBack(slot, path, done); });
    }
    void AskFolder() {
        std::vector<CloudOffer> offers;
        const auto take = [&](const std::optional<std::vector<CloudOffer>>& given) {
            offers = given.value();
        };
        random.Happens(0.5) ? CloudSync::CheckAtMenu(take) : CloudSync::ListSlots(take);
        for (const CloudOffer& offer : offers) {
            if (random.Happens(0.5))
                Exchange(offer.slot, "takes from the folder",
                         [&](const auto& done) { CloudSync::Download(offer.slot, done); });
            else if (offer.action == CloudAction::Conflict)
                CloudSync::KeepLocal(offer.slot, [](CloudResult) {});
        }
    }

    // Another version takes the slot, and what was there is kept; or nothing has changed.
    void Exchange(int slot, const std::string& how, const Deed& deed) {
        const std::string before = NameIn(slot);
        const Names copies = CopiesIn(slot);
        CloudResult result = CloudResult::Busy;
        deed([&](CloudResult given) { result = given; });
        const std::string after = NameIn(slot);
        const Names left = CopiesIn(slot);
        const bool isDone = result == CloudResult::Ok;
        told.push_back(fmt::format("{}: {} {}{}", slot, how, after, isDone ? "" : ", in vain"));
        if (!isDone) {
            EXPECT_EQ(before, after);
            EXPECT_EQ(copies, left);
            return;
        }
        there[slot] = after;
        EXPECT_TRUE(before.empty() || before == after || Has(left, before)) << before;
        for (size_t i = 0; i < std::min<size_t>(copies.size(), 2); ++i)
            EXPECT_TRUE(copies[i] == after || Has(left, copies[i])) << copies[i];
    }

    // ---- What happens to him ----

    void FillUp(bool isFull) {
        told.push_back(isFull ? "the phone is full" : "there is room");
        storage.FillUp(isFull);
        if (random.Happens(0.5)) return;  // he goes on at once
        seconds += 20;
        for (int frame = 0; frame < 20; ++frame)
            saves->PumpDeferred();
    }
    void StartAgain() {
        const int broken = random.Happens(0.3) ? 1 + random.Next(SaveService::SlotCount) : 0;
        const std::string path = SaveService::SlotPath(broken);
        told.push_back(broken ? fmt::format("-- a new start, and {} is broken", broken)
                              : "-- a new start");
        saves.reset();
        if (broken) storage.Break(path);
        storage.PageGoes();
        Open();
        for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
            const std::string found = there[slot] = NameIn(slot);
            const SaveService::SlotInfo info = saves->Describe(slot, {});
            if (slot == broken) {
                EXPECT_TRUE(!found.empty() || !storage.Has(path + SlotFiles::Backup));
                continue;
            }
            EXPECT_TRUE(Has(expected[slot], found)) << slot << " has " << found;
            EXPECT_EQ(NameOf(info.playerName, info.season), found);
        }
    }

    Random random;
    PhoneStorage storage;
    std::unique_ptr<SaveService> saves;
    double seconds = 100;
    int seasons = 0;
    std::vector<std::string> files;
    Names told, expected[SaveService::SlotCount + 1] = {{}, {""}, {""}, {""}};
    std::string there[SaveService::SlotCount + 1];
};

}  // namespace

// STORIES=3000 looks longer.
TEST(AnyOrder, NoCareerIsLost) {
    const std::string before = Files::DataFolder();
    const char* stories = std::getenv("STORIES");
    for (int seed = 1; seed <= (stories ? std::atoi(stories) : 25) && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        const auto folder =
            std::filesystem::temp_directory_path() / fmt::format("order-{}", getpid());
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        Files::UseDataFolder(folder.string());
        Story(seed).Go(40);
        std::filesystem::remove_all(folder);
    }
    Files::UseDataFolder(before);
}
