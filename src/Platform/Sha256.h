// The SHA-256 of some bytes, as 64 hexadecimal digits.
#pragma once

#include <string>
#include <string_view>

std::string Sha256(std::string_view bytes);
