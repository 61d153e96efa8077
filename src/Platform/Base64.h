// Bytes as letters that travel through every text.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Base64 {

std::string Write(std::string_view bytes);
bool IsPart(std::string_view line);  // of such a text that was broken into lines
std::optional<std::string> Read(std::string_view text);  // none when it is something else

}  // namespace Base64
