/*
 * Draws an honour as a stack of layers in the tones of one metal, with ribbons in front once a
 * club has been given. LayersOf turns the kind into a list of drawing functions, which Paint calls
 * from back to front with one shared Metal. Ribbons reads the same list to learn whether there is
 * a stem to tie them to, so changing a list can also change who wears ribbons. SetKind and
 * TieRibbons store their value and ask for a repaint; they may come in either order.
 */
#include "UI/Art/SeasonTrophyArt.h"

#include <fmt/format.h>

#include <algorithm>

#include "UI/Art/Colours.h"
#include "UI/Art/Metal.h"

namespace {

using Corners = Metal::Corners;
using enum Metal::Tone;

// ---- What most of them stand on ----

void Plinth(const Metal& metal) {
    metal.Facet(Dark, "M20 83H50V94H14Z");
    metal.Facet(Shadow, "M50 83H80L86 94H50Z");
    metal.Facet(Bright, "M20 83H50V77H27Z");
    metal.Facet(Plain, "M50 83H80L73 77H50Z");
}

void Stem(const Metal& metal) {
    metal.Facet(Bright, "M47 52H50V78H42Z");
    metal.Facet(Dim, "M50 52H53L58 78H50Z");
}

void Boss(const Metal& metal) {
    // Larger than the gem and half a unit lower, so a dark rim shows around it, broadest below.
    metal.Facet(Shadow, Ring({50, 34.5f}, 10.3f, 6));
    metal.Gem(Ring({50, 34}, 9, 6), {50, 34});
}

// ---- The honours ----

void Cup(const Metal& metal) {
    // The handles come first, so that the bowl's facets cover their inner ends.
    metal.pen.painter.LineJoin(Painter::Join::Round);
    metal.pen.Stroke(metal.tones[Bright], 3.4f, "M29 24H13L17 43L35 49");
    metal.pen.Stroke(metal.tones[Dim], 3.4f, "M71 24H87L83 43L65 49");
    metal.Facet(Shine, "M28 16H40L43 58H45L34 48Z");
    metal.Facet(Bright, "M40 16H52L51 58H43Z");
    metal.Facet(Plain, "M52 16H62L56 57L51 58Z");
    metal.Facet(Dark, "M62 16H72L66 48L55 58Z");
    metal.Facet(Bright, "M45 58H50V73H45Z");
    metal.Facet(Dim, "M50 58H55V73H50Z");
    metal.Facet(Bright, "M45 73H50V78H30Z");
    metal.Facet(Dim, "M50 73H55L70 78H50Z");
    metal.Facet(Plain, "M30 78H50V85H30Z");
    metal.Facet(Dark, "M50 78H70V85H50Z");
}

void Ball(const Metal& above) {
    // The ball ends at 39 + 32 = 71 and the plinth begins at 77: the 6 is the gap between them.
    const Metal metal = above.Lowered(6);
    constexpr Point kCentre{50, 39};
    constexpr float kRadius = 32, kPatch = 11.5f;
    constexpr Metal::Tone kPanels[] = {Bright, Dim, Dark, Plain, Shine};
    const Rgba seam = Colours::Mix(metal.tones[Shadow], {0, 0, 0}, 0.45f);
    for (int panel = 0; panel < 5; ++panel) {
        // Starts at the top, as Ring does, so that the panels meet where the seams are drawn.
        const float from = static_cast<float>(72 * panel - 90);
        Corners corners = {Around(kCentre, kPatch, from), Around(kCentre, kPatch, from + 72)};
        // Runs back from 72 to 0. The inner edge went forwards, and an arc in the same direction
        // would make the outline cross itself.
        for (float degrees = 72; degrees >= 0; degrees -= 6)
            corners.push_back(Around(kCentre, kRadius, from + degrees));
        metal.Facet(kPanels[panel], corners);
    }
    metal.pen.Fill(seam, Ring(kCentre, kPatch, 5));
    for (const Point& corner : Ring(kCentre, kPatch, 5)) {
        // Carries a corner from 11.5 out to 31 from the centre. The one at the top, at y 27.5,
        // gets a seam up to y 8, just inside the rim at 7.
        const float stretch = (kRadius - 1) / kPatch;
        metal.pen.Stroke(seam, 1.3f,
                         Corners{corner,
                                 {kCentre.x + (corner.x - kCentre.x) * stretch,
                                  kCentre.y + (corner.y - kCentre.y) * stretch}});
    }
}

void Boot(const Metal& above) {
    const Metal metal = above.Lowered(3);
    // The whole outline in one tone; the facets after it lie on top and leave the rest of it
    // showing.
    metal.Facet(Plain, "M18 22L37 25L43 40L65 50L82 53L88 64L85 69H16L13 58Z");
    metal.Facet(Shadow, "M13 58L16 64L86 62L88 64L85 69H16Z");
    metal.Facet(Shine, "M18 22L37 25L43 40L65 50L48 51L30 39Z");
    metal.Facet(Bright, "M18 22L30 39L48 51L30 60L13 58Z");
    metal.Facet(Dim, "M65 50L82 53L87 62L58 63Z");
    for (float stud : {20.0f, 37.0f, 54.0f, 71.0f})
        metal.Facet(Shadow, Corners{{stud, 69}, {stud + 7, 69}, {stud + 6, 75}, {stud + 1, 75}});
    for (const char* lace : {"M36 40L43 38", "M43 43.5L50 41.5", "M50 47L57 45"})
        metal.pen.Stroke(metal.tones[Shadow], 1.4f, lace);
}

void Star(const Metal& metal) {
    metal.Star({50, 36}, 32, 15, 5);
}

void Sprout(const Metal& metal) {
    constexpr const char* kShape = "M43 43L58 27L51 42H58L43 56Z";
    metal.pen.painter.LineJoin(Painter::Join::Round);
    // The fill covers the inner half of this line, so a rim of 1.2 remains outside.
    metal.pen.Stroke(metal.tones[Shadow], 2.4f, kShape);
    metal.pen.Fill(metal.tones[Shine], kShape);
}

void Diamond(const Metal& metal) {
    metal.Gem({{50, 6}, {79, 35}, {50, 66}, {21, 35}}, {50, 35});
}

void Shield(const Metal& metal) {
    metal.Gem({{22, 15}, {50, 8}, {78, 15}, {73, 48}, {50, 68}, {27, 48}}, {50, 36});
}

void Shirt(const Metal& above) {
    const Metal metal = above.Lowered(7);
    metal.Facet(Bright, "M32 16L42 12L50 24V72H34V37L28 43L16 30Z");
    metal.Facet(Dim, "M50 24L58 12L68 16L84 30L72 43L66 37V72H50Z");
    metal.Facet(Shadow, "M42 12L50 24L58 12Z");
    metal.Facet(Shine, "M46 32H50V60H46Z");
    metal.Facet(Plain, "M50 32H54V60H50Z");
}

// Layer by layer.
using Layer = void (*)(const Metal&);
// The order is from back to front: the boss or the sprout must follow the figure it sits on. Kinds
// without a case get the star with a boss.
std::vector<Layer> LayersOf(TrophyKind kind) {
    switch (kind) {
        case TrophyKind::Cup:
            return {Cup};
        case TrophyKind::GoldenBall:
            return {Plinth, Ball};
        case TrophyKind::GoldenBoot:
            return {Plinth, Boot};
        case TrophyKind::Playmaker:
            return {Plinth, Stem, Diamond, Boss};
        case TrophyKind::Defender:
            return {Plinth, Stem, Shield, Boss};
        case TrophyKind::YoungPlayer:
            return {Plinth, Stem, Star, Sprout};
        case TrophyKind::SeasonTeam:
            return {Plinth, Shirt};
        default:
            return {Plinth, Stem, Star, Boss};
    }
}

// ---- Ribbons ----

constexpr Rgba kFold{0, 0, 0, 0.3f};

void LeftTail(const Pen& pen, const Rgba& colour) {
    pen.Fill(colour, "M48.5 59C41.5 68 38.5 79 41.5 91L36.1 87.6L31.9 92C28.5 77 34.5 65 43.5 58Z");
    pen.Fill(kFold, "M48.5 59C41.5 68 38.5 79 41.5 91L38.5 89.2C35.5 77 39.5 66 46.5 58.6Z");
}

// The mirror image of LeftTail about x = 50: 48.5 becomes 51.5 and 31.9 becomes 68.1. A change to
// one belongs in both.
void RightTail(const Pen& pen, const Rgba& colour) {
    pen.Fill(colour, "M51.5 59C58.5 68 61.5 79 58.5 91L63.9 87.6L68.1 92C71.5 77 65.5 65 56.5 58Z");
    pen.Fill(kFold, "M51.5 59C58.5 68 61.5 79 58.5 91L61.5 89.2C64.5 77 60.5 66 53.5 58.6Z");
}

void Ribbons(const Pen& pen, TrophyKind kind, const Rgba& first, const Rgba& second) {
    if (kind == TrophyKind::Cup) {  // one on each handle
        constexpr float kSmaller = 0.62f;
        // Gives a smaller pen that puts the tail's point (knotX, 59) on the cup's point (x, y).
        // For the left handle, with the cup's unit of 1.2, that is (10.4, 43.6), and the tail is
        // drawn at 1.2 * 0.62 = 0.744.
        const auto hung = [&](float x, float y, float knotX) {
            const float unit = pen.unit * kSmaller;
            const Point at = pen.At(x, y);
            return Pen(pen.painter, unit, {at.x - knotX * unit, at.y - 59 * unit});
        };
        // The tails change sides so that they fall inwards. The left one on this handle would
        // reach to about -2, outside the picture.
        RightTail(hung(17, 43, 51.5f), first);
        return LeftTail(hung(83, 43, 48.5f), second);
    }
    const std::vector<Layer> layers = LayersOf(kind);
    // Honours without a stem, such as the ball, the boot and the shirt, have no place for a knot
    // and go without ribbons.
    if (std::find(layers.begin(), layers.end(), &Stem) == layers.end()) return;
    LeftTail(pen, first);
    RightTail(pen, second);
    // The knot comes after both tails, because it hides their upper ends.
    pen.Fill(first, "M45.4 56H54.6L55.6 61.4H44.4Z");
    pen.Fill(kFold, "M50 56H54.6L55.6 61.4H50Z");
}

}  // namespace

