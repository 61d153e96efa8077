// Draws shapes: paths of lines, arcs and curves, filled and stroked. What is drawn is recorded as
// one stream of words; a host replays it, or it is written out as a picture.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Toolkit/Geometry.h"

class Painter {
public:
    enum class Cap : uint32_t { Butt, Round };
    enum class Join : uint32_t { Miter, Round };

    void FillColour(const Rgba& colour) { Put(Op::FillColour, colour); }
    void StrokeColour(const Rgba& colour) { Put(Op::StrokeColour, colour); }
    void LineWidth(float width) { Put(Op::LineWidth, {width}); }
    void LineCap(Cap cap) { Put(Op::LineCap, static_cast<uint32_t>(cap)); }
    void LineJoin(Join join) { Put(Op::LineJoin, static_cast<uint32_t>(join)); }

    void Begin() { Put(Op::Begin, {}); }
    void MoveTo(float x, float y) { Put(Op::MoveTo, {x, y}); }
    void LineTo(float x, float y) { Put(Op::LineTo, {x, y}); }
    void QuadTo(float controlX, float controlY, float x, float y) {
        Put(Op::QuadTo, {controlX, controlY, x, y});
    }
    void CurveTo(float x1, float y1, float x2, float y2, float x, float y) {
        Put(Op::CurveTo, {x1, y1, x2, y2, x, y});
    }
    // Clockwise on the screen; 0° points to the right.
    void Arc(float x, float y, float radius, float startDegrees, float endDegrees) {
        Put(Op::Arc, {x, y, radius, startDegrees, endDegrees});
    }
    void Close() { Put(Op::Close, {}); }
    void Fill() { Put(Op::Fill, {}); }
    void Stroke() { Put(Op::Stroke, {}); }

    // What lies outside the path stays untouched until Restore.
    void Save() { Put(Op::Save, {}); }
    void Clip() { Put(Op::Clip, {}); }
    void Restore() { Put(Op::Restore, {}); }
    // A colour that runs from one point to another, for the fills that follow.
    void FillGradient(Point from, Point to, const Rgba& first, const Rgba& last);
    // The same from a point outwards.
    void FillGlow(Point centre, float radius, const Rgba& inner, const Rgba& outer);

    // Shapes that are needed everywhere.
    void Line(Point from, Point to);
    void Polygon(const std::vector<Point>& points);  // a closed path
    void Circle(Point centre, float radius);
    void Box(const Rect& rect, float radius = 0);

    const std::vector<uint32_t>& Words() const { return words; }
    void Clear() { words.clear(); }

    // The drawing as an SVG picture of that size.
    std::string ToSvg(Size size) const;

    enum class Op : uint32_t {
        FillColour,
        StrokeColour,
        LineWidth,
        LineCap,
        LineJoin,
        Begin,
        MoveTo,
        LineTo,
        QuadTo,
        CurveTo,
        Arc,
        Close,
        Fill,
        Stroke,
        Save,
        Clip,
        Restore,
        FillGradient,
        FillGlow,
    };

private:
    void Put(Op op, std::initializer_list<float> numbers);
    void Put(Op op, const Rgba& colour);
    void Put(Op op, uint32_t word);

    std::vector<uint32_t> words;
};
