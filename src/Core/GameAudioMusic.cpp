// The playlist: one track fades into the next, and all music fades out for a match.
#include <algorithm>

#include "Core/GameAudio.h"
#include "Core/VolumeSettings.h"
#include "Platform/Random.h"

namespace {

struct Track {
    const char *name, *title;
};
constexpr Track kTracks[] = {
    {"music-flow", "Flow"},
    {"music-downtown-walk", "Downtown Walk"},
    {"music-new-one", "New One"},
};
constexpr float kMatchFadeSeconds = 1.5f;

}  // namespace

void GameAudio::LoadMusic() {
    for (size_t i = 0; i < playlist.size(); ++i)
        playlist[i] = Audio::Load(std::string("Audio/") + kTracks[i].name);
    // A track runs on until the next one has loaded and taken over.
    for (AudioSource& source : sources)
        source.SetLoop(true);
    track = Random().Next(static_cast<int>(playlist.size()));
    if (!playlist[track]) track = std::max(0, TrackAfter(track));
}

int GameAudio::TrackAfter(int last) const {
    const int count = static_cast<int>(playlist.size());
    for (int step = 1; step <= count; ++step)
        if (const int next = (last + step) % count; playlist[next]) return next;
    return -1;
}

void GameAudio::TickMusic(float seconds) {
    const float fade = seconds / kMatchFadeSeconds;
    musicLevel = std::clamp(musicLevel + (matchActive ? -fade : fade), 0.0f, 1.0f);
    const float gain = musicLevel * MusicGain * VolumeSettings::Music();
    if (gain < 0.001f) return PauseMusic();

    if (!music->Clip()) {
        if (!playlist[track]) return;
        music->SetClip(playlist[track]);
        music->Play();
    }
    music->Resume();
    if (!IsChangingMusic()) {
        if (music->Clip()->IsLoading()) return;
        const double end = music->Clip()->Length() - static_cast<double>(CrossfadeSeconds);
        if (music->Position() >= end || !music->IsPlaying()) SkipMusic();
    }
    if (IsChangingMusic())
        Crossfade(gain, seconds);
    else
        music->SetVolume(gain);
}

void GameAudio::PauseMusic() {
    for (AudioSource& source : sources) {
        source.SetVolume(0);
        source.Pause();
    }
}

void GameAudio::Crossfade(float gain, float seconds) {
    musicNext->Resume();
    if (!musicNext->Clip()->IsLoading())
        crossfade = std::min(1.0f, crossfade + seconds / CrossfadeSeconds);
    music->SetVolume(gain * (1 - crossfade));
    musicNext->SetVolume(gain * crossfade);
    if (crossfade < 1) return;
    music->SetClip(nullptr);
    std::swap(music, musicNext);
    crossfade = -1;
}

void GameAudio::SkipMusic() {
    if (IsChangingMusic() || !music->Clip()) return;
    const int next = TrackAfter(track);
    if (next < 0) return;
    track = next;
    musicNext->SetClip(playlist[track]);
    musicNext->SetVolume(0);
    musicNext->Play();
    crossfade = 0;
}

void GameAudio::SetMatchActive(bool active) {
    matchActive = active;
}

bool GameAudio::CanSkipMusic() const {
    return music->Clip() && !IsChangingMusic() && !matchActive && VolumeSettings::Music() > 0;
}

std::string GameAudio::CurrentMusicTitle() const {
    const ClipRef& clip = playlist[track];
    if (!clip) return {};
    for (const Track& one : kTracks)
        if (clip->name == one.name) return one.title;
    return clip->name;
}
