#include "UI/Art/CeremonyGlowArt.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/UiMotion.h"

namespace {

constexpr Rgba kGold{0.98f, 0.78f, 0.24f}, kLime{0.78f, 1, 0.18f}, kStar{1, 0.9f, 0.52f};
constexpr int kSparks = 14;

void DrawStar(Painter& painter, Point at, float size) {
    constexpr Point kCorners[] = {{0, -1.8f}, {0.55f, -0.55f}, {1.8f, 0},  {0.55f, 0.55f},
                                  {0, 1.8f},  {-0.55f, 0.55f}, {-1.8f, 0}, {-0.55f, -0.55f}};
    std::vector<Point> points;
    for (const Point& corner : kCorners)
        points.push_back({at.x + corner.x * size, at.y + corner.y * size});
    painter.Polygon(points);
}

void DrawSparks(Painter& painter, Point centre, float radius, float time, const Rgba& colour) {
    for (int spark = 0; spark < kSparks; ++spark) {
        const auto number = static_cast<float>(spark);
        const float angle = 0.12f * time + 2 * std::numbers::pi_v<float> * number / kSparks + 0.18f;
        const float distance = radius * (spark % 2 == 0 ? 0.76f : 0.94f);
        const float twinkle = 0.72f + 0.28f * std::sin(3.1f * time + 1.15f * number);
        const float size = 0.85f + 0.15f * twinkle;
        const Point at{centre.x + distance * std::cos(angle),
                       centre.y + distance * std::sin(angle)};
        if (spark % 3 == 0) {
            painter.FillColour(kStar.WithAlpha(0.65f * twinkle));
            DrawStar(painter, at, 2.6f * size);
        } else {
            painter.FillColour(colour.WithAlpha(0.35f * twinkle));
            painter.Circle(at, 1.5f * size);
        }
        painter.Fill();
    }
}

}  // namespace

CeremonyGlowArt::CeremonyGlowArt(bool goldAccent)
    : Element(ElementKind::Plain, "ceremony-glow"), gold(goldAccent) {
    IgnorePointer();
    Every(33, [this] {
        if (UiMotion::InterfaceEnabled() && IsShown() && UiMotion::IsWatched(*this)) Repaint();
    });
}

void CeremonyGlowArt::Paint(Painter& painter, Size size) {
    const float least = std::min(size.width, size.height);
    if (least < 20) return;
    const float time = UiMotion::InterfaceEnabled() ? static_cast<float>(Toolkit::Now()) : 0;
    const Rgba colour = gold ? kGold : kLime;
    const Point centre{0.5f * size.width, 0.48f * size.height};
    const float radius = 0.44f * least * (1 + 0.035f * std::sin(2.1f * time));
    painter.FillGlow(centre, radius, colour.WithAlpha(0.24f), colour.WithAlpha(0));
    painter.Circle(centre, radius);
    painter.Fill();
    for (const auto& [part, alpha] : {std::pair{0.66f, 0.22f}, {0.88f, 0.11f}}) {
        painter.StrokeColour(colour.WithAlpha(alpha));
        painter.LineWidth(1.1f);
        painter.Circle(centre, part * radius);
        painter.Stroke();
    }
    DrawSparks(painter, centre, radius, time, colour);
}
