#include "Save/CareerFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <map>
#include <memory>

#include "Honours/GlobalAchievements.h"
#include "Platform/Base64.h"
#include "Platform/Clock.h"
#include "Platform/Date.h"
#include "Platform/Files.h"
#include "Platform/Gzip.h"
#include "Save/SaveMigrator.h"
#include "Save/SaveService.h"

namespace CareerFile {

using namespace TravelRecords;

constexpr std::string_view kMark = "Brisola 1";

// ---- The text ----

static std::string_view TakeLine(std::string_view& text) {
    const size_t end = text.find('\n');
    std::string_view line = text.substr(0, end);
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
    if (line.ends_with('\r')) line.remove_suffix(1);
    return line;
}

static std::optional<CloudEntry> EntryIn(std::string_view line) {
    const size_t name = line.find(' '), time = line.find(' ', name + 1);
    if (name == line.npos || time == line.npos) return std::nullopt;
    CloudEntry entry{std::string(line.substr(0, name)), std::string(line.substr(time + 1))};
    const char* end = line.data() + time;
    const auto read = std::from_chars(line.data() + name + 1, end, entry.modifiedUnixTime);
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
        text += fmt::format("{} {} {}\n{}\n", entry.name, entry.modifiedUnixTime, description,
                            Base64::Write(bytes));
    }
    return text;
}

std::optional<std::vector<Record>> Read(std::string_view text) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";  // some programs add it
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
    if (TakeLine(text) != kMark) return std::nullopt;
    std::vector<Record> records;
    while (!text.empty()) {
        const std::string_view head = TakeLine(text);
        if (head.empty()) continue;
        // Programs that carry texts wrap long lines. No head looks like letters: it has spaces.
        std::string letters;
        while (!text.empty() && text.substr(0, text.find('\n')).find(' ') == text.npos)
            letters += TakeLine(text);
        const std::optional<CloudEntry> entry = EntryIn(head);
        std::optional<std::string> bytes = Base64::Read(letters);
        if (!entry || !bytes || bytes->size() > TravelRecords::MaxBytes) return std::nullopt;
        records.push_back({*entry, std::move(*bytes)});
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

static bool IsCareer(const std::string& text) {
    std::string failure;
    const std::unique_ptr<SaveData> data = SaveMigrator::Migrate(text, failure);
    return data && SaveService::WorthSaving(*data);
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
        const std::string path = SaveService::SlotPath(slot);
        std::optional<std::string> text = Files::Read(path);
        // One that can't be read would have the whole file refused over there.
        if (!text || !IsCareer(*text)) continue;
        Gzip::PackAside(
            std::move(*text), [=, playedAt = Files::WrittenAt(path)](std::string packed) {
                if (packed.empty()) journey->whole = false;
                journey->records.push_back(
                    {{SlotName(slot), CloudSync::DescribeSlot(slot), playedAt}, std::move(packed)});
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
    Career career;
    int64_t version = 0;
};
std::map<int, Newcomer> waiting;  // by the slot that they may go to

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

// Where the same career lies; else its own slot, or a free one, so that no other has to give way.
int SlotFor(const std::string& uid, int own, const std::map<int, Here>& here) {
    const auto free = [&](int slot) { return !here.at(slot).used && !waiting.contains(slot); };
    for (const auto& [slot, career] : here)
        if (career.used && career.uid == uid) return slot;
    if (free(own)) return own;
    for (const auto& [slot, career] : here)
        if (free(slot)) return slot;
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
    const std::optional<std::vector<Record>> records = Read(text);
    if (!records || records->empty()) return {CloudResult::Failed, {}};
    std::map<int, Here> here;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        here[slot] = WhatIsIn(slot);

    Arrival arrival{CloudResult::Nothing, {}};
    for (const auto& [entry, bytes] : *records) {
        const int own = SlotOf(entry);
        if (own == 0) continue;
        Career career = ReadCareer(bytes);
        if (career.newer) return {CloudResult::NewerVersion, {}};
        if (!career.data) return {CloudResult::Failed, {}};
        const std::string uid =
            GlobalAchievements::UidOf(career.data->player, &career.data->career);
        const int slot = SlotFor(uid, own, here);
        const bool same =
            here[slot].uid == uid && here[slot].stamp == SlotFiles::StampOf(*career.data);
        if (same || waiting.contains(slot)) continue;
        arrival.result = CloudResult::Ok;
        const int64_t number = career.data->saveNumber;
        const int64_t version = number > 0 ? number : entry.modifiedUnixTime;
        arrival.offers.push_back({slot, ActionFor(slot, here[slot], uid, version),
                                  CloudSync::Describe(SlotSummary::Of(*career.data, 0)),
                                  entry.modifiedUnixTime, number});
        waiting[slot] = {std::move(career), version};
    }
    // Only now: a file with a broken career in it touches nothing.
    for (const auto& [entry, bytes] : *records)
        if (entry.name == AlbumName) MergeAlbum(bytes);
    return arrival;
}

CloudResult Take(int slot) {
    const auto found = waiting.find(slot);
    if (found == waiting.end()) return CloudResult::Nothing;
    if (CloudSync::IsSlotOpen(slot)) return CloudResult::SlotOpen;
    const Newcomer newcomer = std::move(found->second);
    waiting.erase(found);
    const CloudResult result = PutInSlot(slot, newcomer.career);
    if (result != CloudResult::Ok) return result;
    KnowAsSame(slot);
    CloudSync::OnSlotSaved(slot);
    return result;
}

void KeepLocal(int slot) {
    const auto found = waiting.find(slot);
    if (found == waiting.end()) return;
    // He has seen that version; the next one that comes is asked about again.
    CloudSync::Set(KnownAs(slot), "syncedCloud", found->second.version);
    waiting.erase(found);
}

}  // namespace CareerFile
