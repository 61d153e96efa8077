#include "Platform/Hash.h"

#include "Platform/Text.h"

namespace Hash {

uint32_t Fnv1a(std::string_view text, uint32_t start) {
    uint32_t hash = start;
    Text::ForEachUtf16Unit(text, [&](uint16_t unit) { hash = (hash ^ unit) * 16777619u; });
    return hash;
}

uint32_t Polynomial(std::string_view text, uint32_t start, uint32_t factor) {
    uint32_t hash = start;
    Text::ForEachUtf16Unit(text, [&](uint16_t unit) { hash = hash * factor + unit; });
    return hash;
}

}  // namespace Hash
