#include "UI/Pitch/PitchKits.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "UI/Art/Colours.h"

using Colours::Luminance;

namespace {

constexpr Rgba kHeroAccent{0.784f, 1, 0.184f};
constexpr Rgba kDarkRim{0.06f, 0.10f, 0.14f, 0.92f}, kLightRim{1, 1, 1, 0.90f};
constexpr Rgba kGrass{0.17f, 0.54f, 0.31f};
constexpr Rgba kHomeShirt{0.24f, 0.72f, 1}, kGuestShirt{0.91f, 0.30f, 0.28f}, kWhite{1, 1, 1};

constexpr std::array kSpareShirts = {Rgba{0.95f, 0.96f, 0.98f}, Rgba{0.94f, 0.29f, 0.27f},
                                     Rgba{0.24f, 0.72f, 1},     Rgba{0.98f, 0.80f, 0.16f},
                                     Rgba{0.92f, 0.34f, 0.72f}, Rgba{0.96f, 0.52f, 0.14f}};
constexpr std::array kKeeperShirts = {
    Rgba{1, 0.84f, 0.10f},        Rgba{0.22f, 0.741f, 0.973f}, Rgba{0.98f, 0.50f, 0.08f},
    Rgba{0.52f, 0.20f, 0.92f},    Rgba{0.06f, 0.82f, 0.78f},   Rgba{0.957f, 0.447f, 0.714f},
    Rgba{0.945f, 0.961f, 0.976f}, Rgba{0.94f, 0.29f, 0.27f},   Rgba{0.18f, 0.42f, 0.96f}};

struct Hue {
    float degrees, saturation;
};
Hue HueOf(const Rgba& colour) {
    const float top = std::max({colour.r, colour.g, colour.b});
    const float range = top - std::min({colour.r, colour.g, colour.b});
    if (range <= 0) return {0, 0};
    const float sixth = top == colour.r   ? std::fmod((colour.g - colour.b) / range + 6, 6.0f)
                        : top == colour.g ? (colour.b - colour.r) / range + 2
                                          : (colour.r - colour.g) / range + 4;
    return {60 * sixth, range / top};
}

bool IsThere(const Rgba& colour) {
    return colour.a > 0.2f;
}

bool AreOne(const Rgba& one, const Rgba& other) {
    return KitColours::PerceptualDist(one, other) < 0.12f;
}

// As whoever can't tell red from green sees it: one man in twelve.
Rgba WithoutRed(const Rgba& colour) {
    const float yellow = 0.2f * colour.r + 0.8f * colour.g;
    return {yellow, yellow, colour.b};
}

bool ShowsOnGrass(const Rgba& colour) {
    constexpr float kLost = 0.15f;  // a small dot of teal, too
    return IsThere(colour) && !KitColours::ClashesWithGrass(colour) &&
           KitColours::PerceptualDist(colour, kGrass) >= kLost;
}

// The colour of the palette that is farthest from all that it must not look like.
Rgba PickDistinct(std::span<const Rgba> palette, std::span<const Rgba> others, bool onGrass) {
    Rgba best = palette.front();
    float highest = -1;
    for (const Rgba& colour : palette) {
        if (onGrass && KitColours::ClashesWithGrass(colour)) continue;
        float score = 1;
        for (const Rgba& other : others)
            score = std::min(score, KitColours::PerceptualDist(other, colour));
        const auto clashes = [&](const Rgba& o) { return KitColours::ColorsClash(o, colour); };
        score -= static_cast<float>(std::count_if(others.begin(), others.end(), clashes));
        if (score <= highest) continue;
        highest = score;
        best = colour;
    }
    return best;
}

// The club's second colour, or its first where the second became the shirt. Who can't tell red from
// green knows a dark shirt without blue on the grass by its light rim.
Rgba RimFor(const Rgba& shirt, const Rgba& second, const Rgba& first) {
    constexpr float kSeen = 0.24f, kLight = 0.5f;
    const bool isLost = shirt.b < 0.3f && Luminance(shirt) < kLight;
    for (const Rgba& colour : {second, first})
        if (IsThere(colour) && KitColours::PerceptualDist(shirt, colour) >= kSeen &&
            (!isLost || Luminance(colour) > kLight))
            return colour;
    return KitColours::ContrastingRimFor(shirt);
}

Colour Solid(const Rgba& colour) {
    return {colour.r, colour.g, colour.b, 1};
}

struct ClubColours {
    Rgba first, second;
};
ClubColours ColoursOf(const ClubIdentity* look, const Rgba& otherwise) {
    if (!look) return {otherwise, kWhite};
    return {Colours::Of(look->primary), Colours::Of(look->secondary)};
}

}  // namespace

float KitColours::PerceptualDist(const Rgba& one, const Rgba& other) {
    const float red = (one.r + other.r) / 2;
    const float r = one.r - other.r, g = one.g - other.g, b = one.b - other.b;
    return std::sqrt((2 + red) * r * r + 4 * g * g + (3 - red) * b * b) / 3;
}

