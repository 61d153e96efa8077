// The one thing that has just happened, as a broadcast would put it up.
#pragma once

#include "Platform/Toolkit/Element.h"

class LiveMatch;
struct MatchEvent;
struct MatchNews;
struct PitchKits;

class EventCard {
public:
    void Fill(Element& parent, const LiveMatch& match, const PitchKits& kits);
    // False when it is too small a thing to take the place of what has just come.
    bool Tell(const MatchNews& news, const LiveMatch& match);
    void Step(float seconds);

private:
    struct Words {
        std::string eyebrow, title, text;
        enum Edge { Own, Rival, Warning, Nobody } edge = Nobody;  // its colour
        bool mustBeRead = false;
    };
    enum Impact { Light, Hard };
    void TellAnswer(const MatchNews& news, float pace);
    void TellBeginning(const MatchEvent& event);  // of a chance, or of what he does
    bool TellEvent(const MatchNews& news, float pace);
    void Show(const Words& words);
    void Strike(Impact impact);

    Element *card = nullptr, *streaks = nullptr;
    Element *eyebrow = nullptr, *title = nullptr, *text = nullptr;
    std::string colours[3];
    Words last, next;      // the next one waits until this one has been read
    float holds = 0;       // seconds in which only what matters may replace it
    bool isFresh = false;  // nobody has seen it yet
};
