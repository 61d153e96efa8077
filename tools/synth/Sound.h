// What every part of the synthesizer speaks with: a stretch of stereo sound, chance, and small
// filters.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

inline constexpr int kRate = 32000;  // samples a second: what the game unpacks to
inline constexpr double kTurn = 2 * std::numbers::pi;

struct Sound {
    std::vector<float> left, right;

    explicit Sound(double seconds = 0)
        : left(static_cast<size_t>(seconds * kRate)), right(left.size()) {}
    size_t Size() const { return left.size(); }
    // Place from -1 (left) to 1, equally loud everywhere.
    void Put(size_t at, double value, double place = 0) {
        if (at >= left.size()) return;
        const double angle = (place + 1) * std::numbers::pi / 4;
        left[at] += static_cast<float>(value * std::cos(angle));
        right[at] += static_cast<float>(value * std::sin(angle));
    }
    void Add(const Sound& other, double gain = 1) {
        for (size_t i = 0; i < std::min(Size(), other.Size()); ++i) {
            left[i] += static_cast<float>(gain * other.left[i]);
            right[i] += static_cast<float>(gain * other.right[i]);
        }
    }
};

// The same in every build: a sound that changes is fetched again by every player.
class Chance {
public:
    explicit Chance(uint32_t seed) : state(seed * 2654435761u + 1) {}
    double Next() {  // in [0, 1)
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state / 4294967296.0;
    }
    double Around(double spread) { return spread * (2 * Next() - 1); }
    double Between(double least, double most) { return least + (most - least) * Next(); }

private:
    uint32_t state;
};

inline double Frequency(double pitch) {
    return 440 * std::exp2((pitch - 69) / 12);
}  // 69 is A4
inline double Decibels(double level) {
    return std::pow(10, level / 20);
}

// Lets through what is below, around or above a frequency.
struct Filter {
    double low = 0, band = 0, high = 0;

    void Step(double input, double frequency, double sharpness = 0.7) {
        const double g = std::tan(std::numbers::pi * std::min(frequency, 0.45 * kRate) / kRate);
        Step(input, g, 1 / sharpness, 1 / (1 + g * (g + 1 / sharpness)));
    }
    void Step(double input, double g, double k, double a) {
        high = (input - (k + g) * s1 - s2) * a;
        band = g * high + s1;
        low = g * band + s2;
        s1 = g * high + band;
        s2 = g * band + low;
    }

private:
    double s1 = 0, s2 = 0;
};
