#include "UI/Art/AttributeRadarArt.h"

#include <algorithm>
#include <cmath>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Pen.h"
#include "UI/Kit/UiMotion.h"

namespace {

constexpr Rgba kWeb{0.55f, 0.68f, 0.78f}, kShape{0.78f, 1, 0.18f};
constexpr float kFirstReveal = 0.22f, kSeconds = 0.26f;

Point Vertex(Point centre, float distance, int axis) {
    return Around(centre, distance, static_cast<float>(axis * 60 - 90));
}

}  // namespace

AttributeRadarArt::AttributeRadarArt(std::vector<int> sixValues, bool grows)
    : Element(ElementKind::Plain, "attribute-radar"), values(std::move(sixValues)) {
    IgnorePointer();
    if (grows) On(EventKind::Attached, [this](Event&) { Grow(); });
}

float AttributeRadarArt::NormalizeStat(int value) {
    const float share = std::clamp(static_cast<float>(value - 25) / 74, 0.0f, 1.0f);
    return 0.12f + 0.88f * std::pow(share, 1.5f);
}

void AttributeRadarArt::Grow() {
    growth.Cancel();
    reveal = UiMotion::InterfaceEnabled() ? kFirstReveal : 1;
    if (reveal == 1) return;
    growth = Every(16, [this, start = Toolkit::Now()] {
        const float passed =
            std::clamp(static_cast<float>(Toolkit::Now() - start) / kSeconds, 0.0f, 1.0f);
        reveal = 1 - (1 - kFirstReveal) * std::pow(1 - passed, 3.0f);
        Repaint();
        if (passed >= 1) growth.Cancel();
    });
}

void AttributeRadarArt::Paint(Painter& painter, Size size) {
    const float least = std::min(size.width, size.height);
    if (least < 20) return;
    const Point centre{size.width / 2, size.height / 2};
    const float radius = 0.43f * least;
    const auto hexagon = [&](auto distance) {
        std::vector<Point> corners;
        for (int axis = 0; axis < 6; ++axis)
            corners.push_back(Vertex(centre, distance(axis), axis));
        painter.Polygon(corners);
        return corners;
    };

    painter.LineWidth(1);
    for (const auto& [part, alpha] : {std::pair{0.34f, 0.14f}, {0.67f, 0.14f}, {1.0f, 0.28f}}) {
        painter.StrokeColour(kWeb.WithAlpha(alpha));
        hexagon([&, part = part](int) { return part * radius; });
        painter.Stroke();
    }
    painter.StrokeColour(kWeb.WithAlpha(0.16f));
    for (int axis = 0; axis < 6; ++axis)
        painter.Line(centre, Vertex(centre, radius, axis));

    painter.FillColour(kShape.WithAlpha(0.24f));
    painter.StrokeColour(kShape.WithAlpha(0.92f));
    painter.LineWidth(1.6f);
    const std::vector<Point> corners = hexagon([&](int axis) {
        return radius * reveal * NormalizeStat(values[static_cast<size_t>(axis)]);
    });
    painter.Fill();
    painter.Stroke();
    painter.FillColour(kShape);
    for (const Point& corner : corners) {
        painter.Circle(corner, 2.5f);
        painter.Fill();
    }
}
