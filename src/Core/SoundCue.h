// The short sounds of the game.
#pragma once

enum class SoundCue { Button, Touch, Whistle, Goal, Conceded, Chance, Tick };
inline constexpr int kSoundCues = static_cast<int>(SoundCue::Tick) + 1;  // the last one
