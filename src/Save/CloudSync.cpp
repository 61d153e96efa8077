#include "Save/CloudSync.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <set>

#include "Core/L.h"
#include "Core/Telemetry.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Save/SaveService.h"

namespace CloudSync {

using namespace TravelRecords;
using Entries = ICloudSaveBackend::Entries;
using Bytes = ICloudSaveBackend::Bytes;

constexpr int64_t kUploadEverySeconds = 300;

static std::string DefaultDescription(const SlotSummary& career) {
    return L::F("{0} · сезон {1}", career.playerName, career.season);
}

Signal SignInChanged;
std::function<std::string(const SlotSummary&)> Describe = DefaultDescription;
std::function<bool(int slot)> IsSlotOpen = [](int) { return false; };
std::function<void(int slot)> DropUnsaved = [](int) {};

static std::unique_ptr<ICloudSaveBackend> backend;  // null for none
static std::set<std::string> inFlight;              // records that are on their way there

// Which version of a record here and which there are the same.
struct Same {
    int64_t here = 0, there = 0;
};
// Of those that the storage here has refused: they go with the page, and what lies there is newer
// then.
static std::map<std::string, Same> unkept;

void Attach(std::unique_ptr<ICloudSaveBackend> given) {
    backend = std::move(given);
    inFlight.clear();
    unkept.clear();
}
ICloudSaveBackend& Backend() {
    static NullCloudBackend none;
    return backend ? *backend : none;
}
bool Available() {
    return backend != nullptr;
}

void SignIn(bool interactive, const std::function<void(bool)>& done) {
    Backend().SignIn(interactive, [done](bool signedIn) {
        Telemetry::SetUserProperty("cloud_signed_in", signedIn ? "yes" : "no");
        if (done) done(signedIn);
        if (signedIn) SignInChanged.Raise();
    });
}

// ---- What is known of a record ----

static std::string KeyOf(std::string_view name, std::string_view field) {
    return fmt::format("Corvane.Cloud.{}.{}", name, field);
}
int64_t Get(std::string_view name, std::string_view field) {
    return std::strtoll(Preferences::GetText(KeyOf(name, field)).c_str(), nullptr, 10);
}
void Set(std::string_view name, std::string_view field, int64_t value) {
    if (Get(name, field) != value) Preferences::SetText(KeyOf(name, field), std::to_string(value));
}
void KnowAsSame(const std::string& name, int64_t here, int64_t there) {
    Set(name, "syncedLocal", here);
    Set(name, "syncedCloud", there);
    unkept.erase(name);
}
static Same SameOf(const std::string& name) {
    const auto found = unkept.find(name);
    if (found != unkept.end()) return found->second;
    return {Get(name, "syncedLocal"), Get(name, "syncedCloud")};
}

// The next start knows it only if it finds here what is the same there.
static void KnowOnceStored(const std::string& name, int slot, const Same& same,
                           const std::function<void()>& then) {
    const auto know = [=](bool stored) {
        KnowAsSame(name, stored ? same.here : 0, stored ? same.there : 0);
        if (!stored) unkept[name] = same;
        then();
    };
    slot > 0 ? Files::WhenStored(SaveService::SlotPath(slot), know) : WhenAlbumStored(know);
}

// A time that lies ahead of now is of a clock that was wrong.
static bool IsResting(std::string_view name) {
    const int64_t age = Clock::UnixTime() - Get(name, "lastUpload");
    return age >= 0 && age < kUploadEverySeconds;
}

static const CloudEntry* Find(const Entries& entries, std::string_view name) {
    if (entries)
        for (const CloudEntry& entry : *entries)
            if (entry.name == name) return &entry;
    return nullptr;
}

// What was deleted here is noted by its version until it is gone there, too: another device may
// have put a later one in its place.
constexpr int64_t kAnyVersion = 1;  // so earlier games noted it
static bool IsDeleted(const CloudEntry& entry) {
    const int64_t version = Get(entry.name, "deleted");
    return version == kAnyVersion || (version != 0 && version == entry.modifiedUnixTime);
}

static void DeleteThere(const std::string& name, int64_t version) {
    Set(name, "deleted", version);
    if (!Backend().IsSignedIn()) return;
    Backend().List([name](const Entries& entries) {
        const CloudEntry* there = Find(entries, name);
        if (there && IsDeleted(*there)) Backend().Delete(name, [](bool) {});
    });
}

static void Forget(const std::string& name) {
    // What lies there and was never brought here is another device's.
    const int64_t known = SameOf(name).there;
    KnowAsSame(name, 0, 0);
    Set(name, "pending", 0);
    Set(name, "conflict", 0);
    if (known != 0) DeleteThere(name, name == AlbumName ? kAnyVersion : known);
}

// ---- Out ----

static std::string DescribeSlot(int slot) {
    const std::string path = SaveService::SlotPath(slot);
    SlotSummary summary;
    if (!SlotSummary::TryRead(path, summary)) {
        std::string failure;
        const std::unique_ptr<SaveData> data = SlotFiles::Read(path, failure);
        if (!data) return SlotName(slot);
        summary = SlotSummary::Of(*data, 0);
    }
    return Describe(summary);
}

void OnSlotSaved(int slot) {
    if (!Available()) return;
    const std::string name = SlotName(slot);
    Set(name, "pending", 1);
    if (!IsResting(name) && Backend().IsSignedIn() && !Get(name, "conflict"))
        Upload(slot, false, {});
}

namespace {

// One record on its way to the other place.
struct Journey {
    std::string name;
    int slot = 0;
    int64_t localVersion = 0;  // that it was made from
    Answer done;

