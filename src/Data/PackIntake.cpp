#include "Data/PackIntake.h"

#include <fmt/format.h>

#include <map>
#include <set>
#include <unordered_map>

#include "Data/CrestPackService.h"
#include "Data/PackPaths.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Picture.h"
#include "Platform/Text.h"
#include "Platform/Zip.h"

using State = PackIntake::State;
using NamePackService::PackFile;

constexpr size_t kMostNames = 4 << 20, kMostCrests = 64 << 20;

// "names (1).json" is "names.json" again: so browsers call what they keep beside a file of that
// name.
static std::string StemOf(std::string_view fileName) {
    std::string_view stem = fileName.substr(0, fileName.rfind('.'));
    const size_t number = stem.rfind('(');
    if (stem.ends_with(')') && number != stem.npos &&
        stem.find_first_not_of("0123456789", number + 1) == stem.size() - 1)
        stem = Text::Trim(stem.substr(0, number));
    return PackPaths::SafeName(stem);
}

// The same pack comes again: it takes the place of the old one. Another of that name gets a number,
// behind which it stands in the alphabet: what he has brought last counts.
template <class IsSame>
static std::string FreeName(const std::string& stem, std::string_view ending, IsSame isSame) {
    std::string name = stem + std::string(ending);
    for (int number = 2; !isSame(name); ++number)
        name = fmt::format("{}_{}{}", stem, number, ending);
    return name;
}

// ---- Names ----

// A pack whose title he left as it was is called as its file.
static void LeaveOut(const PackFile& own, PackFile& pack) {
    if (pack.name == own.name) pack.name.clear();
    std::unordered_map<std::string_view, const NamePackService::NameEntry*> known;
    for (const auto& entry : own.entries)
        known[entry.id] = &entry;
    for (auto& entry : pack.entries) {
        const auto found = known.find(entry.id);
        if (found == known.end()) continue;
        if (entry.name == found->second->name) entry.name.clear();
        if (entry.shortName == found->second->shortName) entry.shortName.clear();
    }
    std::erase_if(pack.entries,
                  [](const auto& entry) { return entry.name.empty() && entry.shortName.empty(); });
}

static State TakeNames(const std::string& fileName, std::string_view bytes, const PackFile& own) {
    PackFile pack;
    if (bytes.size() > kMostNames || !NamePackService::Read(bytes, pack)) return State::NotAPack;
    LeaveOut(own, pack);
    const std::string folder = NamePackService::FolderPath() + "/";
    const std::string name = FreeName(StemOf(fileName), ".json", [&](const std::string& one) {
        PackFile there;
        const auto text = Files::Read(folder + one);
        return !text || !NamePackService::Read(*text, there) || there.name == pack.name;
    });
    const std::string temporary = folder + name + ".tmp";
    if (!Files::MakeFolder(NamePackService::FolderPath()) ||
        !Files::Write(temporary, WriteJson(pack)) || !Files::Move(temporary, folder + name))
        return State::Refused;
    NamePackService::SetEnabled(name, true);
    return State::Names;
}

// ---- The place of a crest pack ----

static void RemoveFolder(const std::string& folder) {
    for (const std::string& file : Files::List(folder, ""))
        Files::Delete(folder + "/" + file);
    for (const std::string& inner : Files::Folders(folder))
        RemoveFolder(folder + "/" + inner);
    Files::Delete(folder);
}

