// The last act of an attack: the shot, and how it ended. Written for the right goal.
#pragma once

#include "Match/MatchEngine.h"
#include "UI/Pitch/PitchClip.h"

struct PitchShot {
    int shooter = -1, keeper = -1;  // of the clip's runners
    ChanceEnd end = ChanceEnd::Goal;
    float aim = Pitch::kMiddle;  // where on the goal line
    PitchFlight flight;
    bool caught = false;  // a saved ball stays in his hands
    bool keeperBeaten = false;
    float guesses = 0;  // how many seconds before the kick the keeper goes the wrong way
    int blocker = -1;   // who stops it; the nearest when nobody is named
};

// The ball leaves the shooter's feet now. He celebrates a goal, and the others with him.
void WriteShot(PitchClip& clip, const PitchShot& shot);

// Where a shot from the ball's place goes that the keeper stands farthest from: so many metres from
// the goal's middle.
float AwayFromKeeper(const PitchClip& clip, int keeper, float corner);

inline constexpr float kSprint = 9.2f, kDive = 8.5f;  // metres a second
