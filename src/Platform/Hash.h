// Stable hashes of texts: the same on every run and in every build. They run over UTF-16 units,
// because ids and names may hold more than ASCII, and wrap at 32 bits.
#pragma once

#include <cstdint>
#include <string_view>

namespace Hash {

constexpr uint32_t kFnvStart = 2166136261u;

// FNV-1a; a start other than the usual one chains several texts.
uint32_t Fnv1a(std::string_view text, uint32_t start = kFnvStart);

// hash × factor + unit, for each unit.
uint32_t Polynomial(std::string_view text, uint32_t start, uint32_t factor);

}  // namespace Hash
