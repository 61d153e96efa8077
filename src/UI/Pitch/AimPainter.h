// An option's way as a chalk line on the grass: dashed where he runs.
#pragma once

#include "UI/Pitch/OptionAim.h"
#include "UI/Pitch/PitchBrush.h"

void PaintAim(const PitchBrush& brush, const PitchFrame& frame, const OptionAim& aim, float alpha);
