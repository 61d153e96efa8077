// Names of clubs, leagues, countries and cups: a pack of the player's may give its own. A pack is a
// file of names by id; of two that name the same thing, the later in the alphabet counts.
//
// Packs are untrusted: their names are never translated, and never read as markup.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "Platform/Record.h"

namespace NamePackService {

struct NameEntry {
    std::string id, name, shortName;
    RECORD(NameEntry, id, name, shortName)
};
struct PackFile {
    std::string name;  // the pack's title
    std::vector<NameEntry> entries;
    RECORD(PackFile, name, entries)
};
// False when it is no list of names.
bool Read(std::string_view text, PackFile& pack);

struct PackInfo {
    std::string fileName;
    std::string title;
    int entries = 0;
    bool enabled = false;
    bool broken = false;
};

// The pack's name, else the fallback in the player's language.
std::string Resolve(std::string_view id, std::string_view fallback);
// Short names are never translated.
std::string ResolveShort(std::string_view id, std::string_view fallback);

void Reload();
std::string FolderPath();
std::vector<std::string> LoadedPacks();  // their titles
std::unordered_set<std::string> NamesInUse();
bool IsEnabled(std::string_view fileName);
void SetEnabled(std::string_view fileName, bool enabled);
std::vector<PackInfo> AvailablePacks();

}  // namespace NamePackService
