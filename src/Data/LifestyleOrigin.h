// How the hero came by a thing he owns.
#pragma once

#include "Platform/EnumNames.h"

enum class LifestyleOrigin { Bought, Event, ClubGift, SponsorBonus, Award };
ENUM_NAMES(LifestyleOrigin, Bought, Event, ClubGift, SponsorBonus, Award)
