/*
 * Paints a football in a given colour, alone as BallArt or heaped up in a goal net as SeasonNet.
 * Both go through DrawBall, which clips to the ball and restores the painter afterwards, so balls
 * can follow one another. SeasonNet paints from back to front: background, mesh, grass, then the
 * balls, whose places are worked out from the ground up and drawn in reverse. The text in
 * StillPicture carries the colour or the state of the balls, since that is what changes the
 * picture.
 */
#include "UI/Art/SeasonNet.h"

#include <algorithm>
#include <numbers>

#include "UI/Art/Colours.h"
#include "UI/Art/Pen.h"

using Colours::Hex;

namespace {

constexpr Rgba kInk = Hex(0x12171A), kDark = Hex(0x10161A);

// Patches and seams are one path each: a net may hold many balls.
void DrawBall(Painter& painter, Point at, float radius, const Rgba& colour, float turn) {
    painter.Save();
    painter.Circle(at, radius);
    painter.Clip();
    painter.FillColour(colour);
    painter.Circle(at, radius);
    painter.Fill();

    constexpr float kStep = 72;
    painter.FillColour(kInk);
    painter.Begin();
    const auto patch = [&](Point middle, float size, float from) {
        for (int corner = 0; corner < 5; ++corner) {
            const Point place = Around(middle, size, from + kStep * static_cast<float>(corner));
            corner == 0 ? painter.MoveTo(place.x, place.y) : painter.LineTo(place.x, place.y);
        }
        painter.Close();
    };
    patch(at, 0.33f * radius, turn);
    for (int i = 0; i < 5; ++i) {
        const float angle = turn + kStep * static_cast<float>(i);
        // The outer patches sit just beyond the rim and the clip cuts them. Turned by 180 degrees,
        // they point a corner at the middle, at 1.04 - 0.32 = 0.72 of the radius; the seams run on
        // to 0.74 and so meet them without a gap.
        patch(Around(at, 1.04f * radius, angle), 0.32f * radius, angle + 180);
    }
    painter.Fill();
    painter.StrokeColour(kInk);
    painter.LineWidth(0.08f * radius);
    painter.Begin();
    for (int i = 0; i < 5; ++i) {
        const float angle = turn + kStep * static_cast<float>(i);
        const Point from = Around(at, 0.33f * radius, angle),
                    to = Around(at, 0.74f * radius, angle);
        painter.MoveTo(from.x, from.y);
        painter.LineTo(to.x, to.y);
    }
    painter.Stroke();
    // The side away from the lamp.
    painter.StrokeColour(Rgba{0, 0, 0, 0.26f});
    painter.LineWidth(0.8f * radius);
    // A broad ring around a point to the upper left. Its inner edge, at 1.62 - 0.4 = 1.22 radii,
    // crosses the ball, and its outer edge lies beyond it, so a crescent at the lower right is
    // darkened.
    painter.Circle({at.x - 0.34f * radius, at.y - 0.4f * radius}, 1.62f * radius);
    painter.Stroke();
    painter.Restore();
}

}  // namespace

Rgba BallColour(StatScope scope) {
    switch (scope) {
        case StatScope::Cup:
            return Hex(0xFFD84D);
        case StatScope::Continental:
            return Hex(0x5EC8FF);
        case StatScope::National:
            return Hex(0x4FDC93);
        default:
            return Colours::Chalk;
    }
}

BallArt::BallArt(const Rgba& colour) : Element(ElementKind::Plain, "ball-art"), colour(colour) {
    IgnorePointer();
}
Element::Still BallArt::StillPicture() const {
    return {"ball" + Css(colour), {40, 40}};
}
void BallArt::Paint(Painter& painter, Size) {
    // With -90 a corner of the middle patch points straight up. The radius of 19 leaves a margin
    // of 1 in the 40 by 40 picture.
    DrawBall(painter, {20, 20}, 19, colour, -90);
}

// ---- The net ----

static constexpr Size kNet{390, 330};

