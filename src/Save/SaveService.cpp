#include "Save/SaveService.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Platform/Clock.h"
#include "Platform/Device.h"
#include "Platform/Files.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Save/AlbumFile.h"
#include "Save/CloudSync.h"
#include "Save/HeroDraft.h"
#include "Save/MatchDiary.h"
#include "Save/SaveRelocation.h"
#include "Save/SlotFiles.h"
#include "Save/TravelRecords.h"

// A frame has 16 ms; a save takes its share of them.
constexpr double kSliceSeconds = 0.004;
constexpr double kDeferQuietSeconds = 1.5, kDeferMaxSeconds = 6;
constexpr double kRetrySeconds = 10;
// Which slot was saved last on this device, beside the settings.
constexpr const char* kLastSaved = "Corvane.LastSavedSlot";

SaveService::SaveService() : DeferClock(Clock::Seconds) {
    SaveRelocation::AdoptFromLegacyProduct();
    SaveRelocation::MoveSingleSave();
    SaveRelocation::MoveSingleDraft();
    TravelRecords::DropArrivals();
}

bool SaveService::IsSlotPath(const std::string& path) {
    const std::string name = Files::NameOf(path);
    return name == "save_1.json" || name == "save_2.json" || name == "save_3.json";
}

bool SaveService::WorthSaving(const SaveData& data) {
    return !data.player.positionId.empty() && !data.career.clubId.empty();
}

float SaveService::StrengthOf(const std::string& clubId) const {
    return ClubStrengthOf && !clubId.empty() ? ClubStrengthOf(clubId) : 0;
}

void SaveService::Say(const std::string& text) const {
    if (Tell) Tell(text);
}

// ---- Opening and closing ----

SaveData& SaveService::OpenSlot(int one) {
    FlushDeferred();
    FinishWriting();
    slot = std::clamp(one, 1, SlotCount);
    takesOver = false;
    data = Load();
    return *data;
}

SaveData& SaveService::OpenAnew(int one) {
    CloseSlot();
    slot = std::clamp(one, 1, SlotCount);
    takesOver = true;
    data = std::make_unique<SaveData>();
    return *data;
}

std::unique_ptr<SaveData> SaveService::Load() {
    // A moment that is still on its way is newer than anything on the disk.
    if (const SaveWriter* writer = WriterOf(slot)) return CopyOf(writer->Moment());

    SlotFiles::Opened opened = SlotFiles::Open(FilePath());
    unreadable[slot] = opened.damaged;
    fromCopy[slot] = opened.from != FilePath();
    if (fromCopy[slot]) SlotSummary::Delete(FilePath());
    if (opened.data) {
        // The cloud may have what is missing here: he is asked before anything goes over it.
        if (fromCopy[slot]) CloudSync::KnowAsSame(TravelRecords::SlotName(slot), 0, 0);
        // The next save begins with a new temporary file: this one must not lie there.
        if (opened.from == FilePath() + SlotFiles::Temporary)
            SlotFiles::PutInPlace(FilePath(), unreadable[slot]);
        if (opened.behind) {
            Say(L::F("Последнее сохранение не читается. Открыта копия: сезон {0}, неделя {1}.",
                     SeasonService::SeasonLabel(opened.data->career.season),
                     opened.data->career.week));
        }
        Log::Info(fmt::format("[SaveService] Сейв загружен: v{}", opened.data->version));
        return std::move(opened.data);
    }
    if (SlotFiles::AnyExists(FilePath())) {
        Say(L::T("Карьеру в этой ячейке прочитать не удалось. Её файлы остались на месте."));
    } else {
        Log::Info("[SaveService] Файла сейва нет — новая игра.");
    }
    return std::make_unique<SaveData>();
}

void SaveService::ResetToNew() {
    FlushDeferred();
    data = std::make_unique<SaveData>();
}

void SaveService::CloseSlot() {
    FlushDeferred();
    FinishWriting();
    data.reset();
}

// ---- Saving ----

