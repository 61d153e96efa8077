// Colours as the painted elements need them.
#pragma once

#include <cstdint>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Geometry.h"

namespace Colours {

constexpr Rgba Hex(uint32_t rgb, float alpha = 1) {
    return {static_cast<float>(rgb >> 16 & 0xFF) / 255, static_cast<float>(rgb >> 8 & 0xFF) / 255,
            static_cast<float>(rgb & 0xFF) / 255, alpha};
}

// As in ui/tokens.css: the white of a pitch's lines, and what shows the hero his own.
inline constexpr Rgba Chalk = Hex(0xF4EFE3), Signal = Hex(0xC8FF2F);

inline Rgba Of(const Colour& colour) {
    return {colour.red, colour.green, colour.blue, colour.alpha};
}

inline Rgba Mix(const Rgba& from, const Rgba& to, float share) {
    const auto mix = [share](float one, float other) { return one + (other - one) * share; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

// How light a colour is, from 0 to 1: the eye's measure, and the one that shirts go by.
inline float Luma(const Rgba& colour) {
    return 0.2126f * colour.r + 0.7152f * colour.g + 0.0722f * colour.b;
}
inline float Luminance(const Rgba& colour) {
    return 0.299f * colour.r + 0.587f * colour.g + 0.114f * colour.b;
}

Rgba FromHsv(float hue, float saturation, float value);

}  // namespace Colours
