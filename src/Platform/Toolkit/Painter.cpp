#include "Platform/Toolkit/Painter.h"

#include <fmt/format.h>

#include <cmath>
#include <numbers>

#include "Platform/FloatBits.h"
#include "Platform/Toolkit/Style.h"

static uint32_t Packed(const Rgba& colour) {
    const auto byte = [](float part) {
        return static_cast<uint32_t>(
            std::nearbyintf(std::min(1.0f, std::max(0.0f, part)) * 255.0f));
    };
    return byte(colour.r) << 24 | byte(colour.g) << 16 | byte(colour.b) << 8 | byte(colour.a);
}

void Painter::Put(Op op, std::initializer_list<float> numbers) {
    words.push_back(static_cast<uint32_t>(op));
    for (float number : numbers)
        words.push_back(BitsOf(number));
}
void Painter::Put(Op op, uint32_t word) {
    words.push_back(static_cast<uint32_t>(op));
    words.push_back(word);
}
void Painter::Put(Op op, const Rgba& colour) {
    Put(op, Packed(colour));
}

void Painter::FillGradient(Point from, Point to, const Rgba& first, const Rgba& last) {
    Put(Op::FillGradient, {from.x, from.y, to.x, to.y});
    words.push_back(Packed(first));
    words.push_back(Packed(last));
}

void Painter::FillGlow(Point centre, float radius, const Rgba& inner, const Rgba& outer) {
    Put(Op::FillGlow, {centre.x, centre.y, radius});
    words.push_back(Packed(inner));
    words.push_back(Packed(outer));
}

void Painter::Line(Point from, Point to) {
    Begin();
    MoveTo(from.x, from.y);
    LineTo(to.x, to.y);
    Stroke();
}

void Painter::Polygon(const std::vector<Point>& points) {
    Begin();
    for (size_t i = 0; i < points.size(); ++i)
        i == 0 ? MoveTo(points[i].x, points[i].y) : LineTo(points[i].x, points[i].y);
    Close();
}

void Painter::Circle(Point centre, float radius) {
    Begin();
    Arc(centre.x, centre.y, radius, 0, 360);
    Close();
}

void Painter::Box(const Rect& rect, float radius) {
    const float right = rect.x + rect.width, bottom = rect.y + rect.height;
    Begin();
    if (radius <= 0) {
        MoveTo(rect.x, rect.y);
        LineTo(right, rect.y);
        LineTo(right, bottom);
        LineTo(rect.x, bottom);
    } else {
        Arc(rect.x + radius, rect.y + radius, radius, 180, 270);
        Arc(right - radius, rect.y + radius, radius, 270, 360);
        Arc(right - radius, bottom - radius, radius, 0, 90);
        Arc(rect.x + radius, bottom - radius, radius, 90, 180);
    }
    Close();
}

// ---- Pictures ----

namespace {

// Turns the stream into SVG elements.
class SvgWriter {
public:
    explicit SvgWriter(const std::vector<uint32_t>& words) : words(words) {}

    std::string Write(Size size) {
        while (at < words.size())
            Step();
        EndShape();
        while (openGroups-- > 0)
            body += "</g>";
        return fmt::format(
            "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {} {}\" "
            "stroke-miterlimit=\"10\">{}{}</svg>",
            Number(size.width), Number(size.height),
            defs.empty() ? "" : "<defs>" + defs + "</defs>", body);
    }

private:
    using Op = Painter::Op;

    float Real() { return FloatOf(words[at++]); }
    std::string Text() { return Number(Real()); }
    std::string Pair() {
        const std::string x = Text();
        return x + " " + Text();
    }
    std::string Colour() {
        const uint32_t colour = words[at++];
        return fmt::format("#{:06x}{:02x}", colour >> 8, colour & 0xFF);
    }

    void AddArc() {
        const float x = Real(), y = Real(), radius = Real(), start = Real(), end = Real();
        const auto pointAt = [&](float degrees) {
            const float angle = degrees * std::numbers::pi_v<float> / 180.0f;
            return Number(x + radius * std::cos(angle)) + " " +
                   Number(y + radius * std::sin(angle));
        };
        float span = end - start;
        while (span < 0)
            span += 360;
        span = std::min(span, 360.0f);
        path += (path.empty() ? "M" : "L") + pointAt(start);
        // A full circle has no end of its own: it goes in halves.
        const int parts = span > 180 ? 2 : 1;
        for (int part = 1; part <= parts; ++part)
            path += fmt::format(
                "A{0} {0} 0 0 1 {1}", Number(radius),
                pointAt(start + span * static_cast<float>(part) / static_cast<float>(parts)));
    }

