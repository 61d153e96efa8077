// How a match ends for the hero, and the cards that can end it.
#pragma once

#include "Platform/EnumNames.h"

enum class CardKind { None, Yellow, SecondYellow, StraightRed };
ENUM_NAMES(CardKind, None, Yellow, SecondYellow, StraightRed)
// Full: he was on the pitch at the whistle, or never came on.
enum class MatchExit { Full, SubbedOff, AskedOff, SentOff, Injured };
ENUM_NAMES(MatchExit, Full, SubbedOff, AskedOff, SentOff, Injured)
