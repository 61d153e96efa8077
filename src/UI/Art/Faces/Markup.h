// Writes a face as SVG: in few letters, because a page holds dozens of them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Toolkit/Geometry.h"

class Markup {
public:
    void Fill(std::string_view path, const Rgba& colour, float alpha = 1);
    void Line(std::string_view path, const Rgba& colour, float width, float alpha = 1);

    // Glass in a rim.
    void Lens(std::string_view path, const Rgba& glass, float alpha, const Rgba& rim, float width);
    void Plaits(std::string_view path, const Rgba& colour);

    // A shape that has a name is drawn as often as one likes, and what follows can be kept inside.
    void Shape(char name, std::string_view path);
    void Draw(char name, const Rgba& colour, Point moved = {});
    void Into(char name, float moved = 0);
    // The light first, and over it the shape's own colour, pushed away from the lamp.
    void Lump(char name, std::string_view path, const Rgba& colour, const Rgba& light, Point away);

    void Place(std::string_view transform);
    void End();  // of the last Into or Place

    std::string text;
};

// A smooth closed line; a point given twice makes a corner.
std::string Loop(const std::vector<Point>& points);

// A path of letters, numbers and points: Path("M", x, y, "L", corner, "Z").
class PathText {
public:
    void Put(std::string_view letters);
    void Put(float number);  // to a tenth
    void Put(const Point& point) { Put(point.x), Put(point.y); }

    std::string text;

private:
    bool hasPoint = false;  // the number before has a decimal point
};

template <class... Parts>
std::string Path(const Parts&... parts) {
    PathText path;
    (path.Put(parts), ...);
    return path.text;
}
