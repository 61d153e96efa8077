// Names of clubs, leagues, countries and cups: a pack that the player installed may give its own.
// Packs cannot be installed yet, so every name is the game's own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace NamePackService {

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
int KnownIds();                          // how many things have a name of a pack
bool IsEnabled(std::string_view fileName);
void SetEnabled(std::string_view fileName, bool enabled);
std::vector<PackInfo> AvailablePacks();

}  // namespace NamePackService
