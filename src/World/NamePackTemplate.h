// Writes every name of the world into one name pack, for the player to change as he likes.
#pragma once

#include <string>
#include <string_view>

#include "Platform/Record.h"

struct WorldDef;

namespace NamePackTemplate {

inline constexpr std::string_view FileName = "all_names.json";

struct Entry {
    std::string id, name, shortName;
    RECORD(Entry, id, name, shortName)
};

std::string FilePath();
std::string Quote(std::string_view text);

// What the player changed in an earlier file stays. The number of names, 0 when it failed.
int Write(const WorldDef* world);

}  // namespace NamePackTemplate