bool KitColours::ClashesWithGrass(const Rgba& colour) {
    const float light = Luminance(colour);
    if (light < 0.24f || PerceptualDist(colour, kHeroAccent) < 0.14f) return true;
    const Hue hue = HueOf(colour);
    const bool green = hue.degrees >= 75 && hue.degrees <= 170 && hue.saturation > 0.28f;
    return green && !(light > 0.52f && hue.degrees > 155);
}

bool KitColours::ColorsClash(const Rgba& one, const Rgba& other) {
    if (PerceptualDist(one, other) < 0.26f) return true;
    const Hue a = HueOf(one), b = HueOf(other);
    const float light = std::abs(Luminance(one) - Luminance(other));
    float turn = std::abs(a.degrees - b.degrees);
    if (turn > 180) turn = 360 - turn;
    if (a.saturation > 0.24f && b.saturation > 0.24f) return turn < 34 && light < 0.28f;
    return a.saturation < 0.18f && b.saturation < 0.18f && light < 0.4f;
}

Rgba KitColours::ContrastingRimFor(const Rgba& shirt) {
    return Luminance(shirt) > 0.58f ? kDarkRim : kLightRim;
}

Rgba KitColours::ResolveDistinctAccent(const Rgba& left, const Rgba& right,
                                       const Rgba& rightSecond) {
    if (!ColorsClash(left, right)) return right;
    if (IsThere(rightSecond) && Luminance(rightSecond) >= 0.24f && !ColorsClash(left, rightSecond))
        return rightSecond;
    return PickDistinct(kSpareShirts, {&left, 1}, false);
}

ClubIdentity KitColours::Beside(const ClubIdentity& own, ClubIdentity rival) {
    constexpr float kAlike = 0.2f;  // large areas are told apart sooner than small men
    const Rgba mine = Colours::Of(own.primary), second = Colours::Of(rival.secondary);
    const auto alike = [&](const Rgba& colour) { return PerceptualDist(mine, colour) < kAlike; };
    if (!IsThere(mine) || !alike(Colours::Of(rival.primary))) return rival;
    std::swap(rival.primary, rival.secondary);
    if (!IsThere(second) || alike(second)) {
        rival.primary = Solid(PickDistinct(kSpareShirts, {&mine, 1}, false));
    }
    return rival;
}

ClubIdentity PitchKit::Look() const {
    return {.primary = Solid(shirt), .secondary = Solid(rim)};
}

Rgba KitColours::Bright(const Rgba& colour) {
    const Hue hue = HueOf(colour);
    const float least = hue.degrees > 75 && hue.degrees < 190 ? 0.6f : 0.38f;
    Rgba lighter = colour;
    for (float white = 0.04f; Luminance(lighter) < least && white < 0.7f; white += 0.04f)
        lighter = Colours::Mix(colour, kWhite, white);
    return lighter;
}

Rgba KitColours::Deep(const Rgba& colour) {
    const float light = std::max(Luminance(colour), 0.01f);
    const float keep = std::pow(std::min(1.0f, (0.14f + 0.2f * light) / light), 0.9f);
    return {colour.r * keep, colour.g * keep, colour.b * keep, colour.a};
}

PitchKits PitchKits::Of(const ClubIdentity* ownLook, const ClubIdentity* rivalLook) {
    const ClubColours mine = ColoursOf(ownLook, kHomeShirt);
    const ClubColours theirs = ColoursOf(rivalLook, kGuestShirt);
    PitchKits kits;
    Rgba& own = kits.own.shirt;
    own = ShowsOnGrass(mine.first)    ? mine.first
          : ShowsOnGrass(mine.second) ? mine.second
                                      : kHomeShirt;
    kits.own.rim = RimFor(own, mine.second, mine.first);

    // Where the teams clash, the rivals change. On small dots a rim is half of the colours.
    const auto insideOut = [&](const Rgba& colour) {
        return AreOne(kits.own.rim, colour) &&
               AreOne(own, RimFor(colour, theirs.second, theirs.first));
    };
    const auto fits = [&](const Rgba& colour) {
        return ShowsOnGrass(colour) && !KitColours::ColorsClash(own, colour) &&
               !AreOne(WithoutRed(own), WithoutRed(colour)) && !insideOut(colour);
    };
    Rgba& rival = kits.rival.shirt;
    rival = fits(theirs.first)    ? theirs.first
            : fits(theirs.second) ? theirs.second
                                  : PickDistinct(kSpareShirts, {&own, 1}, true);
    if (insideOut(rival)) rival = PickDistinct(kSpareShirts, std::array{own, kits.own.rim}, true);
    kits.rival.rim = RimFor(rival, theirs.second, theirs.first);

    kits.own.keeper = PickDistinct(kKeeperShirts, std::array{own, rival}, true);
    kits.rival.keeper = PickDistinct(kKeeperShirts, std::array{own, rival, kits.own.keeper}, true);
    return kits;
}
