#include "Save/KeptFile.h"

#include "Platform/Log.h"
#include "Save/SlotFiles.h"

namespace KeptFile {

constexpr const char* kCopies[] = {SlotFiles::Backup, SlotFiles::Temporary};

Opened Open(const std::string& path, bool (*isWhole)(std::string_view text)) {
    const auto read = [&](const std::string& one) {
        const std::optional<std::string> text = Files::Read(one);
        return text && isWhole(*text) ? *text : std::string();
    };
    if (std::string text = read(path); !text.empty()) return {std::move(text)};
    const bool exists = Files::Exists(path);
    for (const char* copy : kCopies) {
        std::string text = read(path + copy);
        if (text.empty()) continue;
        Log::Warning("[KeptFile] Восстановлено из резервной копии: " + Files::NameOf(path));
        return {std::move(text), true, exists};
    }
    if (exists) Log::Error("[KeptFile] Не читается и отложен: " + Files::NameOf(path));
    return {{}, false, exists};
}

bool Write(const std::string& path, std::string_view text, bool& unreadable) {
    const std::string temporary = path + SlotFiles::Temporary;
    if (!Files::Write(temporary, text)) return false;
    // The old file is whole while its copy is written, and the copy while the new one takes over.
    if (!Files::Write(path + SlotFiles::Backup, text))
        Log::Warning("[KeptFile] Не удалось сделать резервную копию: " + Files::NameOf(path));
    return SlotFiles::PutInPlace(path, unreadable);
}

}  // namespace KeptFile
