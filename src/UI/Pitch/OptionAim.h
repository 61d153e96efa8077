// Where an option of a decision leads on the pitch: the corner that he aims at, the team-mate whom
// he seeks, the way that he runs.
#pragma once

#include "UI/Pitch/MomentScene.h"

struct OptionAim {
    // A tackle is for a man, a run for a place; whoever stands waits for what comes.
    enum Kind { Shot, Pass, Dribble, Run, Tackle, Clearance, Stand };

    Kind kind = Pass;
    Point from, to;
    float curve = 0;
    BallOff off = BallOff::Nobody;  // before it comes to him
    std::optional<Point> then;      // where he runs once he has given it away
    float beyond = 0;               // metres that whoever gets it runs on for it

    Point End() const { return {to.x + beyond, to.y}; }
};

// Two options of a moment never point at the same place.
std::vector<OptionAim> AimsOf(const PendingMoment& moment, const PitchScene& scene);
