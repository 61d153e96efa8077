#include "Save/CareerFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <map>
#include <memory>
#include <utility>

#include "Honours/GlobalAchievements.h"
#include "Platform/Base64.h"
#include "Platform/Clock.h"
#include "Platform/Date.h"
#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Save/SaveService.h"

namespace CareerFile {

using namespace TravelRecords;

constexpr std::string_view kMark = "Brisola 1";
constexpr std::string_view kPacked = "H4sI";  // so begins every packed record in letters

// ---- The text ----

static std::string_view TakeLine(std::string_view& text) {
    const size_t end = text.find('\n');
    std::string_view line = text.substr(0, end);
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
    if (line.ends_with('\r')) line.remove_suffix(1);
    return line;
}

// An editor may have cut off the blank that stands for no description.
static std::optional<CloudEntry> EntryIn(std::string_view line) {
    const size_t name = std::min(line.find(' '), line.size());
    const size_t time = std::min(line.find(' ', name + 1), line.size());
    CloudEntry entry{std::string(line.substr(0, name))};
    if (entry.name != AlbumName && !entry.name.starts_with("slot_")) return std::nullopt;
    if (time < line.size()) entry.description = line.substr(time + 1);
    const char *begin = line.data() + std::min(name + 1, time), *end = line.data() + time;
    const auto read = std::from_chars(begin, end, entry.modifiedUnixTime);
    constexpr int64_t kYear3000 = 32503680000;  // no clock goes so wrong
    if (read.ec != std::errc() || read.ptr != end || entry.modifiedUnixTime < 0 ||
        entry.modifiedUnixTime > kYear3000)
        return std::nullopt;
    return entry;
}

std::string TextOf(const std::vector<Record>& records) {
    std::string text = std::string(kMark) + "\n";
    for (const auto& [entry, bytes] : records) {
        std::string description = entry.description;
        std::replace(description.begin(), description.end(), '\n', ' ');
        // The empty line ends it, whatever somebody writes below.
        // From 2038 on a browser's clock counts below zero.
        const int64_t time = std::max<int64_t>(entry.modifiedUnixTime, 0);
        text += fmt::format("{} {} {}\n{}\n\n", entry.name, time, description,
                            Base64::Write(bytes));
    }
    return text;
}

// Programs that carry texts wrap long lines, and people write below them.
std::optional<std::vector<Record>> Read(std::string_view text) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";  // some programs add it
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
    if (TakeLine(text) != kMark) return std::nullopt;
    constexpr size_t kMostRecords = 8;  // two such files; each may take seconds to read
    std::vector<Record> records;        // with letters in place of their bytes
    bool ended = true;                  // what follows is not of the last one
    while (!text.empty()) {
        const std::string_view line = TakeLine(text);
        // The last word of a description can look like a part of the bytes.
        const bool isDescription =
            !ended && records.back().bytes.empty() && !line.starts_with(kPacked);
        if (const std::optional<CloudEntry> entry = EntryIn(line)) {
            if (records.size() == kMostRecords) return std::nullopt;
            records.push_back({*entry, {}});
            ended = false;
        } else if (isDescription) {
            records.back().entry.description += " " + std::string(line);
        } else if (!ended && Base64::IsPart(line)) {
            records.back().bytes += line;
            ended = line.ends_with('=');
        } else {
            ended = true;
        }
    }
    for (Record& record : records) {
        record.bytes = Base64::Read(record.bytes).value_or("");
        if (record.bytes.size() > TravelRecords::MaxBytes) record.bytes.clear();
    }
    return records;
}

std::optional<CloudEntry> HeadOf(std::string_view beginning) {
    if (TakeLine(beginning) != kMark) return std::nullopt;
    return EntryIn(TakeLine(beginning));
}

// ---- Out ----

