#include "Platform/Audio.h"

#include <algorithm>
#include <cmath>

#include "Platform/AudioHost.h"

// ---- Clips ----

AudioClip::~AudioClip() {
    AudioHost::Forget(number);
}
bool AudioClip::IsLoading() const {
    return AudioHost::Length(number) < 0;
}
double AudioClip::Length() const {
    return std::max(0.0, AudioHost::Length(number));
}

ClipRef Audio::Load(std::string_view resource) {
    const uint32_t number = AudioHost::Load(std::string(resource));
    if (number == 0) return nullptr;
    return std::make_shared<AudioClip>(std::string(resource.substr(resource.rfind('/') + 1)),
                                       number);
}

ClipRef Audio::Make(std::string name, int channels, int samplesPerSecond,
                    const std::vector<float>& samples) {
    const uint32_t number = AudioHost::Make(name, channels, samplesPerSecond, samples);
    return std::make_shared<AudioClip>(std::move(name), number);
}

// ---- Sources ----

static uint32_t NextSource() {
    static uint32_t last = 0;
    return ++last;
}

AudioSource::AudioSource() : number(NextSource()) {
    AudioHost::SetVolume(number, 0);
}
AudioSource::~AudioSource() {
    Stop();
    AudioHost::Take(number, 0);
}

void AudioSource::SetClip(ClipRef next) {
    if (next == clip) return;
    Halt(State::Stopped);
    clip = std::move(next);
    AudioHost::Take(number, clip ? clip->number : 0);
}

void AudioSource::SetLoop(bool on) {
    loops = on;
}

void AudioSource::SetVolume(float to) {
    if (to == volume) return;
    volume = to;
    AudioHost::SetVolume(number, volume);
}

void AudioSource::Settle() {
    if (state == State::Waiting && clip && !clip->IsLoading()) {
        AudioHost::Start(number, from, loops);
        since = AudioHost::Now();
        state = State::Running;
    }
    if (state != State::Running) return;
    const double length = clip->Length();
    const bool ended = from + AudioHost::Now() - since >= length;
    if (ended && (!loops || length <= 0)) Halt(State::Stopped);
}

void AudioSource::Halt(State next) {
    const double position = next == State::Paused ? Position() : 0;
    if (state == State::Running) AudioHost::End(number);
    from = position;
    state = next;
}

void AudioSource::Play() {
    Halt(State::Stopped);
    if (!clip) return;
    state = State::Waiting;
    Settle();
}
void AudioSource::Pause() {
    if (IsPlaying()) Halt(State::Paused);
}
void AudioSource::Resume() {
    if (state == State::Paused) state = State::Waiting;
    Settle();
}
void AudioSource::Stop() {
    Halt(State::Stopped);
    AudioHost::Silence(number);
}
void AudioSource::PlayOnce(const AudioClip& over, float scale) {
    AudioHost::PlayOnce(number, over.number, scale);
}

bool AudioSource::IsPlaying() {
    Settle();
    return state == State::Waiting || state == State::Running;
}

double AudioSource::Position() {
    if (state != State::Running) return from;
    const double length = clip->Length(), position = from + AudioHost::Now() - since;
    return loops && length > 0 ? std::fmod(position, length) : std::min(position, length);
}
