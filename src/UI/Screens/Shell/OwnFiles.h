// Files that he takes from the game and gives to it: what he reads when that came to nothing.
#pragma once

#include <string>

namespace OwnFiles {

std::string NotWritten();
std::string NotRead(const std::string& name);

}  // namespace OwnFiles
