/*
 * Draws a shirt seen from the front and styles the number that lies on it. Resolved is the one
 * source of colours: the club's kit once SetClubIdentity has taken one, otherwise two custom
 * properties of the style sheet. Paint, StillPicture and ApplyNumberStyle ask it afresh, so a
 * changed theme shows at their next call. Paint lays down the neck first, then shirt, pattern,
 * folds and cuffs inside a clip of the outline, and last the collar and the edge, which the clip
 * must not cut.
 */
#include "UI/Art/ProfileJersey.h"

#include <fmt/format.h>

#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"

namespace {

constexpr float kWidth = 100, kHeight = 105;  // it is drawn once and stretched
constexpr Rgba kThemeShirt{0.16f, 0.20f, 0.26f}, kThemeTrim{0.78f, 0.86f, 0.22f};
constexpr Rgba kBlack{0, 0, 0}, kWhite{1, 1, 1};

// A pen whose points are shares of the shirt.
struct Pen {
    // Positions are shares, but line widths reach the painter unscaled, in units of the 100 by 105
    // picture: 5.2 is about a twentieth of its breadth.
    Painter& painter;

    void Move(float x, float y) const { painter.MoveTo(x * kWidth, y * kHeight); }
    void Line(float x, float y) const { painter.LineTo(x * kWidth, y * kHeight); }
    void Quad(float controlX, float controlY, float x, float y) const {
        painter.QuadTo(controlX * kWidth, controlY * kHeight, x * kWidth, y * kHeight);
    }
    void Shape(std::initializer_list<Point> points) const {
        painter.Begin();
        bool first = true;
        for (const Point& point : points) {
            first ? Move(point.x, point.y) : Line(point.x, point.y);
            first = false;
        }
        painter.Close();
        painter.Fill();
    }
};

// Leaves the path open, though its last curve ends where the first began. The caller decides what
// becomes of it: Paint closes it for the clip and strokes it as it is for the edge.
void Outline(const Pen& pen) {
    pen.painter.Begin();
    pen.Move(0.35f, 0.09f);
    pen.Quad(0.5f, 0.17f, 0.65f, 0.09f);
    pen.Quad(0.75f, 0.10f, 0.82f, 0.15f);
    pen.Line(0.97f, 0.33f);
    pen.Line(0.86f, 0.45f);
    pen.Line(0.76f, 0.38f);
    pen.Quad(0.75f, 0.65f, 0.76f, 0.91f);
    pen.Quad(0.5f, 0.955f, 0.24f, 0.91f);
    pen.Quad(0.25f, 0.65f, 0.24f, 0.38f);
    pen.Line(0.14f, 0.45f);
    pen.Line(0.03f, 0.33f);
    pen.Line(0.18f, 0.15f);
    pen.Quad(0.25f, 0.10f, 0.35f, 0.09f);
}

// Fills in the colour the caller has set and runs past the edge of the shirt, so it needs the clip
// that Paint sets up. Solid draws nothing.
void Pattern(const Pen& pen, CrestPattern pattern) {
    switch (pattern) {
        case CrestPattern::Halves:
            pen.Shape({{0.5f, 0}, {1, 0}, {1, 1}, {0.5f, 1}});
            break;
        case CrestPattern::Stripes:
            // The stripes cover 0.31 to 0.385, 0.4625 to 0.5375 and 0.615 to 0.69, and so mirror
            // each other about the middle at 0.5.
            for (float x : {0.31f, 0.4625f, 0.615f})
                pen.Shape({{x, 0}, {x + 0.075f, 0}, {x + 0.075f, 1}, {x, 1}});
            break;
        case CrestPattern::Sash:
            pen.Shape({{0.25f, 0.115f},
                       {0.36f, 0.06f},
                       {0.80f, 0.77f},
                       {0.758f, 0.95f},
                       {0.64f, 0.95f},
                       {0.2f, 0.24f}});
            break;
        case CrestPattern::Hoops:
            for (float y : {0.27f, 0.50f, 0.73f})
                pen.Shape({{0.24f, y}, {0.76f, y}, {0.76f, y + 0.12f}, {0.24f, y + 0.12f}});
            break;
        default:
            break;
    }
}

void Neck(const Pen& pen, const Rgba& shirt) {
    // On an opaque shirt this equals black laid over it at 52 percent: a channel of 0.5 becomes
    // 0.24. An alpha of 0.5 rises to 0.76.
    pen.painter.FillColour(
        {shirt.r * 0.48f, shirt.g * 0.48f, shirt.b * 0.48f, shirt.a + (1 - shirt.a) * 0.52f});
    pen.painter.Begin();
    pen.Move(0.35f, 0.09f);
    pen.Quad(0.5f, 0.04f, 0.65f, 0.09f);
    // This edge sags to 0.14 in the middle, the shirt's neckline only to 0.13. The shirt is
    // painted later and covers the overlap, so no gap shows between them.
    pen.Quad(0.5f, 0.19f, 0.35f, 0.09f);
    pen.painter.Close();
    pen.painter.Fill();
}

void Folds(const Pen& pen) {
    pen.painter.FillColour(kBlack.WithAlpha(0.13f));
    pen.Shape({{0.24f, 0.38f}, {0.30f, 0.39f}, {0.295f, 0.918f}, {0.24f, 0.91f}});
    pen.Shape({{0.70f, 0.39f}, {0.76f, 0.38f}, {0.76f, 0.91f}, {0.705f, 0.918f}});
    pen.painter.FillColour(kWhite.WithAlpha(0.08f));
    pen.Shape({{0.32f, 0.12f}, {0.52f, 0.15f}, {0.49f, 0.93f}, {0.31f, 0.92f}});
    pen.painter.StrokeColour(kBlack.WithAlpha(0.22f));
    pen.painter.LineWidth(1.3f);
    for (const bool right : {false, true}) {
        // Mirrors about the middle: 0.23 becomes 0.77.
        const auto x = [right](float left) { return right ? 1 - left : left; };
        pen.painter.Begin();
        pen.Move(x(0.23f), 0.14f);
        pen.Quad(x(0.26f), 0.26f, x(0.24f), 0.38f);
        pen.painter.Stroke();
    }
}

void Line(const Pen& pen, Point from, Point to) {
    pen.painter.Begin();
    pen.Move(from.x, from.y);
    pen.Line(to.x, to.y);
    pen.painter.Stroke();
}

}  // namespace

