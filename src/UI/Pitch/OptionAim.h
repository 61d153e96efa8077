// Where an option of a decision leads on the pitch: the corner that he aims at, the team-mate whom
// he seeks, the way that he runs.
#pragma once

#include "UI/Pitch/MomentScene.h"

struct OptionAim {
    enum Kind { Shot, Pass, Dribble, Run, Defence };

    Kind kind = Pass;
    Point from, to;
    float curve = 0;
};

// Two options of a moment never point at the same place.
std::vector<OptionAim> AimsOf(const PendingMoment& moment, const PitchScene& scene);
