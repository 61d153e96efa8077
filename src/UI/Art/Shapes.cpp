#include "UI/Art/Shapes.h"

#include <cmath>
#include <numbers>

void Shapes::Fill(const Rgba& colour, std::vector<Point> points) const {
    for (Point& point : points)
        point = At(point);
    painter.FillColour(colour);
    painter.Polygon(points);
    painter.Fill();
}

void Shapes::Beam(const Rgba& colour, const std::vector<Point>& points) const {
    std::vector<Point> corners;
    for (const Point& point : points)
        corners.push_back(At(point));
    const Point from{0, corners[0].y}, to{0, corners[2].y};
    painter.FillGradient(from, to, colour.WithAlpha(1.5f * colour.a), colour.WithAlpha(0));
    painter.Polygon(corners);
    painter.Fill();
}

void Shapes::Box(const Rgba& colour, float x, float y, float width, float height) const {
    Fill(colour, {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}});
}

void Shapes::Line(const Rgba& colour, float width, const std::vector<Point>& points) const {
    painter.StrokeColour(colour);
    painter.LineWidth(width);
    painter.Begin();
    for (size_t i = 0; i < points.size(); ++i) {
        const Point at = At(points[i]);
        i == 0 ? painter.MoveTo(at.x, at.y) : painter.LineTo(at.x, at.y);
    }
    painter.Stroke();
}

void Shapes::Disc(const Rgba& colour, Point centre, float pixels) const {
    painter.FillColour(colour);
    painter.Circle(At(centre), pixels);
    painter.Fill();
}

void Shapes::Discs(const Rgba& colour, const std::vector<Point>& centres, float pixels) const {
    painter.FillColour(colour);
    painter.Begin();
    for (const Point& centre : centres) {
        const Point at = At(centre);
        painter.MoveTo(at.x + pixels, at.y);
        painter.Arc(at.x, at.y, pixels, 0, 360);
    }
    painter.Fill();
}

void Shapes::Glow(const Rgba& colour, Point centre, float pixels) const {
    painter.FillGlow(At(centre), pixels, colour, colour.WithAlpha(0));
    painter.Circle(At(centre), pixels);
    painter.Fill();
}

void Shapes::Polygon(const Rgba& colour, Point centre, float radius, int sides) const {
    std::vector<Point> corners;
    for (int i = 0; i < sides; ++i) {
        const float angle = std::numbers::pi_v<float> *
                            (2 * static_cast<float>(i) / static_cast<float>(sides) - 0.5f);
        corners.push_back(
            {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)});
    }
    Fill(colour, corners);
}

void Shapes::Shade(const Rgba& top, const Rgba& bottom, float from, float to) const {
    painter.FillGradient(At({0, from}), At({0, to}), top, bottom);
    painter.Box({0, from * size.height, size.width, (to - from) * size.height});
    painter.Fill();
}
