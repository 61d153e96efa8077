// Texts made small, as any other program can read them too.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Gzip {

constexpr size_t kMost = 256 << 20;  // more than any file of the game holds

std::string Pack(std::string_view bytes);
// None when it is damaged, or when more would come out than `most`.
std::optional<std::string> Unpack(std::string_view packed, size_t most = kMost);

// Packs while the game goes on; a large save would hold it up. On a page `done` comes in a later
// frame, without a screen at once; it gets nothing when the browser refused.
void PackAside(std::string bytes, std::function<void(std::string packed)> done);

}  // namespace Gzip
