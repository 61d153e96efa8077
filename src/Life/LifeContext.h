// The hero's life as its bigger matters work on it: who he is, where he stands, and what there is
// to be had.
#pragma once

#include "Life/Things.h"

struct BalanceConfig;
struct CareerState;
struct LifeTales;
struct OriginDef;

struct LifeContext {
    PlayerState& player;
    CareerState& career;
    const LifestyleService::Pool& pool;
    const OriginDef* origin;
    const BalanceConfig& config;
    const LifeTales& tales;
};