    void End(CloudResult result) const {
        inFlight.erase(name);
        if (result != CloudResult::Ok) Set(name, "pending", 1);
        if (done) done(result);
    }
    // He has deleted the career meanwhile: it must not come back from there.
    void Vanish(int64_t version) const {
        DeleteThere(name, version);
        End(CloudResult::Nothing);
        Set(name, "pending", 0);
    }
    // The place may tell another time in its list than when it took the record.
    void Arrive(const CloudEntry& written, const std::function<void()>& then) const {
        if (slot > 0 && !Files::Exists(SaveService::SlotPath(slot)))
            return Vanish(written.modifiedUnixTime);
        Backend().List([*this, written, then](const Entries& entries) {
            const CloudEntry* listed = Find(entries, name);
            const int64_t time = (listed ? *listed : written).modifiedUnixTime;
            KnowOnceStored(name, slot, {localVersion, time}, [*this, then] {
                Set(name, "lastUpload", Clock::UnixTime());
                Set(name, "deleted", 0);
                Set(name, "conflict", 0);
                End(CloudResult::Ok);
                if (then) then();
            });
        });
    }
};

void Send(const Journey& journey, bool force, const std::string& packed) {
    Backend().List([=](const Entries& entries) {
        if (!entries) return journey.End(CloudResult::Failed);
        const CloudEntry* there = Find(entries, journey.name);
        if (!force && there && there->modifiedUnixTime != SameOf(journey.name).there) {
            Set(journey.name, "conflict", 1);
            return journey.End(CloudResult::Conflict);
        }
        Backend().Write(journey.name, packed, DescribeSlot(journey.slot),
                        [journey](const std::optional<CloudEntry>& written) {
                            if (!written) return journey.End(CloudResult::Failed);
                            Telemetry::Event("cloud_upload", {{"slot", int64_t{journey.slot}}});
                            journey.Arrive(*written, [] { UploadAlbum(false); });
                        });
    });
}

}  // namespace

void Upload(int slot, bool force, const Answer& done) {
    const auto answer = [&](CloudResult result) {
        if (done) done(result);
    };
    const std::string path = SaveService::SlotPath(slot);
    const Journey journey{SlotName(slot), slot, SlotFiles::VersionOf(path), done};
    if (inFlight.contains(journey.name)) {
        Set(journey.name, "pending", 1);
        return answer(CloudResult::Busy);
    }
    if (!Files::Exists(path)) return answer(CloudResult::Nothing);
    std::optional<std::string> text = Files::Read(path);
    // A broken one must not take the place of a whole one.
    if (!text || !text->starts_with('{') || !text->ends_with('}')) {
        Log::Warning("[CloudSync] не прочитана ячейка: " + Files::NameOf(path));
        return answer(CloudResult::Failed);
    }
    inFlight.insert(journey.name);
    Set(journey.name, "pending", 0);
    Gzip::PackAside(std::move(*text), [=](const std::string& packed) {
        if (packed.empty()) return journey.End(CloudResult::Failed);
        if (packed.size() <= MaxBytes) return Send(journey, force, packed);
        Log::Warning(fmt::format("[CloudSync] ячейка {} больше лимита облака: {} байт", slot,
                                 packed.size()));
        Telemetry::Event("cloud_too_big", {{"slot", int64_t{slot}}});
        journey.End(CloudResult::Failed);
        Set(journey.name, "pending", 0);  // until it is saved again
    });
}

void UploadNow(int slot, const Answer& done) {
    if (!Backend().IsSignedIn()) return done(CloudResult::NotSignedIn);
    Upload(slot, false, done);
}

// What was on its way when the page went may never have arrived.
bool HasPending() {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        const std::string path = SaveService::SlotPath(slot);
        if (Files::Exists(path) && SlotFiles::VersionOf(path) != SameOf(SlotName(slot)).here)
            return true;
    }
    return false;
}

