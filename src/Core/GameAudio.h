// All sound of the game: music outside matches, short cues, and the crowd of the stadium.
#pragma once

#include <array>
#include <string>

#include "Core/GameClock.h"
#include "Core/SoundCue.h"
#include "Platform/Audio.h"

class Element;

class GameAudio : public ITickable {
public:
    static constexpr float MusicGain = 0.32f;
    static constexpr float CrossfadeSeconds = 4;

    inline static GameAudio* Instance = nullptr;  // none before the start-up

    ~GameAudio() override;
    void Initialize(GameClock& clock);
    void Tick(float seconds) override;
    void SetPaused(bool paused);  // the page is hidden

    void Play(SoundCue cue);
    // Every enabled button below the element clicks. Binding it again changes nothing.
    static void Bind(Element& root);
    void Stadium(float level);  // how loud the crowd is, from 0 to 1

    void SetMatchActive(bool active);  // music keeps silent meanwhile
    void SkipMusic();
    bool CanSkipMusic() const;
    bool IsChangingMusic() const { return crossfade >= 0; }
    std::string CurrentMusicTitle() const;  // empty when there is no music

private:
    void LoadMusic();
    int TrackAfter(int last) const;  // the next one there is; -1 for none
    void TickMusic(float seconds);
    void PauseMusic();
    void Crossfade(float gain, float seconds);
    void TickCrowd(float seconds);
    void React(SoundCue cue);

    GameClock* clock = nullptr;
    bool suspended = false;

    AudioSource effects, crowd, reactions;
    std::array<ClipRef, kSoundCues> clips;
    ClipRef ambience;
    float stadiumTarget = 0, stadiumLevel = 0;
    float reaction = 0;  // how much the crowd swells after a goal or a chance
    double lastButton = -1;

    AudioSource sources[2];
    AudioSource *music = &sources[0], *musicNext = &sources[1];
    std::array<ClipRef, 3> playlist;
    int track = 0;
    float musicLevel = 1;  // fades out for a match
    float crossfade = -1;  // from 0 to 1; below 0 when none runs
    bool matchActive = false;
};
