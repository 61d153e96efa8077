// Every name of the world in one file, for the player to change as he likes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/NamePackService.h"

struct WorldDef;

namespace NamePackTemplate {

inline constexpr std::string_view FileName = "all_names.json";

using Names = std::vector<NamePackService::NameEntry>;
// The game's own, in the player's language.
Names OwnNames(const WorldDef& world);
// The file, with what his packs have changed already.
std::string Write(const Names& own);

std::string Quote(std::string_view text);

}  // namespace NamePackTemplate
