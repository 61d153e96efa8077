// The strokes that everything on the pitch is drawn with.
#pragma once

#include <span>

#include "Platform/Toolkit/Painter.h"
#include "UI/Pitch/PitchFrame.h"

struct PitchBrush {
    Painter& painter;

    void Disc(Point centre, float radius, const Rgba& colour) const;
    // Many of one colour are drawn as one: that is what drawings cost.
    void Discs(std::span<const Point> centres, float radius, const Rgba& colour) const;
    void Ring(Point centre, float radius, const Rgba& colour, float width) const;
    void Box(const Rect& rect, const Rgba& colour) const;
    void Line(Point from, Point to, const Rgba& colour, float width) const;
    void Glow(Point centre, float radius, const Rgba& colour) const;
    void Shape(std::span<const Point> corners, const Rgba& colour) const;

    // The lines of a pitch, into the path that has begun.
    void Markings(const PitchFrame& frame, bool withEdge) const;
};
