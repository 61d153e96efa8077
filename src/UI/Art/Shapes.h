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
    using Figure = std::vector<Point>;
    void Fill(const Rgba& colour, const Figure& figure) const { Figures(colour, {figure}); }
    // Many of one colour are drawn as one: that is what drawings cost.
    void Figures(const Rgba& colour, const std::vector<Figure>& figures) const;
    // Light that fades from its first point to its third.
    void Beam(const Rgba& colour, const std::vector<Point>& points) const;
    void Box(const Rgba& colour, float x, float y, float width, float height) const;
    // Open lines; the width is in pixels.
    void Line(const Rgba& colour, float width, const Figure& line) const {
        Lines(colour, width, {line});
    }
    void Lines(const Rgba& colour, float width, const std::vector<Figure>& lines) const;
    void Disc(const Rgba& colour, Point centre, float pixels) const;
    void Discs(const Rgba& colour, const std::vector<Point>& centres, float pixels) const;
    void Glow(const Rgba& colour, Point centre, float pixels) const;  // fades towards its edge
    // Runs from one colour at the top of the box to the other at its bottom.
    void Shade(const Rgba& top, const Rgba& bottom, float from, float to) const;

    Painter& painter;
    const Size size;

private:
    void Trace(const std::vector<Figure>& figures, bool closed) const;

    const Point corner;
};
