#include "UI/Art/SeasonTrophyArt.h"

#include <cmath>
#include <numbers>

#include "UI/Art/Colours.h"
#include "UI/Art/Shapes.h"

namespace {

struct Gold {
    const Shapes& shapes;
    Rgba gold, shadow, light;
};

void Cup(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.28f, 0.16f},
                             {0.72f, 0.16f},
                             {0.66f, 0.48f},
                             {0.55f, 0.58f},
                             {0.55f, 0.73f},
                             {0.7f, 0.78f},
                             {0.7f, 0.85f},
                             {0.3f, 0.85f},
                             {0.3f, 0.78f},
                             {0.45f, 0.73f},
                             {0.45f, 0.58f},
                             {0.34f, 0.48f}});
    on.shapes.Line(on.gold, 3, {{0.29f, 0.24f}, {0.13f, 0.24f}, {0.17f, 0.43f}, {0.35f, 0.49f}});
    on.shapes.Line(on.gold, 3, {{0.71f, 0.24f}, {0.87f, 0.24f}, {0.83f, 0.43f}, {0.65f, 0.49f}});
}

void Plinth(const Gold& on) {
    on.shapes.Fill(on.shadow, {{0.2f, 0.83f}, {0.8f, 0.83f}, {0.86f, 0.94f}, {0.14f, 0.94f}});
    on.shapes.Fill(on.light, {{0.2f, 0.83f}, {0.8f, 0.83f}, {0.73f, 0.77f}, {0.27f, 0.77f}});
}

void Stem(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.47f, 0.52f}, {0.53f, 0.52f}, {0.58f, 0.78f}, {0.42f, 0.78f}});
}

void Gem(const Gold& on) {
    on.shapes.Polygon(on.light, {0.5f, 0.34f}, 0.09f, 6);
}

void Star(const Gold& on) {
    std::vector<Point> corners;
    for (int i = 0; i < 10; ++i) {
        const float angle = static_cast<float>(36 * i - 90) * std::numbers::pi_v<float> / 180;
        const float radius = i % 2 == 0 ? 0.32f : 0.15f;
        corners.push_back({0.5f + radius * std::cos(angle), 0.36f + radius * std::sin(angle)});
    }
    on.shapes.Fill(on.gold, corners);
}

void Sprout(const Gold& on) {
    on.shapes.Fill(
        on.light, {{0.43f, 0.43f}, {0.58f, 0.27f}, {0.51f, 0.42f}, {0.58f, 0.42f}, {0.43f, 0.56f}});
}

void Shirt(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.32f, 0.16f},
                             {0.42f, 0.12f},
                             {0.58f, 0.12f},
                             {0.68f, 0.16f},
                             {0.84f, 0.3f},
                             {0.72f, 0.43f},
                             {0.66f, 0.37f},
                             {0.66f, 0.72f},
                             {0.34f, 0.72f},
                             {0.34f, 0.37f},
                             {0.28f, 0.43f},
                             {0.16f, 0.3f}});
    on.shapes.Fill(on.shadow, {{0.42f, 0.12f}, {0.5f, 0.24f}, {0.58f, 0.12f}});
    on.shapes.Box(on.light, 0.46f, 0.32f, 0.08f, 0.28f);
}

void Boot(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.18f, 0.22f},
                             {0.37f, 0.25f},
                             {0.43f, 0.4f},
                             {0.65f, 0.5f},
                             {0.82f, 0.53f},
                             {0.88f, 0.64f},
                             {0.85f, 0.69f},
                             {0.16f, 0.69f},
                             {0.13f, 0.58f}});
    on.shapes.Fill(on.light, {{0.18f, 0.22f},
                              {0.37f, 0.25f},
                              {0.43f, 0.4f},
                              {0.65f, 0.5f},
                              {0.48f, 0.51f},
                              {0.3f, 0.39f}});
    on.shapes.Fill(on.shadow, {{0.16f, 0.64f}, {0.86f, 0.62f}, {0.85f, 0.69f}, {0.16f, 0.69f}});
    for (float x : {0.2f, 0.37f, 0.54f, 0.71f})
        on.shapes.Fill(on.shadow,
                       {{x, 0.69f}, {x + 0.07f, 0.69f}, {x + 0.06f, 0.75f}, {x + 0.01f, 0.75f}});
    for (float i : {0.0f, 1.0f, 2.0f})
        on.shapes.Line(
            on.shadow, 3,
            {{0.36f + 0.07f * i, 0.40f + 0.035f * i}, {0.43f + 0.07f * i, 0.38f + 0.035f * i}});
}

void Ball(const Gold& on) {
    constexpr Point kCentre{0.5f, 0.39f};
    on.shapes.Polygon(on.gold, kCentre, 0.32f, 40);
    on.shapes.Fill(on.light, {{0.23f, 0.23f}, {0.5f, 0.07f}, {0.5f, 0.39f}, {0.2f, 0.44f}});
    on.shapes.Polygon(on.shadow, kCentre, 0.115f, 5);
    for (int seam = 0; seam < 5; ++seam) {
        const float angle = static_cast<float>(72 * seam - 90) * std::numbers::pi_v<float> / 180;
        const auto at = [&](float radius) {
            return Point{kCentre.x + radius * std::cos(angle),
                         kCentre.y + radius * std::sin(angle)};
        };
        on.shapes.Line(on.shadow, 2, {at(0.115f), at(0.3f)});
    }
}

void Diamond(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.5f, 0.06f}, {0.79f, 0.35f}, {0.5f, 0.66f}, {0.21f, 0.35f}});
}

void Shield(const Gold& on) {
    on.shapes.Fill(on.gold, {{0.22f, 0.15f},
                             {0.5f, 0.08f},
                             {0.78f, 0.15f},
                             {0.73f, 0.48f},
                             {0.5f, 0.68f},
                             {0.27f, 0.48f}});
}

// What stands on the plinth, layer by layer.
using Layer = void (*)(const Gold&);
std::vector<Layer> LayersOf(TrophyKind kind) {
    switch (kind) {
        case TrophyKind::Cup:
            return {Cup};
        case TrophyKind::GoldenBall:
            return {Plinth, Ball};
        case TrophyKind::GoldenBoot:
            return {Plinth, Boot};
        case TrophyKind::Playmaker:
            return {Plinth, Stem, Diamond, Gem};
        case TrophyKind::Defender:
            return {Plinth, Stem, Shield, Gem};
        case TrophyKind::YoungPlayer:
            return {Plinth, Stem, Star, Sprout};
        case TrophyKind::SeasonTeam:
            return {Plinth, Shirt};
        default:
            return {Plinth, Stem, Star, Gem};
    }
}

}  // namespace

SeasonTrophyArt::SeasonTrophyArt(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void SeasonTrophyArt::SetKind(TrophyKind newKind) {
    kind = newKind;
    Repaint();
}

void SeasonTrophyArt::Paint(Painter& painter, Size size) {
    const Rgba gold = CustomColour("--trophy-ink", {0, 0, 0, 0});
    const Shapes shapes(painter, size);
    const Gold on{shapes, gold, Colours::Mix(gold, {0.18f, 0.12f, 0.04f}, 0.65f),
                  Colours::Mix(gold, {1, 1, 1}, 0.35f)};
    for (const Layer draw : LayersOf(kind))
        draw(on);
}
