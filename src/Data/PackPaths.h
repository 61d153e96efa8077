// Paths in a pack are untrusted: they must not lead out of its folder.
#pragma once

#include <string>
#include <string_view>

namespace PackPaths {

constexpr size_t LongestName = 60;  // of a pack, and of what it names: no page has room for more

// "crests/eng/1.png": no way up, no drive, no start at the root.
bool IsInside(std::string_view path);
// One in a folder of packs: "namepacks/…" or "crestpacks/…".
bool IsPackFile(std::string_view path);
// What a file of the player's may be called here.
std::string SafeName(std::string_view name);

}  // namespace PackPaths
