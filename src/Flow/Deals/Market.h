// The hero as clubs weigh him up today.
#pragma once

#include <cstdint>

#include "Deals/HeroMarket.h"

struct Career;

namespace GameFlow {

HeroMarket MarketOf(Career& career);
int64_t CurrentValue(const Career& career);
float HeroMarketScore(const Career& career);  // what he is good for, without his place here

}  // namespace GameFlow
