#include "UI/Art/ClubCrest.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "UI/Art/Colours.h"
#include "UI/Art/Pen.h"

namespace {

constexpr Rgba kLightInk{0.97f, 0.97f, 0.98f}, kDarkInk{0.08f, 0.08f, 0.10f};
constexpr float kFigureSize = 0.46f;
constexpr float kSize = 100;  // it is drawn once and stretched

// Half the crest's width at a height; both as shares, the height from the top.
float HalfWidth(CrestShape shape, float height) {
    switch (shape) {
        case CrestShape::Round:
            return 0.5f * std::sqrt(std::max(0.0f, 1 - (2 * height - 1) * (2 * height - 1)));
        case CrestShape::Pointed:
            return 0.5f * (1 - height * height);
        case CrestShape::Rect: {
            const float corner = std::max(0.14f - height, height - 0.86f);
            return corner <= 0 ? 0.5f
                               : 0.36f + std::sqrt(std::max(0.0f, 0.0196f - corner * corner));
        }
        default:
            return height <= 0.55f ? 0.5f : 0.5f * (1 - std::pow((height - 0.55f) / 0.45f, 1.4f));
    }
}

const char* Outline(CrestShape shape) {
    switch (shape) {
        case CrestShape::Round:
            return "M50 0C77.6 0 100 22.4 100 50C100 77.6 77.6 100 50 100C22.4 100 0 77.6 0 50C0 "
                   "22.4 "
                   "22.4 0 50 0Z";
        case CrestShape::Pointed:
            return "M0 0H100Q100 50 50 100Q0 50 0 0Z";
        case CrestShape::Rect:
            return "M14 0H86C93.7 0 100 6.3 100 14V86C100 93.7 93.7 100 86 100H14C6.3 100 0 93.7 0 "
                   "86V14C0 6.3 6.3 0 14 0Z";
        default:
            return "M0 0H100V55C100 57 94.3 71.5 50 100C5.7 71.5 0 57 0 55Z";
    }
}

bool IsSecondary(CrestPattern pattern, float x, float y) {
    switch (pattern) {
        case CrestPattern::Halves:
            return x > 0.5f;
        case CrestPattern::Stripes:
            return static_cast<int>(5 * x) % 2 == 1;
        case CrestPattern::Sash:
            return std::abs(x - y) < 0.18f;
        case CrestPattern::Hoops:
            return static_cast<int>(5 * y) % 2 == 1;
        default:
            return false;
    }
}

// The second colour's part of the whole square.
const char* PatternShape(CrestPattern pattern) {
    switch (pattern) {
        case CrestPattern::Halves:
            return "M50 0H100V100H50Z";
        case CrestPattern::Stripes:
            return "M20 0H40V100H20ZM60 0H80V100H60Z";
        case CrestPattern::Hoops:
            return "M0 20H100V40H0ZM0 60H100V80H0Z";
        case CrestPattern::Sash:
            return "M0 0H18L100 82V100H82L0 18Z";
        default:
            return nullptr;
    }
}

float FigureCentreY(CrestShape shape) {
    return shape == CrestShape::Round || shape == CrestShape::Rect ? 0.5f : 0.34f;
}

struct Ink {
    Rgba colour;
    bool mixed;  // it stands on both colours and needs an edge
};

Ink FigureInk(const ClubIdentity& look) {
    constexpr int kSamples = 8;
    const float centre = FigureCentreY(look.shape);
    int inside = 0, secondary = 0;
    for (int row = 0; row < kSamples; ++row)
        for (int column = 0; column < kSamples; ++column) {
            const auto at = [](float middle, int index) {
                return middle +
                       kFigureSize * ((static_cast<float>(index) + 0.5f) / kSamples - 0.5f);
            };
            const float x = at(0.5f, column), y = at(centre, row);
            if (std::abs(x - 0.5f) > HalfWidth(look.shape, y)) continue;
            ++inside;
            secondary += IsSecondary(look.pattern, x, y);
        }
    const float share =
        inside == 0 ? 0.5f : static_cast<float>(secondary) / static_cast<float>(inside);
    const auto distance = [&](const Rgba& ink) {
        const auto from = [&](const Colour& colour) {
            return std::abs(Colours::Luma(Colours::Of(colour)) - Colours::Luma(ink));
        };
        return (1 - share) * from(look.primary) + share * from(look.secondary);
    };
    return {distance(kLightInk) < distance(kDarkInk) ? kDarkInk : kLightInk,
            share > 0.12f && share < 0.88f};
}

// A dark crest would sink into the dark page: it gets a light edge, as a sewn one has.
float EdgeStrength(const ClubIdentity& look) {
    const auto luma = [](const Colour& colour) { return Colours::Luma(Colours::Of(colour)); };
    const float darkest = look.pattern == CrestPattern::Solid
                              ? luma(look.primary)
                              : std::min(luma(look.primary), luma(look.secondary));
    return darkest < 0.2f ? 0.5f : 0;
}

void Trace(Painter& painter, const CrestFigure& figure, Point corner, float size) {
    painter.Begin();
    for (const CrestContour& contour : figure.contours) {
        if (contour.points.size() < 3) continue;
        for (size_t i = 0; i < contour.points.size(); ++i) {
            const float x = corner.x + contour.points[i].x * size;
            const float y = corner.y + contour.points[i].y * size;
            i == 0 ? painter.MoveTo(x, y) : painter.LineTo(x, y);
        }
        painter.Close();
    }
}

void DrawFigure(Painter& painter, const ClubIdentity& look, const CrestFigureLibrary& figures) {
    const int index = figures.ResolveFigureIndex(look);
    if (index < 0 || index >= figures.Count()) return;
    const CrestFigure& figure = figures.figures[static_cast<size_t>(index)];
    const float size = kFigureSize * kSize;
    const Point corner{(kSize - size) / 2, FigureCentreY(look.shape) * kSize - size / 2};
    const Ink ink = FigureInk(look);
    Trace(painter, figure, corner, size);
    if (ink.mixed) {
        painter.StrokeColour(Colours::Luma(ink.colour) > 0.5f ? kDarkInk : kLightInk);
        painter.LineWidth(0.07f * size);
        painter.LineJoin(Painter::Join::Round);
        painter.Stroke();
    }
    painter.FillColour(ink.colour);
    painter.Fill();
}

}  // namespace

