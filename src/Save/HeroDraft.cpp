#include "Save/HeroDraft.h"

#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Save/SlotFiles.h"

std::string HeroDraft::Path() {
    return Files::DataFolder() + "/newcomer.json";
}

static HeroDraft Kept() {
    HeroDraft draft;
    const std::optional<std::string> text = Files::Read(HeroDraft::Path());
    return text && ReadJson(*text, draft) && draft.slot > 0 ? draft : HeroDraft();
}

// The page may have gone between his first save and the end of this file.
static bool IsSafe(const HeroDraft& draft) {
    const std::string path = SlotFiles::PathOf(draft.slot);
    const int64_t saved = Files::WrittenAt(path), kept = Files::WrittenAt(draft.Path());
    if (draft.signature.HasInk() ? saved >= kept : saved > kept) return true;
    // The clock may have been set back meanwhile: he would begin anew over what he has played.
    if (draft.careerUid.empty()) return false;
    const SlotFiles::Opened there = SlotFiles::Open(path);
    return there.data && there.data->career.careerUid == draft.careerUid;
}

HeroDraft HeroDraft::Read() {
    const HeroDraft draft = Kept();
    return draft.slot < 1 || IsSafe(draft) ? HeroDraft() : draft;
}

void HeroDraft::Keep() const {
    if (!Files::Write(Path(), WriteJson(*this))) Log::Warning("[HeroDraft] Новичок не записан");
}

void HeroDraft::Forget() {
    if (Files::Exists(Path())) Files::Delete(Path());
}

void HeroDraft::Forget(int slot) {
    if (Files::Exists(Path()) && Kept().slot == slot) Forget();
}
