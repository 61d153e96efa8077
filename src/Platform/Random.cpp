#include "Platform/Random.h"

#include <random>

Random::Random() {
    std::random_device entropy;
    state = (static_cast<uint64_t>(entropy()) << 32) | entropy();
}

Random::Random(int32_t seed) : state(static_cast<uint32_t>(seed) * 0xD1342543DE82EF95u + 1) {}

// SplitMix64: every 64-bit state gives a good number, so neighbouring seeds do not resemble.
uint64_t Random::NextBits() {
    uint64_t bits = state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EBu;
    return bits ^ (bits >> 31);
}

double Random::NextDouble() {
    return static_cast<double>(NextBits() >> 11) * 0x1.0p-53;
}

int32_t Random::Next() {
    return Next(INT32_MAX);
}

int32_t Random::Next(int32_t end) {
    return Next(0, end);
}

int32_t Random::Next(int32_t first, int32_t end) {
    const uint64_t choices =
        end > first ? static_cast<uint32_t>(end) - static_cast<uint32_t>(first) : 1;
    const uint64_t chosen = ((NextBits() >> 32) * choices) >> 32;
    return static_cast<int32_t>(static_cast<uint32_t>(first) + static_cast<uint32_t>(chosen));
}
