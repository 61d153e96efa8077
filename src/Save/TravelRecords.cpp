#include "Save/TravelRecords.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <set>
#include <utility>
#include <vector>

#include "Honours/GlobalAchievements.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Records/Hall.h"
#include "Save/AlbumFile.h"
#include "Save/CloudSync.h"
#include "Save/HallOfFame.h"
#include "Save/HeroDraft.h"
#include "Save/SaveMigrator.h"
#include "Save/SaveService.h"

namespace TravelRecords {

constexpr size_t kMostText = 16 << 20;  // three times a long career
constexpr const char* kKept = ".before-cloud-";
constexpr const char* kKnown = ".copies.bak";  // what was read of them; nobody misses it
constexpr const char* kTemporary = ".cloud.tmp";

std::string SlotName(int slot) {
    return fmt::format("slot_{}", slot);
}

// ---- Careers ----

struct VersionOnly {
    int version = 0;
    RECORD(VersionOnly, version)
};

// Each record takes up to a kilobyte, however short its text is: a small file could fill the phone.
static bool HasMoreRecords(std::string_view text, int64_t than) {
    return std::count(text.begin(), text.end(), '{') > than;
}

static ArrivedCareer CareerIn(std::optional<std::string> text) {
    constexpr int64_t kMostRecords = 150'000;  // three times a long career
    ArrivedCareer career;
    if (!text || HasMoreRecords(*text, kMostRecords)) return career;
    VersionOnly head;
    career.ofNewerGame = ReadJson(*text, head) && head.version > SaveData::CurrentVersion;
    std::string failure;
    career.data = SaveMigrator::Migrate(*text, failure);
    if (career.data && !SaveService::WorthSaving(*career.data)) career.data.reset();
    career.text = std::move(*text);
    return career;
}

ArrivedCareer ReadCareer(std::string_view packed) {
    return CareerIn(Gzip::Unpack(packed, kMostText));
}

static std::string UidOf(const SaveData& data) {
    return GlobalAchievements::UidOf(data.player, &data.career);
}

static std::vector<std::string> CopiesOf(const std::string& path) {
    std::vector<std::string> copies = Files::List(Files::DataFolder(), Files::NameOf(path) + kKept);
    for (std::string& name : copies)
        name = Files::DataFolder() + "/" + name;
    return copies;
}

// Their names tell their order, whatever the clock said when the last one was made.
static std::string NextCopy(const std::string& path) {
    const std::vector<std::string> copies = CopiesOf(path);
    int64_t number = Clock::UnixTime();
    if (!copies.empty()) {
        const size_t begin = path.size() + std::string_view(kKept).size();
        number =
            std::max<int64_t>(number, std::strtoll(copies.back().c_str() + begin, nullptr, 10) + 1);
    }
    return fmt::format("{}{}{}.bak", path, kKept, number);
}

// Careers of older games have no number: their seasons tell.
static bool IsBehind(const SlotSummary& one, const SlotSummary& other) {
    return one.saveNumber <= other.saveNumber && one.season <= other.season;
}

static bool IsEarlier(const KeptCopy& one, const KeptCopy& other) {
    return one.careerUid == other.careerUid && IsBehind(one.career, other.career);
}

static KeptCopy Of(const SaveData& data, const std::string& path) {
    return {path, UidOf(data), SlotSummary::Of(data, 0), data.lastSaveUnixTime,
            SlotFiles::FileStamp(path)};
}
// The save or what stands in for it; nobody's where there is neither.
static KeptCopy LiesIn(int slot) {
    const SlotFiles::Opened here = SlotFiles::Open(SaveService::SlotPath(slot));
    return here.data ? Of(*here.data, here.from) : KeptCopy();
}

// Earlier versions of a career go first: others may be all that is left of theirs.
static void DropOldCopies(int slot) {
    constexpr size_t kCopiesKept = 3, kCareersKept = 10;
    std::vector<KeptCopy> copies = CopiesIn(slot);
    if (copies.size() <= kCopiesKept) return;
    std::reverse(copies.begin(), copies.end());
    const KeptCopy here = LiesIn(slot);
    const auto hasLater = [&](const KeptCopy& copy) {
        if (IsEarlier(copy, here)) return true;
        return std::any_of(copies.begin(), copies.end(), [&](const KeptCopy& other) {
            return &other != &copy && IsEarlier(copy, other);
        });
    };
    // Taken a second time, a version gave way to itself.
    const auto liesHere = [&](const KeptCopy& copy) {
        return copy.careerUid == here.careerUid && copy.savedAt == here.savedAt &&
               SameRecord(copy.career, here.career);
    };
    while (copies.size() > kCopiesKept) {
        // Of the newest he has just read that it is kept.
        const auto newest = copies.end() - 1;
        auto gone = std::find_if(copies.begin(), copies.end(), liesHere);
        if (gone == copies.end()) {
            gone = std::find_if(copies.begin(), newest, hasLater);
            if (gone == newest && copies.size() <= kCareersKept) return;
            if (gone == newest) gone = copies.begin();
        }
        Files::Delete(gone->path);
        copies.erase(gone);
    }
}

// Of a career whose save is broken, the copy that stands in for it is what can be brought back.
// Without one the save itself is kept: it may only be out of reach until the next start.
static bool SetAside(const std::string& path, const std::string& kept) {
    const SlotFiles::Opened lies = SlotFiles::Open(path);
    if (lies.damaged && !lies.data) return Files::Move(path, kept);
    if (lies.damaged && !Files::Move(path, path + SlotFiles::Damaged)) return false;
    if (!lies.data) return true;
    return lies.from == path ? Files::Copy(path, kept) : Files::Move(lies.from, kept);
}

// A career has taken the slot, and that of before is `kept` beside it. Until both are safe, one of
// them would go with the page.
static void Settle(int slot, const std::string& from, const std::string& kept, const Answer& done) {
    const std::string path = SaveService::SlotPath(slot);
    Files::WhenStored(kept, [=](bool stored) {
        if (!stored) {
            Files::Move(path, from);
            Files::Move(kept, path);
            return done(CloudResult::NoRoom);
        }
        // They belong to the career that lay here, and would stand in for this one.
        SlotFiles::DeleteCompanions(path);
        DropOldCopies(slot);
        done(CloudResult::Ok);
    });
}

// The career at `from` takes the slot. Only names change, so there is always room for it.
static void Exchange(int slot, const std::string& from, int64_t savedAt, const Answer& done) {
    if (CloudSync::IsSlotOpen(slot)) return done(CloudResult::SlotOpen);
    const std::string path = SaveService::SlotPath(slot), kept = NextCopy(path);
    CloudSync::DropUnsaved(slot);
    SlotSummary::Delete(path);
    if (!SetAside(path, kept) || !Files::Move(from, path)) {
        if (Files::Exists(kept)) Files::Move(kept, path);
        return done(CloudResult::Failed);
    }
    // The other device's clock may be ahead: what is played here from now on is newer all the same.
    if (savedAt > 0) Files::SetWrittenAt(path, std::min(savedAt, Clock::UnixTime()));
    Files::WhenStored(path, [=](bool stored) {
        if (!stored) {
            Files::Copy(path, from);
            Files::Exists(kept) ? Files::Copy(kept, path) : Files::Delete(path);
            return done(CloudResult::Failed);
        }
        Settle(slot, from, kept, done);
    });
}

// What gives way has to be safe itself: it may have waited for room.
static void TakeSlot(int slot, const std::string& from, int64_t savedAt, const Answer& done) {
    Files::WhenStored(SaveService::SlotPath(slot), [=](bool stored) {
        if (!stored) return done(CloudResult::NoRoom);
        // Whoever was signed there is safe now, and would begin anew over what comes.
        if (!CloudSync::IsSlotOpen(slot)) HeroDraft::Forget(slot);
        Exchange(slot, from, savedAt, done);
    });
}

void PutInSlot(int slot, const ArrivedCareer& career, const Answer& done) {
    if (career.ofNewerGame) return done(CloudResult::NewerVersion);
    if (!career.data) return done(CloudResult::Failed);
    const std::string arrived = SaveService::SlotPath(slot) + kTemporary;
    const auto end = [=](CloudResult result) {
        if (Files::Exists(arrived)) Files::Delete(arrived);
        done(result);
    };
    if (!Files::Write(arrived, career.text)) return end(CloudResult::NoRoom);
    Files::WhenStored(arrived, [=, savedAt = career.data->lastSaveUnixTime](bool stored) {
        stored ? TakeSlot(slot, arrived, savedAt, end) : end(CloudResult::NoRoom);
    });
}

void DeleteCopies(int slot) {
    const std::string path = SaveService::SlotPath(slot);
    std::vector<std::string> files = CopiesOf(path);
    for (const char* other : {kKnown, kTemporary})
        if (Files::Exists(path + other)) files.push_back(path + other);
    for (const std::string& file : files)
        if (!Files::Delete(file)) Log::Warning("[CloudSync] копии облака не стёрты: " + file);
}

void DropArrivals() {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        const std::string path = SaveService::SlotPath(slot) + kTemporary;
        if (Files::Exists(path)) Files::Delete(path);
    }
}

