#include "UI/Pitch/PitchFrame.h"

#include <algorithm>
#include <cmath>

float Pitch::Distance(Point one, Point other) {
    return std::hypot(one.x - other.x, one.y - other.y);
}

Point Pitch::Between(Point from, Point to, float share) {
    return {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
}

float Pitch::Noise(float a, float b) {
    const double value = std::abs(std::sin(a * 12.9898 + b * 78.233) * 43758.5453);
    return static_cast<float>(value - std::floor(value));
}

float Pitch::Sine(double angle) {
    return static_cast<float>(std::sin(angle));
}

float PitchFrame::ScaleOf(Size size, float zoom) {
    return std::min((size.width - 10) / 111, (size.height - 4) / 69.8f) * zoom;
}

PitchFrame PitchFrame::Whole(Size size, bool turned) {
    constexpr float kLetsTheStandsIn = 0.9f;
    PitchFrame frame{size, ScaleOf(size, kLetsTheStandsIn), Pitch::kCentreSpot, turned};
    frame.centre.y += 1.5f / frame.scale;
    return frame;
}
