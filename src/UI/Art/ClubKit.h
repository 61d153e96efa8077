// What a club's players wear: two colours that can be told apart, and how they are spread.
#pragma once

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Geometry.h"

struct ClubKit {
    Rgba shirt, trim;
    CrestPattern pattern = CrestPattern::Solid;

    static ClubKit Of(const ClubIdentity& look);
};
