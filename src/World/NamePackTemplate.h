// What a pack can change in the world, in one file for the player to work on: every name, or every
// crest.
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
std::string Title();  // that the file has until he gives it one
// The file, with what his packs have changed already.
std::string Write(const Names& own);

// The list that belongs into an archive of crests: a picture for each country and club, called as
// they are in the game. Each has its name beside it.
std::string WriteCrestList(const WorldDef& world);

std::string Quote(std::string_view text);

}  // namespace NamePackTemplate
