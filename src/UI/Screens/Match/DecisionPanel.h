// The hero's move: what he sees, what he can do, and the seconds that he has.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class LiveMatch;

class DecisionPanel {
public:
    struct Pitch {
        std::function<void(int)> pointAt;  // the option under his finger, or -1
        bool endsChanged = false;          // he attacks the left goal
    };
    void Fill(Element& parent, LiveMatch& match, Pitch pitch);
    void Step(const LiveMatch& match);  // every frame while it stands there

private:
    void AddOption(Element& options, LiveMatch& match, int index);
    void AddAim(Element& option, int corner) const;

    Pitch pitch;
    Element *clock = nullptr, *seconds = nullptr, *bar = nullptr;
    int shownTenths = -1, lastTick = -1;
};
