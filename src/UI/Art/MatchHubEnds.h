// Two clubs' supporters in one stand: flares and smoke in their colours over a full bank of people,
// and in front of it the row that holds up its scarves. A word can stand between the two.
#pragma once

#include "UI/Art/Shapes.h"

struct MatchHubEnds {
    Rgba left, right;

    void PaintBank(const Shapes& shapes) const;
    void PaintFrontRow(const Shapes& shapes) const;
};
