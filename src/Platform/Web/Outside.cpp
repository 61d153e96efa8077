// The page does it (web/outside.js).
#include "Platform/Outside.h"

#include <emscripten.h>

#include "Platform/Json.h"
#include "Platform/Web/Answers.h"

EM_JS(void, page_give_file, (int number, const char* name, const char* bytes, size_t length), {
    Module.answer(number, Module.outside.give(UTF8ToString(name), HEAPU8.slice(bytes, bytes + length)));
});
EM_JS(void, page_keep_file, (int number, const char* name, const char* bytes, size_t length), {
    Module.answer(number, Module.outside.keep(UTF8ToString(name), HEAPU8.slice(bytes, bytes + length)));
});
EM_JS(void, page_take_file, (int number, const char* endings, size_t most),
      { Module.answer(number, Module.outside.take(UTF8ToString(endings), most)); });
EM_JS(int, page_has_folders, (), { return Module.outside.hasFolders() ? 1 : 0; });
EM_JS(void, page_open_folder, (int number, int ask),
      { Module.answer(number, Module.outside.openFolder(ask)); });
EM_JS(void, page_forget_folder, (int number), { Module.answer(number, Module.outside.forgetFolder()); });
EM_JS(void, page_list_folder, (int number), { Module.answer(number, Module.outside.list()); });
EM_JS(void, page_read_file, (int number, const char* name),
      { Module.answer(number, Module.outside.read(UTF8ToString(name))); });
EM_JS(void, page_write_file, (int number, const char* name, const char* bytes, size_t length), {
    Module.answer(number, Module.outside.write(UTF8ToString(name), HEAPU8.slice(bytes, bytes + length)));
});
EM_JS(void, page_delete_file, (int number, const char* name),
      { Module.answer(number, Module.outside.remove(UTF8ToString(name))); });

namespace Outside {

static std::string folderName, waitingFolder;

// An empty answer when he has it, a word when he thought better of it.
static int ExpectGiven(std::function<void(Given)> done) {
    return Answers::Expect([done = std::move(done)](const auto& answer) {
        done(!answer ? Given::Failed : answer->empty() ? Given::Yes : Given::Declined);
    });
}

void GiveFile(const std::string& name, std::string_view bytes, std::function<void(Given)> done) {
    page_give_file(ExpectGiven(std::move(done)), name.c_str(), bytes.data(), bytes.size());
}

void KeepFile(const std::string& name, std::string_view bytes, std::function<void(Given)> done) {
    page_keep_file(ExpectGiven(std::move(done)), name.c_str(), bytes.data(), bytes.size());
}

void TakeFile(const std::string& endings, size_t most,
              std::function<void(std::optional<File>)> done) {
    // Its name, and behind a line break the bytes, unless there were too many. The break comes first
    // when it could not be read.
    const auto taken = [done = std::move(done)](const std::optional<std::string>& answer) {
        if (!answer) return done({});
        const size_t end = answer->find('\n');
        if (end == answer->npos) return done(File{.name = *answer, .tooBig = true});
        if (end == 0) return done(File{.name = answer->substr(1), .unread = true});
        done(File{answer->substr(0, end), answer->substr(end + 1)});
    };
    page_take_file(Answers::Expect(taken), endings.c_str(), most);
}

bool HasFolders() {
    return page_has_folders();
}
std::string FolderName() {
    return folderName;
}
std::string WaitingFolder() {
    return waitingFolder;
}
void OpenFolder(bool ask, std::function<void(bool)> done) {
    // Its name, behind a line break while it is closed to the game.
    const auto opened = [done = std::move(done)](const std::optional<std::string>& answer) {
        const bool waits = answer && answer->starts_with('\n');
        waitingFolder = waits ? answer->substr(1) : "";
        folderName = waits ? "" : answer.value_or("");
        done(!folderName.empty());
    };
    page_open_folder(Answers::Expect(opened), ask);
}

void ForgetFolder(std::function<void()> done) {
    page_forget_folder(Answers::Expect([done = std::move(done)](const auto&) {
        folderName = waitingFolder = "";
        done();
    }));
}

struct Listing {
    struct Entry {
        std::string name, beginning;
        int64_t changedAt = 0;
        RECORD(Entry, name, beginning, changedAt)
    };
    std::vector<Entry> files;
    RECORD(Listing, files)
};

void ListFolder(std::function<void(std::optional<std::vector<Listed>>)> done) {
    page_list_folder(Answers::Expect([done = std::move(done)](const auto& text) {
        Listing listing;
        if (!text || !ReadJson(*text, listing)) return done({});
        std::vector<Listed> files;
        for (Listing::Entry& file : listing.files)
            files.push_back({std::move(file.name), std::move(file.beginning), file.changedAt});
        done(std::move(files));
    }));
}

void ReadFile(const std::string& name, std::function<void(std::optional<std::string>)> done) {
    page_read_file(Answers::Expect(std::move(done)), name.c_str());
}
void WriteFile(const std::string& name, std::string_view bytes, std::function<void(bool)> done) {
    page_write_file(Answers::ExpectWhether(std::move(done)), name.c_str(), bytes.data(), bytes.size());
}
void DeleteFile(const std::string& name, std::function<void(bool)> done) {
    page_delete_file(Answers::ExpectWhether(std::move(done)), name.c_str());
}

}  // namespace Outside
