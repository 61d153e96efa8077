#include "Flow/WorldSeason.h"

#include <gtest/gtest.h>

#include "Flow/SmallWorld.h"
#include "Flow/WholeWorld.h"
#include "Platform/Json.h"

namespace {

struct World : PlayedWorld {
    explicit World(int seed) : PlayedWorld(Definition(), Config(), Bank(), seed) {}

    static const WorldDef& Definition() {
        static const WorldDef definition = SmallWorld();
        return definition;
    }
    static const BalanceConfig& Config() {
        static const BalanceConfig config;
        return config;
    }
    static const NameBankDef& Bank() {
        static const NameBankDef bank = SmallBank();
        return bank;
    }
};

}  // namespace

TEST(WorldSeason, EverySeasonIsPlayedOutAndTurnsWithoutLoss) {
    World world(7);
    for (int year = 0; year < 4; ++year) {
        SCOPED_TRACE(world.season);
        world.PlaySeason();
        ExpectWholeSeason(world);
        world.Turn();
        ExpectWholeWorld(world);
    }
}

TEST(WorldSeason, TheSameSeedGivesTheSameSeason) {
    World one(3), other(3), another(4);
    for (World* world : {&one, &other, &another}) {
        world->PlaySeason();
        world->Turn();
    }
    EXPECT_EQ(WriteJson(one.state), WriteJson(other.state));
    EXPECT_NE(WriteJson(one.state), WriteJson(another.state));
}
