// On a disk a file is safe when it is closed.
#include "Platform/Files.h"

bool Files::CanKeep() {
    return true;
}

bool Files::Copy(const std::string& from, const std::string& to) {
    const std::optional<std::string> text = Read(from);
    return text && Write(to + ".tmp", *text) && Move(to + ".tmp", to);
}

Files::Storage Files::StateOf(const std::string&) {
    return Storage::Stored;
}
