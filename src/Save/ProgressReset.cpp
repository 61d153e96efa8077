#include "Save/ProgressReset.h"

#include "Core/Telemetry.h"
#include "Platform/Files.h"
#include "Platform/Log.h"
#include "Save/AlbumFile.h"
#include "Save/CloudSync.h"
#include "Save/HallOfFame.h"
#include "Save/HeroDraft.h"
#include "Save/SaveRelocation.h"
#include "Save/SaveService.h"

namespace ProgressReset {

// Stands from the player's word until the last file is gone.
static std::string MarkPath() {
    return Files::DataFolder() + "/reset.mark";
}

// What is no career. A single save would become the first slot at the next start.
static std::vector<std::string> OtherFiles() {
    std::vector<std::string> files{SaveRelocation::SingleSavePath(), GlobalAchievements::Path(),
                                   HallOfFame::Path()};
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        files.push_back(HeroDraft::PathOf(slot));
    return files;
}

static int EraseOthers() {
    int left = 0;
    for (const std::string& path : OtherFiles())
        left += SlotFiles::Delete(path);
    GlobalAchievements::Forget();
    HallOfFame::Forget();
    return left;
}

int ResetAll(SaveService& saves) {
    Files::Write(MarkPath(), "");
    Telemetry::Event("progress_reset");
    CloudSync::OnProgressReset();
    int left = 0;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot)
        left += saves.DeleteSlot(slot);
    left += EraseOthers();
    // What stayed was reported: a new career must not go with it. Deleted at once, the mark would
    // never reach a browser's storage.
    Files::WhenStored(MarkPath(), [](bool) {
        if (Files::Exists(MarkPath())) Files::Delete(MarkPath());
    });
    return left;
}

void FinishInterrupted() {
    if (!Files::Exists(MarkPath())) return;
    Log::Info("[ProgressReset] Прерванный сброс доведён до конца.");
    const int64_t asked = Files::WrittenAt(MarkPath());
    // Should the mark have outlived its reset, a career that began since then is none of it.
    const auto isOld = [&](const std::string& path) { return Files::WrittenAt(path) <= asked; };
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        if (!isOld(SaveService::SlotPath(slot))) continue;
        CloudSync::DeleteLocalCopies(slot);
        SlotFiles::Delete(SaveService::SlotPath(slot));
        CloudSync::OnSlotDeleted(slot);  // or it would be offered again from there
    }
    for (const std::string& path : OtherFiles())
        if (isOld(path)) SlotFiles::Delete(path);
    Files::Delete(MarkPath());
}

}  // namespace ProgressReset