    void AddGradient(const char* kind, std::initializer_list<const char*> places) {
        const std::string id = "g" + std::to_string(++definitions);
        defs += fmt::format("<{} id=\"{}\" gradientUnits=\"userSpaceOnUse\"", kind, id);
        for (const char* place : places)
            defs += fmt::format(" {}=\"{}\"", place, Text());
        const std::string first = Colour(), last = Colour();
        defs += fmt::format("><stop stop-color=\"{}\"/><stop offset=\"1\" stop-color=\"{}\"/></{}>",
                            first, last, kind);
        pen.fill = "url(#" + id + ")";
    }

    // A path that is both filled and stroked is one element.
    void EndShape() {
        if (fill.empty() && stroke.empty()) return;
        body +=
            "<path d=\"" + path + "\"" + stroke + (fill.empty() ? " fill=\"none\"" : fill) + "/>";
        fill.clear();
        stroke.clear();
    }
    void Fill() {
        if (!fill.empty()) EndShape();
        fill = (stroke.empty() ? " fill=\"" : " paint-order=\"stroke\" fill=\"") + pen.fill + "\"";
    }
    void Stroke() {
        if (!stroke.empty()) EndShape();
        stroke = fmt::format(" stroke=\"{}\" stroke-width=\"{}\"{}{}", pen.stroke, pen.lineWidth,
                             pen.roundCap ? " stroke-linecap=\"round\"" : "",
                             pen.roundJoin ? " stroke-linejoin=\"round\"" : "");
    }

    void Step() {
        const Op op = static_cast<Op>(words[at++]);
        const bool keepsShape = op < Op::Begin || op == Op::Fill || op == Op::Stroke;
        if (!keepsShape) EndShape();
        switch (op) {
            case Op::FillColour:
                pen.fill = Colour();
                break;
            case Op::StrokeColour:
                pen.stroke = Colour();
                break;
            case Op::LineWidth:
                pen.lineWidth = Text();
                break;
            case Op::LineCap:
                pen.roundCap = words[at++] == 1;
                break;
            case Op::LineJoin:
                pen.roundJoin = words[at++] == 1;
                break;
            case Op::Begin:
                path.clear();
                break;
            case Op::MoveTo:
                path += "M" + Pair();
                break;
            case Op::LineTo:
                path += "L" + Pair();
                break;
            case Op::QuadTo:
                path += "Q" + Pair() + " ", path += Pair();
                break;
            case Op::CurveTo:
                path += "C" + Pair() + " ", path += Pair() + " ", path += Pair();
                break;
            case Op::Arc:
                AddArc();
                break;
            case Op::Close:
                path += "Z";
                break;
            case Op::Fill:
                Fill();
                break;
            case Op::Stroke:
                Stroke();
                break;
            case Op::Save:
                saved.push_back({pen, openGroups});
                break;
            case Op::Clip: {
                const std::string id = "c" + std::to_string(++definitions);
                defs += fmt::format("<clipPath id=\"{}\"><path d=\"{}\"/></clipPath>", id, path);
                body += "<g clip-path=\"url(#" + id + ")\">";
                ++openGroups;
                break;
            }
            case Op::Restore:
                if (saved.empty()) break;
                for (; openGroups > saved.back().openGroups; --openGroups)
                    body += "</g>";
                pen = saved.back().pen;
                saved.pop_back();
                break;
            case Op::FillGradient:
                AddGradient("linearGradient", {"x1", "y1", "x2", "y2"});
                break;
            case Op::FillGlow:
                AddGradient("radialGradient", {"cx", "cy", "r"});
                break;
        }
    }

    const std::vector<uint32_t>& words;
    size_t at = 0;
    std::string body, defs, path;
    std::string fill, stroke;  // of the shape that is not written yet
    struct Pen {
        std::string fill = "#000", stroke = "#000", lineWidth = "1";
        bool roundCap = false, roundJoin = false;
    };
    struct Saved {
        Pen pen;
        int openGroups;
    };
    Pen pen;
    std::vector<Saved> saved;
    int definitions = 0, openGroups = 0;
};

}  // namespace

std::string Painter::ToSvg(Size size) const {
    return SvgWriter(words).Write(size);
}
