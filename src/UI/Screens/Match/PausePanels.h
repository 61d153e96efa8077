// What the hero reads while the ball rests: the coach's word before he plays, and the breaks.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class LiveMatch;

namespace PausePanels {

void Brief(Element& parent, LiveMatch& match);
// `refill` fills it anew after a choice.
void Break(Element& parent, LiveMatch& match, int heroNumber, const std::function<void()>& refill);

}  // namespace PausePanels
