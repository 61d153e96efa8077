#include "Platform/AudioHost.h"

#include "Platform/Headless/HeadlessAudio.h"
#include "Platform/Toolkit/Toolkit.h"

HeadlessAudio& HeadlessAudio::Instance() {
    static HeadlessAudio& audio = *new HeadlessAudio;
    return audio;
}

namespace {

struct Known {
    std::string name;
    double length;  // of what was made
};
std::map<uint32_t, Known>& Clips() {
    static auto& clips = *new std::map<uint32_t, Known>;
    return clips;
}

struct Source {
    std::string clip;
    float volume = 0;
};
std::map<uint32_t, Source>& Sources() {
    static auto& sources = *new std::map<uint32_t, Source>;
    return sources;
}

uint32_t Add(Known clip) {
    static uint32_t last = 0;
    Clips()[++last] = std::move(clip);
    return last;
}

}  // namespace

namespace AudioHost {

double Now() {
    return Toolkit::Now();
}

uint32_t Load(const std::string& resource) {
    return HeadlessAudio::Instance().shipped.contains(resource) ? Add({resource, 0}) : 0;
}

uint32_t Make(const std::string& name, int channels, int samplesPerSecond,
              const std::vector<float>& samples) {
    HeadlessAudio::Instance().made[name] = samples;
    return Add({name, static_cast<double>(samples.size()) / channels / samplesPerSecond});
}

void Forget(uint32_t clip) {
    HeadlessAudio::Instance().made.erase(Clips()[clip].name);
    Clips().erase(clip);
}

double Length(uint32_t clip) {
    const Known& known = Clips().at(clip);
    const auto& shipped = HeadlessAudio::Instance().shipped;
    const auto found = shipped.find(known.name);
    return found == shipped.end() ? known.length : found->second;
}

void PlayOnce(uint32_t, uint32_t clip, float) {
    HeadlessAudio::Instance().heard.push_back(Clips().at(clip).name);
}

void Take(uint32_t source, uint32_t clip) {
    Sources()[source].clip = clip ? Clips().at(clip).name : "";
}
void SetVolume(uint32_t source, float volume) {
    Source& set = Sources()[source];
    set.volume = volume;
    auto& playing = HeadlessAudio::Instance().playing;
    if (const auto found = playing.find(set.clip); found != playing.end()) found->second = volume;
}
void Start(uint32_t source, double, bool) {
    HeadlessAudio::Instance().playing[Sources()[source].clip] = Sources()[source].volume;
}
void End(uint32_t source) {
    HeadlessAudio::Instance().playing.erase(Sources()[source].clip);
}
void Silence(uint32_t) {}

}  // namespace AudioHost
