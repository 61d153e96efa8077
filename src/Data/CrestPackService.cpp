#include "Data/CrestPackService.h"

#include <list>
#include <map>
#include <optional>

#include "Data/CrestPictures.h"
#include "Data/PackPaths.h"
#include "Data/PackSwitches.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Text.h"

namespace CrestPackService {

constexpr const char* kDisabled = "Corvane.CrestPacks.Disabled";

namespace {

using CrestPictures::CrestPalette;

std::map<std::string, CrestEntry, std::less<>> pictures;  // by id; `file` is the whole path
std::map<std::string, std::optional<CrestPalette>, std::less<>> palettes;
bool loaded = false;

// The latest stands first. What could not be read is remembered as an empty text.
struct Shown {
    std::string id, css;
};
std::list<Shown> cache;
constexpr size_t kCacheLimit = 128;

void LoadPictures() {
    if (!loaded) Reload();
}

std::optional<PackFile> ReadManifest(const std::string& folder) {
    const std::string path = FolderPath() + "/" + folder + "/" + Manifest;
    PackFile pack;
    const std::optional<std::string> text = Files::Read(path);
    if (!text || !ReadJson(*text, pack)) return std::nullopt;
    return pack;
}

// As large as it is ever shown: a picture of a thousand points costs a phone 4 MB.
std::string Prepare(const CrestEntry& entry) {
    constexpr int kSide = 192;
    const auto& [id, path, at, length] = entry;
    const std::optional<std::string> file =
        length > 0 ? Files::ReadPart(path, at, length) : Files::Read(path);
    const std::optional<Picture> read = file ? ReadPicture(*file) : std::nullopt;
    if (!read) {
        Log::Warning("[CrestPackService] Картинка не прочиталась: " + path);
        palettes[id] = std::nullopt;
        return {};
    }
    Picture picture = CrestPictures::ShrinkTo(CrestPictures::FitToSquare(*read), kSide);
    palettes[id] = CrestPictures::ExtractPalette(picture);
    if (CrestPictures::IsDark(picture)) CrestPictures::AddLightRim(picture);
    return CssOf(picture);
}

}  // namespace

void Reload() {
    pictures.clear();
    palettes.clear();
    cache.clear();
    loaded = true;
    for (const std::string& folder : Files::Folders(FolderPath())) {
        if (!IsEnabled(folder)) continue;
        const std::optional<PackFile> pack = ReadManifest(folder);
        if (!pack) continue;
        for (CrestEntry entry : pack->entries) {
            if (entry.id.empty() || !PackPaths::IsInside(entry.file)) continue;
            entry.file = FolderPath() + "/" + folder + "/" + entry.file;
            pictures[entry.id] = std::move(entry);
        }
    }
}

std::string FolderPath() {
    return Files::DataFolder() + "/crestpacks";
}

std::string Resolve(std::string_view id) {
    LoadPictures();
    const auto picture = pictures.find(id);
    if (picture == pictures.end()) return {};
    const auto shown =
        std::find_if(cache.begin(), cache.end(), [&](const Shown& one) { return one.id == id; });
    if (shown != cache.end()) {
        cache.splice(cache.begin(), cache, shown);
        return cache.front().css;
    }
    cache.push_front({picture->first, Prepare(picture->second)});
    if (cache.size() > kCacheLimit) cache.pop_back();
    return cache.front().css;
}

bool TryGetPalette(std::string_view id, Rgba& primary, Rgba& secondary) {
    primary = secondary = {0, 0, 0, 0};
    LoadPictures();
    if (!pictures.contains(id)) return false;
    if (!palettes.contains(id)) Resolve(id);
    const auto palette = palettes.find(id);
    if (palette == palettes.end() || !palette->second) return false;
    primary = palette->second->primary;
    secondary = palette->second->secondary;
    return true;
}

bool IsEnabled(std::string_view folderName) {
    return PackSwitches::IsOn(kDisabled, folderName);
}
void SetEnabled(std::string_view folderName, bool enabled) {
    PackSwitches::Set(kDisabled, folderName, enabled);
}

std::vector<PackInfo> AvailablePacks() {
    std::vector<PackInfo> all;
    for (const std::string& folder : Files::Folders(FolderPath())) {
        const std::string path = FolderPath() + "/" + folder;
        if (Files::List(path, "").empty() && Files::Folders(path).empty()) continue;
        const std::optional<PackFile> pack = ReadManifest(folder);
        all.push_back(
            {folder,
             pack && !pack->name.empty() ? Text::First(pack->name, PackPaths::LongestName) : folder,
             pack ? static_cast<int>(pack->entries.size()) : 0, IsEnabled(folder), !pack});
    }
    return all;
}

}  // namespace CrestPackService
