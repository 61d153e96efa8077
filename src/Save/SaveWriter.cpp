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
    files.clear();
    text.clear();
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
        if (!json->Continue(kSlice)) return;
        text = json->TakeText();
        json.reset();
    } else if (state == State::Writing && files.empty()) {
        PlanFiles();
    } else if (state == State::Writing) {
        WriteSlice(files.front());
    }
}

// The backups come first: until the last step the save before this one stays where it is.
void SaveWriter::PlanFiles() {
    if (withBackups && !unreadable && Files::Size(path) > 0) PlanBackups();
    files.push_back({path, &text});
}

void SaveWriter::PlanBackups() {
    const std::pair<const char*, int64_t> backups[] = {{SlotFiles::Backup, kBackupEvery},
                                                       {SlotFiles::DailyBackup, kDailyBackupEvery}};
    for (const auto& [suffix, seconds] : backups) {
        const int64_t age = Clock::UnixTime() - Files::WrittenAt(path + suffix);
        const bool clockWasSetBack = age < 0;
        if (age >= seconds || clockWasSetBack) files.push_back({path + suffix, &previous});
    }
    if (files.empty()) return;
    if (std::optional<std::string> text = Files::Read(path)) {
        previous = std::move(*text);
    } else {
        files.clear();
        Log::Warning("[SaveService] Не удалось сделать резервную копию: " + path);
    }
}

void SaveWriter::WriteSlice(WholeFile& file) {
    if (!file.out)
        file.out =
            std::make_unique<Files::Output>(file.path + SlotFiles::Temporary, file.text->size());
    const std::string_view slice = std::string_view(*file.text).substr(file.written, kSlice);
    file.written += slice.size();
    const bool fine = file.out->Write(slice);
    if (fine && file.written < file.text->size()) return;
    if (fine && file.out->Close()) return Place(file);
    if (file.path == path) {
        state = State::Refused;
    } else {
        Log::Warning("[SaveService] Не удалось сделать резервную копию: " + file.path);
        files.pop_front();
    }
}

void SaveWriter::Place(WholeFile& file) {
    if (file.path == path) {
        state = SlotFiles::PutInPlace(path, unreadable) ? State::Storing : State::Refused;
        return;
    }
    if (!Files::Move(file.path + SlotFiles::Temporary, file.path))
        Log::Warning("[SaveService] Не удалось сделать резервную копию: " + file.path);
    files.pop_front();
}
