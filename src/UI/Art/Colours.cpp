#include "UI/Art/Colours.h"

#include <algorithm>
#include <cmath>

Rgba Colours::FromHsv(float hue, float saturation, float value) {
    const auto channel = [&](float offset) {
        const float place = std::fmod(offset + hue * 6, 6.0f);
        return value - value * saturation * std::clamp(std::min(place, 4 - place), 0.0f, 1.0f);
    };
    return {channel(5), channel(3), channel(1)};
}
