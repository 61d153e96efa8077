#include "UI/Art/ClubTheme.h"

#include <algorithm>
#include <cmath>

#include "UI/Art/Colours.h"

namespace {

constexpr Rgba kChalk = Colours::Hex(0xF4EFE3), kInk = Colours::Hex(0x12171A);
constexpr float kReadable = 4.55f;

// As the eye adds up light.
float Light(const Rgba& colour) {
    const auto linear = [](float channel) {
        return channel <= 0.04045f ? channel / 12.92f : std::pow((channel + 0.055f) / 1.055f, 2.4f);
    };
    return Colours::Luma({linear(colour.r), linear(colour.g), linear(colour.b)});
}

}  // namespace

float ClubTheme::Contrast(const Rgba& one, const Rgba& other) {
    const float light = Light(one), dark = Light(other);
    return (std::max(light, dark) + 0.05f) / (std::min(light, dark) + 0.05f);
}

ClubTheme::Colours ClubTheme::Of(const ClubIdentity& look) {
    Rgba slab = ::Colours::Of(look.primary);
    const Rgba trim = ::Colours::Of(look.secondary);
    if (Light(slab) < 0.022f) slab = ::Colours::Mix(slab, {1, 1, 1}, 0.2f);  // off the slate
    const bool bright = Light(slab) > 0.3f;
    const Rgba ink = bright ? kInk : kChalk;
    const Rgba away = bright ? Rgba{1, 1, 1} : Rgba{0, 0, 0};
    for (int step = 0; step < 30 && Contrast(slab, ink) < kReadable; ++step)
        slab = ::Colours::Mix(slab, away, 0.03f);
    return {slab, trim, Light(trim) < 0.06f ? kChalk : trim, ink};
}

void ClubTheme::Apply(Element& element, const ClubIdentity& look) {
    const Colours colours = Of(look);
    element.AddClass("club-theme");
    element.Set(Style::Club, Css(colours.slab));
    element.Set(Style::ClubTrim, Css(colours.trim));
    element.Set(Style::ClubTape, Css(colours.tape));
    element.Set(Style::OnClub, Css(colours.ink));
}
