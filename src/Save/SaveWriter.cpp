#include "Save/SaveWriter.h"

#include "Platform/Clock.h"
#include "Platform/Log.h"
#include "Save/SlotFiles.h"

// What is written before the clock is asked again: a millisecond or two on a slow phone.
constexpr size_t kSlice = 64 * 1024;
constexpr int64_t kBackupEvery = 300, kDailyBackupEvery = 86400;

SaveWriter::SaveWriter(std::unique_ptr<SaveData> moment, int slot, bool& unreadable)
    : moment(std::move(moment)), slot(slot), path(SlotFiles::PathOf(slot)), unreadable(unreadable) {
    Retry();
}

void SaveWriter::Retry(bool backups) {
    withBackups = backups;
    state = State::Writing;
    out.reset();
    text.clear();
    length = 0;
    json = std::make_unique<Json::Writer>(Reflect::RecordTypeOf<SaveData>(), moment.get());
}

SaveWriter::State SaveWriter::Continue(double seconds) {
    const double end = Clock::Seconds() + seconds;
    do {
        Step();
    } while (state == State::Writing && Clock::Seconds() < end);
    return state;
}

SaveWriter::State SaveWriter::Finish() {
    do {
        Step();
    } while (state == State::Writing);
    return state;
}

void SaveWriter::Step() {
    if (state == State::Storing) {
        const Files::Storage storage = Files::StateOf(path);
        if (storage == Files::Storage::Stored) state = State::Saved;
        if (storage == Files::Storage::Refused) state = State::Refused;
    } else if (state == State::Writing && json) {
        const bool whole = json->Continue(kSlice);
        length += text.emplace_back(json->TakeText()).size();
        if (whole) json.reset();
    } else if (state == State::Writing) {
        WriteSlice();
    }
}

void SaveWriter::WriteSlice() {
    if (!out) out = std::make_unique<Files::Output>(path + SlotFiles::Temporary, length);
    const bool fine = out->Write(text.front());
    text.pop_front();
    if (fine && !text.empty()) return;
    state = State::Refused;
    if (!fine || !out->Close()) return;
    CopyPrevious();
    if (SlotFiles::PutInPlace(path, unreadable)) state = State::Storing;
}

// Now that the new save is whole, the one before stays as its copy.
void SaveWriter::CopyPrevious() {
    if (!withBackups || unreadable || Files::Size(path) == 0) return;
    const std::pair<const char*, int64_t> backups[] = {{SlotFiles::Backup, kBackupEvery},
                                                       {SlotFiles::DailyBackup, kDailyBackupEvery}};
    for (const auto& [suffix, seconds] : backups) {
        const int64_t age = Clock::UnixTime() - Files::WrittenAt(path + suffix);
        const bool clockWasSetBack = age < 0;
        if ((age >= seconds || clockWasSetBack) && !Files::Copy(path, path + suffix))
            Log::Warning("[SaveService] Не удалось сделать резервную копию: " + path + suffix);
    }
}
