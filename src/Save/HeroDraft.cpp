#include "Save/HeroDraft.h"

#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Save/SlotFiles.h"

static std::string Path() {
    return Files::DataFolder() + "/newcomer.json";
}

HeroDraft HeroDraft::Read() {
    HeroDraft draft;
    const std::optional<std::string> text = Files::Read(Path());
    if (!text || !ReadJson(*text, draft) || draft.slot < 1) return {};
    // The page may have gone between his first save and the end of this file.
    const int64_t saved = Files::WrittenAt(SlotFiles::PathOf(draft.slot));
    const int64_t kept = Files::WrittenAt(Path());
    const bool isSaved = draft.signature.HasInk() ? saved >= kept : saved > kept;
    return isSaved ? HeroDraft() : draft;
}

void HeroDraft::Keep() const {
    if (!Files::Write(Path(), WriteJson(*this))) Log::Warning("[HeroDraft] Новичок не записан");
}

void HeroDraft::Forget() {
    if (Files::Exists(Path())) Files::Delete(Path());
}
