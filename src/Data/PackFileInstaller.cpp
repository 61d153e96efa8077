#include "Data/PackFileInstaller.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <optional>
#include <set>

#include "Data/PackPaths.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Sha256.h"
#include "Platform/Text.h"

namespace PackFileInstaller {

namespace {

using Owned = std::map<std::string, Entry>;  // by path

std::string FolderOf(const std::string& path) {
    return path.substr(0, path.rfind('/'));
}
std::string At(const std::string& root, const Entry& entry) {
    return root + "/" + entry.path;
}
bool IsUnchanged(const std::string& root, const Entry& entry) {
    return HashFile(At(root, entry)) == entry.sha256;
}

Owned Known(const Catalog& receipt) {
    Owned owned;
    for (const Entry& entry : receipt.files)
        if (PackPaths::IsPackFile(entry.path)) owned[entry.path] = entry;
    return owned;
}
Catalog ListOf(const Owned& owned) {
    Catalog catalog;
    for (const auto& [path, entry] : owned)
        catalog.files.push_back(entry);
    return catalog;
}

std::string AsideName(const std::string& path) {
    std::string name = path + ".old";
    for (int number = 2; Files::Exists(name); ++number)
        name = fmt::format("{}.old{}", path, number);
    return name;
}

// What is to be done, found out before anything is touched.
struct Plan {
    Owned owned;
    std::vector<Entry> copied;
    std::set<std::string> setAside;  // paths
};

// Empty when the entry can be installed; else what is wrong with it.
std::string Check(const std::string& stage, const Entry& entry, std::set<std::string>& seen) {
    const bool isNew = seen.insert(Text::Lower(entry.path)).second;
    if (!PackPaths::IsPackFile(entry.path)) return "Invalid pack path: " + entry.path;
    if (!isNew || !IsUnchanged(stage, entry)) return "Pack verification failed: " + entry.path;
    return {};
}

// False when a file of the player's is in the way.
bool Add(Plan& plan, const std::string& root, const Entry& entry, bool setAside) {
    const std::string there = HashFile(At(root, entry));
    const auto known = plan.owned.find(entry.path);
    if (there == entry.sha256) {
        if (known != plan.owned.end()) known->second = entry;
        return true;  // his own copy of the same stays his
    }
    const bool isOlder = known != plan.owned.end() && known->second.sha256 == there;
    if (!there.empty() && !isOlder) {
        if (!setAside) return false;
        plan.setAside.insert(entry.path);
    }
    plan.copied.push_back(entry);
    plan.owned[entry.path] = entry;
    return true;
}

bool PutInPlace(const Plan& plan, const std::string& root, const std::string& stage,
                Catalog& installed) {
    for (const Entry& entry : plan.copied) {
        const std::string target = At(root, entry);
        if (!Files::MakeFolder(FolderOf(target))) return false;
        if (plan.setAside.contains(entry.path) && Files::Exists(target) &&
            !Files::Move(target, AsideName(target)))
            return false;
        if (!Files::Move(At(stage, entry), target)) return false;
        installed.files.push_back(entry);
    }
    return true;
}

bool WriteJournal(const std::string& root, const Owned& owned) {
    const std::string path = root + "/" + PendingFile, temporary = path + ".tmp";
    return Files::Write(temporary, WriteJson(ListOf(owned))) && Files::Move(temporary, path);
}

// What the catalogue no longer has goes; what stays in spite of that is remembered.
void RemoveStale(Owned& owned, const std::string& root, const Catalog& catalog) {
    Catalog stale;
    std::erase_if(owned, [&](const auto& one) {
        const bool listed = std::any_of(
            catalog.files.begin(), catalog.files.end(),
            [&](const Entry& entry) { return Text::EqualsIgnoreCase(entry.path, one.first); });
        if (!listed) stale.files.push_back(one.second);
        return !listed;
    });
    for (const Entry& left : Remove(root, stale).files)
        owned[left.path] = left;
}

}  // namespace

std::string HashFile(const std::string& path) {
    const std::optional<std::string> bytes = Files::Read(path);
    return bytes ? Sha256(*bytes) : std::string();
}

Catalog Recover(const std::string& root, const Catalog& receipt) {
    Owned owned = Known(receipt);
    Catalog journal;  // one that can't be read counts as none
    if (const auto text = Files::Read(root + "/" + PendingFile)) ReadJson(*text, journal);
    for (const auto& [path, entry] : Known(journal))
        if (IsUnchanged(root, entry)) owned[path] = entry;
    return ListOf(owned);
}

Outcome InstallStaged(const std::string& root, const std::string& stage, const Catalog& catalog,
                      const Catalog& receipt, bool setAside) {
    if (catalog.files.empty()) return {receipt, "Empty pack catalog."};
    Plan plan{Known(Recover(root, receipt))};
    std::set<std::string> seen;
    for (const Entry& entry : catalog.files) {
        if (std::string wrong = Check(stage, entry, seen); !wrong.empty())
            return {receipt, std::move(wrong)};
        if (!Add(plan, root, entry, setAside))
            return {receipt, "A different user file already exists: " + entry.path, entry.path};
    }
    Catalog installed;
    if (!WriteJournal(root, plan.owned) || !PutInPlace(plan, root, stage, installed)) {
        Remove(root, installed);
        return {receipt, "The files could not be put in place."};
    }
    RemoveStale(plan.owned, root, catalog);
    return {ListOf(plan.owned)};
}

Catalog Remove(const std::string& root, const Catalog& owned) {
    Catalog left;
    for (const auto& [path, entry] : Known(owned))
        if (IsUnchanged(root, entry) && !Files::Delete(At(root, entry)))
            left.files.push_back(entry);
    return left;
}

void Complete(const std::string& root) {
    const std::string path = root + "/" + PendingFile;
    if (Files::Exists(path)) Files::Delete(path);
}

}  // namespace PackFileInstaller
