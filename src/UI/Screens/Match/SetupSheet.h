// How the hero goes on: the team's plan, how hard he works, and whether he asks to come off. The
// match waits while it is open.
#pragma once

#include <functional>

#include "UI/Screens/Page.h"

class LiveMatch;

class SetupSheet : public Page {
public:
    // `askOff` puts the question whether he wants to come off.
    SetupSheet(LiveMatch& match, int heroNumber, std::function<void()> askOff)
        : match(match), heroNumber(heroNumber), askOff(std::move(askOff)) {}

    std::string_view Name() const override { return "match-setup"; }
    bool IsSheet() const override { return true; }
    void Fill(Element& sheet) override;

private:
    LiveMatch& match;
    const int heroNumber;
    const std::function<void()> askOff;
};