void FlushPending() {
    if (!Backend().IsSignedIn()) return;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        if (Get(SlotName(slot), "pending") && !Get(SlotName(slot), "conflict"))
            Upload(slot, false, {});
    if (Get(AlbumName, "pending")) UploadAlbum(true);
}

// ---- The player's word ----

// Where nothing lies there, its bytes are empty; none when that can't be told just now.
static void Fetch(int slot, const std::function<void(const CloudEntry*, const Bytes&)>& then) {
    Backend().List([=](const Entries& entries) {
        const CloudEntry* entry = Find(entries, SlotName(slot));
        if (!entry) return then(nullptr, entries ? Bytes("") : Bytes());
        Backend().Read(entry->name,
                       [=, there = *entry](const Bytes& packed) { then(&there, packed); });
    });
}

void KeepLocal(int slot, const Answer& done) {
    if (!Backend().IsSignedIn()) return done(CloudResult::NotSignedIn);
    Fetch(slot, [=](const CloudEntry*, const Bytes& packed) {
        if (!packed) return done(CloudResult::Failed);
        const ArrivedCareer there = ReadCareer(*packed);
        if (there.ofNewerGame) return done(CloudResult::NewerVersion);
        if (!there.data) return Upload(slot, true, done);
        KeepCopy(slot, there,
                 [=](bool kept) { kept ? Upload(slot, true, done) : done(CloudResult::NoRoom); });
    });
}

void Download(int slot, const Answer& done) {
    if (!Backend().IsSignedIn()) return done(CloudResult::NotSignedIn);
    if (IsSlotOpen(slot)) return done(CloudResult::SlotOpen);
    Fetch(slot, [=](const CloudEntry* there, const Bytes& packed) {
        if (!there) return done(CloudResult::Nothing);
        const auto end = [=, time = there->modifiedUnixTime](CloudResult result) {
            const std::string name = SlotName(slot);
            if (result != CloudResult::Ok) {
                Log::Warning("[CloudSync] ячейка из облака не загружена: " + name);
                return done(result);
            }
            KnowAsSame(name, SlotFiles::VersionOf(SaveService::SlotPath(slot)), time);
            for (const char* field : {"pending", "deleted", "conflict"})
                Set(name, field, 0);
            Telemetry::Event("cloud_download", {{"slot", int64_t{slot}}});
            done(CloudResult::Ok);
        };
        packed ? PutInSlot(slot, ReadCareer(*packed), end) : end(CloudResult::Failed);
    });
}

