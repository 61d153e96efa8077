// What the player reads when a file could not be exported or imported.
#pragma once

#include <string>

namespace OwnFiles {

std::string NotWritten();
std::string NotRead(const std::string& name);

}  // namespace OwnFiles
