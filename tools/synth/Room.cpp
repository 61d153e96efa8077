/*
 * Puts a stretch of sound into a space and sets its loudness. The reverberation and the echoes run
 * sample by sample through delay lines that feed back, and return only what comes back, so the
 * caller mixes in the dry sound. Both results are as long as their input, so a tail needs silence
 * at the end to ring into. Looped can fold that tail over the start, and the loudness functions
 * then work on the loop in place.
 */
#include "Room.h"

#include <array>

namespace {

// A ring: Read gives what was written line.size() writes ago, and Write replaces that same value
// and steps on. So read first, then write, once each per sample.
struct Delay {
    std::vector<double> line;
    size_t at = 0;

    explicit Delay(size_t samples) : line(samples) {}
    double Read() const { return line[at]; }
    void Write(double value) {
        line[at] = value;
        at = at + 1 == line.size() ? 0 : at + 1;
    }
    // An all-pass: a single 1 leaves as -0.62 at once, then as 0.616 and 0.382, one line length
    // apart. The same 0.62 in both directions keeps all frequencies equally loud.
    double Spread(double input) {  // one hit becomes many
        const double out = Read() - 0.62 * input;
        Write(input + 0.62 * out);
        return out;
    }
};

}  // namespace

Sound Reverberation(const Sound& dry, double seconds, double darkness) {
    constexpr size_t kWalls = 8;
    constexpr std::array<size_t, kWalls> kLengths = {1031, 1181, 1361, 1567,
                                                     1783, 2029, 2311, 2633};
    std::vector<Delay> walls, spread[2];
    std::array<double, kWalls> keeps{}, soft{};
    for (size_t i = 0; i < kWalls; ++i) {
        walls.emplace_back(kLengths[i]);
        // A sound falls by 60 dB in the given seconds, whichever wall it meets: for 2 seconds the
        // shortest line keeps 0.895 a pass, the longest 0.753.
        keeps[i] = std::pow(10, -3.0 * static_cast<double>(kLengths[i]) / (seconds * kRate));
    }
    for (size_t length : {113, 171, 263, 397}) {
        spread[0].emplace_back(length);
        spread[1].emplace_back(length + 13);
    }
    Delay before[2] = {Delay(kRate / 50), Delay(kRate / 45)};

    Sound wet;
    wet.left.resize(dry.Size());
    wet.right.resize(dry.Size());
    for (size_t i = 0; i < dry.Size(); ++i) {
        double in[2] = {before[0].Read(), before[1].Read()};
        before[0].Write(dry.left[i]);
        before[1].Write(dry.right[i]);
        for (int side = 0; side < 2; ++side)
            for (Delay& hit : spread[side])
                in[side] = hit.Spread(in[side]);
        std::array<double, kWalls> out;
        double sum = 0;
        for (size_t wall = 0; wall < kWalls; ++wall) {
            // Darkness takes more from the high tones on every pass: at 0 nothing is softened, at
            // 1 nothing comes back.
            soft[wall] += (1 - darkness) * (walls[wall].Read() - soft[wall]);
            out[wall] = keeps[wall] * soft[wall];
            sum += out[wall];
        }
        // Taking a quarter of the sum from each wall mixes them all without adding energy, so the
        // keeps alone decide the decay. It needs the whole sum, hence the second loop.
        for (size_t wall = 0; wall < kWalls; ++wall)
            walls[wall].Write(in[wall % 2] + out[wall] - 2 * sum / kWalls);
        wet.left[i] = static_cast<float>(0.35 * (out[0] + out[2] - out[4] + out[6]));
        wet.right[i] = static_cast<float>(0.35 * (out[1] - out[3] + out[5] + out[7]));
    }
    return wet;
}

Sound Echoes(const Sound& dry, double apart, double keeps) {
    Delay sides[2] = {Delay(static_cast<size_t>(apart * kRate)),
                      Delay(static_cast<size_t>(apart * kRate))};
    Filter curtains[2];
    Sound wet;
    wet.left.resize(dry.Size());
    wet.right.resize(dry.Size());
    for (size_t i = 0; i < dry.Size(); ++i) {
        // Both sides are read before either is written, as each feeds the other. With keeps at
        // 0.38 a hit returns left at 1, right at 0.38, left at 0.144, before the filters darken
        // it.
        const double left = sides[0].Read(), right = sides[1].Read();
        wet.left[i] = static_cast<float>(left);
        wet.right[i] = static_cast<float>(right);
        curtains[0].Step((dry.left[i] + dry.right[i]) / 2 + keeps * right, 2400);
        curtains[1].Step(keeps * left, 2400);
        sides[0].Write(curtains[0].low);
        sides[1].Write(curtains[1].low);
    }
    return wet;
}

void AddAir(Sound& sound, double decibels) {
    const double gain = Decibels(decibels) - 1, softness = 1 - std::exp(-kTurn * 1000 / kRate);
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        double soft = 0;
        for (float& value : *side) {
            // Soft follows what lies below about 1000 Hz; the rest is added again by gain, which
            // is 0 at 0 decibels.
            soft += softness * (value - soft);
            value += static_cast<float>(gain * (value - soft));
        }
    }
}

Sound Looped(const Sound& sound, double seconds) {
    Sound loop(seconds);
    for (size_t i = 0; i < sound.Size(); ++i) {
        loop.left[i % loop.Size()] += sound.left[i];
        loop.right[i % loop.Size()] += sound.right[i];
    }
    return loop;
}

static double Loudness(const Sound& sound) {
    double sum = 0;
    for (size_t i = 0; i < sound.Size(); ++i)
        sum += static_cast<double>(sound.left[i]) * sound.left[i] +
               static_cast<double>(sound.right[i]) * sound.right[i];
    return std::sqrt(sum / static_cast<double>(2 * std::max<size_t>(1, sound.Size())));
}

// Straight up to half of what there is, then ever softer: never over 0.8.
static float Rounded(double value) {
    const double size = std::abs(value);
    return static_cast<float>(
        size <= 0.5 ? value : std::copysign(0.5 + 0.3 * std::tanh((size - 0.5) / 0.3), value));
}

void Level(Sound& loop, double decibels) {
    // The floor keeps a silent loop from dividing by zero.
    const double gain = Decibels(decibels) / std::max(1e-9, Loudness(loop));
    for (auto* side : {&loop.left, &loop.right})
        for (float& value : *side)
            value = Rounded(gain * value);
}

void Master(Sound& loop, double decibels) {
    const double target = Decibels(decibels), gain = target / std::max(1e-9, Loudness(loop));
    Filter rumble[2];
    double heard = target * target;
    // Both rounds read this untouched copy, so the second replaces the first's output and keeps
    // only its filters and loudness.
    const Sound whole = loop;
    // The second time round everything has the state that the loop will have.
    for (int round = 0; round < 2; ++round)
        for (size_t i = 0; i < loop.Size(); ++i) {
            rumble[0].Step(gain * whole.left[i], 38);
            rumble[1].Step(gain * whole.right[i], 38);
            const double left = rumble[0].high, right = rumble[1].high;
            heard += ((left * left + right * right) / 2 - heard) / (0.4 * kRate);
            // Heard is a power, averaged over about 0.4 seconds: 10 dB too loud is turned down by
            // 3.2 dB. The floor of a thirtieth limits the lift in quiet places to 1.72 times.
            const double even =
                std::pow(target * target / std::max(heard, target * target / 30), 0.16);
            loop.left[i] = Rounded(even * left);
            loop.right[i] = Rounded(even * right);
        }
}
