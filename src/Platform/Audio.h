// Sounds without a place in space: clips, and the sources that play them. In a browser nothing is
// heard before the player's first touch; what was started by then begins with it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class AudioClip {
public:
    AudioClip(std::string name, uint32_t number) : name(std::move(name)), number(number) {}
    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    bool IsLoading() const;
    double Length() const;  // seconds; 0 while it is loading, and when it could not be loaded

    const std::string name;  // without its folder
    const uint32_t number;   // the host knows it by that
};
using ClipRef = std::shared_ptr<AudioClip>;

namespace Audio {

// "Audio/whistle"; none when no such sound ships with the game.
ClipRef Load(std::string_view resource);
// From samples between -1 and 1; those of the channels take turns.
ClipRef Make(std::string name, int channels, int samplesPerSecond,
             const std::vector<float>& samples);

}  // namespace Audio

class AudioSource {
public:
    AudioSource();
    ~AudioSource();
    AudioSource(const AudioSource&) = delete;
    AudioSource& operator=(const AudioSource&) = delete;

    void SetClip(ClipRef clip);  // stops the one before
    const ClipRef& Clip() const { return clip; }
    void SetLoop(bool loops);
    void SetVolume(float volume);  // 0 at first
    float Volume() const { return volume; }

    void Play();  // from its start
    void Pause();
    void Resume();  // only what was paused
    void Stop();    // also what plays over the clip
    // Over whatever plays, at a part of the source's volume.
    void PlayOnce(const AudioClip& over, float scale = 1);

    bool IsPlaying();   // or will as soon as its clip has loaded
    double Position();  // seconds from the clip's start

private:
    enum class State : uint8_t { Stopped, Waiting, Running, Paused };
    void Settle();  // a clip may have loaded or ended since the last look
    void Halt(State next);

    const uint32_t number;
    ClipRef clip;
    State state = State::Stopped;
    bool loops = false;
    float volume = 0;
    double from = 0;   // where in the clip it started last
    double since = 0;  // and when
};
