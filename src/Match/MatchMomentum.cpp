#include "Match/MatchMomentum.h"

#include <algorithm>
#include <cmath>

MatchMomentum::MatchMomentum(int fullTimeMinute, float decayMinutes)
    : samples(static_cast<size_t>(std::max(1, fullTimeMinute + 1))),
      decayMinutes(std::max(0.5f, decayMinutes)) {}

void MatchMomentum::Extend(int fullTimeMinute) {
    const auto length = static_cast<size_t>(std::max(0, fullTimeMinute + 1));
    if (length > samples.size()) samples.resize(length);
}

void MatchMomentum::SetBase(float value) {
    base = std::clamp(value, -1.0f, 1.0f);
}

void MatchMomentum::Add(int minute, float weight) {
    if (weight != 0) impulses.push_back({minute, weight});
}

// The last sampled minute is sampled again: something may have happened in it since.
void MatchMomentum::FillTo(int minute) {
    const int last = std::min(minute, Length() - 1);
    for (int at = std::max(0, playedTo); at <= last; ++at)
        samples[static_cast<size_t>(at)] = Value(at);
    playedTo = std::max(playedTo, last);
}

float MatchMomentum::Value(int minute) const {
    float value = base;
    for (const Impulse& impulse : impulses)
        if (impulse.minute <= minute)
            value += impulse.weight *
                     std::exp(static_cast<float>(impulse.minute - minute) / decayMinutes);
    return std::clamp(value, -1.0f, 1.0f);
}

float MatchMomentum::At(int minute) const {
    return minute >= 0 && minute <= playedTo ? samples[static_cast<size_t>(minute)] : 0;
}

float MatchMomentum::Pressure01(int minute) const {
    return std::clamp(Value(minute) * 0.5f + 0.5f, 0.0f, 1.0f);
}
