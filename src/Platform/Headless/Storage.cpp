// On a disk a file is safe when it is closed.
#include "Platform/Files.h"

bool Files::CanKeep() {
    return true;
}

Files::Storage Files::StateOf(const std::string&) {
    return Storage::Stored;
}
