// The hero as clubs weigh him up: who he is, what binds him, and the world that looks on.
#pragma once

#include "Context/WorldContext.h"

struct BalanceConfig;
struct CareerState;
struct OriginDef;
struct PlayerState;
struct PositionDef;

struct HeroMarket {
    WorldContext world;
    PlayerState& player;
    CareerState& career;
    const PositionDef* position;  // none before he is created
    const OriginDef* origin;
    const BalanceConfig& config;
};
