#include "Core/MadeSounds.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "Platform/Random.h"

static constexpr int kRate = 22050;

static double Wave(double turns) {
    return std::sin(2 * std::numbers::pi * turns);
}

// Noise, and the same without its sharpness.
struct Noise {
    Random random;
    double softness;
    double raw = 0, soft = 0;

    void Step() {
        raw = 2 * random.NextDouble() - 1;
        soft += softness * (raw - soft);
    }
};

namespace {

struct CueSound {
    const char* name;
    double seconds;
    double (*tone)(double t, const Noise& noise);
};

template <int Pitch>
double Cheer(double t, const Noise& noise) {
    return 0.06 * Wave(Pitch * t + 35 * t * t) + 0.65 * noise.soft;
}

// In the order of SoundCue.
const auto kCues = std::to_array<CueSound>({
    {"Zell Button", 0.055,
     [](double t, const Noise& noise) { return 0.1 * Wave(850 * t) + 0.12 * noise.soft; }},
    {"Zell Touch", 0.12,
     [](double t, const Noise& noise) { return 0.3 * Wave(95 * t) + 0.12 * noise.raw; }},
    {"Zell Whistle", 0.42,
     [](double t, const Noise&) {
         return 0.12 * std::sin(2 * std::numbers::pi * 2450 * t + 0.55 * std::sin(100 * t));
     }},
    {"Zell Goal", 0.85, Cheer<430>},
    {"Zell Conceded", 0.85, Cheer<190>},
    {"Zell Chance", 0.85, Cheer<300>},
    {"Zell Tick", 0.042,
     [](double t, const Noise&) { return 0.24 * Wave(1320 * t) + 0.12 * Wave(660 * t); }},
});
static_assert(kCues.size() == kSoundCues);

}  // namespace

ClipRef MadeSounds::Cue(SoundCue cue) {
    const int number = static_cast<int>(cue);
    const CueSound& sound = kCues[number];
    Noise noise{Random(740 + number), 0.18};
    std::vector<float> samples(static_cast<size_t>(std::ceil(sound.seconds * kRate)));
    for (size_t i = 0; i < samples.size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        const double left = 1 - t / sound.seconds;
        noise.Step();
        samples[i] =
            static_cast<float>(std::min(1.0, t / 0.006) * left * left * sound.tone(t, noise));
    }
    return Audio::Make(sound.name, 1, kRate, samples);
}

ClipRef MadeSounds::Stadium() {
    constexpr int kSeconds = 8;
    Random random(74191);
    double side[2] = {0, 0};
    std::vector<float> samples;
    samples.reserve(2 * kSeconds * kRate);
    for (int i = 0; i < kSeconds * kRate; ++i) {
        const double t = static_cast<double>(i) / kRate;
        const double swell = 0.6 + 0.15 * Wave(t / kSeconds);
        const double ends = std::min(1.0, std::min(t, kSeconds - t) / 0.3);
        for (double& noise : side) {
            noise += 0.12 * (2 * random.NextDouble() - 1 - noise);
            samples.push_back(static_cast<float>(ends * swell * noise * 0.45));
        }
    }
    return Audio::Make("Zell Stadium", 2, kRate, samples);
}