void KeepCopy(int slot, const ArrivedCareer& career, const std::function<void(bool kept)>& done) {
    const std::string path = SaveService::SlotPath(slot), kept = NextCopy(path);
    if (!Files::Write(kept, career.text)) return done(false);
    Files::WhenStored(kept, [=](bool stored) {
        if (stored)
            DropOldCopies(slot);
        else
            Files::Delete(kept);
        done(stored);
    });
}

bool HasCopies(int slot) {
    return !CopiesOf(SaveService::SlotPath(slot)).empty();
}

struct KnownCareers {
    std::vector<KeptCopy> careers;
    RECORD(KnownCareers, careers)
};

// Those that can be played. Each is read once: ten whole ones take a slow phone seconds.
static std::vector<KeptCopy> ReadOnce(int slot, const std::vector<std::string>& paths) {
    const std::string index = SaveService::SlotPath(slot) + kKnown;
    KnownCareers known;
    if (const std::optional<std::string> text = Files::Read(index)) ReadJson(*text, known);
    std::erase_if(known.careers, [](const KeptCopy& one) {
        return one.stamp != SlotFiles::FileStamp(one.path);  // something else lies there now
    });
    std::vector<KeptCopy> careers;
    const size_t before = known.careers.size();
    for (const std::string& path : paths) {
        const auto found = std::find_if(known.careers.begin(), known.careers.end(),
                                        [&](const KeptCopy& one) { return one.path == path; });
        if (found != known.careers.end()) {
            careers.push_back(*found);
            continue;
        }
        std::string failure;
        const std::unique_ptr<SaveData> data = SlotFiles::Read(path, failure);
        if (!data || !SaveService::WorthSaving(*data)) continue;
        careers.push_back(Of(*data, path));
        known.careers.push_back(careers.back());
    }
    if (known.careers.size() > before) Files::Write(index, WriteJson(known));
    return careers;
}

