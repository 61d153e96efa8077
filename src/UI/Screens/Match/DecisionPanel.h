// The hero's move: what he sees, what he can do, and the seconds that he has.
#pragma once

#include <functional>

#include "UI/Pitch/OptionAim.h"

class Element;
class LiveMatch;

class DecisionPanel {
public:
    struct Pitch {
        std::function<void(int)> pointAt;  // the option under his finger, or -1
        bool endsChanged = false;          // he attacks the left goal
        const std::vector<OptionAim>* aims = nullptr;
    };
    void Fill(Element& parent, LiveMatch& match, Pitch pitch);
    void Step(const LiveMatch& match);          // every frame while it stands there
    bool IsCrowded() const { return crowded; }  // so much to read that the pitch gives way

private:
    void AddOption(Element& options, LiveMatch& match, int index);
    int DegreesOf(const PendingMoment& moment, int option) const;

    Pitch pitch;
    Element *clock = nullptr, *seconds = nullptr, *bar = nullptr;
    int shownTenths = -1, lastTick = -1;
    bool crowded = false;
};
