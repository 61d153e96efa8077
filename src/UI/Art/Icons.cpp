#include "UI/Art/Icons.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// Draws on a grid that fits into the element.
struct Grid {
    Painter& painter;
    float scale;

    void Circle(float x, float y, float radius) const {
        painter.Circle({x * scale, y * scale}, radius * scale);
        painter.Stroke();
    }
    void Path(bool close, std::initializer_list<Point> points) const {
        painter.Begin();
        bool first = true;
        for (const Point& point : points) {
            first ? painter.MoveTo(point.x * scale, point.y * scale)
                  : painter.LineTo(point.x * scale, point.y * scale);
            first = false;
        }
        if (close) painter.Close();
        painter.Stroke();
    }
    void Box(float x, float y, float width, float height) const {
        Path(true, {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}});
    }
};

float Least(Size size) {
    return std::min(size.width, size.height);
}

}  // namespace

// ---- Gear ----

GearIcon::GearIcon(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void GearIcon::SetColor(const Rgba& newColour) {
    colour = newColour;
    Repaint();
}

void GearIcon::Paint(Painter& painter, Size size) {
    constexpr int kTeeth = 7;
    const float least = Least(size);
    if (least <= 1) return;
    const Point centre{size.width / 2, size.height / 2};
    painter.StrokeColour(colour);
    painter.LineWidth(std::max(1.2f, 0.09f * least));
    painter.Circle(centre, 0.28f * least);
    painter.Stroke();
    for (int tooth = 0; tooth < kTeeth; ++tooth) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(tooth) / kTeeth;
        const auto at = [&](float distance) {
            return Point{centre.x + distance * least * std::cos(angle),
                         centre.y + distance * least * std::sin(angle)};
        };
        painter.Line(at(0.3f), at(0.44f));
    }
}

// ---- People of the staff ----

AgentIcon::AgentIcon(std::string_view classes) : Element(ElementKind::Plain, classes) {}

void AgentIcon::Set(int newMark, const Rgba& newColour) {
    mark = newMark;
    colour = newColour;
    Element::Set(Sides::BorderColor, Css(colour));
    Repaint();
}

static void DrawSpeciality(const Grid& grid, int mark) {
    switch (mark) {
        case 0:
            grid.Path(false, {{29, 6}, {37, 6}});
            grid.Path(false, {{29, 10}, {37, 10}});
            break;
        case 1:
            grid.Circle(32.5f, 8.5f, 4.5f);
            grid.Path(false, {{28, 8.5f}, {37, 8.5f}});
            break;
        case 2:
            grid.Box(28, 4, 9, 7);
            break;
        case 3:
            grid.Path(false, {{32.5f, 13}, {32.5f, 4}});
            grid.Path(false, {{29, 7.5f}, {32.5f, 4}, {36, 7.5f}});
            break;
        case 4:
            grid.Circle(32, 8, 4);
            grid.Path(false, {{35, 11}, {38, 14}});
            break;
        default:
            break;
    }
}

void AgentIcon::Paint(Painter& painter, Size size) {
    if (Least(size) < 1) return;
    const Grid grid{painter, Least(size) / 40};
    painter.StrokeColour(colour);
    painter.LineWidth(std::max(1.0f, 1.5f * grid.scale));
    grid.Circle(20, 12.5f, 5.5f);
    painter.Begin();
    painter.MoveTo(7.5f * grid.scale, 41 * grid.scale);
    painter.Arc(20 * grid.scale, 35.5f * grid.scale, 12.5f * grid.scale, 180, 360);
    painter.LineTo(32.5f * grid.scale, 41 * grid.scale);
    painter.Stroke();
    DrawSpeciality(grid, mark);
}

// ---- Pages ----

HubGlyph::HubGlyph(std::string page, std::string_view classes)
    : Element(ElementKind::Plain, classes), kind(std::move(page)) {
    IgnorePointer();
}

static void DrawPage(const Grid& grid, std::string_view kind) {
    if (kind == "profile") {
        grid.Circle(16, 9, 5);
        grid.Path(true,
                  {{5, 29}, {5, 24}, {8, 19}, {12, 17}, {20, 17}, {24, 19}, {27, 24}, {27, 29}});
    } else if (kind == "training") {
        grid.Box(5, 9, 5, 14);
        grid.Box(22, 9, 5, 14);
        grid.Path(false, {{10, 16}, {22, 16}});
        grid.Path(false, {{2, 12}, {2, 20}});
        grid.Path(false, {{30, 12}, {30, 20}});
    } else if (kind == "match") {
        grid.Box(2, 5, 28, 22);
        grid.Path(false, {{16, 5}, {16, 27}});
        grid.Circle(16, 16, 4);
        grid.Box(2, 11, 5, 10);
        grid.Box(25, 11, 5, 10);
    } else if (kind == "club") {
        grid.Path(true,
                  {{4, 4}, {16, 7}, {28, 4}, {27, 20}, {22, 26}, {16, 30}, {10, 26}, {5, 20}});
        grid.Path(true, {{16, 11},
                         {18, 15},
                         {23, 16},
                         {19, 19},
                         {20, 24},
                         {16, 21},
                         {12, 24},
                         {13, 19},
                         {9, 16},
                         {14, 15}});
    } else {
        grid.Box(11, 3, 10, 26);
        grid.Box(2, 15, 9, 14);
        grid.Box(21, 11, 9, 18);
        for (float y : {7.0f, 12.0f, 17.0f})
            grid.Path(false, {{15, y}, {17, y}});
        grid.Path(false, {{15, 29}, {15, 23}, {18, 23}, {18, 29}});
    }
}

void HubGlyph::Paint(Painter& painter, Size size) {
    const float scale = Least(size) / 32;
    if (scale <= 0) return;
    painter.StrokeColour(CustomColour("--hub-glyph-ink", {0, 0, 0, 0}));
    painter.LineWidth(1.8f * scale);
    painter.LineJoin(Painter::Join::Round);
    DrawPage({painter, scale}, kind);
}

// ---- Mark ----

BrisolaMark::BrisolaMark(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void BrisolaMark::SetColors(const Rgba& newLine, const Rgba& newTop) {
    line = newLine;
    top = newTop;
    Repaint();
}

void BrisolaMark::Paint(Painter& painter, Size size) {
    if (Least(size) <= 1) return;
    painter.LineWidth(std::max(1.6f, 0.09f * size.height));
    float bar = 0.5f;
    for (const float length : {1.0f, 0.66f, 0.34f}) {
        const float half = size.width * length / 2, y = size.height - size.height / 3.4f * bar;
        painter.StrokeColour(bar > 2 ? top : line);
        painter.Line({size.width / 2 - half, y}, {size.width / 2 + half, y});
        ++bar;
    }
}
