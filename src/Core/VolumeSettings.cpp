#include "Core/VolumeSettings.h"

#include "Platform/Preferences.h"

namespace {

struct Volume {
    const char* key;
    float otherwise;
    float value = otherwise;

    // What is no number counts as silence.
    static float Clamped(float value) { return value >= 1 ? 1.0f : value > 0 ? value : 0.0f; }
    void Load() { value = Clamped(Preferences::GetFloat(key, otherwise)); }
    void Set(float to) {
        value = Clamped(to);
        Preferences::SetFloat(key, value);
    }
};

Volume music{VolumeSettings::MusicKey, 1};
Volume stadium{VolumeSettings::StadiumKey, 0.65f};
Volume sfx{VolumeSettings::SfxKey, 1};

}  // namespace

void VolumeSettings::Load() {
    for (Volume* volume : {&music, &stadium, &sfx})
        volume->Load();
}

float VolumeSettings::Music() {
    return music.value;
}
float VolumeSettings::Stadium() {
    return stadium.value;
}
float VolumeSettings::Sfx() {
    return sfx.value;
}
void VolumeSettings::SetMusic(float value) {
    music.Set(value);
}
void VolumeSettings::SetStadium(float value) {
    stadium.Set(value);
}
void VolumeSettings::SetSfx(float value) {
    sfx.Set(value);
}
