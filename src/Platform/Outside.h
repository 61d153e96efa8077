// What the player keeps outside the game: files that he takes from it and gives to it, and a folder
// that he lets it use. He is asked first, so each answer comes in a later frame.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Outside {

// He has the file, thought better of it, or it could not be written.
enum class Given { Yes, Declined, Failed };
// The device's sheet for sharing, or a download.
void GiveFile(const std::string& name, std::string_view bytes, std::function<void(Given)> done);
// On the device itself, where he finds it again.
void KeepFile(const std::string& name, std::string_view bytes, std::function<void(Given)> done);

struct File {
    std::string name, bytes;
    bool tooBig = false;  // it was not even read
    bool unread = false;  // it could not be: one that lies in a cloud may not come
};
// `endings` as a browser has them: ".txt,.json". None when he chose no file.
void TakeFile(const std::string& endings, size_t most,
              std::function<void(std::optional<File>)> done);

// ---- A folder ----
bool HasFolders();         // whether this device lets a game use one
std::string FolderName();  // empty until it is open
// That of last time, while the browser wants him to open it again: it takes the right back.
std::string WaitingFolder();
// The one of last time; only with `ask` may the player be asked for it, or for another.
void OpenFolder(bool ask, std::function<void(bool)> done);
void ForgetFolder(std::function<void()> done);  // what is in it stays there

struct Listed {
    std::string name;
    std::string beginning;  // its first bytes
    int64_t changedAt = 0;  // UTC seconds
};
void ListFolder(std::function<void(std::optional<std::vector<Listed>>)> done);
void ReadFile(const std::string& name, std::function<void(std::optional<std::string>)> done);
void WriteFile(const std::string& name, std::string_view bytes, std::function<void(bool)> done);
void DeleteFile(const std::string& name, std::function<void(bool)> done);

}  // namespace Outside
