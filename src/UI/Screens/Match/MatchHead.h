// The head of the match screen, from the first whistle to the last: the score, whose goals, the
// minute, and who was on top.
#pragma once

#include "UI/Screens/Match/MomentumStrip.h"

class LiveMatch;
struct KnownMatch;

class MatchHead {
public:
    void Fill(Element& parent, const LiveMatch& match, const PitchKits& kits);
    void Follow(const LiveMatch& match, const PitchKits& kits);
    void Step(const LiveMatch& match, float seconds);

private:
    void FollowShootout(const LiveMatch& match);
    void FollowCard(const KnownMatch& known);
    void Blink(float seconds, bool runs, bool late);

    Element *goals = nullptr, *left = nullptr, *right = nullptr;
    Element *period = nullptr, *minute = nullptr, *clock = nullptr, *kicks = nullptr,
            *dot = nullptr, *card = nullptr, *spoken = nullptr;
    float blink = 0;  // seconds since the dot was brightest
    MomentumStrip* strip = nullptr;
    std::string score;
};
