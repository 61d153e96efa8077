#include "UI/Art/AchievementBadge.h"

#include <fmt/format.h>

#include "UI/Art/Metal.h"

namespace {

using Corners = Metal::Corners;

constexpr Point kCentre{50, 50};

Corners Shield(float size) {
    const float x = 0.86f * size, y = 0.48f * size, waist = 0.72f * size;
    return {{50, 50 - size}, {50 + x, 50 - y},     {50 + waist, 50 + y},
            {50, 50 + size}, {50 - waist, 50 + y}, {50 - x, 50 - y}};
}

Corners OutlineOf(AchievementTier tier) {
    constexpr float kSize = 43;
    switch (tier) {
        case AchievementTier::Silver:
            return Ring(kCentre, kSize, 8);
        case AchievementTier::Gold:
            return StarRing(kCentre, kSize, 0.46f * kSize, 5);
        case AchievementTier::Legend:
            return StarRing(kCentre, kSize, 0.52f * kSize, 8);
        case AchievementTier::Bronze:
            break;
    }
    return Shield(kSize);
}

void Forge(const Metal& metal, AchievementTier tier) {
    const Metal raised = metal.Brighter();
    switch (tier) {
        case AchievementTier::Silver:
            metal.Gem(Ring(kCentre, 48, 8), kCentre);
            return raised.Gem(Ring(kCentre, 26, 8), kCentre);
        case AchievementTier::Gold:
            metal.Star(kCentre, 49, 22.5f, 5);
            return raised.Gem(Ring(kCentre, 15, 5), kCentre);
        case AchievementTier::Legend:
            metal.Star(kCentre, 49, 26, 8);
            return raised.Gem(Ring(kCentre, 15, 8), kCentre);
        case AchievementTier::Bronze:
            break;
    }
    metal.Gem(Shield(48), kCentre);
    raised.Gem(Shield(22), kCentre);
}

}  // namespace

AchievementBadge::AchievementBadge(AchievementTier tier, bool open)
    : Element(ElementKind::Plain, "ach-badge"), tier(tier), open(open) {
    IgnorePointer();
}

std::string_view AchievementBadge::ClassOf(AchievementTier tier) {
    switch (tier) {
        case AchievementTier::Silver:
            return "tier tier--silver";
        case AchievementTier::Gold:
            return "tier tier--gold";
        case AchievementTier::Legend:
            return "tier tier--legend";
        case AchievementTier::Bronze:
            break;
    }
    return "tier";
}

Rgba AchievementBadge::ColorOf(AchievementTier tier) {
    switch (tier) {
        case AchievementTier::Silver:
            return {0.78f, 0.81f, 0.85f};
        case AchievementTier::Gold:
            return {0.91f, 0.76f, 0.35f};
        case AchievementTier::Legend:
            return {0.71f, 0.55f, 1.0f};
        case AchievementTier::Bronze:
            break;
    }
    return {0.79f, 0.54f, 0.33f};
}

Element::Still AchievementBadge::StillPicture() const {
    return {fmt::format("medal {} {}", static_cast<int>(tier), open), {100, 100}};
}

void AchievementBadge::Paint(Painter& painter, Size) {
    const Pen pen(painter);
    Rgba colour = ColorOf(tier);
    if (open) return Forge(Metal(pen, colour), tier);
    colour.a = 0.7f;
    painter.LineJoin(Painter::Join::Round);
    pen.Stroke(colour, 4, OutlineOf(tier));
}
