#include "UI/Art/MementoArt.h"

#include <fmt/format.h>

#include "UI/Art/Colours.h"
#include "UI/Art/Pen.h"

namespace {

// Lit from the left: every surface has a side in the light and one in the shade.
struct Keepsake {
    Pen pen;
    Rgba ink, paper, inkShade, paperShade;

    Keepsake(const Pen& pen, const Rgba& ink, const Rgba& paper)
        : pen(pen), ink(ink), paper(paper), inkShade(Shaded(ink)), paperShade(Shaded(paper)) {}

    static Rgba Shaded(const Rgba& colour) {
        return Colours::Mix(colour, {0.18f, 0.12f, 0.04f, colour.a}, 0.24f);
    }
    // The right half of a disc.
    void Half(const Rgba& colour, Point centre, float radius) const {
        const Point at = pen.At(centre.x, centre.y);
        pen.painter.FillColour(colour);
        pen.painter.Begin();
        pen.painter.Arc(at.x, at.y, radius * pen.unit, -90, 90);
        pen.painter.Close();
        pen.painter.Fill();
    }
};

void Shirt(const Keepsake& on) {
    on.pen.Facet(on.ink, "M30 16L42 12L50 22V86H33V40L26 47L12 34Z");
    on.pen.Facet(on.inkShade, "M50 22L58 12L70 16L88 34L74 47L67 40V86H50Z");
    on.pen.Stroke(on.paper, 3.4f, "M41 12L50 23.5L59 12");
    on.pen.Fill(on.paper, "M46 36H54V67H46Z");
}

void Ball(const Keepsake& on) {
    constexpr Point kCentre{50, 50};
    constexpr float kRadius = 37;
    on.pen.Disc(on.paper, kCentre, kRadius);
    on.Half(on.paperShade, kCentre, kRadius);
    on.pen.painter.Save();
    const Point centre = on.pen.At(50, 50);
    on.pen.painter.Circle(centre, kRadius * on.pen.unit);
    on.pen.painter.Clip();
    on.pen.Fill(on.ink, Ring(kCentre, 14, 5));
    for (int seam = 0; seam < 5; ++seam) {
        const float degrees = static_cast<float>(72 * seam - 90);
        // The outer patches run over the edge, as on a round ball.
        std::vector<Point> patch;
        for (const Point& corner : Ring({0, 0}, 12, 5)) {
            const Point middle = Around(kCentre, 37, degrees);
            patch.push_back({middle.x - corner.x, middle.y - corner.y});
        }
        on.pen.Stroke(
            on.ink, 2.2f,
            std::vector<Point>{Around(kCentre, 13, degrees), Around(kCentre, 30, degrees)});
        on.pen.Fill(on.ink, patch);
    }
    on.pen.painter.Restore();
}

void Medal(const Keepsake& on, int emblemCorners) {
    constexpr Point kCentre{50, 65};
    on.pen.Fill(on.paperShade, "M60 8H78L56 56L42 48Z");
    on.pen.Fill(on.paper, "M22 8H40L58 48L44 56Z");
    on.pen.Disc(on.ink, kCentre, 25);
    on.Half(on.inkShade, kCentre, 25);
    on.pen.painter.StrokeColour(on.paper.WithAlpha(0.55f * on.paper.a));
    on.pen.painter.LineWidth(1.8f * on.pen.unit);
    on.pen.painter.Circle(on.pen.At(kCentre.x, kCentre.y), 20 * on.pen.unit);
    on.pen.painter.Stroke();
    on.pen.Fill(on.paper, Ring(kCentre, 10, emblemCorners));
}

void Armband(const Keepsake& on) {
    on.pen.Fill(on.inkShade, "M18 28Q50 16 82 28V34Q50 46 18 34Z");
    on.pen.Fill(on.ink, "M18 28Q50 46 82 28V70Q50 88 18 70Z");
    on.pen.Fill(on.inkShade, "M66 34.4Q76 32 82 28V70Q76 74 66 76.4Z");
    on.pen.Stroke(on.paper, 7.5f,
                  "M59 50.5Q57 45.5 50 45.5Q40 45.5 40 58.5Q40 71 50 71Q57 71 59 66");
}

void Certificate(const Keepsake& on) {
    on.pen.Fill(on.paper, "M22 10H66L78 22V90H22Z");
    on.pen.Fill(on.paperShade, "M66 10L78 22H66Z");
    for (const char* line : {"M31 30H62", "M31 41H69", "M31 52H69"})
        on.pen.Stroke(on.paperShade, 3.4f, line);
    on.pen.Fill(on.inkShade, "M53 72L50 89L57 84.5L64 89L61 72Z");
    on.pen.Fill(on.ink, Ring({57, 71}, 10.5f, 8));
}

void Draw(const Keepsake& on, Memento kind) {
    switch (kind) {
        case Memento::NationalDebut:
        case Memento::HundredMatches:
        case Memento::NationalFarewell:
            return Shirt(on);
        case Memento::HatTrick:
            return Ball(on);
        case Memento::FirstTitle:
            return Medal(on, 5);
        case Memento::FirstNationalCup:
            return Medal(on, 4);
        case Memento::FirstContinental:
            return Medal(on, 6);
        case Memento::Captaincy:
        case Memento::NationalCaptaincy:
            return Armband(on);
        default:
            return Certificate(on);
    }
}

}  // namespace

MementoArt::MementoArt(Memento memento)
    : Element(ElementKind::Plain, "lv-memento-art"), kind(memento) {
    IgnorePointer();
}

Element::Still MementoArt::StillPicture() const {
    return {fmt::format("memento {} {} {}", static_cast<int>(kind),
                        Css(CustomColour("--trophy-ink")), Css(CustomColour("--memento-paper"))),
            {100, 100}};
}

void MementoArt::Paint(Painter& painter, Size) {
    Draw({Pen(painter), CustomColour("--trophy-ink"), CustomColour("--memento-paper")}, kind);
}
