#include "UI/Art/MatchHubLight.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Colours.h"
#include "UI/Art/Shapes.h"
#include "UI/Kit/UiMotion.h"

constexpr Rgba kBigMatch{1, 0.84f, 0.3f}, kDerby{1, 0.45f, 0.24f}, kLime{0.78f, 1, 0.18f};
constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kSwing = 2 * kPi / 11;  // a swing takes eleven seconds

struct MatchHubLight::Lamp {
    const Shapes& shapes;
    Rgba colour;
    bool strong;
    float time;
};

// Scrolled away, or on a page that is closed, it need not be painted.
static bool IsInView(const Element& element) {
    if (!element.IsShown()) return false;
    const Rect own = element.ScreenRect(), page = Toolkit::Root().ScreenRect();
    return own.x < page.x + page.width && page.x < own.x + own.width &&
           own.y < page.y + page.height && page.y < own.y + own.height;
}

MatchHubLight::MatchHubLight(bool final)
    : Element(ElementKind::Plain, "match-hub-light"),
      isFinal(final),
      bigMatch(final),
      moving(UiMotion::InterfaceEnabled()) {
    name = "match-hub-light";
    IgnorePointer();
    constexpr int kApart = 10;  // each look has the page laid out
    Every(33, [this, frame = 0]() mutable {
        if (!UiMotion::IsWatched(*this)) return;
        if (frame++ % kApart == 0) MoveWhileSeen();
        if (moving) Repaint();
    });
}

void MatchHubLight::MoveWhileSeen() {
    const bool wasMoving = std::exchange(moving, UiMotion::InterfaceEnabled() && IsInView(*this));
    if (moving != wasMoving) Repaint();
}

void MatchHubLight::SetOccasion(bool isDerby, bool isBigMatch) {
    derby = isDerby;
    bigMatch = isBigMatch || isFinal;
    Repaint();
}

void MatchHubLight::SetClubTones(std::optional<Rgba> left, std::optional<Rgba> right) {
    leftTone = left;
    rightTone = right;
    Repaint();
}

static Rgba Lighter(const Rgba& colour, float share) {
    return Colours::Mix(colour, {1, 1, 1, colour.a}, share);
}

void MatchHubLight::Paint(Painter& painter, Size size) {
    if (!moving || size.IsEmpty()) return;
    const Shapes shapes(painter, size);
    if (!accent) accent = CustomColour("--scene-accent", kLime);
    const Rgba colour = bigMatch ? kBigMatch : derby ? kDerby : *accent;
    const Lamp lamp{shapes, colour, bigMatch || derby, static_cast<float>(Toolkit::Now())};
    DrawBeams(lamp);
    DrawStreak(lamp);
    DrawSparks(lamp);
}

void MatchHubLight::DrawBeams(const Lamp& lamp) const {
    const float strength = lamp.strong ? 0.095f : 0.058f;
    for (const bool right : {false, true}) {
        const float origin = right ? 0.94f : 0.06f;
        const float foot = origin + 0.042f * std::sin((right ? kPi : 0) + kSwing * lamp.time);
        const Rgba colour = !lamp.strong && HasClubTones()
                                ? Lighter(right ? *rightTone : *leftTone, 0.35f)
                                : lamp.colour;
        for (const auto& [alpha, half] : {std::pair{strength, 0.055f}, {0.45f * strength, 0.1f}})
            lamp.shapes.Beam(colour.WithAlpha(alpha), {{origin - 0.02f, 0.01f},
                                                       {origin + 0.02f, 0.01f},
                                                       {foot + half, 0.82f},
                                                       {foot - half, 0.82f}});
    }
}

// It runs down the line between the clubs.
void MatchHubLight::DrawStreak(const Lamp& lamp) const {
    const float place = std::fmod(lamp.time * 0.32f, 1.4f);
    if (place > 1) return;
    const float from = std::max(0.0f, place - 0.14f), to = std::min(1.0f, place + 0.14f);
    const float glow = std::sin(place * kPi);
    lamp.shapes.Line(lamp.strong ? lamp.colour.WithAlpha(0.5f * glow) : Rgba{1, 1, 1, 0.3f * glow},
                     lamp.strong ? 2.1f : 1.5f,
                     {{0.59f - 0.17f * from, from}, {0.59f - 0.17f * to, to}});
}

void MatchHubLight::DrawSparks(const Lamp& lamp) const {
    for (int spark = 0; spark < (lamp.strong ? 12 : 8); ++spark) {
        const float seed = 1.61803f * static_cast<float>(spark);
        const float speed = 0.14f + 0.04f * static_cast<float>(spark % 3);
        const float rise = std::fmod(seed + speed * lamp.time, 1.0f);
        const float x = std::fmod(0.37f * seed, 0.88f) + 0.06f;
        const float wobble = 4 * std::sin(3 * seed + 1.4f * lamp.time);
        const float fade = std::sin(rise * kPi);
        const Rgba colour = !lamp.strong && HasClubTones()
                                ? Lighter(x < 0.5f ? *leftTone : *rightTone, 0.45f)
                                : lamp.colour;
        lamp.shapes.Disc(colour.WithAlpha((lamp.strong ? 0.48f : 0.26f) * fade),
                         {x + wobble / lamp.shapes.size.width, 0.04f + (1 - rise) * 0.86f},
                         spark % 3 == 0 ? 1.8f : 1.1f);
    }
}
