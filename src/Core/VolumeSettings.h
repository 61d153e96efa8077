// How loud the player wants it, each from 0 to 1. A change is heard with the next frame.
#pragma once

namespace VolumeSettings {

inline constexpr const char* MusicKey = "audio.music";
inline constexpr const char* StadiumKey = "audio.stadium";
inline constexpr const char* SfxKey = "audio.sfx";

void Load();

float Music();
float Stadium();
float Sfx();
void SetMusic(float value);
void SetStadium(float value);
void SetSfx(float value);

}  // namespace VolumeSettings
