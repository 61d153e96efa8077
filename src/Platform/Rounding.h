// Whole numbers out of fractions: halves go to the even neighbour unless a rule says otherwise.
#pragma once

#include <cmath>
#include <cstdint>

inline int RoundToInt(float value) {
    return static_cast<int>(std::nearbyintf(value));
}
inline int RoundToInt(double value) {
    return static_cast<int>(std::nearbyint(value));
}
inline int64_t RoundToInt64(double value) {
    return static_cast<int64_t>(std::nearbyint(value));
}
// As it is read with one decimal.
inline float RoundToTenth(float value) {
    return static_cast<float>(std::nearbyint(10.0 * static_cast<double>(value)) / 10);
}
