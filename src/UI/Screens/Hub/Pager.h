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
    void Hold();
    void Draw(float distance);
    void LetGo(float distance, float speed);
    bool Has(int side) const { return side >= 0 && side < static_cast<int>(Children().size()); }
    int Aim(float distance, float speed) const;
    void Arrange();

    int at;
    float width = 1;
    TimerRef settled;
};
