// Only a penalty is dark: the lamps behind the goal light the box, and everybody in it throws the
// long shadow of a man.
#pragma once

#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/PitchClip.h"

void PaintPenaltyLight(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
                       float second, float alpha);