// What its list doesn't name: an older pack, or one that could not be written.
static void TidyUp(const std::string& folder) {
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

// ---- Crests ----

// Their pictures go into one file: the storage opens each of its files whenever the game starts.
// The list comes last: until then a pack that was there stays as it is.
struct PackIntake::Crests {
    ~Crests() {
        pictures.reset();
        if (!folder.empty()) TidyUp(folder);
    }

    bool Open(const std::string& fileName, std::string_view bytes);
    State Step();

    Count count;

private:
    void FindPlace(const std::string& fileName);
    void Take(const CrestPackService::CrestEntry& entry);
    State End();

    std::map<std::string, Zip::File> files;  // by their path beside the list
    CrestPackService::PackFile listed, shown;
    std::map<std::string_view, CrestPackService::CrestEntry> written;  // several may share one
    std::string folder, place;  // of the pack, and the name of the pictures in it
    std::unique_ptr<Files::Output> pictures;
    size_t at = 0;  // in them
    bool fits = true;
};

static bool IsPictureName(const std::string& path) {
    const std::string name = Text::Lower(path);
    return name.ends_with(".png") || name.ends_with(".jpg") || name.ends_with(".jpeg");
}

// Whoever packs a folder has its name before each file.
bool PackIntake::Crests::Open(const std::string& fileName, std::string_view bytes) {
    const auto all = Zip::Read(bytes);
    if (!all) return false;
    const std::string manifest = CrestPackService::Manifest;
    const Zip::File* list = nullptr;
    for (const Zip::File& file : *all)
        if ((file.name == manifest || file.name.ends_with("/" + manifest)) &&
            (!list || file.name.size() < list->name.size()))
            list = &file;
    if (!list) return false;
    const std::string before = list->name.substr(0, list->name.size() - manifest.size());
    for (const Zip::File& file : *all)
        if (file.name.starts_with(before)) files[file.name.substr(before.size())] = file;
    const auto text = Zip::Unpack(*list, kMostNames);
    if (!text || !ReadJson(*text, listed)) return false;
    std::erase_if(listed.entries, [](const auto& entry) { return entry.id.empty(); });
    count.listed = static_cast<int>(listed.entries.size());
    shown.name = listed.name;
    FindPlace(fileName);
    return true;
}

void PackIntake::Crests::FindPlace(const std::string& fileName) {
    const std::string packs = CrestPackService::FolderPath() + "/";
    folder = packs + FreeName(StemOf(fileName), "", [&](const std::string& one) {
                 CrestPackService::PackFile there;
                 const auto text = Files::Read(packs + one + "/" + CrestPackService::Manifest);
                 return !text || !ReadJson(*text, there) || there.name == listed.name;
             });
    place = FreeName("pictures", "",
                     [&](const std::string& one) { return !Files::Exists(folder + "/" + one); });
    size_t size = 0;
    for (const auto& [name, file] : files)
        if (IsPictureName(name)) size += file.size;
    fits = Files::MakeFolder(folder);
    pictures = std::make_unique<Files::Output>(folder + "/" + place, std::min(size, kMostCrests));
}

void PackIntake::Crests::Take(const CrestPackService::CrestEntry& entry) {
    const auto file = files.find(entry.file);
    if (file == files.end() || !IsPictureName(entry.file)) return;
    auto known = written.find(file->first);
    if (known == written.end()) {
        const auto picture = Zip::Unpack(file->second, kMostCrests - at);
        if (!picture || !CanReadPicture(*picture)) return;
        fits = fits && pictures->Write(*picture);
        known =
            written.insert({file->first, {"", place, int64_t(at), int64_t(picture->size())}}).first;
        at += picture->size();
    }
    shown.entries.push_back(known->second);
    shown.entries.back().id = entry.id;
    ++count.taken;
}

State PackIntake::Crests::Step() {
    if (!fits) return State::Refused;
    if (count.done == count.listed) return End();
    Take(listed.entries[static_cast<size_t>(count.done++)]);
    return State::Working;
}

State PackIntake::Crests::End() {
    if (!pictures->Close()) return State::Refused;
    if (shown.entries.empty()) return State::NotAPack;
    const std::string list = folder + "/" + CrestPackService::Manifest, temporary = list + ".tmp";
    if (!Files::Write(temporary, WriteJson(shown)) || !Files::Move(temporary, list))
        return State::Refused;
    CrestPackService::SetEnabled(Files::NameOf(folder), true);
    CrestPackService::Reload();
    return State::Crests;
}

// ---- Either ----

PackIntake::PackIntake(std::string fileName, std::string bytes, PackFile own)
    : fileName(std::move(fileName)), bytes(std::move(bytes)), own(std::move(own)) {}
PackIntake::~PackIntake() = default;

State PackIntake::Continue(double seconds) {
    if (!bytes.starts_with("PK")) return TakeNames(fileName, bytes, own);
    if (!crests) {
        crests = std::make_unique<Crests>();
        if (!crests->Open(fileName, bytes)) return State::NotAPack;
    }
    const double end = Clock::Seconds() + seconds;
    State state = crests->Step();
    while (state == State::Working && Clock::Seconds() < end)
        state = crests->Step();
    return state;
}

PackIntake::Count PackIntake::Pictures() const {
    return crests ? crests->count : Count();
}

void PackIntake::RemoveNames(const std::string& name) {
    Files::Delete(NamePackService::FolderPath() + "/" + name);
    NamePackService::Reload();
}
void PackIntake::RemoveCrests(const std::string& name) {
    RemoveFolder(CrestPackService::FolderPath() + "/" + name);
    CrestPackService::Reload();
}
