// Files that come with the game and are only fetched when somebody wants them.
#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Download {

// By its path beside the game; none when it can't be had.
void Fetch(const std::string& path, std::function<void(std::optional<std::string>)> done);

// Puts a resource (Platform/Resources.h) that is not there from the start where it belongs; false
// when it can't be had.
void Bring(const std::string& resource, std::function<void(bool)> done);

}  // namespace Download
