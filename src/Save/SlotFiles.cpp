#include "Save/SlotFiles.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <string_view>

#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Text.h"
#include "Save/SaveMigrator.h"

// ---- Summary ----

SlotSummary SlotSummary::Of(const SaveData& data, float clubStrength) {
    SlotSummary summary;
    summary.playerName = data.player.FullName();
    summary.lastName = Text::Trim(data.player.lastName);
    summary.clubId = data.career.clubId;
    summary.positionId = data.player.positionId;
    summary.clubStrength = clubStrength;
    summary.season = data.career.season;
    summary.age = data.player.ageYears;
    summary.matches = data.player.totals.matches;
    summary.challengeId = data.career.challengeId;
    summary.portraitId = data.player.portraitId;
    summary.shirtNumber = data.player.shirtNumber;
    summary.week = data.career.week;
    summary.offseasonWeeksLeft = data.career.offseasonWeeksLeft;
    summary.calendarDay = data.career.calendarDay;
    summary.retired = data.player.retired;
    summary.saveNumber = data.saveNumber;
    summary.attributes.assign(data.player.attributes.begin(), data.player.attributes.end());
    return summary;
}

void SlotSummary::Write(const std::string& savePath, const SlotSummary& summary) {
    if (!Files::Write(PathFor(savePath), WriteJson(summary)))
        Log::Warning("[SlotSummary] Сводку записать не удалось: " + Files::NameOf(savePath));
}

// A save ends with its number; 0 where an older game wrote it, or where it can't be read.
static int64_t NumberOf(const std::string& savePath) {
    constexpr std::string_view kKey = "\"saveNumber\":";
    const int64_t size = Files::Size(savePath), length = std::min<int64_t>(size, 40);
    const std::string end = Files::ReadPart(savePath, size - length, length).value_or("");
    const size_t at = end.rfind(kKey);
    return at == end.npos ? 0 : std::strtoll(end.c_str() + at + kKey.size(), nullptr, 10);
}

bool SlotSummary::TryRead(const std::string& savePath, SlotSummary& summary) {
    // The game may have ended between the save and its summary, and both within a second.
    if (Files::WrittenAt(PathFor(savePath)) < Files::WrittenAt(savePath)) return false;
    const std::optional<std::string> text = Files::Read(PathFor(savePath));
    if (!text || !ReadJson(*text, summary)) return false;
    const int64_t number = NumberOf(savePath);
    return (number == 0 || number == summary.saveNumber) && !summary.playerName.empty() &&
           !summary.attributes.empty();
}

void SlotSummary::Delete(const std::string& savePath) {
    const std::string path = PathFor(savePath);
    if (Files::Exists(path) && !Files::Delete(path))
        Log::Warning("[SlotSummary] Сводку удалить не удалось: " + Files::NameOf(path));
}

// ---- The save and its copies ----

namespace SlotFiles {

constexpr const char* kCopies[] = {Temporary, Backup, DailyBackup};

std::string PathOf(int slot) {
    return fmt::format("{}/save_{}.json", Files::DataFolder(), std::clamp(slot, 1, 3));
}

std::string FileStamp(const std::string& path) {
    return fmt::format("{}:{}", Files::Size(path), Files::WrittenAt(path));
}

std::unique_ptr<SaveData> Read(const std::string& path, std::string& failure) {
    const std::optional<std::string> text = Files::Read(path);
    if (text) return SaveMigrator::Migrate(*text, failure);
    failure = "файл не читается";  // for the log, not shown
    return nullptr;
}

std::pair<int64_t, int64_t> StampOf(const SaveData& data) {
    return {data.saveNumber, data.lastSaveUnixTime};
}

bool IsThere(const std::string& savePath) {
    return Files::ReadPart(savePath, 0, 1) == "{";  // of a broken one it gives other bytes
}

int64_t VersionOf(const std::string& savePath) {
    SlotSummary summary;
    int64_t number = NumberOf(savePath);
    if (number == 0 && SlotSummary::TryRead(savePath, summary)) number = summary.saveNumber;
    return number > 0 ? number : Files::WrittenAt(savePath);
}

static Opened NewestCopy(const std::string& savePath) {
    Opened newest;
    for (const char* suffix : kCopies) {
        const std::string path = savePath + suffix;
        if (!Files::Exists(path)) continue;
        std::string failure;
        std::unique_ptr<SaveData> data = Read(path, failure);
        if (!data) {
            Log::Error(fmt::format("[SaveService] Резервная копия {} тоже повреждена: {}",
                                   Files::NameOf(path), failure));
        } else if (!newest.data || StampOf(*data) > StampOf(*newest.data)) {
            newest.data = std::move(data);
            newest.from = path;
        }
    }
    return newest;
}

// A hero at a club: without one of them nobody could play on.
static bool HasCareer(const SaveData* data) {
    return data && !data->career.clubId.empty() && !data->player.positionId.empty();
}

// The summary still tells where the save stood. Without one there was none before the copy.
static bool IsBehind(const std::string& savePath, const Opened& copy) {
    SlotSummary known;
    if (!SlotSummary::TryRead(savePath, known)) return copy.damaged;
    SlotSummary now = SlotSummary::Of(*copy.data, known.clubStrength);
    now.saveNumber = known.saveNumber;  // he misses what he played, not how often it was saved
    return WriteJson(now) != WriteJson(known);
}

Opened Open(const std::string& savePath) {
    std::string failure = "в нём нет карьеры";  // not shown
    const bool exists = Files::Exists(savePath);
    std::unique_ptr<SaveData> data = exists ? Read(savePath, failure) : nullptr;
    if (HasCareer(data.get())) return {std::move(data), savePath};
    if (exists)
        Log::Error(fmt::format("[SaveService] Сейв битый, пробую резервные копии: {}", failure));
    Opened copy = NewestCopy(savePath);
    if (data && !HasCareer(copy.data.get())) return {std::move(data), savePath};
    copy.damaged = exists;
    if (copy.data) {
        copy.behind = IsBehind(savePath, copy);
        Log::Warning(fmt::format("[SaveService] Восстановлено из резервной копии: {} (v{})",
                                 Files::NameOf(copy.from), copy.data->version));
    }
    return copy;
}

bool PutInPlace(const std::string& savePath, bool& unreadable) {
    if (unreadable && Files::Exists(savePath) && !Files::Move(savePath, savePath + Damaged))
        return false;
    unreadable = false;
    return Files::Move(savePath + Temporary, savePath);
}

bool AnyExists(const std::string& savePath) {
    return Files::Exists(savePath) ||
           std::any_of(std::begin(kCopies), std::end(kCopies),
                       [&](const char* suffix) { return Files::Exists(savePath + suffix); });
}

static int Delete(const std::string& savePath, std::initializer_list<const char*> suffixes) {
    int left = 0;
    for (const char* suffix : suffixes) {
        const std::string path = savePath + suffix;
        if (!Files::Exists(path) || Files::Delete(path)) continue;
        Log::Warning("[SaveService] Не удалось стереть " + Files::NameOf(path));
        ++left;
    }
    return left;
}

int DeleteCompanions(const std::string& savePath) {
    SlotSummary::Delete(savePath);
    return Delete(savePath, {".tmp", ".bak.tmp", ".bak", ".daily.bak.tmp", ".daily.bak", Match});
}

int Delete(const std::string& savePath) {
    const int left = DeleteCompanions(savePath);
    // The save goes last: a deletion that breaks off leaves it rather than an old copy.
    return left + Delete(savePath, {Damaged, ""});
}

}  // namespace SlotFiles
