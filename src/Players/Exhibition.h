// A match between two clubs of one division, in which a hero of their level plays from the start.
#pragma once

#include "Data/Content.h"
#include "Match/MatchSetup.h"
#include "Records/World.h"

class Exhibition {
public:
    Exhibition(const Content& content, int seed);

    MatchSetup Match(const PositionDef& position, int seed);

private:
    const Content& content;
    WorldState world;
};
