// How the hero strikes a ball: what a match has to know of him.
#pragma once

#include "Platform/EnumNames.h"
#include "Platform/Record.h"

enum class Foot { Right, Left };
ENUM_NAMES(Foot, Right, Left)

// Where the hero's penalties went, and how they ended.
struct PenaltyHistory {
    int left = 0, centre = 0, right = 0;
    int high = 0, low = 0;
    int scored = 0, saved = 0, missed = 0;
    RECORD(PenaltyHistory, left, centre, right, high, low, scored, saved, missed)
};
