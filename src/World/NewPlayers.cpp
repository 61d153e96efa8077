#include "World/NewPlayers.h"

#include <algorithm>
#include <array>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/World.h"
#include "World/SquadLayout.h"

namespace WorldPlayersService {

constexpr int MinOvr = 35, MaxOvr = 95;
constexpr int FirstAge = 18;
constexpr std::array AgeWeights = {1, 2, 3, 4, 5, 6, 7, 7, 8, 8, 8, 8, 7, 6, 5, 3, 2};

int ClampOvr(int ovr) {
    return std::clamp(ovr, MinOvr, MaxOvr);
}

std::string PickNationality(const CountryDef* clubCountry, const WorldDef& world, Random& random) {
    if (!clubCountry) return {};
    const int foreignPercent = clubCountry->prestige > 3 ? 30 : clubCountry->prestige == 3 ? 15 : 5;
    if (random.Next(100) >= foreignPercent) return clubCountry->id;
    const auto weight = [&](const CountryDef& country) {
        const bool foreign = country.HasLeagues() && country.id != clubCountry->id;
        return foreign ? std::max(1, country.prestige) : 0;
    };
    const CountryDef* drawn = random.ByWeight(world.countries, weight);
    return drawn ? drawn->id : clubCountry->id;
}

int StartAge(int slot, Random& random, const SquadLayout& layout) {
    auto weights = AgeWeights;
    if (layout.IsAttack(slot))  // forwards are more often in their prime
        for (int age = 23; age <= 30; ++age) {
            int& weight = weights[static_cast<size_t>(age - FirstAge)];
            weight = weight * 3 / 2;
        }
    const auto* drawn = random.ByWeight(weights, [](int weight) { return weight; });
    return FirstAge + static_cast<int>(drawn - weights.data());
}

static int AgeOffset(int age) {
    if (age < 21) return -10;
    if (age <= 23) return -3;
    if (age <= 26) return -1;
    if (age <= 30) return 0;
    return age <= 32 ? -1 : -3;
}

static int StartOvr(float clubStrength, int slot, int age, Random& random,
                    const SquadLayout& layout) {
    return ClampOvr(RoundToInt(clubStrength) + layout.Offset(slot) + AgeOffset(age) +
                    random.Next(-3, 4));
}

void Endow(ScorerState& player, const WorldContext& ctx, int slot, int age, Random& random) {
    player.id = ctx.world->nextPlayerId++;
    player.age = age;
    player.ovr =
        StartOvr(ctx.Strength(player.clubId), slot, age, random, SquadLayout::Of(ctx.world));
}

bool HasUncountedPast(int age, int season) {
    return age - (season - 1) >= FirstAge;
}

}  // namespace WorldPlayersService
