// Base64: bytes as plain letters, and back.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Base64 {

std::string Write(std::string_view bytes);
bool IsPart(std::string_view line);                      // a line of a text in Base64
std::optional<std::string> Read(std::string_view text);  // none when it is no Base64

}  // namespace Base64
