// Saves from before the records had their present shape.
#pragma once

#include <string>
#include <string_view>

namespace OldSaves {

// Saves from this version on are read as they are.
constexpr int FirstReadable = 87;

// A save of an older version in the form of the first readable one; empty when it cannot be read.
std::string Rewrite(std::string_view json, int version);

}  // namespace OldSaves