void SaveService::Save() {
    lastSaveSucceeded = false;
    refusalTold = false;
    deferred = false;
    if (!IsOpen() || !WorthSaving(*data)) return;
    if (std::exchange(takesOver, false)) {
        DeleteSlot(slot);
        unreadable[slot] = false;
    }
    if (OnBeforeSave) OnBeforeSave(*data);
    data->version = SaveData::CurrentVersion;
    data->lastSaveUnixTime = Clock::UnixTime();
    ++data->saveNumber;
    // The one being written is finished first, or a burst of saves would never get one done. Others
    // of this career are out of date.
    const bool waiting = DeferClock() < retryAt;
    const SaveWriter* writing = waiting || writers.empty() ? nullptr : writers.front().get();
    std::erase_if(writers, [&](const auto& writer) {
        return writer.get() != writing && writer->Slot() == slot;
    });
    const auto place = waiting ? writers.begin() : writers.end();
    writers.insert(place, std::make_unique<SaveWriter>(CopyOf(*data), slot, unreadable[slot]));
    retryAt = 0;
}

void SaveService::SaveSoon() {
    if (!IsOpen()) return;
    deferredLast = DeferClock();
    if (!deferred) deferredFirst = deferredLast;
    deferred = true;
}

void SaveService::PumpDeferred() {
    handedOver = false;
    const double now = DeferClock();
    const bool due =
        now - deferredLast >= kDeferQuietSeconds || now - deferredFirst >= kDeferMaxSeconds;
    if (deferred && due) Save();
    if (!writers.empty() && now >= retryAt) Follow(writers.front()->Continue(kSliceSeconds));
}

void SaveService::FlushDeferred() {
    if (deferred) Save();
}

void SaveService::FinishWriting() {
    for (const auto& writer : writers)
        writer->Finish();
    for (size_t left = writers.size(); left > 0; --left) {
        const SaveWriter::State state = writers.front()->Finish();
        if (state == SaveWriter::State::Storing) return;
        Follow(state);
    }
}

void SaveService::SaveAtOnce() {
    // A tab that is closed tells it twice. Nobody has played since, but one save more would be
    // another version than the folder gets.
    if (handedOver && Files::StateOf(FilePath()) != Files::Storage::Refused) return;
    Save();
    const SaveWriter* newest = WriterOf(slot);
    std::erase_if(writers, [&](const auto& writer) {
        return writer->Slot() == slot && writer.get() != newest;
    });
    FinishWriting();
    // A hidden page has no frames in which it would hear that the storage has it.
    const bool isOnItsWay = WriterOf(slot) && Files::StateOf(FilePath()) == Files::Storage::Waiting;
    if (isOnItsWay) CloudSync::OnSlotSaved(slot);
    handedOver = isOnItsWay || !WriterOf(slot);
}

void SaveService::Follow(SaveWriter::State state) {
    if (state == SaveWriter::State::Saved) Succeed();
    if (state == SaveWriter::State::Refused) Refuse();
}

void SaveService::Succeed() {
    const std::unique_ptr<SaveWriter> done = std::move(writers.front());
    writers.pop_front();
    fromCopy[done->Slot()] = false;
    if (done->Slot() == slot && !WriterOf(slot)) lastSaveSucceeded = true;
    refusalTold = false;
    const bool nextIsMade = IsSlotOpen(done->Slot()) && !WorthSaving(*data);  // in its place
    if (!nextIsMade) HeroDraft::Forget(done->Slot());
    ForgetMatch(*done);
    const SaveData& saved = done->Moment();
    SlotSummary::Write(done->Path(), SlotSummary::Of(saved, StrengthOf(saved.career.clubId)));
    GlobalAchievements::Record(saved.player, saved.career, done->Path());
    if (Preferences::GetInt(kLastSaved) != done->Slot())
        Preferences::SetInt(kLastSaved, done->Slot());
    CloudSync::OnSlotSaved(done->Slot());
}

// Its result is safe, and the next one has not begun.
void SaveService::ForgetMatch(const SaveWriter& done) {
    const std::string path = done.Path() + SlotFiles::Match;
    const bool playsNow = IsSlotOpen(done.Slot()) && data->career.matchBegun;
    if (!done.Moment().career.matchBegun && !playsNow && Files::Exists(path)) Files::Delete(path);
}

