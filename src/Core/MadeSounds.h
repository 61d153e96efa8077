// Plain sounds made by arithmetic, for those that do not ship with the game.
#pragma once

#include "Core/GameAudio.h"

namespace MadeSounds {

ClipRef Cue(SoundCue cue);
ClipRef Stadium();  // loops

}  // namespace MadeSounds
