// Paints ordinary play over the grass.
#pragma once

#include "UI/Pitch/LivePlay.h"
#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/Stadium.h"

struct LiveLook {
    const StadiumLook& stadium;
    bool motion = true;
    float alpha = 1;  // fades while something else is shown
    int heroNumber = 0;
    bool withBall = true;  // not while players have it
};

void PaintLivePlay(const PitchBrush& brush, const PitchFrame& frame, const LivePlay& play,
                   const LiveLook& look);
