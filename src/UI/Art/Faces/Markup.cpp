#include "UI/Art/Faces/Markup.h"

#include <cctype>
#include <cmath>

static void Put(std::string& text, const Rgba& colour) {
    for (const float part : {colour.r, colour.g, colour.b}) {
        const long byte = std::lrint(part * 255);
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
}

void Markup::Fill(std::string_view path, const Rgba& colour, float alpha) {
    text.append("<path d=\"").append(path).append("\" fill=\"#");
    Put(text, colour);
    if (alpha < 1) text.append("\" opacity=\"").append(Path(alpha));
    text += "\"/>";
}

void Markup::Line(std::string_view path, const Rgba& colour, float width, float alpha) {
    text.append("<path d=\"").append(path).append("\" fill=\"none\" stroke=\"#");
    Put(text, colour);
    text.append("\" stroke-width=\"").append(Path(width));
    if (alpha < 1) text.append("\" opacity=\"").append(Path(alpha));
    text += "\"/>";
}

void Markup::Lens(std::string_view path, const Rgba& glass, float alpha, const Rgba& rim,
                  float width) {
    text.append("<path d=\"").append(path).append("\" fill=\"#");
    Put(text, glass);
    text.append("\" fill-opacity=\"").append(Path(alpha)).append("\" stroke=\"#");
    Put(text, rim);
    text.append("\" stroke-width=\"").append(Path(width)) += "\"/>";
}

void Markup::Plaits(std::string_view path, const Rgba& colour) {
    text.append("<path d=\"").append(path).append("\" fill=\"none\" stroke=\"#");
    Put(text, colour);
    text += "\" stroke-width=\"3\" stroke-linecap=\"butt\" stroke-dasharray=\"2.4 .8\"/>";
}

void Markup::Shape(char name, std::string_view path) {
    ((text += "<clipPath id=\"") += name) += "\"><path id=\"";
    ((text += name) += "p\" d=\"").append(path) += "\"/></clipPath>";
}

void Markup::Draw(char name, const Rgba& colour, Point moved) {
    ((text += "<use href=\"#") += name) += "p\" fill=\"#";
    Put(text, colour);
    if (moved != Point{}) text.append("\" transform=\"translate(").append(Path(moved)) += ')';
    text += "\"/>";
}

void Markup::Into(char name, float moved) {
    text += "<g";
    if (moved != 0) text.append(" transform=\"translate(").append(Path(moved)) += ")\"";
    ((text += " clip-path=\"url(#") += name) += ")\">";
}

void Markup::Lump(char name, std::string_view path, const Rgba& colour, const Rgba& light,
                  Point away) {
    Shape(name, path);
    Draw(name, light);
    Into(name);
    Draw(name, colour, away);
    End();
}

void Markup::Place(std::string_view transform) {
    text.append("<g transform=\"").append(transform) += "\">";
}

void Markup::End() {
    text += "</g>";
}

void PathText::Put(std::string_view letters) {
    text += letters;
    hasPoint = false;
}

void PathText::Put(float number) {
    const long tenths = std::lrint(number * 10), size = std::labs(tenths);
    const bool startsWithPoint = size > 0 && size < 10;
    const bool follows = !text.empty() && (std::isdigit(static_cast<unsigned char>(text.back())));
    if (tenths < 0)
        text += '-';
    else if (follows && !(startsWithPoint && hasPoint))
        text += ' ';
    if (!startsWithPoint) text += std::to_string(size / 10);
    hasPoint = size % 10 != 0;
    if (hasPoint) (text += '.') += static_cast<char>('0' + size % 10);
}

std::string Loop(const std::vector<Point>& points) {
    const auto tenth = [](float value) { return std::nearbyint(value * 10) / 10; };
    const size_t count = points.size();
    float x = tenth(points[0].x), y = tenth(points[0].y);
    PathText path;
    path.Put("M");
    path.Put(Point{x, y});
    path.Put("c");
    for (size_t i = 0; i < count; ++i) {
        const Point &before = points[(i + count - 1) % count], &from = points[i],
                    &to = points[(i + 1) % count], &after = points[(i + 2) % count];
        const Point step{tenth(to.x - x), tenth(to.y - y)};
        path.Put(Point{from.x + (to.x - before.x) / 6 - x, from.y + (to.y - before.y) / 6 - y});
        path.Put(Point{to.x - (after.x - from.x) / 6 - x, to.y - (after.y - from.y) / 6 - y});
        path.Put(step);
        x += step.x;
        y += step.y;
    }
    path.Put("z");
    return path.text;
}
