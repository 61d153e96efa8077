// Plain sounds made by arithmetic, for those that do not ship with the game.
#pragma once

#include "Core/SoundCue.h"
#include "Platform/Audio.h"

namespace MadeSounds {

ClipRef Cue(SoundCue cue);
ClipRef Stadium();  // loops

}  // namespace MadeSounds
