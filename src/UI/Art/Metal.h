// Metal cut into facets that the light meets from the upper left: trophies and medals are made of
// it.
#pragma once

#include <vector>

#include "UI/Art/Pen.h"

struct Metal {
    enum Tone { Shadow, Dark, Dim, Plain, Bright, Shine };  // of a side
    using Corners = std::vector<Point>;

    Metal(const Pen& pen, const Rgba& colour);

    template <class Shape>
    void Facet(Tone tone, const Shape& shape) const {
        pen.Facet(tones[tone], shape);
    }
    static Tone Facing(float degrees);  // how bright a side is that looks that way

    // A jewel: every edge has a side of its own that rises to the middle.
    void Gem(const Corners& corners, Point top) const;
    void Star(Point centre, float tip, float notch, int tips) const;

    Metal Brighter() const;         // for what is raised
    Metal Lowered(float by) const;  // further down

    Pen pen;
    Rgba tones[6];
};
