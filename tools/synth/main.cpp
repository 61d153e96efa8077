// Plays music and makes sounds: synth FOLDER SCORE writes the score's .wav there, synth FOLDER
// those of the game's short sounds and its crowd.
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Cues.h"
#include "Score.h"

// Unpacking may add a little silence at both ends of a file. A loop therefore has some of its start
// once more at its end: whoever plays as many whole seconds as there are never meets the silence.
constexpr double kOverlap = 0.25;

static void Write(const std::filesystem::path& path, const Sound& sound, bool loops) {
    const size_t count = sound.Size() + (loops ? static_cast<size_t>(kOverlap * kRate) : 0);
    Chance chance(1);
    std::vector<int16_t> samples;
    for (size_t i = 0; i < count; ++i)
        for (const auto* side : {&sound.left, &sound.right}) {
            const double dither = chance.Next() + chance.Next() - 1;
            const double value = 32767.0 * static_cast<double>((*side)[i % sound.Size()]) + dither;
            samples.push_back(
                static_cast<int16_t>(std::lround(std::clamp(value, -32767.0, 32767.0))));
        }
    const auto bytes = static_cast<uint32_t>(samples.size() * 2);
    const uint32_t head[] = {0x46464952, 36 + bytes, 0x45564157, 0x20746d66, 16,   0x00020001,
                             kRate,      kRate * 4,  0x00100004, 0x61746164, bytes};
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(head), sizeof head);
    file.write(reinterpret_cast<const char*>(samples.data()), bytes);
}

int main(int count, char** arguments) try {
    if (count != 2 && count != 3) {
        std::fputs("synth FOLDER [SCORE]\n", stderr);
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    if (count == 3) {
        const std::filesystem::path score = arguments[2];
        std::stringstream text;
        text << std::ifstream(score).rdbuf();
        Write(folder / score.stem().concat(".wav"), PlayScore(text.str()), true);
        return 0;
    }
    for (const Cue& cue : AllCues())
        Write(folder / (cue.name + ".wav"), cue.sound, cue.loops);
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
