#include "Data/PackPaths.h"

#include "Platform/Text.h"

bool PackPaths::IsInside(std::string_view path) {
    if (path.empty() || path.find_first_of("\\:|") != path.npos) return false;
    for (const char letter : path)
        if (static_cast<unsigned char>(letter) < ' ') return false;
    for (const std::string& part : Text::Split(path, '/'))
        if (part.empty() || part == "." || part == "..") return false;
    return true;
}

bool PackPaths::IsPackFile(std::string_view path) {
    return IsInside(path) && (path.starts_with("namepacks/") || path.starts_with("crestpacks/"));
}

std::string PackPaths::SafeName(std::string_view name) {
    // A folder takes names of 255 bytes, and a phone's app writes letters like "я" with six.
    constexpr size_t kMostBytes = 60;
    std::string safe;
    while (!name.empty() && safe.size() < kMostBytes) {
        const char32_t letter = Text::TakeCharacter(name);
        const bool forbidden =
            letter < ' ' ||
            (letter < 128 && std::string_view("/\\:|*?\"<>").find(static_cast<char>(letter)) !=
                                 std::string_view::npos);
        Text::Append(safe, forbidden ? U'_' : letter);
    }
    while (safe.starts_with('.'))
        safe.erase(0, 1);
    return safe.empty() ? "pack" : safe;
}
