// The kinds of picture that a decision can be: what the player sees while he chooses.
#pragma once

#include "Platform/EnumNames.h"

enum class PitchArchetype {
    BoxFinish,
    OneOnOne,
    HeaderBox,
    LongShot,
    PenaltyKick,
    WingCutback,
    ThroughPass,
    TargetHoldUp,
    MidfieldSwitch,
    PressEscape,
    HighPress,
    MidfieldDuel,
    WingDefend,
    BoxDefend,
    GoalLineBlock,
    BoxClearance,
    CornerKick,
    FreeKickDirect,
    CornerDefend,
    FreeKickDefend,
    FreeKickWide,
    FreeKickWideDefend,
    CounterAttack,
    CornerHoldUp,
    EmptyNet,
    LongBall,      // still in the air, two rivals beside him
    FreeKickDeep,  // in midfield: all others have gone forward
    Byline,        // on the wing, where the pitch ends
    WingPress,     // their full-back has it at the touchline
};
ENUM_NAMES(PitchArchetype, BoxFinish, OneOnOne, HeaderBox, LongShot, PenaltyKick, WingCutback,
           ThroughPass, TargetHoldUp, MidfieldSwitch, PressEscape, HighPress, MidfieldDuel,
           WingDefend, BoxDefend, GoalLineBlock, BoxClearance, CornerKick, FreeKickDirect,
           CornerDefend, FreeKickDefend, FreeKickWide, FreeKickWideDefend, CounterAttack,
           CornerHoldUp, EmptyNet, LongBall, FreeKickDeep, Byline, WingPress)
