// On a disk a file is safe when it is closed.
#include "Platform/Files.h"

#include <filesystem>

Files::Keeping Files::HowItKeeps() {
    return Keeping::Kept;
}

bool Files::Copy(const std::string& from, const std::string& to) {
    const std::string temporary = to + ".tmp";
    if (allowChange && !allowChange(temporary)) return false;
    std::error_code error;
    std::filesystem::copy_file(from, temporary, std::filesystem::copy_options::overwrite_existing,
                               error);
    return !error && Move(temporary, to);
}

Files::Storage Files::StateOf(const std::string& path) {
    return actStorage ? actStorage(path) : Storage::Stored;
}

void Files::WhenStored(const std::string& path, std::function<void(bool stored)> done) {
    done(StateOf(path) == Storage::Stored);
}