// What a file knows of a slot is told apart from what a folder knows.
static std::string KnownAs(int slot) {
    return fmt::format("file_{}", slot);
}
static void KnowAsSame(int slot) {
    const int64_t version = SlotFiles::VersionOf(SaveService::SlotPath(slot));
    CloudSync::KnowAsSame(KnownAs(slot), version, version);
}

std::string Name() {
    const Date today = Clock::LocalOf(Clock::UnixTime()).date;
    return fmt::format("brisola-{:04}-{:02}-{:02}.txt", YearOf(today), MonthOf(today),
                       DayOfMonth(today));
}

void Pack(const std::function<void(std::string text)>& done) {
    // Told once the last one is packed.
    struct Journey {
        std::vector<Record> records;
        std::function<void(std::string)> done;
        bool whole = true;
        ~Journey() { done(records.empty() || !whole ? std::string() : TextOf(records)); }
    };
    const std::shared_ptr<Journey> journey(new Journey{{}, done});
    if (std::string album = PackAlbum(); !album.empty())
        journey->records.push_back({{AlbumName, "", AlbumChangedAt()}, std::move(album)});
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        // Of one that is damaged goes what stands in for it. What can't be read at all would make
        // the file a damaged one over there.
        const SlotFiles::Opened opened = SlotFiles::Open(SaveService::SlotPath(slot));
        std::optional<std::string> text = Files::Read(opened.from);
        if (!text || !opened.data || !SaveService::WorthSaving(*opened.data)) continue;
        const CloudEntry entry{SlotName(slot),
                               CloudSync::Describe(SlotSummary::Of(*opened.data, 0)),
                               Files::WrittenAt(opened.from)};
        Gzip::PackAside(std::move(*text), [=](std::string packed) {
            if (packed.empty()) journey->whole = false;
            journey->records.push_back({entry, std::move(packed)});
        });
    }
}

void WentOut() {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        if (Files::Exists(SaveService::SlotPath(slot))) KnowAsSame(slot);
}

// ---- In ----

namespace {

struct Newcomer {
    ArrivedCareer career;
    int64_t version = 0;
};
std::map<int, Newcomer> waiting;  // by the slot that they may go to
std::string waitingAlbum;         // has something new, and may be a stranger's

struct Arrived {
    CloudEntry entry;
    ArrivedCareer career;
    std::string uid;
    int own = 0, known = 0;  // the slot that it had over there, and where it lies here
};

struct Here {
    std::string uid;
    std::pair<int64_t, int64_t> stamp;
    bool used = false;
};

Here WhatIsIn(int slot) {
    const std::string path = SaveService::SlotPath(slot);
    if (!SlotFiles::AnyExists(path)) return {};
    const SlotFiles::Opened opened = SlotFiles::Open(path);
    if (!opened.data) return {"", {}, true};
    return {GlobalAchievements::UidOf(opened.data->player, &opened.data->career),
            SlotFiles::StampOf(*opened.data), true};
}

// The same career can lie in two slots, played on in both.
int SlotWith(const std::string& uid, int own, const std::map<int, Here>& here) {
    if (here.at(own).used && here.at(own).uid == uid) return own;
    for (const auto& [slot, career] : here)
        if (career.used && career.uid == uid) return slot;
    return 0;
}

// Its own slot or a free one, so that no other has to give way; else one that no newcomer has yet.
int SlotFor(int own, const std::map<int, Here>& here) {
    for (const bool mayBeUsed : {false, true}) {
        const auto canTake = [&](int slot) {
            return !waiting.contains(slot) && (mayBeUsed || !here.at(slot).used);
        };
        if (canTake(own)) return own;
        for (const auto& [slot, career] : here)
            if (canTake(slot)) return slot;
    }
    return own;
}

int SlotOf(const CloudEntry& entry) {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        if (entry.name == SlotName(slot)) return slot;
    return 0;
}

CloudAction ActionFor(int slot, const Here& here, const std::string& uid, int64_t version) {
    if (here.uid != uid) return CloudAction::OfferDownload;  // nothing, or somebody else
    const std::string known = KnownAs(slot);
    const CloudEntry there{"", "", version};
    const CloudAction action = CloudSync::Decide(
        true, SlotFiles::VersionOf(SaveService::SlotPath(slot)), &there,
        CloudSync::Get(known, "syncedLocal"), CloudSync::Get(known, "syncedCloud"));
    // He chose the file himself: an older version is a question, too.
    return action == CloudAction::Conflict ? action : CloudAction::OfferDownload;
}

}  // namespace

