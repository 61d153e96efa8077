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
    const bool hasSigned =
        Files::WrittenAt(SlotFiles::PathOf(draft.slot)) > Files::WrittenAt(Path());
    return hasSigned ? HeroDraft() : draft;
}

void HeroDraft::Keep() const {
    if (!Files::Write(Path(), WriteJson(*this))) Log::Warning("[HeroDraft] Новичок не записан");
}

void HeroDraft::Forget() {
    if (Files::Exists(Path())) Files::Delete(Path());
}
