#include "UI/Pitch/PitchBrush.h"

#include <cmath>
#include <numbers>

constexpr float kRadians = std::numbers::pi_v<float> / 180;

static void AddDisc(Painter& painter, Point centre, float radius) {
    painter.MoveTo(centre.x + radius, centre.y);
    painter.Arc(centre.x, centre.y, radius, 0, 360);
}

void PitchBrush::Disc(Point centre, float radius, const Rgba& colour) const {
    Discs({&centre, 1}, radius, colour);
}

void PitchBrush::Discs(std::span<const Point> centres, float radius, const Rgba& colour) const {
    painter.FillColour(colour);
    painter.Begin();
    for (const Point& centre : centres)
        AddDisc(painter, centre, radius);
    painter.Fill();
}

void PitchBrush::Ring(Point centre, float radius, const Rgba& colour, float width) const {
    painter.StrokeColour(colour);
    painter.LineWidth(width);
    painter.Circle(centre, radius);
    painter.Stroke();
}

void PitchBrush::Box(const Rect& rect, const Rgba& colour) const {
    painter.FillColour(colour);
    painter.Box(rect);
    painter.Fill();
}

void PitchBrush::Line(Point from, Point to, const Rgba& colour, float width) const {
    painter.StrokeColour(colour);
    painter.LineWidth(width);
    painter.Line(from, to);
}

void PitchBrush::Glow(Point centre, float radius, const Rgba& colour) const {
    painter.FillGlow(centre, radius, colour, colour.WithAlpha(0));
    painter.Box({centre.x - radius, centre.y - radius, 2 * radius, 2 * radius});
    painter.Fill();
}

void PitchBrush::Shape(std::span<const Point> corners, const Rgba& colour) const {
    painter.FillColour(colour);
    painter.Begin();
    painter.MoveTo(corners.front().x, corners.front().y);
    for (const Point& corner : corners.subspan(1))
        painter.LineTo(corner.x, corner.y);
    painter.Close();
    painter.Fill();
}

void PitchBrush::Markings(const PitchFrame& frame, bool withEdge) const {
    const auto box = [&](float left, float top, float right, float bottom) {
        const Point from = frame.Fixed({left, top}), to = frame.Fixed({right, bottom});
        painter.MoveTo(from.x, from.y);
        painter.LineTo(to.x, from.y);
        painter.LineTo(to.x, to.y);
        painter.LineTo(from.x, to.y);
        painter.Close();
    };
    constexpr float kCircle = 9.15f, kArc = 53.05f;  // metres, and degrees to the edge of the area
    const float radius = kCircle * frame.scale;
    if (withEdge) {
        box(0, 0, Pitch::kLength, Pitch::kWidth);
        constexpr float kCorner = 1.4f;
        int quarter = 0;
        for (const Point corner : {Point{0, 0}, Point{Pitch::kLength, 0},
                                   Point{Pitch::kLength, Pitch::kWidth}, Point{0, Pitch::kWidth}}) {
            const Point at = frame.Fixed(corner);
            const float start = 90 * static_cast<float>(quarter++), angle = start * kRadians;
            const float away = kCorner * frame.scale;
            painter.MoveTo(at.x + away * std::cos(angle), at.y + away * std::sin(angle));
            painter.Arc(at.x, at.y, away, start, start + 90);
        }
    }
    for (const float line : {0.0f, 1.0f}) {
        const auto x = [line](float in) { return line > 0 ? Pitch::kLength - in : in; };
        box(x(0), 13.84f, x(16.5f), 54.16f);
        box(x(0), 24.84f, x(5.5f), 43.16f);
        const Point spot = frame.Fixed({x(11), Pitch::kMiddle});
        const float start = line > 0 ? 180 - kArc : -kArc;
        const Point first = frame.Fixed({x(16.5f), Pitch::kMiddle});
        const float rise = radius * 0.7992f;  // of the arc's end over the middle
        painter.MoveTo(first.x, spot.y + (line > 0 ? rise : -rise));
        painter.Arc(spot.x, spot.y, radius, start, start + 2 * kArc);
    }
    const Point top = frame.Fixed({52.5f, 0}), bottom = frame.Fixed({52.5f, Pitch::kWidth});
    painter.MoveTo(top.x, top.y);
    painter.LineTo(bottom.x, bottom.y);
    AddDisc(painter, frame.Fixed(Pitch::kCentreSpot), radius);
}