MatchDiary SaveService::ReadMatch() const {
    MatchDiary diary;
    const std::optional<std::string> text = Files::Read(FilePath() + SlotFiles::Match);
    return text && ReadJson(*text, diary) ? diary : MatchDiary();
}

bool SaveService::KeepMatch(const MatchDiary& diary) {
    if (WriterOf(slot)) return false;
    if (!Files::Write(FilePath() + SlotFiles::Match, WriteJson(diary)))
        Log::Warning("[SaveService] Матч не записан: " + FilePath());
    return true;
}

void SaveService::Refuse() {
    std::unique_ptr<SaveWriter> refused = std::move(writers.front());
    writers.pop_front();
    Log::Error("[SaveService] Ошибка записи сейва: " + refused->Path());
    // Without room, the copies are what can be missed.
    const bool madeRoom = GiveUpBackups(refused->Slot());
    const bool isOpen = refused->Slot() == slot;  // of another one he was told when he left it
    retryAt = madeRoom ? 0 : DeferClock() + kRetrySeconds;
    if (!WriterOf(refused->Slot())) {
        refused->Retry(!madeRoom);
        writers.push_back(std::move(refused));
    }
    if (madeRoom || refusalTold || !isOpen) return;
    refusalTold = true;
    if (!Files::CanKeep()) return;  // he has read that at the start
    Say(
        L::T("Не удалось сохранить карьеру: похоже, на устройстве нет места. Освободи его, и игра "
             "попробует ещё раз."));
}

std::string SaveService::WhyNothingIsKept() {
    switch (Files::HowItKeeps()) {
        case Files::Keeping::Kept:
            return {};
        case Files::Keeping::Forbidden:
            return L::T(
                "Браузеру запрещено хранить данные игры: карьера исчезнет вместе со страницей. "
                "Разреши это в его настройках или открой игру в обычной вкладке.");
        case Files::Keeping::Nowhere:
            break;
    }
    return L::T(
        "Браузер не открыл сохранения: прежних карьер не видно, а новая исчезнет вместе со "
        "страницей. Освободи место на устройстве и открой игру снова в обычной вкладке.");
}

std::string SaveService::WhyCareersGo() {
    if (Device::IsInAnotherApp())
        return L::T(
            "Игра открыта внутри другого приложения, и карьеры останутся в нём. Открой её в "
            "браузере, а начатое перенеси туда файлом.");
    const std::string device = Device::ForgetsInAWeek();
    if (device.empty()) return {};
    return L::F(
        "Карьеры из браузера {0} удаляет после недели без игры. Добавь игру на экран «Домой» и "
        "перенеси их туда файлом.",
        device);
}

// The save itself stays: it must be safe, or they are all that is left of the career.
bool SaveService::GiveUpBackups(int one) {
    const std::string path = SlotPath(one);
    if (Files::Size(path) == 0 || fromCopy[one]) return false;
    bool any = false;
    for (const char* suffix : {SlotFiles::Backup, SlotFiles::DailyBackup})
        any |= Files::Exists(path + suffix) && Files::Delete(path + suffix);
    return any;
}

SaveService::Progress SaveService::ProgressNow() const {
    if (!deferred && !WriterOf(slot)) return Progress::Saved;
    return refusalTold ? Progress::Refused : Progress::OnItsWay;
}

bool SaveService::IsUnsaved(int one) const {
    const std::string path = SlotPath(one);
    return WriterOf(one) ||
           (Files::Exists(path) && Files::StateOf(path) == Files::Storage::Refused);
}

bool SaveService::AnyUnsaved() const {
    for (int one = 1; one <= SlotCount; ++one)
        if (IsUnsaved(one)) return true;
    return false;
}

SaveWriter* SaveService::WriterOf(int one) const {
    const auto newest = std::find_if(writers.rbegin(), writers.rend(),
                                     [&](const auto& writer) { return writer->Slot() == one; });
    return newest == writers.rend() ? nullptr : newest->get();
}

// ---- The menu ----

