// Pictures that the player puts in place of the drawn crests. A pack is a folder with a list of its
// pictures by club or country; of two that show the same club, the later in the alphabet counts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"

struct Rgba;

namespace CrestPackService {

inline constexpr const char* Manifest = "pack.json";

struct CrestEntry {
    std::string id, file;
    int64_t at = 0, length = 0;  // of the picture in a file that holds many
    RECORD(CrestEntry, id, file, at, length)
};
struct PackFile {
    std::string name;  // the pack's title
    std::vector<CrestEntry> entries;
    RECORD(PackFile, name, entries)
};

struct PackInfo {
    std::string folderName, title;
    int entries = 0;
    bool enabled = false, broken = false;
};

void Reload();
std::string FolderPath();
// As an element's background; empty when there is none.
std::string Resolve(std::string_view id);
bool TryGetPalette(std::string_view id, Rgba& primary, Rgba& secondary);
bool IsEnabled(std::string_view folderName);
void SetEnabled(std::string_view folderName, bool enabled);
std::vector<PackInfo> AvailablePacks();

}  // namespace CrestPackService
