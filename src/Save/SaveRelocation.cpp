#include "Save/SaveRelocation.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Save/HeroDraft.h"
#include "Save/SlotFiles.h"

namespace SaveRelocation {

constexpr const char* LegacyProductFolder = "Halvestra";
constexpr const char* kNamePacks = "/namepacks";

std::string LegacyFolderOf(const std::string& currentFolder) {
    const size_t slash = currentFolder.rfind('/');
    return slash == currentFolder.npos ? ""
                                       : currentFolder.substr(0, slash + 1) + LegacyProductFolder;
}

// False as soon as a file cannot be copied; those before it stay.
static bool CopyAll(const std::vector<std::string>& names, const std::string& from,
                    const std::string& to, int& copied) {
    for (const std::string& name : names) {
        const std::string target = to + "/" + name;
        if (Files::Exists(target) || !Files::Copy(from + "/" + name, target)) {
            Log::Warning("[SaveRelocation] Перенести сохранения не удалось: " + name);
            return false;
        }
        ++copied;
    }
    return true;
}

int Adopt(const std::string& legacyFolder, const std::string& currentFolder) {
    if (legacyFolder.empty() || currentFolder.empty() || legacyFolder == currentFolder) return 0;
    const std::vector<std::string> present = Files::List(currentFolder, "save_");
    if (std::any_of(present.begin(), present.end(),
                    [](const std::string& name) { return name.ends_with(".json"); }))
        return 0;
    std::vector<std::string> saves = Files::List(legacyFolder, "save_");
    std::erase_if(saves, [](const std::string& name) { return name.find(".json") == name.npos; });
    const std::vector<std::string> packs = Files::List(legacyFolder + kNamePacks, "");
    if (saves.empty() && packs.empty()) return 0;

    int copied = 0;
    if (!Files::MakeFolder(currentFolder) || !CopyAll(saves, legacyFolder, currentFolder, copied))
        return 0;
    if (!packs.empty() &&
        (!Files::MakeFolder(currentFolder + kNamePacks) ||
         !CopyAll(packs, legacyFolder + kNamePacks, currentFolder + kNamePacks, copied)))
        return 0;
    Log::Info(
        fmt::format("[SaveRelocation] Перенесено файлов из папки старого продукта: {}. "
                    "Старая папка оставлена нетронутой.",
                    copied));
    return copied;
}

int AdoptFromLegacyProduct() {
    return Adopt(LegacyFolderOf(Files::DataFolder()), Files::DataFolder());
}

std::string SingleSavePath() {
    return Files::DataFolder() + "/save.json";
}

void MoveSingleSave() {
    const std::string single = SingleSavePath(), first = SlotFiles::PathOf(1);
    if (!Files::Exists(single) || SlotFiles::AnyExists(first)) return;
    if (Files::Move(single, first))
        Log::Info("[SaveService] Прежний сейв перенесён в первую ячейку.");
    else
        Log::Warning("[SaveService] Не удалось перенести прежний сейв: " + single);
}

void MoveSingleDraft() {
    const std::string single = Files::DataFolder() + "/newcomer.json";
    const std::optional<std::string> text = Files::Read(single);
    if (!text) return;
    HeroDraft draft;
    const bool isHis = ReadJson(*text, draft) && draft.slot > 0;
    if (isHis && !Files::Exists(HeroDraft::PathOf(draft.slot)))
        Files::Move(single, HeroDraft::PathOf(draft.slot));
    else
        Files::Delete(single);
}

}  // namespace SaveRelocation
