#include "Data/PackIntake.h"

#include <fmt/format.h>

#include <map>
#include <set>
#include <unordered_map>

#include "Data/CrestPackService.h"
#include "Data/PackPaths.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Text.h"
#include "Platform/Zip.h"

namespace PackIntake {

namespace {

constexpr size_t kMostNames = 4 << 20, kMostCrests = 64 << 20;

std::string StemOf(const std::string& fileName) {
    return PackPaths::SafeName(fileName.substr(0, fileName.rfind('.')));
}

// The same pack comes again: it takes the place of the old one. Another of that name gets a number.
template <class IsSame>
std::string FreeName(const std::string& stem, std::string_view ending, IsSame isSame) {
    std::string name = stem + std::string(ending);
    for (int number = 2; !isSame(name); ++number)
        name = fmt::format("{}-{}{}", stem, number, ending);
    return name;
}

using OwnNames = std::vector<NamePackService::NameEntry>;

void LeaveOut(const OwnNames& own, OwnNames& names) {
    std::unordered_map<std::string_view, const NamePackService::NameEntry*> known;
    for (const auto& entry : own)
        known[entry.id] = &entry;
    for (auto& entry : names) {
        const auto found = known.find(entry.id);
        if (found == known.end()) continue;
        if (entry.name == found->second->name) entry.name.clear();
        if (entry.shortName == found->second->shortName) entry.shortName.clear();
    }
    std::erase_if(names,
                  [](const auto& entry) { return entry.name.empty() && entry.shortName.empty(); });
}

Result TakeNames(const std::string& fileName, std::string_view bytes, const OwnNames& own) {
    NamePackService::PackFile pack;
    if (bytes.size() > kMostNames || !NamePackService::Read(bytes, pack)) return Result::NotAPack;
    LeaveOut(own, pack.entries);
    const std::string folder = NamePackService::FolderPath() + "/";
    const std::string name = FreeName(StemOf(fileName), ".json", [&](const std::string& one) {
        NamePackService::PackFile there;
        const auto text = Files::Read(folder + one);
        return !text || !NamePackService::Read(*text, there) || there.name == pack.name;
    });
    const std::string temporary = folder + name + ".tmp";
    if (!Files::MakeFolder(NamePackService::FolderPath()) ||
        !Files::Write(temporary, WriteJson(pack)) || !Files::Move(temporary, folder + name))
        return Result::Refused;
    NamePackService::SetEnabled(name, true);
    return Result::Names;
}

// ---- Crests ----

struct Archive {
    std::map<std::string, Zip::File> files;  // by their path beside the list
    CrestPackService::PackFile pack;         // with the pictures that are there
};

bool IsPicture(const std::string& path) {
    const std::string name = Text::Lower(path);
    return name.ends_with(".png") || name.ends_with(".jpg") || name.ends_with(".jpeg");
}

// Whoever packs a folder has its name before each file.
bool Open(std::string_view bytes, Archive& archive) {
    const auto files = Zip::Read(bytes);
    if (!files) return false;
    const std::string manifest = CrestPackService::Manifest;
    const Zip::File* list = nullptr;
    for (const Zip::File& file : *files)
        if ((file.name == manifest || file.name.ends_with("/" + manifest)) &&
            (!list || file.name.size() < list->name.size()))
            list = &file;
    if (!list) return false;
    const std::string folder = list->name.substr(0, list->name.size() - manifest.size());
    for (const Zip::File& file : *files)
        if (file.name.starts_with(folder)) archive.files[file.name.substr(folder.size())] = file;
    const auto text = Zip::Unpack(*list, kMostNames);
    if (!text || !ReadJson(*text, archive.pack)) return false;
    std::erase_if(archive.pack.entries, [&](const auto& entry) {
        return !IsPicture(entry.file) || !archive.files.contains(entry.file);
    });
    return !archive.pack.entries.empty();
}

// They go into one file: the storage opens each of its files whenever the game starts. The list
// comes last: until then a pack that was there stays as it is.
Result WriteCrests(const Archive& archive, const std::string& folder) {
    const std::string name = FreeName(
        "pictures", "", [&](const std::string& one) { return !Files::Exists(folder + "/" + one); });
    const std::string list = folder + "/" + CrestPackService::Manifest, temporary = list + ".tmp";
    if (!Files::MakeFolder(folder)) return Result::Refused;
    Files::Output pictures(folder + "/" + name);
    CrestPackService::PackFile pack{archive.pack.name, {}};
    std::map<std::string_view, CrestPackService::CrestEntry> written;  // several may share one
    size_t at = 0;
    for (const auto& entry : archive.pack.entries) {
        auto known = written.find(entry.file);
        if (known == written.end()) {
            const auto picture = Zip::Unpack(archive.files.at(entry.file), kMostCrests - at);
            if (!picture || picture->empty()) continue;
            if (!pictures.Write(*picture)) return Result::Refused;
            known = written.insert({entry.file, {"", name, int64_t(at), int64_t(picture->size())}})
                        .first;
            at += picture->size();
        }
        pack.entries.push_back(known->second);
        pack.entries.back().id = entry.id;
    }
    if (!pictures.Close()) return Result::Refused;
    if (pack.entries.empty()) return Result::NotAPack;
    const bool listed = Files::Write(temporary, WriteJson(pack)) && Files::Move(temporary, list);
    return listed ? Result::Crests : Result::Refused;
}

void RemoveFolder(const std::string& folder) {
    for (const std::string& file : Files::List(folder, ""))
        Files::Delete(folder + "/" + file);
    for (const std::string& inner : Files::Folders(folder))
        RemoveFolder(folder + "/" + inner);
    Files::Delete(folder);
}

// What its list doesn't name: an older pack, or one that could not be written.
void TidyUp(const std::string& folder) {
    CrestPackService::PackFile pack;
    const auto text = Files::Read(folder + "/" + CrestPackService::Manifest);
    if (!text || !ReadJson(*text, pack)) return RemoveFolder(folder);
    std::set<std::string> named{CrestPackService::Manifest};
    for (const auto& entry : pack.entries)
        named.insert(entry.file.substr(0, entry.file.find('/')));
    for (const std::string& file : Files::List(folder, ""))
        if (!named.contains(file)) Files::Delete(folder + "/" + file);
    for (const std::string& inner : Files::Folders(folder))
        if (!named.contains(inner)) RemoveFolder(folder + "/" + inner);
}

Result TakeCrests(const std::string& fileName, std::string_view bytes) {
    Archive archive;
    if (!Open(bytes, archive)) return Result::NotAPack;
    const std::string folder = CrestPackService::FolderPath() + "/";
    const std::string name = FreeName(StemOf(fileName), "", [&](const std::string& one) {
        CrestPackService::PackFile there;
        const auto text = Files::Read(folder + one + "/" + CrestPackService::Manifest);
        return !text || !ReadJson(*text, there) || there.name == archive.pack.name;
    });
    const Result result = WriteCrests(archive, folder + name);
    TidyUp(folder + name);
    if (result != Result::Crests) return result;
    CrestPackService::SetEnabled(name, true);
    CrestPackService::Reload();
    return result;
}

}  // namespace

Result Take(const std::string& fileName, std::string_view bytes, const OwnNames& own) {
    return bytes.starts_with("PK") ? TakeCrests(fileName, bytes) : TakeNames(fileName, bytes, own);
}

void RemoveNames(const std::string& fileName) {
    Files::Delete(NamePackService::FolderPath() + "/" + fileName);
    NamePackService::Reload();
}
void RemoveCrests(const std::string& folderName) {
    RemoveFolder(CrestPackService::FolderPath() + "/" + folderName);
    CrestPackService::Reload();
}

}  // namespace PackIntake
