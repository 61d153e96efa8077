// Where the metres of a pitch stand on the screen.
//
// A pitch is 105 m long and 68 m wide. In play the hero's team always attacks towards x = 105; when
// the teams have changed ends, play is shown turned round. The stadium stays as it is.
#pragma once

#include "Platform/Toolkit/Geometry.h"

namespace Pitch {

inline constexpr float kLength = 105, kWidth = 68, kMiddle = 34;
inline constexpr Point kCentreSpot{52.5f, 34}, kPenaltySpot{94, 34};
inline constexpr float kNearPost = 30.34f, kFarPost = 37.66f, kNetDepth = 2.4f;

float Distance(Point one, Point other);
Point Between(Point from, Point to, float share);
// A number that looks like chance and is always the same for the same place, from 0 to 1.
float Noise(float a, float b);
// Of an angle that grows with the clock: in single precision it would soon move in jerks.
float Sine(double angle);

}  // namespace Pitch

struct PitchFrame {
    Size size;
    float scale = 1;                    // pixels a metre
    Point centre = Pitch::kCentreSpot;  // of the stadium, in the middle of the picture
    bool turned = false;

    // The whole pitch with the first rows of its stands; `zoom` above 1 comes closer.
    static PitchFrame Whole(Size size, bool turned);
    static float ScaleOf(Size size, float zoom);

    Point Fixed(Point metres) const {
        return {size.width / 2 + (metres.x - centre.x) * scale,
                size.height / 2 + (metres.y - centre.y) * scale};
    }
    Point At(Point play) const {
        return Fixed(turned ? Point{Pitch::kLength - play.x, Pitch::kWidth - play.y} : play);
    }
    float Way() const { return turned ? -1.0f : 1.0f; }  // of the hero's team, across the screen
};
