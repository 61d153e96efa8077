// Where the picture is taken from: the whole pitch in play, close to the ball when it matters. It
// never shows more than the painted ground.
#pragma once

#include "UI/Pitch/PitchClip.h"
#include "UI/Pitch/PitchFrame.h"

class PitchCamera {
public:
    void WatchPlay(float lean, bool turned);  // a little closer to the goal in danger
    void WatchBall(Point ball, bool rightGoal, bool turned);
    void Watch(const PitchClip::View& view, bool turned);

    Size ground;  // the picture that the ground was painted for
    void Step(float seconds, float rate, Size size);
    void Jump(Size size) { shown = now = Held(wanted, size); }
    PitchFrame Frame(Size size, bool turned) const;

private:
    PitchClip::View Held(PitchClip::View view, Size size) const;
    static bool IsSeen(const PitchClip::View& next, const PitchClip::View& before, Size size);

    static constexpr float kPlay = 0.9f;  // lets the stands in

    PitchClip::View now{Pitch::kCentreSpot, kPlay}, wanted = now;  // in metres of the stadium
    PitchClip::View shown = now;  // it follows in steps that nobody sees
};
