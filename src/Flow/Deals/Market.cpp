#include "Flow/Deals/Market.h"

#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/SquadService.h"
#include "World/PlayerValueService.h"

namespace GameFlow {

HeroMarket MarketOf(Career& career) {
    return {career.World(),         career.hero,          career.state,
            PlayerPosition(career), PlayerOrigin(career), career.content.balance};
}

int64_t CurrentValue(const Career& career) {
    return PlayerValueService::Value(career.hero, PlayerPosition(career), career.content.balance,
                                     PlayerOrigin(career));
}

float HeroMarketScore(const Career& career) {
    return SquadService::MarketScore(career.hero, PlayerPosition(career), career.content.balance);
}

}  // namespace GameFlow
