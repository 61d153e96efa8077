// A goal of his, or the pass before one, fills the screen for a moment. A tap ends its motion, the
// next one goes on.
#pragma once

#include "Platform/Toolkit/Element.h"

struct Career;
class LiveMatch;

class GoalCard {
public:
    // It hangs there unseen from the first whistle on: its stand takes a while to paint.
    void Fill(Element& parent, LiveMatch& match, const Career& career);
    void Follow(const LiveMatch& match);

private:
    void Tap(LiveMatch& match);

    Element *card = nullptr, *goal = nullptr, *assist = nullptr, *text = nullptr;
    double since = 0;
};
