// The bits of a float as an integer, and back.
#pragma once

#include <cstdint>
#include <cstring>

inline uint32_t BitsOf(float number) {
    uint32_t bits;
    std::memcpy(&bits, &number, sizeof bits);
    return bits;
}
inline float FloatOf(uint32_t bits) {
    float number;
    std::memcpy(&number, &bits, sizeof number);
    return number;
}
