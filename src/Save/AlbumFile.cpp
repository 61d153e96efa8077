#include "Save/AlbumFile.h"

#include <unordered_map>

#include "Honours/GlobalAchievements.h"
#include "Platform/Log.h"
#include "Save/CloudSync.h"
#include "Save/KeptFile.h"
#include "Save/SaveService.h"

namespace GlobalAchievements {

static KeptBook<GlobalAchievementBook> album("achievements.json");
static std::unordered_map<std::string, std::string> importedStamps;  // by path

std::string Path() {
    return album.Path();
}
GlobalAchievementBook& Read() {
    return album.Open();
}

void Save() {
    using Result = decltype(album)::Result;
    const Result result = album.Save();
    if (result == Result::Refused) Log::Warning("[Achievements] Альбом записать не удалось.");
    if (result == Result::Written) CloudSync::OnAlbumChanged();
}

static void Take(const PlayerState& player, const CareerState& career) {
    Merge(Read(), player);
    Contribute(Read(), ContributionOf(player, &career));
}

void Record(const PlayerState& player, const CareerState& career, const std::string& path) {
    Take(player, career);
    if (!path.empty()) importedStamps[path] = SlotFiles::FileStamp(path);
    Save();
}

static bool Knows(const std::string& path) {
    return !Files::Exists(path) || importedStamps[path] == SlotFiles::FileStamp(path);
}

bool KnowsSavedCareers() {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        if (!Knows(SaveService::SlotPath(slot))) return false;
    return true;
}

GlobalAchievementBook& ImportSavedCareers() {
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        const std::string path = SaveService::SlotPath(slot);
        if (Knows(path)) continue;
        std::string failure;
        if (const std::unique_ptr<SaveData> save = SlotFiles::Read(path, failure)) {
            Take(save->player, save->career);
            importedStamps[path] = SlotFiles::FileStamp(path);
        } else {
            Log::Warning("[Achievements] Не прочитана карьера: " + failure);
        }
    }
    Save();
    return Read();
}

void Forget() {
    album.Forget();
    importedStamps.clear();
}

}  // namespace GlobalAchievements