ProfileJersey::ProfileJersey(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void ProfileJersey::SetClubIdentity(const ClubIdentity& identity) {
    // An identity whose first colour is nearly clear is passed over, and the kit set before stays.
    if (identity.primary.alpha <= 0.1f) return;
    club = ClubKit::Of(identity);
    Repaint();
}

ClubKit ProfileJersey::Resolved() const {
    if (club) return *club;
    const auto theme = [this](std::string_view property, const Rgba& otherwise) {
        const Rgba colour = CustomColour(property, otherwise);
        // A colour that is almost clear counts as not set, or the shirt would vanish.
        return colour.a > 0.05f ? colour : otherwise;
    };
    return {theme("--jersey-shirt", kThemeShirt), theme("--jersey-trim", kThemeTrim)};
}

// The limit of 0.56 must be the same as in ComputeNumberOutlineColor: dark ink goes with a white
// outline, light ink with a black one.
Rgba ProfileJersey::ComputeNumberColor(const Rgba& shirt) {
    return Colours::Luminance(shirt) > 0.56f ? Rgba{0.05f, 0.09f, 0.13f} : Rgba{0.96f, 0.98f, 1.0f};
}

Rgba ProfileJersey::ComputeNumberOutlineColor(const Rgba& shirt) {
    return Colours::Luminance(shirt) > 0.56f ? kWhite.WithAlpha(0.86f) : kBlack.WithAlpha(0.80f);
}

// Writes the colours of this moment into the number and keeps no hold on it, so it has to be
// called again after SetClubIdentity.
void ProfileJersey::ApplyNumberStyle(Element& number, float outlineWidth) const {
    const ClubKit kit = Resolved();
    const Rgba ink = ComputeNumberColor(kit.shirt);
    Rgba outline = ComputeNumberOutlineColor(kit.shirt);
    // Where it crosses a second colour like its own, only the outline tells it.
    if (kit.pattern != CrestPattern::Solid && ClubTheme::Contrast(ink, kit.trim) < 3) {
        // A width of 2 becomes 7 here.
        outlineWidth *= 3.5f;
        outline.a = 1;
    }
    number.Set(Style::Color, Css(ink));
    number.Set(Style::TextStroke, Px(outlineWidth) + " " + Css(outline));
}

Element::Still ProfileJersey::StillPicture() const {
    const ClubKit kit = Resolved();
    // The text names the pattern and both colours, which is all that Paint takes from the kit.
    // Whatever else it comes to use belongs in here too.
    return {fmt::format("jersey {} {} {}", NameOf(kit.pattern), Css(kit.shirt), Css(kit.trim)),
            {kWidth, kHeight}};
}

void ProfileJersey::Paint(Painter& painter, Size) {
    const ClubKit kit = Resolved();
    const Pen pen{painter};
    Neck(pen, kit.shirt);

    painter.Save();
    Outline(pen);
    painter.Close();
    painter.Clip();
    painter.FillColour(kit.shirt);
    painter.Box({0, 0, kWidth, kHeight});
    painter.Fill();
    painter.FillColour(kit.trim);
    Pattern(pen, kit.pattern);
    Folds(pen);
    painter.LineWidth(5.2f);
    painter.StrokeColour(kit.trim);
    Line(pen, {0.035f, 0.333f}, {0.155f, 0.447f});
    // With halves this side of the shirt is already in the trim colour, and a cuff of the same
    // colour would not show.
    painter.StrokeColour(kit.pattern == CrestPattern::Halves ? kit.shirt : kit.trim);
    Line(pen, {0.965f, 0.333f}, {0.845f, 0.447f});
    painter.Restore();

    painter.StrokeColour(kit.trim);
    painter.LineWidth(4);
    // The round caps also serve the edge below, whose open path starts and ends at the same corner
    // of the collar.
    painter.LineCap(Painter::Cap::Round);
    painter.LineJoin(Painter::Join::Round);
    painter.Begin();
    pen.Move(0.345f, 0.095f);
    pen.Quad(0.5f, 0.185f, 0.655f, 0.095f);
    painter.Stroke();
    // The narrower light line lies on the dark one and leaves (1.7 - 0.95) / 2 = 0.375 of it
    // visible on either side.
    for (const auto& [colour, width] :
         {std::pair{kBlack.WithAlpha(0.35f), 1.7f}, std::pair{kWhite.WithAlpha(0.24f), 0.95f}}) {
        painter.StrokeColour(colour);
        painter.LineWidth(width);
        Outline(pen);
        painter.Stroke();
    }
}
