// The game's own files: saves, packs, the album. On a phone's browser they live in memory and are
// handed to its storage at once; what has not arrived there yet is not safe.
#pragma once

#include <cstdint>
#include <cstdio>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

// The folder that everything is kept in, without a slash at its end.
const std::string& DataFolder();
void UseDataFolder(std::string folder);

std::string NameOf(const std::string& path);  // without its folder
bool Exists(const std::string& path);
int64_t Size(const std::string& path);       // 0 for a missing file
int64_t WrittenAt(const std::string& path);  // UTC seconds, 0 for a missing file
void SetWrittenAt(const std::string& path, int64_t unixTime);

std::optional<std::string> Read(const std::string& path);
std::optional<std::string> ReadPart(const std::string& path, int64_t at, int64_t length);
bool Write(const std::string& path, std::string_view text);
bool Append(const std::string& path, std::string_view text);
// The copy appears whole or not at all. In the browser it costs nothing.
bool Copy(const std::string& from, const std::string& to);
// Takes the place of a file that is there already, in one step.
bool Move(const std::string& from, const std::string& to);
bool Delete(const std::string& path);

bool MakeFolder(const std::string& path);
// The names of a folder's files that begin so, in alphabetical order.
std::vector<std::string> List(const std::string& folder, std::string_view beginning);
std::vector<std::string> Folders(const std::string& folder);  // in it, in alphabetical order

// A file written piece by piece.
class Output {
public:
    // A large file is written faster when it is known before how large it gets at most.
    explicit Output(const std::string& path, size_t size = 0, const char* mode = "wb");
    ~Output();
    Output(const Output&) = delete;
    Output& operator=(const Output&) = delete;
    bool Write(std::string_view text);
    bool Close();  // false when anything could not be written

private:
    std::string path;
    std::FILE* file;
    bool whole;
    size_t room, written = 0;
};

// Whether the browser stores files. If it doesn't, the game can be played, but its careers end with
// the page. Forbidden: by the player. Nowhere: the browser gives no reason.
enum class Keeping { Kept, Forbidden, Nowhere };
Keeping HowItKeeps();
bool CanKeep();

enum class Storage { Stored, Waiting, Refused };
// Whether the file is stored as it is now. A storage that doesn't answer for long has refused.
Storage StateOf(const std::string& path);
// Calls `done` once it is known whether the file is stored. If it was refused before, this tries
// again.
void WhenStored(const std::string& path, std::function<void(bool stored)> done);

// For tests: false makes the next change fail.
extern std::function<bool(const std::string& path)> allowChange;
// For tests: a storage that is slow, or refuses.
extern std::function<Storage(const std::string& path)> actStorage;

}  // namespace Files
