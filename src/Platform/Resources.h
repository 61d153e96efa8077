// What ships with the game and never changes while it runs: texts and data, by name without ending.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Resources {

// "national_team" or "world/countries/eng"; none when there is no such resource.
std::optional<std::string> Text(std::string_view name);
std::vector<std::string> List(std::string_view folder);  // names in it, in alphabetical order
// A page has its resources in one archive. A file of it, by its full name and CRC-32, without a
// copy; empty in native builds.
std::string_view Part(const std::string& file, std::string_view sum);

std::string PathOf(std::string_view name);
// The folder that holds them.
void UseFolder(std::string folder);

}  // namespace Resources
