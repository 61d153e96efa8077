// His own goal, or the pass before it, fills the screen for a moment. A tap goes on.
#pragma once

#include "Platform/Toolkit/Element.h"

struct Career;
class LiveMatch;

namespace GoalCard {

void Show(Element& parent, LiveMatch& match, const Career& career);

}  // namespace GoalCard
