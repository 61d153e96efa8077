// What the hero did this season lies in the net, ball by ball, each in the colour of its
// competition.
#pragma once

#include <vector>

#include "Platform/Toolkit/Element.h"
#include "Records/Statistics.h"

Rgba BallColour(StatScope scope);

class BallArt : public Element {
public:
    explicit BallArt(const Rgba& colour);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const Rgba colour;
};

class SeasonNet : public Element {
public:
    struct Ball {
        StatScope scope;
        bool lit = true;  // while another competition is looked at, it lies in the dark
    };
    static constexpr size_t Most = 66;  // then it is full
    explicit SeasonNet(std::vector<Ball> balls);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;
    std::string WriteStill(Size size) override;

private:
    const std::vector<Ball> balls;
};
