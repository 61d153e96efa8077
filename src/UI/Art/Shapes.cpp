/*
 * Draws polygons, lines, discs and gradients at points that At places on the painter. Trace joins
 * several figures into one path, which Figures fills and Lines strokes in a single call. Radii and
 * line widths are not scaled, so discs stay round whatever the proportions of the area.
 */
#include "UI/Art/Shapes.h"

void Shapes::Trace(const std::vector<Figure>& figures, bool closed) const {
    painter.Begin();
    for (const Figure& figure : figures) {
        bool first = true;
        for (const Point& point : figure) {
            const Point at = At(point);
            first ? painter.MoveTo(at.x, at.y) : painter.LineTo(at.x, at.y);
            first = false;
        }
        if (closed) painter.Close();
    }
}

void Shapes::Figures(const Rgba& colour, const std::vector<Figure>& figures) const {
    painter.FillColour(colour);
    Trace(figures, true);
    painter.Fill();
}

void Shapes::Lines(const Rgba& colour, float width, const std::vector<Figure>& lines) const {
    painter.StrokeColour(colour);
    painter.LineWidth(width);
    Trace(lines, false);
    painter.Stroke();
}

void Shapes::Beam(const Rgba& colour, const std::vector<Point>& points) const {
    std::vector<Point> corners;
    for (const Point& point : points)
        corners.push_back(At(point));
    // Needs at least three points, unchecked: the light runs from the height of the first to that
    // of the third, so the two at the source come first. An alpha of 0.2 starts at 0.3.
    const Point from{0, corners[0].y}, to{0, corners[2].y};
    painter.FillGradient(from, to, colour.WithAlpha(1.5f * colour.a), colour.WithAlpha(0));
    painter.Polygon(corners);
    painter.Fill();
}

void Shapes::Box(const Rgba& colour, float x, float y, float width, float height) const {
    Fill(colour, {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}});
}

void Shapes::Disc(const Rgba& colour, Point centre, float pixels) const {
    painter.FillColour(colour);
    painter.Circle(At(centre), pixels);
    painter.Fill();
}

// A point with round ends is a disc.
void Shapes::Discs(const Rgba& colour, const std::vector<Point>& centres, float pixels) const {
    std::vector<Figure> points;
    for (const Point& centre : centres)
        points.push_back({centre, {centre.x + 0.0001f, centre.y}});
    painter.LineCap(Painter::Cap::Round);
    Lines(colour, 2 * pixels, points);
    // Lines uses whatever cap is set, so later lines would otherwise get round ends.
    painter.LineCap(Painter::Cap::Butt);
}

void Shapes::Glow(const Rgba& colour, Point centre, float pixels) const {
    // Fades to the same colour without alpha exactly at the circle's rim, so no edge shows.
    painter.FillGlow(At(centre), pixels, colour, colour.WithAlpha(0));
    painter.Circle(At(centre), pixels);
    painter.Fill();
}

void Shapes::Shade(const Rgba& top, const Rgba& bottom, float from, float to) const {
    painter.FillGradient(At({0, from}), At({0, to}), top, bottom);
    // For 0.25 to 0.75 of a height of 200 the box starts at 50 and is 100 high.
    painter.Box({0, from * size.height, size.width, (to - from) * size.height});
    painter.Fill();
}
