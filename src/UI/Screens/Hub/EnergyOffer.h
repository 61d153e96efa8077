// Before a match that the hero would begin too tired to start: a drink, or as he is.
#pragma once

#include <functional>

#include "UI/Screens/Page.h"

class EnergyOffer : public Page {
public:
    explicit EnergyOffer(std::function<void()> play) : play(std::move(play)) {}

    std::string_view Name() const override { return "energy-offer"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    void GoOn();

    std::function<void()> play;
};
