// Compresses to gzip, and unpacks it.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Gzip {

constexpr size_t kMost = 256 << 20;  // more than any file of the game holds

std::string Pack(std::string_view bytes);
// None when it is damaged, or longer than `most` when unpacked.
std::optional<std::string> Unpack(std::string_view packed, size_t most = kMost);

// Packs in the background, because a large save would block the game. On a page `done` is called in
// a later frame, in native builds at once. It gets an empty text if the browser refused.
void PackAside(std::string bytes, std::function<void(std::string packed)> done);

}  // namespace Gzip
