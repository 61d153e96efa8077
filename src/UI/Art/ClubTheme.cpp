#include "UI/Art/ClubTheme.h"

#include <algorithm>
#include <cmath>

#include "UI/Art/Colours.h"

namespace {

constexpr Rgba kInk = Colours::Hex(0x12171A);
constexpr float kReadable = 4.55f;
constexpr float kDark = 0.022f;  // such a colour sinks into the slate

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

// Lighter, until it shows on slate.
static Rgba Lifted(Rgba colour) {
    while (Light(colour) < 0.12f)
        colour = ::Colours::Mix(colour, {1, 1, 1}, 0.1f);
    return colour;
}

// Its stripes lie on slate, around one in the colour of the slab.
static Rgba TapeOf(const Rgba& slab, const Rgba& trim) {
    constexpr float kTold = 1.35f;
    Rgba tape = Light(trim) >= 0.06f ? trim : Light(slab) > 0.3f ? Lifted(trim) : ::Colours::Chalk;
    if (ClubTheme::Contrast(tape, slab) >= kTold) return tape;
    return Light(slab) > 0.3f ? ::Colours::Hex(0x8496A0) : ::Colours::Chalk;
}

ClubTheme::Colours ClubTheme::Of(const ClubIdentity& look) {
    const Rgba primary = ::Colours::Of(look.primary), trim = ::Colours::Of(look.secondary);
    const bool dark = Light(primary) < kDark;
    Rgba slab = dark ? ::Colours::Mix(primary, {1, 1, 1}, 0.2f) : primary;
    const bool bright = Light(slab) > 0.3f;
    const Rgba ink = bright ? kInk : ::Colours::Chalk;
    const Rgba away = bright ? Rgba{1, 1, 1} : Rgba{0, 0, 0};
    for (int step = 0; step < 30 && Contrast(slab, ink) < kReadable; ++step)
        slab = ::Colours::Mix(slab, away, 0.03f);
    return {slab, dark ? primary : slab, trim, TapeOf(slab, trim), ink};
}

void ClubTheme::Apply(Element& element, const ClubIdentity& look) {
    const Colours colours = Of(look);
    element.AddClass("club-theme");
    element.ToggleClass("club-theme--dark", Light(colours.cloth) < 0.04f);
    element.ToggleClass("club-theme--light", Light(colours.slab) > 0.6f);
    element.Set(Style::Club, Css(colours.slab));
    element.Set(Style::ClubCloth, Css(colours.cloth));
    element.Set(Style::ClubTrim, Css(colours.trim));
    element.Set(Style::ClubTape, Css(colours.tape));
    element.Set(Style::OnClub, Css(colours.ink));
}
