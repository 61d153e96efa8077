// What the hero reads while the ball rests: the coach's word before he plays, and the breaks.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class LiveMatch;
struct Career;

namespace PausePanels {

void Brief(Element& parent, LiveMatch& match, const Career& career);
struct Taps {
    std::function<void()> refill;  // he has chosen something
    std::function<void()> askOff;
};
void Break(Element& parent, LiveMatch& match, int heroNumber, const Taps& taps);

}  // namespace PausePanels
