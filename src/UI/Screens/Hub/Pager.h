// Pages side by side, of which one is seen. A finger draws the next one in: a flick, or almost half
// of the way, turns to it.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class Pager : public Element {
public:
    explicit Pager(int sides, int first);

    void TurnTo(int side);  // by code; the finger's turns are told
    int At() const { return at; }
    Element& Side(int index) const { return *Child(static_cast<size_t>(index)); }

    std::function<void(int side)> turned = {};
    std::function<void(int side)> comesIntoView = {};  // the finger has only begun to draw it
    std::function<void(float part)> drawn =
        {};  // how far the next one is in; negative: to the left

private:
    void Down(Event& event);
    void Move(Event& event);
    void Up(Event& event, bool cancelled);
    void Hold(Event& event);
    void Draw(float distance);
    void LetGo();
    bool Has(int side) const { return side >= 0 && side < static_cast<int>(Children().size()); }
    int Aim() const;
    void Arrange();

    int at;
    int pointer = -1;
    bool held = false;
    Point start{};
    float distance = 0, speed = 0, width = 1;
    double last = 0;
    TimerRef settled;
};
