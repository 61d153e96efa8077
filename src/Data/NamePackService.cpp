#include "Data/NamePackService.h"

#include "Core/L.h"
#include "Platform/Files.h"

namespace NamePackService {

std::string Resolve(std::string_view id, std::string_view fallback) {
    return std::string(id.empty() ? fallback : L::T(fallback));
}

std::string ResolveShort(std::string_view, std::string_view fallback) {
    return std::string(fallback);
}

void Reload() {}

std::string FolderPath() {
    return Files::DataFolder() + "/namepacks";
}

std::vector<std::string> LoadedPacks() {
    return {};
}

int KnownIds() {
    return 0;
}

bool IsEnabled(std::string_view) {
    return false;
}

void SetEnabled(std::string_view, bool) {}

std::vector<PackInfo> AvailablePacks() {
    return {};
}

}  // namespace NamePackService
