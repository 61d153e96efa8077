// Shapes whose places are shares of a box on the element.
#pragma once

#include <vector>

#include "Platform/Toolkit/Painter.h"

class Shapes {
public:
    Shapes(Painter& painter, Size size, Point corner = {})
        : painter(painter), size(size), corner(corner) {}

    Point At(Point share) const {
        return {corner.x + share.x * size.width, corner.y + share.y * size.height};
    }
    void Fill(const Rgba& colour, std::vector<Point> points) const;
    // Light that fades from its first point to its third.
    void Beam(const Rgba& colour, const std::vector<Point>& points) const;
    void Box(const Rgba& colour, float x, float y, float width, float height) const;
    // An open line; the width is in pixels.
    void Line(const Rgba& colour, float width, const std::vector<Point>& points) const;
    void Disc(const Rgba& colour, Point centre, float pixels) const;
    void Discs(const Rgba& colour, const std::vector<Point>& centres, float pixels) const;
    void Glow(const Rgba& colour, Point centre, float pixels) const;  // fades towards its edge
    // With a corner at its top.
    void Polygon(const Rgba& colour, Point centre, float radius, int sides) const;
    // Runs from one colour at the top of the box to the other at its bottom.
    void Shade(const Rgba& top, const Rgba& bottom, float from, float to) const;

    Painter& painter;
    const Size size;

private:
    const Point corner;
};
