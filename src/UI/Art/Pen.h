// Draws what is written as SVG writes its paths: "M47 52H50V78L42 78Z". It knows M, L, H, V, Q, C
// and Z; places are always counted from the corner, never from the point before.
#pragma once

#include <vector>

#include "Platform/Toolkit/Painter.h"

class Pen {
public:
    explicit Pen(Painter& painter, float unit = 1, Point corner = {})
        : painter(painter), unit(unit), corner(corner) {}

    Point At(float x, float y) const { return {corner.x + x * unit, corner.y + y * unit}; }
    void Trace(const char* path) const;
    void Trace(const std::vector<Point>& corners) const;

    template <class Shape>
    void Fill(const Rgba& colour, const Shape& shape) const {
        painter.FillColour(colour);
        Trace(shape);
        painter.Fill();
    }
    template <class Shape>
    void Stroke(const Rgba& colour, float width, const Shape& shape) const {
        painter.StrokeColour(colour);
        painter.LineWidth(width * unit);
        Trace(shape);
        painter.Stroke();
    }
    // Fills it to its very edge, so that nothing shines through between it and its neighbour.
    template <class Shape>
    void Facet(const Rgba& colour, const Shape& shape) const {
        Fill(colour, shape);
        painter.StrokeColour(colour);
        painter.LineWidth(0.25f * unit);
        painter.Stroke();
    }
    void Disc(const Rgba& colour, Point centre, float radius) const;

    Painter& painter;
    const float unit;

private:
    const Point corner;
};

// The corners of a regular figure, the first one at its top.
std::vector<Point> Ring(Point centre, float radius, int corners);
std::vector<Point> StarRing(Point centre, float tip, float notch, int tips);
Point Around(Point centre, float radius, float degrees);  // 0° points to the right, clockwise
