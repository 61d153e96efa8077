// How the game goes on after a foul or the flag, short and without the hero.
#pragma once

#include "UI/Pitch/PitchClip.h"

// The ball lies where `stopped` has ended. Whoever of that side is nearest steps up to it and finds
// a team-mate; the others give him room, and before their goal a wall. A hero who has been sent off
// leaves the pitch first.
PitchClip WriteFreeKick(const PitchClip& stopped, bool own, bool heroPlays = true);
