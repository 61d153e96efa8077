// Paints the players of a clip, and its ball on top of whatever lies over them.
#pragma once

#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/PitchClip.h"
#include "UI/Pitch/PitchKits.h"

namespace Parts {
enum class Tone;
}

struct PlayersLook {
    const PitchKits& kits;
    int heroNumber = 0;
    float heroEnergy = 1;
    Parts::Tone heroEnergyTone{};
    bool heroBooked = false;
    bool perkHelps = false;  // with one of the options that he is offered
    double clock = 0;
    bool motion = true;
    float alpha = 1;  // they grow out of the grass
    Rgba way;         // of the ball to where it ended: shown from then on
    float sway = 0;   // who waits does not stand quite still, 0 to 1
    bool waits = false;  // for his answer: whoever runs is seen to
};

void PaintShirtNumber(Painter& painter, Point at, float size, int number, const Rgba& colour);
void PaintPlayers(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
                  float second, const PlayersLook& look);
void PaintBall(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
               float second, const PlayersLook& look);
