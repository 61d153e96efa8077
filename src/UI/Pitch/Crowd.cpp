#include "UI/Pitch/Crowd.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "UI/Art/Colours.h"

using Pitch::Noise;

namespace {

// How much somebody is on his feet.
float RiseOf(const Stadium::Seat& seat, Point fromBall, const CrowdMood& mood, int singing,
             bool happy) {
    if (mood.joy > 0) return happy ? 0.2f + mood.joy : 0;
    const float far = fromBall.x * fromBall.x + fromBall.y * fromBall.y;
    const float rise = 0.55f + 0.3f * mood.load + (mood.late ? 0.35f : 0);
    const float excited = far < 26000 ? rise * std::exp(-far / 9000) : 0;
    const bool behindGoal = seat.place.x < -5 || seat.place.x > 110;
    if (!behindGoal || (seat.place.x > 0) != (singing == 1)) return excited;
    const float song =
        mood.motion ? std::max(0.0f, Pitch::Sine(2.6 * mood.clock - 0.09 * seat.place.y)) : 0.5f;
    return std::max(excited, (0.25f + 0.45f * song) * (0.2f + 0.8f * mood.load));
}

// When the teams have changed ends the stadium is mirrored.
Point PlaceOf(Point seat, const PitchFrame& frame, const StadiumLook& look) {
    return frame.Fixed(look.turned ? Point{Pitch::kLength - seat.x, seat.y} : seat);
}

void PaintFlashes(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look,
                  const CrowdMood& mood, int singing) {
    const float quick = mood.late ? 1.85f : 1 + 0.65f * mood.load;
    for (int i = 0; i < 7; ++i) {
        const auto number = static_cast<float>(i);
        const double time = quick * (0.5 + 0.14 * (i % 3)) * mood.clock + 0.37 * i;
        const auto flash = static_cast<float>(std::floor(time));
        const float now = static_cast<float>(time) - flash;
        constexpr float kLasts = 0.16f;
        if (now > kLasts) continue;
        const bool right = ((i + singing) & 1) == 1;
        const float out = 6 + 8 * Noise(flash, number + 1);
        const Point seat{right ? Pitch::kLength + out : -out, 68 * Noise(flash + 5, number)};
        const float light = std::sin(std::numbers::pi_v<float> * now / kLasts);
        brush.Glow(PlaceOf(seat, frame, look), 4 + 5 * Noise(number, flash),
                   {1, 1, 1, light * (look.night ? 1 : 0.5f) * mood.alpha});
    }
}

}  // namespace

void PaintCrowd(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look,
                const CrowdMood& mood) {
    const Point ball = frame.At(mood.ball);
    const int singing = mood.own ? 0 : 1, happy = mood.ownJoy ? 0 : 1;
    std::array<std::vector<Point>, 3> heads;
    for (const Stadium::Seat& seat : Stadium::Seats()) {
        const Point at = PlaceOf(seat.place, frame, look);
        if (at.x < -2 || at.y < -2 || at.x > frame.size.width + 2 || at.y > frame.size.height + 2)
            continue;
        const float up =
            RiseOf(seat, {at.x - ball.x, at.y - ball.y}, mood, singing, seat.side == happy);
        if (seat.shade > up) continue;
        const float hop =
            mood.motion ? std::max(0.0f, Pitch::Sine(7 * mood.clock + 9 * seat.chance)) : 0;
        const float high = 0.35f * frame.scale * (mood.late || mood.joy > 0 ? 1.6f : 1);
        heads[seat.chance < 0.7f ? static_cast<size_t>(seat.side) : 2].push_back(
            {at.x, at.y - hop * high});
    }
    const std::array colours = {KitColours::Bright(look.kits.own.shirt),
                                KitColours::Bright(look.kits.rival.shirt), Colours::Chalk};
    for (size_t kind = 0; kind < heads.size(); ++kind)
        if (!heads[kind].empty())
            brush.Discs(heads[kind], 0.46f * frame.scale,
                        colours[kind].WithAlpha(0.92f * mood.alpha));
    if (mood.motion) PaintFlashes(brush, frame, look, mood, singing);
}
