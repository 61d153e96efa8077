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

void GameAudio::Initialize(GameClock& gameClock) {
    Instance = this;
    clock = &gameClock;
    for (int cue = 0; cue < kSoundCues; ++cue) {
        clips[cue] = Audio::Load(kCueFiles[cue]);
        if (!clips[cue]) clips[cue] = MadeSounds::Cue(static_cast<SoundCue>(cue));
    }
    ambience = Audio::Load("Audio/stadium");
    if (!ambience) ambience = MadeSounds::Stadium();
    crowd.SetClip(ambience);
    crowd.SetLoop(true);
    LoadMusic();
    gameClock.Subscribe(this);
}

GameAudio::~GameAudio() {
    if (clock) clock->Unsubscribe(this);
    if (Instance == this) Instance = nullptr;
}

void GameAudio::Tick(float seconds) {
    if (suspended) return;
    effects.SetVolume(VolumeSettings::Sfx());
    reactions.SetVolume(VolumeSettings::Stadium() * kReactionVolume);
    TickMusic(seconds);
    TickCrowd(seconds);
}

void GameAudio::TickCrowd(float seconds) {
    reaction = Toward(reaction, 0, 0.14f * seconds);
    const float target = stadiumTarget > 0 ? stadiumTarget + reaction : 0;
    stadiumLevel = Toward(stadiumLevel, target, 0.6f * seconds);
    crowd.SetVolume(std::clamp(stadiumLevel, 0.0f, 1.0f) * VolumeSettings::Stadium());
    const bool audible = crowd.Volume() > kInaudible;
    if (audible == crowd.IsPlaying()) return;
    if (audible)
        crowd.Play();
    else
        crowd.Stop();
}

void GameAudio::SetPaused(bool paused) {
    suspended = paused;
    if (!paused) return;
    effects.Stop();
    crowd.Stop();
    reactions.Stop();
    music->Pause();
    musicNext->Pause();
}

// ---- Cues ----

void GameAudio::Play(SoundCue cue) {
    if (suspended || !clock) return;
    if (cue == SoundCue::Goal || cue == SoundCue::Conceded || cue == SoundCue::Chance)
        return React(cue);
    if (cue == SoundCue::Button) {
        constexpr double kApart = 0.055;  // a hasty finger clicks once
        const double now = Toolkit::Now();
        if (lastButton >= 0 && now - lastButton < kApart) return;
        lastButton = now;
    }
    effects.SetVolume(VolumeSettings::Sfx());
    if (effects.Volume() <= 0) return;
    effects.PlayOnce(*clips[static_cast<int>(cue)], cue == SoundCue::Tick ? 0.45f : 1.0f);
}

void GameAudio::React(SoundCue cue) {
    reaction = cue == SoundCue::Chance ? 0.18f : 0.5f;
    reactions.SetVolume(VolumeSettings::Stadium() * kReactionVolume);
    reactions.Stop();
    if (reactions.Volume() > 0) reactions.PlayOnce(*clips[static_cast<int>(cue)]);
}

void GameAudio::Stadium(float level) {
    stadiumTarget = std::clamp(level, 0.0f, 1.0f);
    if (stadiumTarget > 0) return;
    reaction = 0;
    reactions.Stop();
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
