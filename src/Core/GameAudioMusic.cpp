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
    for (size_t i = 0; i < _playlist.size(); ++i)
        _playlist[i] = Audio::Load(std::string("Audio/") + kTracks[i].name);
    // A track runs on until the next one has loaded and taken over.
    for (AudioSource& source : _sources)
        source.SetLoop(true);
    _track = Random().Next(static_cast<int>(_playlist.size()));
    if (!_playlist[_track]) _track = std::max(0, TrackAfter(_track));
}

int GameAudio::TrackAfter(int track) const {
    const int count = static_cast<int>(_playlist.size());
    for (int step = 1; step <= count; ++step)
        if (const int next = (track + step) % count; _playlist[next]) return next;
    return -1;
}

void GameAudio::TickMusic(float seconds) {
    const float fade = seconds / kMatchFadeSeconds;
    _musicLevel = std::clamp(_musicLevel + (_matchActive ? -fade : fade), 0.0f, 1.0f);
    const float gain = _musicLevel * MusicGain * VolumeSettings::Music();
    if (gain < 0.001f) return PauseMusic();

    if (!_music->Clip()) {
        if (!_playlist[_track]) return;
        _music->SetClip(_playlist[_track]);
        _music->Play();
    }
    _music->Resume();
    if (!IsChangingMusic()) {
        if (_music->Clip()->IsLoading()) return;
        const double end = _music->Clip()->Length() - static_cast<double>(CrossfadeSeconds);
        if (_music->Position() >= end || !_music->IsPlaying()) SkipMusic();
    }
    if (IsChangingMusic())
        Crossfade(gain, seconds);
    else
        _music->SetVolume(gain);
}

void GameAudio::PauseMusic() {
    for (AudioSource& source : _sources) {
        source.SetVolume(0);
        source.Pause();
    }
}

void GameAudio::Crossfade(float gain, float seconds) {
    _musicNext->Resume();
    if (!_musicNext->Clip()->IsLoading())
        _crossfade = std::min(1.0f, _crossfade + seconds / CrossfadeSeconds);
    _music->SetVolume(gain * (1 - _crossfade));
    _musicNext->SetVolume(gain * _crossfade);
    if (_crossfade < 1) return;
    _music->SetClip(nullptr);
    std::swap(_music, _musicNext);
    _crossfade = -1;
}

void GameAudio::SkipMusic() {
    if (IsChangingMusic() || !_music->Clip()) return;
    const int next = TrackAfter(_track);
    if (next < 0) return;
    _track = next;
    _musicNext->SetClip(_playlist[_track]);
    _musicNext->SetVolume(0);
    _musicNext->Play();
    _crossfade = 0;
}

void GameAudio::SetMatchActive(bool active) {
    _matchActive = active;
}

bool GameAudio::CanSkipMusic() const {
    return _music->Clip() && !IsChangingMusic() && !_matchActive && VolumeSettings::Music() > 0;
}

std::string GameAudio::CurrentMusicTitle() const {
    const ClipRef& clip = _playlist[_track];
    if (!clip) return {};
    for (const Track& track : kTracks)
        if (clip->name == track.name) return track.title;
    return clip->name;
}
