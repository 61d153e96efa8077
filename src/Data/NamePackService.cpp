#include "Data/NamePackService.h"

#include <fmt/format.h>

#include <functional>
#include <unordered_map>

#include "Core/L.h"
#include "Core/Localization.h"
#include "Data/PackPaths.h"
#include "Data/PackSwitches.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Text.h"

namespace NamePackService {

constexpr const char* kDisabled = "Corvane.NamePacks.Disabled";
constexpr std::string_view kEnding = ".json";

namespace {

// Asked with parts of other texts, hundreds of times for a table.
struct AnyText {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
using Names = std::unordered_map<std::string, std::string, AnyText, std::equal_to<>>;

Names names, shortNames;
std::vector<std::string> packs;
bool loaded = false;

const std::string* Find(const Names& all, std::string_view id) {
    if (!loaded) Reload();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : &found->second;
}

std::vector<std::string> FilesInFolder() {
    std::vector<std::string> files = Files::List(FolderPath(), "");
    std::erase_if(files, [](const std::string& file) { return !file.ends_with(kEnding); });
    return files;
}

std::string TitleOf(const PackFile& pack, const std::string& file) {
    return pack.name.empty() ? file.substr(0, file.size() - kEnding.size())
                             : Text::First(pack.name, PackPaths::LongestName);
}

bool ReadFile(const std::string& file, PackFile& pack) {
    const std::optional<std::string> text = Files::Read(FolderPath() + "/" + file);
    return text && Read(*text, pack);
}

void Load(const std::string& file) {
    PackFile pack;
    if (!ReadFile(file, pack)) {
        Log::Warning("[NamePackService] " + file + ": нет списка названий, пропускаю.");
        return;
    }
    int count = 0;
    const auto take = [](Names& all, const std::string& id, std::string_view written) {
        const std::string_view name = Text::Trim(written);
        if (!id.empty() && !name.empty()) all[id] = Text::First(name, PackPaths::LongestName);
        return !id.empty() && !name.empty();
    };
    for (const NameEntry& entry : pack.entries) {
        count += take(names, entry.id, entry.name);
        take(shortNames, entry.id, entry.shortName);
    }
    packs.push_back(TitleOf(pack, file));
    Log::Info(fmt::format("[NamePackService] {}: названий {}.", file, count));
}

}  // namespace

bool Read(std::string_view text, PackFile& pack) {
    return text.find("\"entries\"") != text.npos && ReadJson(text, pack);
}

// Whoever writes all names down and changes a few would have the others in one language for ever:
// what is still as the game has it counts as no name.
std::string Resolve(std::string_view id, std::string_view fallback) {
    if (id.empty()) return std::string(fallback);
    const std::string* name = Find(names, id);
    return name && *name != Localization::TIn(GameLanguage::Russian, fallback)
               ? *name
               : std::string(L::T(fallback));
}

std::string ResolveShort(std::string_view id, std::string_view fallback) {
    const std::string* name = Find(shortNames, id);
    return name ? *name : std::string(fallback);
}

void Reload() {
    names.clear();
    shortNames.clear();
    packs.clear();
    loaded = true;
    for (const std::string& file : FilesInFolder())
        if (IsEnabled(file)) Load(file);
}

std::string FolderPath() {
    return Files::DataFolder() + "/namepacks";
}
std::vector<std::string> LoadedPacks() {
    if (!loaded) Reload();
    return packs;
}

std::unordered_set<std::string> NamesInUse() {
    if (!loaded) Reload();
    std::unordered_set<std::string> all;
    for (const auto& [id, name] : names)
        all.insert(name);
    return all;
}

bool IsEnabled(std::string_view fileName) {
    return PackSwitches::IsOn(kDisabled, fileName);
}
void SetEnabled(std::string_view fileName, bool enabled) {
    PackSwitches::Set(kDisabled, fileName, enabled);
    Reload();
}

std::vector<PackInfo> AvailablePacks() {
    std::vector<PackInfo> all;
    for (const std::string& file : FilesInFolder()) {
        PackFile pack;
        PackInfo info{file, file, 0, IsEnabled(file), !ReadFile(file, pack)};
        if (!info.broken) info.title = TitleOf(pack, file);
        for (const NameEntry& entry : pack.entries)
            info.entries += !entry.id.empty() && !entry.name.empty();
        all.push_back(std::move(info));
    }
    return all;
}

}  // namespace NamePackService
