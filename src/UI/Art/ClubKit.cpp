#include "UI/Art/ClubKit.h"

#include <cmath>

#include "UI/Art/Colours.h"

static float Distance(const Rgba& one, const Rgba& other) {
    return std::hypot(one.r - other.r, one.g - other.g, one.b - other.b);
}

ClubKit ClubKit::Of(const ClubIdentity& look) {
    const Rgba shirt = Colours::Of(look.primary);
    Rgba trim = look.secondary.alpha > 0.1f ? Colours::Of(look.secondary) : Rgba{1, 1, 1};
    if (Distance(shirt, trim) < 0.22f)
        trim =
            Colours::Luminance(shirt) > 0.5f ? Rgba{0.10f, 0.14f, 0.18f} : Rgba{0.95f, 0.97f, 1.0f};
    return {shirt, trim, look.pattern};
}