SaveService::SlotInfo SaveService::Describe(
    int one, const std::function<std::string(const std::string&)>& clubName) {
    const std::string path = SlotPath(one);
    SlotInfo info;
    info.slot = one;
    if (!SlotFiles::AnyExists(path)) {
        // Both go before the save does when he deletes it.
        info.lost = info.damaged = info.used =
            Files::Exists(SlotSummary::PathFor(path)) || TravelRecords::HasCopies(one);
        SlotSummary::TryRead(path, info.summary);
        info.playerName = info.summary.playerName;
        return info;
    }
    SlotSummary summary;
    info.savedAt = Files::WrittenAt(path);
    if (!SlotFiles::IsThere(path) || !SlotSummary::TryRead(path, summary)) {
        const SlotFiles::Opened opened = SlotFiles::Open(path);
        info.damaged = info.used = !opened.data;
        if (!opened.data || opened.data->player.positionId.empty()) return info;
        summary = SlotSummary::Of(*opened.data, StrengthOf(opened.data->career.clubId));
        // Until it is opened, that of a lost save tells how much is missing. One of a save that the
        // storage lacks would tell of more than there is at the next start.
        if (opened.from == path && Files::StateOf(path) == Files::Storage::Stored)
            SlotSummary::Write(path, summary);
        info.savedAt = opened.data->lastSaveUnixTime;
    }
    info.used = true;
    if (info.savedAt > Clock::UnixTime()) info.savedAt = 0;  // the clock was ahead
    info.savedLast = Preferences::GetInt(kLastSaved) == one;
    info.unsaved = IsUnsaved(one);
    info.summary = summary;
    info.playerName = summary.playerName;
    info.clubName = clubName ? clubName(summary.clubId) : summary.clubId;
    info.positionId = summary.positionId;
    info.clubStrength = summary.clubStrength;
    info.season = summary.season;
    info.age = summary.age;
    info.matches = summary.matches;
    return info;
}

void SaveService::Drop(int one) {
    if (one == slot) deferred = false;
    std::erase_if(writers, [&](const auto& writer) { return writer->Slot() == one; });
}

int SaveService::DeleteSlot(int one) {
    const std::string path = SlotPath(one);
    Drop(std::clamp(one, 1, SlotCount));
    // Of a career that is broken or lost here, the cloud may have all that is left.
    if (!SlotFiles::IsThere(path)) CloudSync::KnowAsSame(TravelRecords::SlotName(one), 0, 0);
    CloudSync::DeleteLocalCopies(one);
    const int left = SlotFiles::Delete(path);
    CloudSync::OnSlotDeleted(one);
    return left;
}

bool SaveService::RestoreFromBackup(bool daily) {
    const std::string backup = FilePath() + (daily ? SlotFiles::DailyBackup : SlotFiles::Backup);
    if (!Files::Exists(backup)) return false;
    std::string failure;
    std::unique_ptr<SaveData> restored = SlotFiles::Read(backup, failure);
    if (restored) Drop(slot);
    if (!restored || !Files::Copy(backup, FilePath() + SlotFiles::Temporary) ||
        !SlotFiles::PutInPlace(FilePath(), unreadable[slot])) {
        Log::Error(
            fmt::format("[SaveService] Не удалось восстановить сейв: {} {}", backup, failure));
        return false;
    }
    SlotSummary::Delete(FilePath());
    data = std::move(restored);
    Log::Info("[SaveService] Карьера восстановлена из копии: " + Files::NameOf(backup));
    return true;
}

int SlotHighlight::Pick(const std::vector<SaveService::SlotInfo>& slots) {
    const SaveService::SlotInfo* best = nullptr;
    for (const SaveService::SlotInfo& one : slots)
        if (one.used && !one.damaged &&
            (!best ||
             std::pair(one.savedLast, one.savedAt) > std::pair(best->savedLast, best->savedAt)))
            best = &one;
    if (best) return best->slot;
    for (const SaveService::SlotInfo& one : slots)
        if (!one.used) return one.slot;
    return slots.empty() ? -1 : slots[0].slot;
}
