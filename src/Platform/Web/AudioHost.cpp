// The page plays the sounds (web/audio.js).
#include "Platform/AudioHost.h"

#include <emscripten.h>

EM_JS(double, page_audio_now, (), { return Module.audio.now(); });
EM_JS(uint32_t, page_audio_load, (const char* resource), { return Module.audio.load(UTF8ToString(resource)); });
EM_JS(uint32_t, page_audio_make, (int channels, int rate, const float* samples, int count), {
    return Module.audio.make(channels, rate, HEAPF32.subarray(samples >> 2, (samples >> 2) + count));
});
EM_JS(void, page_audio_forget, (uint32_t clip), { Module.audio.forget(clip); });
EM_JS(double, page_audio_length, (uint32_t clip), { return Module.audio.lengthOf(clip); });
EM_JS(void, page_audio_take, (uint32_t source, uint32_t clip), { Module.audio.take(source, clip); });
EM_JS(void, page_audio_volume, (uint32_t source, float volume), { Module.audio.setVolume(source, volume); });
EM_JS(void, page_audio_start, (uint32_t source, double from, int loops), { Module.audio.start(source, from, loops); });
EM_JS(void, page_audio_end, (uint32_t source), { Module.audio.end(source); });
EM_JS(void, page_audio_once, (uint32_t source, uint32_t clip, float scale), { Module.audio.playOnce(source, clip, scale); });
EM_JS(void, page_audio_silence, (uint32_t source), { Module.audio.silence(source); });

namespace AudioHost {

double Now() {
    return page_audio_now();
}
uint32_t Load(const std::string& resource) {
    return page_audio_load(resource.c_str());
}
uint32_t Make(const std::string&, int channels, int samplesPerSecond,
              const std::vector<float>& samples) {
    return page_audio_make(channels, samplesPerSecond, samples.data(), static_cast<int>(samples.size()));
}
void Forget(uint32_t clip) {
    page_audio_forget(clip);
}
double Length(uint32_t clip) {
    return page_audio_length(clip);
}
void Take(uint32_t source, uint32_t clip) {
    page_audio_take(source, clip);
}
void SetVolume(uint32_t source, float volume) {
    page_audio_volume(source, volume);
}
void Start(uint32_t source, double from, bool loops) {
    page_audio_start(source, from, loops);
}
void End(uint32_t source) {
    page_audio_end(source);
}
void PlayOnce(uint32_t source, uint32_t clip, float scale) {
    page_audio_once(source, clip, scale);
}
void Silence(uint32_t source) {
    page_audio_silence(source);
}

}  // namespace AudioHost
