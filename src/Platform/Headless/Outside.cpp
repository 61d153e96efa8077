// In a terminal there is nobody to ask.
#include "Platform/Outside.h"

namespace Outside {

void GiveFile(const std::string&, std::string_view, std::function<void(Given)> done) {
    done(Given::Declined);
}
void KeepFile(const std::string&, std::string_view, std::function<void(Given)> done) {
    done(Given::Declined);
}
void TakeFile(const std::string&, size_t, std::function<void(std::optional<File>)> done) {
    done({});
}
bool HasFolders() {
    return false;
}
std::string FolderName() {
    return {};
}
std::string WaitingFolder() {
    return {};
}
void OpenFolder(bool, std::function<void(bool)> done) {
    done(false);
}
void ForgetFolder(std::function<void()> done) {
    done();
}
void ListFolder(std::function<void(std::optional<std::vector<Listed>>)> done) {
    done({});
}
void ReadFile(const std::string&, std::function<void(std::optional<std::string>)> done) {
    done({});
}
void WriteFile(const std::string&, std::string_view, std::function<void(bool)> done) {
    done(false);
}
void DeleteFile(const std::string&, std::function<void(bool)> done) {
    done(false);
}

}  // namespace Outside
