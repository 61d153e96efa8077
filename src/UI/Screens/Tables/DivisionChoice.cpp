#include "UI/Screens/Tables/DivisionChoice.h"

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/SeasonService.h"

DivisionTiers DivisionChoice::TiersOf(const WorldContext& world, const CountryDef* country) {
    DivisionTiers tiers;
    for (int index = 0; country && index < country->Count(); ++index) {
        const WorldState& running = *world.world;
        DivisionTier tier{index, SeasonService::TierStates(running, country->Division(index))};
        if (!tier.zones.empty()) tiers.push_back(std::move(tier));
    }
    return tiers;
}

DivisionChoice DivisionChoice::Of(const WorldContext& world, const std::string& clubId,
                                  const CountryDef* country) {
    const DivisionTiers tiers = TiersOf(world, country);
    for (size_t tier = 0; tier < tiers.size(); ++tier)
        for (size_t zone = 0; zone < tiers[tier].zones.size(); ++zone)
            if (Contains(tiers[tier].zones[zone]->clubIds, clubId))
                return {country, static_cast<int>(tier), static_cast<int>(zone)};
    return {country};
}
