// The places that are seen over situations, stories and moments.
#pragma once

#include "Platform/EnumNames.h"

enum class EventArtScene {
    None,  // by the words of its id
    Team,
    Personal,
    City,
    Dilemma,
    Training,
    Press,
    Injury,
    Fans,
    Tunnel,
    Flight,
    Signing,
    Yard,  // where he played as a boy, with its puddle
    DryYard,
    Album,  // photographs of his childhood; only stories draw him on them
};
ENUM_NAMES(EventArtScene, None, Team, Personal, City, Dilemma, Training, Press, Injury, Fans,
           Tunnel, Flight, Signing, Yard, DryYard, Album)
