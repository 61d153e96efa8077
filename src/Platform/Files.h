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

// Where the browser keeps nothing the game can be played, and is gone with its page: its player has
// forbidden it, or it does not say why.
enum class Keeping { Kept, Forbidden, Nowhere };
Keeping HowItKeeps();
bool CanKeep();

enum class Storage { Stored, Waiting, Refused };
// Whether the storage has the file as it is now. One that does not answer for long has refused.
Storage StateOf(const std::string& path);
// Tells whether the storage has taken it, once that is known. What it refused before is tried
// again.
void WhenStored(const std::string& path, std::function<void(bool stored)> done);

// Tests make changes fail: false refuses the one that comes.
extern std::function<bool(const std::string& path)> allowChange;
// Or act a storage that takes its time, or refuses.
extern std::function<Storage(const std::string& path)> actStorage;

}  // namespace Files