SeasonNet::SeasonNet(std::vector<Ball> balls)
    : Element(ElementKind::Plain, "season-net"), balls(std::move(balls)) {
    IgnorePointer();
}

Element::Still SeasonNet::StillPicture() const {
    std::string key = "season net ";
    for (const Ball& ball : balls)
        key += static_cast<char>((ball.lit ? 'A' : 'a') + static_cast<int>(ball.scope));
    return {key, kNet};
}

// What doesn't fit is cut off above, where the net is empty.
std::string SeasonNet::WriteStill(Size size) {
    constexpr std::string_view kTag = "<svg";
    // Relies on the text beginning with the tag itself, because the attribute goes in right after
    // its fourth character.
    return Element::WriteStill(size).insert(kTag.size(), " preserveAspectRatio=\"xMidYMax slice\"");
}

static void DrawMesh(Painter& painter) {
    constexpr float kMiddle = kNet.width / 2;
    painter.StrokeColour(Colours::Chalk.WithAlpha(0.2f));
    painter.LineWidth(1.4f);
    painter.Begin();
    // Starts and ends outside the picture because the threads draw together halfway down: the one
    // from -40 is pulled towards -16.5, still beyond the left edge.
    for (float x = -40; x < kNet.width + 60; x += 19) {
        painter.MoveTo(x, 0);
        painter.QuadTo(kMiddle + (x - kMiddle) * 0.9f, 170, kMiddle + (x - kMiddle) * 1.08f,
                       kNet.height);
    }
    for (float y = 8; y < kNet.height; y += 18) {
        painter.MoveTo(0, y);
        painter.QuadTo(kMiddle, y + 15, kNet.width, y);
    }
    painter.Stroke();
}

void SeasonNet::Paint(Painter& painter, Size) {
    constexpr float kGround = kNet.height - 22;
    painter.FillGlow({242, 99}, 330, Hex(0x3D5361), kDark);
    painter.Box({0, 0, kNet.width, kNet.height});
    painter.Fill();
    DrawMesh(painter);
    painter.FillColour(Hex(0x124A31));
    painter.Box({0, kGround - 8, kNet.width, 40});
    painter.Fill();
    painter.FillColour(Hex(0x1D6A47));
    painter.Box({0, kGround - 8, kNet.width, 5});
    painter.Fill();

    // Rows from the ground up, each with one ball less; the lower ones lie in front.
    const size_t count = std::min(balls.size(), Most);
    // Never so high that they hide what is written in the corner.
    const size_t widest = count > 63 ? 14 : count > 45 ? 13 : count > 30 ? 11 : count > 18 ? 9 : 7;
    // The limits above are full rows: 18 balls fill 7 + 6 + 5, and 63 fill six rows from 13 down
    // to 8. The radius shrinks to match, from 26 to 13, so the lowest row stays about 369 wide in
    // a net of 390.
    const float radius = 182 / static_cast<float>(widest);
    struct Place {
        Point at;
        size_t ball;
    };
    std::vector<Place> places;
    for (size_t row = 0; row < widest && places.size() < count; ++row)
        for (size_t i = 0; i < widest - row && places.size() < count; ++i) {
            // Counted in balls from the middle: seven run from -3 to 3, the six above from -2.5 to
            // 2.5, and so lie in the gaps.
            const float away = static_cast<float>(i) - static_cast<float>(widest - row - 1) / 2;
            places.push_back({{kNet.width / 2 + away * radius * 2.03f,
                               kGround - radius - static_cast<float>(row) * radius * 1.74f},
                              places.size()});
        }
    // The test comes before the decrement takes effect in the body, so the unsigned index ends at
    // 0, and an empty net draws no ball.
    for (size_t i = places.size(); i-- > 0;) {
        const Ball& ball = balls[places[i].ball];
        const Rgba colour = BallColour(ball.scope);
        DrawBall(painter, places[i].at, radius,
                 ball.lit ? colour : Colours::Mix(colour, kDark, 0.78f),
                 static_cast<float>(i) * 97);
    }
}