bool HoldsSlot(int slot) {
    return SameOf(SlotName(slot)).there != 0;
}
void OnSlotDeleted(int slot) {
    Forget(SlotName(slot));
}
void OnProgressReset() {
    Forget(AlbumName);  // the slots are deleted one by one
}
void DeleteLocalCopies(int slot) {
    DeleteCopies(slot);
}

// ---- Album and hall ----

void OnAlbumChanged() {
    if (!Available()) return;
    Set(AlbumName, "pending", 1);
    if (Backend().IsSignedIn()) UploadAlbum(false);
}

static void MergeAlbumFrom(const CloudEntry& there, const Answer& done) {
    Backend().Read(AlbumName, [=](const Bytes& packed) {
        if (!packed) return done(CloudResult::Failed);
        if (!MergeAlbum(*packed)) {
            Log::Warning("[CloudSync] альбом из облака не объединён");
            return done(CloudResult::Nothing);
        }
        // What only this device has is the same in both places once it has gone there.
        const bool isSame = AlbumHoldsAll(*packed);
        const Same same{isSame ? AlbumChangedAt() : 0, there.modifiedUnixTime};
        KnowOnceStored(AlbumName, 0, same, [=] {
            done(CloudResult::Ok);
            if (!isSame) UploadAlbum(true);
        });
    });
}

static void WriteAlbum(const Journey& journey) {
    Backend().Write(AlbumName, PackAlbum(), L::T("Альбом достижений и зал славы"),
                    [journey](const std::optional<CloudEntry>& written) {
                        if (!written) return journey.End(CloudResult::Failed);
                        journey.Arrive(*written, {});
                    });
}

void UploadAlbum(bool force) {
    if (!Backend().IsSignedIn()) return;
    const Journey journey{AlbumName, 0, AlbumChangedAt(), {}};
    if ((IsResting(AlbumName) && !force) || inFlight.contains(AlbumName)) {
        if (SameOf(AlbumName).here != journey.localVersion) Set(AlbumName, "pending", 1);
        return;
    }
    const std::string packed = PackAlbum();
    Set(AlbumName, "pending", 0);
    if (packed.empty() || packed.size() > MaxBytes) return;
    inFlight.insert(AlbumName);
    // What another device has won is taken in before it is written over.
    Backend().List([journey](const Entries& entries) {
        if (!entries) return journey.End(CloudResult::Failed);
        const CloudEntry* there = Find(entries, AlbumName);
        if (!there || IsDeleted(*there) || there->modifiedUnixTime == SameOf(AlbumName).there)
            return WriteAlbum(journey);
        MergeAlbumFrom(*there, [journey](CloudResult result) {
            result == CloudResult::Nothing ? WriteAlbum(journey) : journey.End(result);
        });
    });
}

// ---- The menu ----

CloudAction Decide(bool localExists, int64_t localVersion, const CloudEntry* cloud,
                   int64_t syncedLocal, int64_t syncedCloud) {
    if (!cloud) return localExists ? CloudAction::Upload : CloudAction::None;
    if (!localExists) return CloudAction::OfferDownload;
    const bool changedHere = localVersion != syncedLocal;
    const bool changedThere = cloud->modifiedUnixTime != syncedCloud;
    if (changedThere) return changedHere ? CloudAction::Conflict : CloudAction::OfferDownload;
    return changedHere ? CloudAction::Upload : CloudAction::None;
}

