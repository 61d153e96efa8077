#include "UI/Art/Metal.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "UI/Art/Colours.h"

Metal::Metal(const Pen& pen, const Rgba& colour) : pen(pen) {
    constexpr Rgba kDeep{0.18f, 0.12f, 0.04f}, kWhite{1, 1, 1};
    const std::pair<Rgba, float> mixes[] = {{kDeep, 0.65f}, {kDeep, 0.42f},  {kDeep, 0.2f},
                                            {colour, 0},    {kWhite, 0.35f}, {kWhite, 0.74f}};
    for (int tone = Shadow; tone <= Shine; ++tone)
        tones[tone] = Colours::Mix(colour, mixes[tone].first, mixes[tone].second);
}

Metal::Tone Metal::Facing(float degrees) {
    const float turned = std::cos((degrees + 125) * std::numbers::pi_v<float> / 180);
    return static_cast<Tone>(std::clamp(std::lround(2.6f + 2.7f * turned), 0L, 5L));
}

void Metal::Gem(const Corners& corners, Point top) const {
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point &from = corners[i], &to = corners[(i + 1) % corners.size()];
        const float outwards = std::atan2((from.y + to.y) / 2 - top.y, (from.x + to.x) / 2 - top.x);
        Facet(Facing(outwards * 180 / std::numbers::pi_v<float>), Corners{top, from, to});
    }
}

void Metal::Star(Point centre, float tip, float notch, int tips) const {
    const Corners corners = StarRing(centre, tip, notch, tips);
    const float step = 360.0f / static_cast<float>(tips);
    for (size_t i = 0; i < corners.size(); ++i) {
        // Each tip has a side to its left and one to its right.
        const float ofTip = step * static_cast<float>((i + 1) / 2) - 90;
        Facet(Facing(ofTip + (i % 2 == 0 ? 90.0f : -90.0f)),
              Corners{centre, corners[i], corners[(i + 1) % corners.size()]});
    }
}

Metal Metal::Brighter() const {
    Metal raised = *this;
    for (int tone = Shadow; tone < Shine; ++tone)
        raised.tones[tone] = tones[tone + 1];
    return raised;
}

Metal Metal::Lowered(float by) const {
    return {Pen(pen.painter, pen.unit, pen.At(0, by)), tones[Plain]};
}
