// What stands still around and under the play: the stands with their people, the boards, the grass
// and its lines.
#pragma once

#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/PitchKits.h"

struct StadiumLook {
    PitchKits kits;
    bool night = true, rain = false;
    bool turned = false;  // the teams have changed ends

    void SetWeather(int seed, bool bigNight, bool cupFinal);
};

namespace Stadium {

// As it is before the teams change ends. Afterwards it is shown mirrored: each side's people sit
// behind the goal that it defends, and the sun has moved on.
void Paint(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look);
// What moves in it.
void PaintLights(const PitchBrush& brush, const PitchFrame& frame, double clock);
// `played`: of the match, from 0 to 1.
void PaintDusk(const PitchBrush& brush, const PitchFrame& frame, float played);
// Falling rain is one picture, twice as high as the pitch, that slides down by itself.
void PaintRain(const PitchBrush& brush, Size size);

// Everybody in the stands, the same people every time.
struct Seat {
    Point place;          // in metres of the stadium
    int side;             // whose colours he wears: 0 own, 1 rival
    float chance, shade;  // two numbers of his own, from 0 to 1
    int row;
};
const std::vector<Seat>& Seats();

}  // namespace Stadium
