#include "Core/GameAudio.h"

#include <algorithm>
#include <array>

#include "Core/MadeSounds.h"
#include "Core/VolumeSettings.h"
#include "Platform/Toolkit/Toolkit.h"

static constexpr auto kCueFiles = std::to_array<const char*>({
    "Audio/button",
    "Audio/touch",
    "Audio/whistle",
    "Audio/goal",
    "Audio/conceded",
    "Audio/chance",
    "Audio/tick",
});
static_assert(kCueFiles.size() == kSoundCues, "a sound of the game has no file");
static constexpr float kReactionVolume = 0.65f;
static constexpr float kInaudible = 0.001f;

static float Toward(float value, float target, float most) {
    return value < target ? std::min(target, value + most) : std::max(target, value - most);
}

void GameAudio::Initialize(GameClock& clock) {
    Instance = this;
    _clock = &clock;
    for (int cue = 0; cue < kSoundCues; ++cue) {
        _clips[cue] = Audio::Load(kCueFiles[cue]);
        if (!_clips[cue]) _clips[cue] = MadeSounds::Cue(static_cast<SoundCue>(cue));
    }
    _ambience = Audio::Load("Audio/stadium");
    if (!_ambience) _ambience = MadeSounds::Stadium();
    _crowd.SetClip(_ambience);
    _crowd.SetLoop(true);
    LoadMusic();
    clock.Subscribe(this);
}

GameAudio::~GameAudio() {
    if (_clock) _clock->Unsubscribe(this);
    if (Instance == this) Instance = nullptr;
}

void GameAudio::Tick(float seconds) {
    if (_suspended) return;
    _effects.SetVolume(VolumeSettings::Sfx());
    _reactions.SetVolume(VolumeSettings::Stadium() * kReactionVolume);
    TickMusic(seconds);
    TickCrowd(seconds);
}

void GameAudio::TickCrowd(float seconds) {
    _reaction = Toward(_reaction, 0, 0.14f * seconds);
    const float target = _stadiumTarget > 0 ? _stadiumTarget + _reaction : 0;
    _stadiumLevel = Toward(_stadiumLevel, target, 0.6f * seconds);
    _crowd.SetVolume(std::clamp(_stadiumLevel, 0.0f, 1.0f) * VolumeSettings::Stadium());
    const bool audible = _crowd.Volume() > kInaudible;
    if (audible == _crowd.IsPlaying()) return;
    if (audible)
        _crowd.Play();
    else
        _crowd.Stop();
}

void GameAudio::SetPaused(bool paused) {
    _suspended = paused;
    if (!paused) return;
    _effects.Stop();
    _crowd.Stop();
    _reactions.Stop();
    _music->Pause();
    _musicNext->Pause();
}

// ---- Cues ----

void GameAudio::Play(SoundCue cue) {
    if (_suspended || !_clock) return;
    if (cue == SoundCue::Goal || cue == SoundCue::Conceded || cue == SoundCue::Chance)
        return React(cue);
    if (cue == SoundCue::Button) {
        constexpr double kApart = 0.055;  // a hasty finger clicks once
        const double now = Toolkit::Now();
        if (_lastButton >= 0 && now - _lastButton < kApart) return;
        _lastButton = now;
    }
    _effects.SetVolume(VolumeSettings::Sfx());
    if (_effects.Volume() <= 0) return;
    _effects.PlayOnce(*_clips[static_cast<int>(cue)], cue == SoundCue::Tick ? 0.45f : 1.0f);
}

void GameAudio::React(SoundCue cue) {
    _reaction = cue == SoundCue::Chance ? 0.18f : 0.5f;
    _reactions.SetVolume(VolumeSettings::Stadium() * kReactionVolume);
    _reactions.Stop();
    if (_reactions.Volume() > 0) _reactions.PlayOnce(*_clips[static_cast<int>(cue)]);
}

void GameAudio::Stadium(float level) {
    _stadiumTarget = std::clamp(level, 0.0f, 1.0f);
    if (_stadiumTarget > 0) return;
    _reaction = 0;
    _reactions.Stop();
}

void GameAudio::Bind(Element& root) {
    struct Bound {
        int handler = 0;
    };
    Bound& bound = root.Data<Bound>();
    if (bound.handler) root.Off(bound.handler);
    bound.handler = root.On(
        EventKind::Click,
        [](Event& event) {
            if (!Instance || !event.primary) return;
            const Element* element = event.target;
            while (element && element->kind != ElementKind::Button)
                element = element->Parent();
            if (element && element->IsEnabledWithParents()) Instance->Play(SoundCue::Button);
        },
        true);
}
