// The one thing that has just happened, as a broadcast would put it up.
#pragma once

#include "Platform/Toolkit/Element.h"

class LiveMatch;
struct MatchNews;
struct PitchKits;

class EventCard {
public:
    void Fill(Element& parent, const LiveMatch& match, const PitchKits& kits);
    void Tell(const MatchNews& news, const LiveMatch& match);
    void Step(float seconds) { holds = holds > seconds ? holds - seconds : 0; }

private:
    struct Words {
        std::string eyebrow, title, text;
        enum Side { Own, Rival, Nobody } side = Nobody;
    };
    void Show(const Words& words);

    Element *card = nullptr, *eyebrow = nullptr, *title = nullptr, *text = nullptr;
    std::string colours[2];
    Words last;
    float holds = 0;  // seconds in which only what matters may replace it
};
