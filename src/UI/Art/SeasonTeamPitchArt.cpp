/*
 * Paints a pitch at night in perspective, with nothing in it that depends on the element's state.
 * Spot turns a place on the grass into a point of the picture; stripes, lines, arcs and the feet
 * of the goal posts go through it and so stay in line with one another. Paint works from back to
 * front: the goal stands before the crowd, and the floodlights come last because they tint what is
 * already there.
 */
#include "UI/Art/SeasonTeamPitchArt.h"

#include <cmath>
#include <numbers>

#include "Platform/Random.h"
#include "UI/Art/Colours.h"

namespace {

constexpr Size kPicture{390, 400};
constexpr float kStands = 26;  // where the grass begins

// A place on the grass: across from 0 to 1, and from the far goal line to the near one.
Point Spot(float across, float down) {
    constexpr float kDepth = 0.62f;
    // The scale is 1 at the near line and 1 / 1.62 = 0.62 at the far one. Height follows the scale
    // too: down = 0.5 lands at about 169, well above the middle of the grass at 213. Straight
    // lines stay straight, so Area needs no more than its corners.
    const float far = 1 / (1 + kDepth), here = 1 / (1 + kDepth * (1 - down));
    return {kPicture.width / 2 + (across - 0.5f) * 430 * here,
            kStands + (kPicture.height - kStands) * (here - far) / (1 - far)};
}

std::vector<Point> Area(float left, float top, float right, float bottom) {
    return {Spot(left, top), Spot(right, top), Spot(right, bottom), Spot(left, bottom)};
}

void Crowd(Painter& painter) {
    constexpr uint32_t kCoats[] = {0xC8D4DA, 0x5D7480, 0x3D4F5A, 0x2F3E47, 0x35424A};
    // The fixed seed keeps the crowd alike from one painting to the next. An empty seat takes no
    // coat from the sequence, so a change to this test also recolours the seats after it.
    Random random(7);
    for (int row = 0; row < 4; ++row)
        for (int seat = 0; seat < 63; ++seat) {
            if (random.Next(12) == 0) continue;
            const auto up = static_cast<float>(row);
            painter.FillColour(Colours::Hex(kCoats[random.Next(5)], 0.85f - 0.16f * up));
            painter.Circle({static_cast<float>(seat) * 6.3f + (row % 2 ? 3.0f : 0.0f),
                            kStands - 5 - 5.6f * up},
                           2.2f);
            painter.Fill();
        }
}

void Grass(Painter& painter) {
    constexpr int kStripes = 8;
    for (int stripe = 0; stripe < kStripes; ++stripe) {
        const float top = static_cast<float>(stripe) / kStripes;
        painter.FillColour(Colours::Hex(stripe % 2 ? 0x14573A : 0x0F452D));
        // From 0 to 1 the far end would be only about 265 wide; from -0.4 to 1.4 it is 478 and
        // covers the picture's 390.
        painter.Polygon(Area(-0.4f, top, 1.4f, top + 1.0f / kStripes));
        painter.Fill();
    }
}

void Arc(Painter& painter, Point centre, Size round, float from, float to) {
    constexpr int kSteps = 30;
    painter.Begin();
    for (int step = 0; step <= kSteps; ++step) {
        const float angle = (from + (to - from) * static_cast<float>(step) / kSteps) *
                            std::numbers::pi_v<float> / 180;
        // Worked out on the grass and then projected, so the curve is foreshortened like the
        // lines. Angles above 0 and below 180 bulge towards the viewer.
        const Point at = Spot(centre.x + round.width * std::cos(angle),
                              centre.y + round.height * std::sin(angle));
        step == 0 ? painter.MoveTo(at.x, at.y) : painter.LineTo(at.x, at.y);
    }
    painter.Stroke();
}

void Lines(Painter& painter) {
    constexpr float kGoalLine = 0.012f;
    painter.StrokeColour(Rgba{1, 1, 1}.WithAlpha(0.42f));
    painter.LineWidth(1.7f);
    for (const auto& area :
         {Area(0.03f, kGoalLine, 0.97f, 0.985f), Area(0.2f, kGoalLine, 0.8f, 0.2f),
          Area(0.36f, kGoalLine, 0.64f, 0.075f)}) {
        painter.Polygon(area);
        painter.Stroke();
    }
    // At 30 and 150 degrees the arc is at 0.15 + 0.1 * 0.5 = 0.2 down, exactly on the front line
    // of the larger box.
    Arc(painter, {0.5f, 0.15f}, {0.13f, 0.1f}, 30, 150);
    Arc(painter, {0.5f, 0.985f}, {0.17f, 0.16f}, 180, 360);

    const Point left = Spot(0.43f, kGoalLine), right = Spot(0.57f, kGoalLine);
    painter.FillColour(Rgba{1, 1, 1}.WithAlpha(0.14f));
    painter.StrokeColour({1, 1, 1});
    painter.LineWidth(2.4f);
    painter.Begin();
    painter.MoveTo(left.x, left.y);
    painter.LineTo(left.x, 10);
    painter.LineTo(right.x, 10);
    painter.LineTo(right.x, right.y);
    // Fill and stroke share this path. It is left open at the bottom, so no bar is drawn along the
    // ground.
    painter.Fill();
    painter.Stroke();
}

void Floodlights(Painter& painter) {
    const Rgba light = Colours::Hex(0xD7E8F6);
    painter.FillGlow({195, 168}, 280, Colours::Hex(0xD5FFE8, 0.2f), Colours::Hex(0x040A0C, 0.5f));
    painter.Box({0, 0, kPicture.width, kPicture.height});
    painter.Fill();
    for (const bool fromRight : {false, true}) {
        const auto x = [&](float left) { return fromRight ? kPicture.width - left : left; };
        // The light fades out at 330, where the beam's polygon ends, and so leaves no hard edge.
        painter.FillGradient({0, -20}, {0, 330}, light.WithAlpha(0.3f), light.WithAlpha(0));
        painter.Polygon({{x(-30), -20}, {x(40), -20}, {x(210), 330}, {x(60), 330}});
        painter.Fill();
    }
}

}  // namespace

SeasonTeamPitchArt::SeasonTeamPitchArt() : Element(ElementKind::Plain, "season-team-pitch__art") {
    IgnorePointer();
}

Element::Still SeasonTeamPitchArt::StillPicture() const {
    return {"season team pitch", kPicture};
}

void SeasonTeamPitchArt::Paint(Painter& painter, Size) {
    painter.FillColour(Colours::Hex(0x0A0E11));
    painter.Box({0, 0, kPicture.width, kPicture.height});
    painter.Fill();
    Crowd(painter);
    Grass(painter);
    Lines(painter);
    Floodlights(painter);
}