std::vector<KeptCopy> CopiesIn(int slot) {
    std::vector<KeptCopy> copies = ReadOnce(slot, CopiesOf(SaveService::SlotPath(slot)));
    std::reverse(copies.begin(), copies.end());
    return copies;
}

bool HasUnreadable(int slot) {
    return CopiesIn(slot).size() < CopiesOf(SaveService::SlotPath(slot)).size();
}

std::vector<KeptCopy> OthersIn(int slot) {
    std::vector<KeptCopy> copies = CopiesIn(slot);
    if (copies.empty()) return copies;  // reading the save would take its time for nothing
    std::sort(copies.begin(), copies.end(), [](const KeptCopy& one, const KeptCopy& other) {
        return std::pair(one.career.saveNumber, one.career.season) >
               std::pair(other.career.saveNumber, other.career.season);
    });
    std::set<std::string> known;
    std::erase_if(copies,
                  [&](const KeptCopy& copy) { return !known.insert(copy.careerUid).second; });
    for (int one = 1; one <= SaveService::SlotCount && !copies.empty(); ++one) {
        const std::vector<KeptCopy> whole = ReadOnce(slot, {SaveService::SlotPath(one)});
        const KeptCopy there = whole.empty() ? LiesIn(one) : whole.front();
        std::erase_if(copies, [&](const KeptCopy& copy) { return IsEarlier(copy, there); });
    }
    return copies;
}