namespace {

// He is told once the last answer has come.
struct Questions {
    Offers done;
    std::vector<CloudOffer> offers = {};
    ~Questions() {
        std::sort(offers.begin(), offers.end());
        done(offers);
    }
};
using Asked = std::shared_ptr<Questions>;

// The same moment of a career may lie in both places, though this device doesn't know it: another
// one has brought it there, or the page went before it heard that it had arrived.
bool HoldsWhatIsIn(int slot, const ArrivedCareer& there) {
    std::string failure;
    const auto here = SlotFiles::Read(SaveService::SlotPath(slot), failure);
    return there.data && here && there.data->lastSaveUnixTime > 0 &&
           SlotFiles::StampOf(*there.data) == SlotFiles::StampOf(*here);
}

// Which of two versions is the older one, only the save itself knows: the folder may have been
// closed when it was played, and took it days later.
void Ask(const Asked& asked, int slot, CloudAction action, const CloudEntry& entry,
         bool isWanted = false) {
    Backend().Read(entry.name, [=](const Bytes& packed) {
        const ArrivedCareer there = packed ? ReadCareer(*packed) : ArrivedCareer();
        if (!isWanted && HoldsWhatIsIn(slot, there)) {
            const int64_t here = SlotFiles::VersionOf(SaveService::SlotPath(slot));
            return KnowOnceStored(entry.name, slot, {here, entry.modifiedUnixTime},
                                  [name = entry.name] { Set(name, "conflict", 0); });
        }
        asked->offers.push_back({slot, action, entry.description, entry.modifiedUnixTime,
                                 there.data ? SlotSummary::Of(*there.data, 0) : SlotSummary()});
    });
}

void CheckSlot(const Asked& asked, int slot, const Entries& entries) {
    const std::string name = SlotName(slot), path = SaveService::SlotPath(slot);
    const CloudEntry* there = Find(entries, name);
    // In place of a broken one he can have the one from there.
    const bool exists = SlotFiles::IsThere(path);
    const Same same = SameOf(name);
    const CloudAction action =
        Decide(exists, exists ? SlotFiles::VersionOf(path) : 0, there, same.here, same.there);
    if (action == CloudAction::Upload) return Upload(slot, false, {});
    if (action != CloudAction::None) Ask(asked, slot, action, *there);
}

// What was deleted here while nobody was signed in goes there, too.
void FinishDeletions(Entries& entries) {
    for (const std::string& name :
         {std::string(AlbumName), SlotName(1), SlotName(2), SlotName(3)}) {
        const CloudEntry* there = Find(entries, name);
        if (!there || !IsDeleted(*there)) {
            Set(name, "deleted", 0);
            continue;
        }
        Backend().Delete(name, [](bool) {});
        std::erase_if(*entries, [&](const CloudEntry& entry) { return entry.name == name; });
    }
}

void CheckAlbum(const Entries& entries) {
    const CloudEntry* there = Find(entries, AlbumName);
    const Same same = SameOf(AlbumName);
    if (there && there->modifiedUnixTime != same.there)
        MergeAlbumFrom(*there, [](CloudResult) {});
    else if (!there || same.here != AlbumChangedAt())
        UploadAlbum(true);
}

}  // namespace

void CheckAtMenu(const Offers& done) {
    if (!Backend().IsSignedIn()) return done({});
    Backend().List([done](Entries entries) {
        if (!entries) return done({});
        const Asked asked(new Questions{done});
        FinishDeletions(entries);
        for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
            CheckSlot(asked, slot, entries);
        CheckAlbum(entries);
    });
}

void ListSlots(const std::function<void(const std::optional<std::vector<CloudOffer>>&)>& done) {
    if (!Backend().IsSignedIn()) return done({});
    Backend().List([done](const Entries& entries) {
        if (!entries) return done({});
        const Asked asked(new Questions{done});
        for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
            if (const CloudEntry* there = Find(entries, SlotName(slot)))
                if (!IsDeleted(*there)) Ask(asked, slot, CloudAction::OfferDownload, *there, true);
    });
}

}  // namespace CloudSync
