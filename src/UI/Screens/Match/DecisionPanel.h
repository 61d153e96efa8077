// The hero's move: what he sees, what he can do, and the seconds that he has.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class LiveMatch;

class DecisionPanel {
public:
    // `pointAt`: the option under his finger, or -1.
    void Fill(Element& parent, LiveMatch& match, std::function<void(int)> pointAt);
    void Step(const LiveMatch& match);  // every frame while it stands there

private:
    void AddOption(Element& options, LiveMatch& match, int index);

    std::function<void(int)> pointAt;
    Element *clock = nullptr, *seconds = nullptr, *bar = nullptr;
    int shownTenths = -1, lastTick = -1;
};
