#include "Save/HeroDraft.h"

#include <fmt/format.h>

#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Save/SaveService.h"

std::string HeroDraft::PathOf(int slot) {
    return fmt::format("{}/newcomer_{}.json", Files::DataFolder(), slot);
}

// The page may have gone between his first save and the end of this file.
static bool IsSafe(const HeroDraft& draft) {
    const std::string path = SlotFiles::PathOf(draft.slot);
    const int64_t saved = Files::WrittenAt(path), kept = Files::WrittenAt(draft.PathOf(draft.slot));
    const bool wasAhead = saved > Clock::UnixTime();  // the clock: the old career lies there still
    if (!wasAhead && (draft.HasSigned() ? saved >= kept : saved > kept)) return true;
    // The clock may have been set back meanwhile: he would begin anew over what he has played.
    if (draft.careerUid.empty()) return false;
    const SlotFiles::Opened there = SlotFiles::Open(path);
    return there.data && there.data->career.careerUid == draft.careerUid;
}

HeroDraft HeroDraft::Read() {
    HeroDraft first;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        HeroDraft draft;
        const std::optional<std::string> text = Files::Read(PathOf(slot));
        if (!text || !ReadJson(*text, draft) || draft.slot != slot || IsSafe(draft)) continue;
        if (first.slot < 1 || (draft.HasSigned() && !first.HasSigned())) first = std::move(draft);
    }
    return first;
}

void HeroDraft::Keep() const {
    if (!Files::Write(PathOf(slot), WriteJson(*this))) Log::Warning("[HeroDraft] Не записан");
}

void HeroDraft::Forget(int slot) {
    if (Files::Exists(PathOf(slot))) Files::Delete(PathOf(slot));
}
