#include "Save/FolderBackend.h"

#include <algorithm>

#include "Platform/Clock.h"
#include "Platform/Outside.h"
#include "Save/CareerFile.h"

// The latest time that any device has written there. Their clocks differ, and what is written last
// must be the newest.
static int64_t newest = 0;

static std::string FileOf(const std::string& record) {
    return "brisola-" + record + ".txt";
}

bool FolderBackend::IsSignedIn() const {
    return !Outside::FolderName().empty();
}
std::string FolderBackend::PlayerName() const {
    return IsSignedIn() ? Outside::FolderName() : Outside::WaitingFolder();
}
void FolderBackend::SignIn(bool interactive, std::function<void(bool)> done) {
    Outside::OpenFolder(interactive, std::move(done));
}

void FolderBackend::List(std::function<void(Entries)> done) {
    Outside::ListFolder([done = std::move(done)](const auto& files) {
        if (!files) return done({});
        std::vector<CloudEntry> entries;
        for (const Outside::Listed& file : *files) {
            const std::optional<CloudEntry> entry = CareerFile::HeadOf(file.beginning);
            if (!entry || file.name != FileOf(entry->name)) continue;
            newest = std::max(newest, entry->modifiedUnixTime);
            entries.push_back(*entry);
        }
        done(std::move(entries));
    });
}

void FolderBackend::Read(const std::string& name, std::function<void(Bytes)> done) {
    Outside::ReadFile(FileOf(name), [done = std::move(done)](const auto& text) {
        if (!text) return done({});
        auto records = CareerFile::Read(*text);
        const bool isWhole = records && records->size() == 1;
        done(isWhole ? std::move(records->front().bytes) : std::string());
    });
}

void FolderBackend::Write(const std::string& name, std::string bytes,
                          const std::string& description,
                          std::function<void(std::optional<CloudEntry>)> done) {
    newest = std::max(newest + 1, Clock::UnixTime());
    const CloudEntry entry{name, description, newest};
    Outside::WriteFile(FileOf(name), CareerFile::TextOf({{entry, std::move(bytes)}}),
                       [done = std::move(done), entry](bool written) {
                           done(written ? std::optional(entry) : std::nullopt);
                       });
}

void FolderBackend::Delete(const std::string& name, std::function<void(bool)> done) {
    Outside::DeleteFile(FileOf(name), std::move(done));
}
