// What the rules of the hero's private life are given: the hero, his career, and everything that he
// can buy or live through.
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