Arrival Arrive(std::string_view text) {
    waiting.clear();
    waitingAlbum.clear();
    const std::optional<std::vector<Record>> records = Read(text);
    if (!records || records->empty()) return {CloudResult::Failed, {}};
    std::map<int, Here> here;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        here[slot] = WhatIsIn(slot);

    Arrival arrival{CloudResult::Nothing, {}};
    std::vector<Arrived> careers;
    bool whole = true;
    for (const auto& [entry, bytes] : *records) {
        const int own = SlotOf(entry);
        whole &= !bytes.empty();
        if (own == 0) continue;
        ArrivedCareer career = ReadCareer(bytes);
        if (career.ofNewerGame) return {CloudResult::NewerVersion, {}};
        whole &= career.data != nullptr;
        arrival.hasDamaged |= !career.data && !career.text.empty();
        if (!career.data) continue;
        std::string uid = GlobalAchievements::UidOf(career.data->player, &career.data->career);
        const int known = SlotWith(uid, own, here);
        careers.push_back({entry, std::move(career), std::move(uid), own, known});
    }
    // Those that are here too come first: another must not take their place before.
    std::stable_partition(careers.begin(), careers.end(),
                          [](const Arrived& one) { return one.known > 0; });
    for (auto& [entry, career, uid, own, known] : careers) {
        const int slot = known > 0 ? known : SlotFor(own, here);
        const bool same = known > 0 && here[slot].stamp == SlotFiles::StampOf(*career.data);
        if (same || waiting.contains(slot)) continue;
        arrival.result = CloudResult::Ok;
        const SlotSummary summary = SlotSummary::Of(*career.data, 0);
        const int64_t version =
            summary.saveNumber > 0 ? summary.saveNumber : entry.modifiedUnixTime;
        arrival.offers.push_back({slot, ActionFor(slot, here[slot], uid, version),
                                  CloudSync::Describe(summary), entry.modifiedUnixTime, summary});
        waiting[slot] = {std::move(career), version};
    }
    std::sort(arrival.offers.begin(), arrival.offers.end());
    for (const auto& [entry, bytes] : *records) {
        if (entry.name != AlbumName) continue;
        const std::optional<bool> isNew = AlbumHoldsNew(bytes);
        whole &= isNew.has_value();
        if (isNew.value_or(false)) waitingAlbum = bytes;
    }
    if (!whole) arrival.result = CloudResult::Failed;
    if (AlbumWaits() && arrival.result == CloudResult::Nothing) arrival.result = CloudResult::Ok;
    return arrival;
}

void Take(int slot, const Answer& done) {
    const auto found = waiting.extract(slot);
    if (found.empty()) return done(CloudResult::Nothing);
    PutInSlot(slot, found.mapped().career, [=](CloudResult result) {
        if (result == CloudResult::Ok) {
            KnowAsSame(slot);
            CloudSync::OnSlotSaved(slot);
        }
        done(result);
    });
}

void KeepLocal(int slot) {
    const auto found = waiting.find(slot);
    if (found == waiting.end()) return;
    // He has seen that version; the next one that comes is asked about again.
    CloudSync::Set(KnownAs(slot), "syncedCloud", found->second.version);
    waiting.erase(found);
}

bool AlbumWaits() {
    return !waitingAlbum.empty();
}
void TakeAlbum() {
    MergeAlbum(std::exchange(waitingAlbum, {}));
}

}  // namespace CareerFile
