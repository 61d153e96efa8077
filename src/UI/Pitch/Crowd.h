// The people in the stands who are on their feet: where the ball comes, behind the goal of the side
// that is on top, and everybody of a side that has scored.
#pragma once

#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/Stadium.h"

struct CrowdMood {
    Point ball;       // in play
    bool own = true;  // whose ball it is
    float load = 0;   // how hard that side presses, 0 to 1
    bool late = false;
    float joy = 0;  // for a goal, 0 to 1
    bool ownJoy = true;
    double clock = 0;
    bool motion = true;
    float alpha = 1;
};

void PaintCrowd(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look,
                const CrowdMood& mood);