void BringBack(int slot, const std::string& path, const Answer& done) {
    const ArrivedCareer career = CareerIn(Files::Read(path));
    if (career.ofNewerGame) return done(CloudResult::NewerVersion);
    if (!career.data) return done(CloudResult::Failed);
    TakeSlot(slot, path, career.data->lastSaveUnixTime, [=](CloudResult result) {
        if (result == CloudResult::Ok) CloudSync::OnSlotSaved(slot);
        done(result);
    });
}

// ---- Album and hall ----

namespace {

struct AlbumPackage {
    std::string achievements, hall;  // the whole text of each file
    RECORD(AlbumPackage, achievements, hall)
};

struct Books {
    GlobalAchievementBook album;
    HallBook hall;
};

// A longer one would be compared for minutes, and stay here for good.
std::optional<Books> ReadAlbum(std::string_view packed) {
    constexpr size_t kMostBytes = 1 << 20;
    constexpr int64_t kMostWon = 5000;
    const std::optional<std::string> text = Gzip::Unpack(packed, kMostBytes);
    AlbumPackage package;
    if (!text || HasMoreRecords(*text, kMostWon) || !ReadJson(*text, package)) return std::nullopt;
    Books books;  // what can't be read counts as empty
    ReadJson(package.achievements, books.album);
    ReadJson(package.hall, books.hall);
    return books;
}

Books BooksHere() {
    return {GlobalAchievements::Read(), {HallOfFame::Read()}};
}

bool HoldsAll(Books books, const Books& others) {
    return !GlobalAchievements::MergeBook(books.album, others.album) &&
           HallOfFame::HoldsAll(books.hall, others.hall);
}

}  // namespace

// Not the file, which may be broken while its copy stands in.
template <class Book>
static std::string TextOf(const Book& book) {
    std::string text = WriteJson(book);
    return text == WriteJson(Book()) ? std::string() : text;
}

std::string PackAlbum() {
    const AlbumPackage package{TextOf(GlobalAchievements::Read()),
                               TextOf(HallBook{HallOfFame::Read()})};
    if (package.achievements.empty() && package.hall.empty()) return {};
    return Gzip::Pack(WriteJson(package));
}

int64_t AlbumChangedAt() {
    return std::max(Files::WrittenAt(GlobalAchievements::Path()),
                    Files::WrittenAt(HallOfFame::Path()));
}

void WhenAlbumStored(const std::function<void(bool stored)>& done) {
    Files::WhenStored(GlobalAchievements::Path(), [done](bool isAlbum) {
        Files::WhenStored(HallOfFame::Path(),
                          [done, isAlbum](bool isHall) { done(isAlbum && isHall); });
    });
}

bool MergeAlbum(std::string_view packed) {
    const std::optional<Books> there = ReadAlbum(packed);
    if (!there) return false;
    GlobalAchievements::MergeBook(GlobalAchievements::Read(), there->album);
    GlobalAchievements::Save();
    HallOfFame::TakeIn(there->hall);
    return true;
}

bool AlbumHoldsAll(std::string_view packed) {
    const std::optional<Books> there = ReadAlbum(packed);
    return there && HoldsAll(*there, BooksHere());
}

std::optional<bool> AlbumHoldsNew(std::string_view packed) {
    const std::optional<Books> there = ReadAlbum(packed);
    return there ? std::optional(!HoldsAll(BooksHere(), *there)) : std::nullopt;
}

}  // namespace TravelRecords
