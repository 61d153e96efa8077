// Who is on top during a match, minute by minute: from -1, the opponent dominates, to 1, the hero's
// side does. A base level, and pushes that fade.
#pragma once

#include <vector>

class MatchMomentum {
public:
    MatchMomentum(int fullTimeMinute, float decayMinutes);

    void Extend(int fullTimeMinute);
    void SetBase(float value);
    void Add(int minute, float weight);
    void FillTo(int minute);  // samples the curve up to the minute

    float Value(int minute) const;       // the curve itself
    float At(int minute) const;          // what was sampled; 0 where nothing was yet
    float Pressure01(int minute) const;  // of the hero's side, 0 to 1
    int Length() const { return static_cast<int>(samples.size()); }
    int PlayedTo() const { return playedTo; }  // the last sampled minute, or -1

private:
    struct Impulse {
        int minute;
        float weight;
    };
    std::vector<Impulse> impulses;
    std::vector<float> samples;
    float decayMinutes;
    float base = 0;
    int playedTo = -1;
};
