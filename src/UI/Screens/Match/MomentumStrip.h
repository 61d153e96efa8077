// Who was on top, minute by minute: the hero's team above the line, the rivals below it, with the
// goals and what the hero has done.
#pragma once

#include <vector>

#include "Platform/Toolkit/Element.h"

class LiveMatch;
struct PitchKits;

class MomentumStrip : public Element {
public:
    MomentumStrip();

    void Follow(const LiveMatch& match, const PitchKits& kits);
    void Step(float seconds);  // the curve grows towards the minute that is played

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    struct Mark {
        int minute;
        enum Kind { Goal, HeroGoal, RivalGoal, Won, Lost, Yellow, Red, CameOn } kind;
    };

    void FlashNewGoal();
    void PaintSide(Painter& painter, Size size, bool own, float from, float to) const;
    void PaintFlash(Painter& painter, Size size) const;
    void PaintMark(Painter& painter, Size size, const Mark& mark) const;
    float ValueAt(float minute) const;
    float Across(float minute, Size size) const;

    std::vector<float> samples;
    std::vector<Mark> marks;
    Rgba own, rival;
    int length = 90;
    float drawn = -1;  // minutes
    struct Flash {
        float minute = 0, left = 0;  // seconds
        bool own = true;
    } flash;  // round a new goal
    int goals = -1;
};