SeasonTrophyArt::SeasonTrophyArt(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
}

void SeasonTrophyArt::SetKind(TrophyKind newKind) {
    kind = newKind;
    Repaint();
}

void SeasonTrophyArt::TieRibbons(const ClubIdentity& winner) {
    ribbons = {Colours::Of(winner.primary), Colours::Of(winner.secondary)};
    Repaint();
}

Element::Still SeasonTrophyArt::StillPicture() const {
    std::string key =
        fmt::format("trophy {} {}", static_cast<int>(kind), Css(CustomColour("--trophy-ink")));
    // Without ribbons the text stays shorter, so the same honour with and without them is told
    // apart.
    if (ribbons) key += Css(ribbons->first) + Css(ribbons->second);
    return {key, {100, 100}};
}

// Ribbons get the same pen as the metal and so follow the cup's larger scale. Its foot at 85 lands
// at 85 * 1.2 - 8 = 94, level with the foot of the plinth.
void SeasonTrophyArt::Paint(Painter& painter, Size) {
    // The cup has no plinth: it is drawn larger, so that all are as tall and stand on one line.
    const Pen pen = kind == TrophyKind::Cup ? Pen(painter, 1.2f, {-10, -8}) : Pen(painter);
    const Metal metal(pen, CustomColour("--trophy-ink"));
    for (const Layer draw : LayersOf(kind))
        draw(metal);
    if (ribbons) Ribbons(pen, kind, ribbons->first, ribbons->second);
}