ClubCrest::ClubCrest(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void ClubCrest::Set(const ClubIdentity& newLook, const CrestFigureLibrary& library) {
    look = newLook;
    figures = &library;
    ready = true;
    Repaint();
}

void ClubCrest::SetPicture(const std::string& url) {
    hasPicture = !url.empty();  // it is the element's background
    if (hasPicture) {
        Element::Set(Style::BackgroundImage, url);
        Element::Set(Style::BackgroundSize, "contain");
        Element::Set(Style::BackgroundPosition, "center");
        Element::Set(Style::BackgroundRepeat, "no-repeat");
    } else {
        for (Style style : {Style::BackgroundImage, Style::BackgroundSize,
                            Style::BackgroundPosition, Style::BackgroundRepeat})
            Unset(style);
    }
    Repaint();
}

Element::Still ClubCrest::StillPicture() const {
    if (hasPicture) return {"no crest", {kSize, kSize}};
    return {fmt::format("crest {} {} {} {} {}", static_cast<int>(look.shape),
                        static_cast<int>(look.pattern), ClubIdentity::ColorKey(look.primary),
                        ClubIdentity::ColorKey(look.secondary), look.figure),
            {kSize, kSize}};
}

void ClubCrest::Paint(Painter& painter, Size) {
    if (hasPicture) return;
    const Pen pen(painter);
    const char* const outline = Outline(look.shape);
    painter.Save();
    pen.Trace(outline);
    painter.Clip();
    pen.Fill(Colours::Of(look.primary), "M0 0H100V100H0Z");
    if (const char* pattern = PatternShape(look.pattern))
        pen.Fill(Colours::Of(look.secondary), pattern);
    if (const float edge = EdgeStrength(look); edge > 0)
        pen.Stroke(kLightInk.WithAlpha(edge), 5, outline);
    painter.Restore();
    if (figures) DrawFigure(painter, look, *figures);
}
