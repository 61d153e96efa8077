// What a position means on the pitch.
#pragma once

#include <string_view>

#include "Platform/Toolkit/Geometry.h"

enum class PitchRole {
    Striker,
    Winger,
    AttackingMid,
    CentralMid,
    DefensiveMid,
    Fullback,
    CentreBack
};

PitchRole RoleOf(std::string_view positionId);
// 1 on the lower half of the pitch, -1 on the upper one; `seed` decides for who has no side.
float FlankOf(std::string_view positionId, int seed);
// Where he stands while nobody presses, in metres of play.
Point HomeOf(std::string_view positionId, int seed);
