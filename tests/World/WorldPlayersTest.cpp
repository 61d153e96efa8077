// The named players of the world: who scores, who moves, who retires.
#include "World/WorldPlayersService.h"

#include <gtest/gtest.h>

#include <set>

#include "Records/Career.h"
#include "Season/FinishedSeason.h"
#include "World/PlayerPast.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/WorldTransfersService.h"
#include "World/WorldWindowService.h"

namespace {

constexpr int kStriker = 30;  // the share of his place
constexpr size_t kSquad = 10;

// Three clubs of strength 84, 78 and 70 whose players are all content where they are.
struct ThreeClubs : FinishedSeason {
    NameBankDef bank = SmallBank();

    ThreeClubs() : FinishedSeason({Country()}) {
        world.livingPlayers = world.fullSquads = true;
        ScorerService::CreateSquads(Ctx(), bank, random);
        for (ScorerState& player : world.scorers) {
            player.age = 28;
            player.ovr = static_cast<int>(Ctx().Strength(player.clubId)) +
                         SquadLayout::OffsetOf(player.share);
        }
    }
    static CountryDef Country() {
        CountryDef country = SmallCountry("por", {3});
        const float strengths[] = {84, 78, 70};
        for (size_t i = 0; i < 3; ++i)
            country.divisions[0].clubs[i].strength = strengths[i];
        return country;
    }

    ScorerState& Striker(const char* club) {
        for (ScorerState* player : ScorerService::SquadOf(world, club))
            if (player->share == kStriker) return *player;
        throw std::logic_error(club);
    }
    void Make(const char* club, const char* name, int age, int ovr) {
        ScorerState& player = Striker(club);
        player.name = name;
        player.age = age;
        player.ovr = ovr;
    }
};

}  // namespace

TEST(Scorers, GoalsFallToPlayersByTheirPlaces) {
    ThreeClubs world;
    constexpr int kGoals = 50'000;
    ScorerService::CreditGoals(world.world, "por_a1", kGoals, world.random);
    int goals = 0, assists = 0;
    for (const ScorerState* player : ScorerService::SquadOf(world.world, "por_a1")) {
        goals += player->goals;
        assists += player->assists;
    }
    EXPECT_NEAR(goals, kGoals * 45 / 50, kGoals / 100);
    EXPECT_NEAR(world.Striker("por_a1").goals, kGoals * 12 / 50, kGoals / 100);
    EXPECT_GT(assists, kGoals / 2);
    EXPECT_LT(assists, kGoals * 74 / 100);
    const auto best = ScorerService::TopScorers(world.world, world.world.divisions[0], 3);
    ASSERT_EQ(best.size(), 3u);
    EXPECT_EQ(best[0], &world.Striker("por_a1"));
}

TEST(Scorers, SquadsAreFilledUpAndFreeOfTheHerosName) {
    ThreeClubs world;
    world.world.scorers.RemoveIf(
        [](const ScorerState& player) { return player.clubId == "por_a2" && player.share <= 23; });
    ScorerService::EnsureSquads(world.Ctx(), world.bank, world.random);
    world.Make("por_a2", "Ivan HERO", 28, 81);
    world.Make("por_a1", "Petr Hero", 28, 87);
    ScorerService::ClearNamesakes(world.world, "por_a2", "Hero");

    std::set<std::string> names;
    std::set<std::pair<std::string, int>> places;
    for (const ScorerState& player : world.world.scorers) {
        EXPECT_TRUE(names.insert(player.name).second) << player.name;
        EXPECT_TRUE(places.insert({player.clubId, player.share}).second);
    }
    EXPECT_EQ(places.size(), 3 * kSquad);
    EXPECT_EQ(world.Striker("por_a3").name, "Ivan HERO");  // not to the other namesake's club
}

TEST(Scorers, ANamesakeChangesPlacesWithHisLike) {
    ThreeClubs world;
    world.Make("por_a3", "Ivan Hero", 28, 73);
    ScorerService::ClearNamesakes(world.world, "por_a3", "Hero");
    EXPECT_EQ(world.Striker("por_a2").name, "Ivan Hero") << "not with the best club's";
}

TEST(Transfers, PlayersFindTheirLevel) {
    enum class Pass { Down, Up, Purchase };
    struct Case {
        const char* what;
        Pass pass;
        const char* heroLastName;  // he plays for the strongest club
        const char* strikers;      // of the three clubs afterwards
        size_t moves, leaving;
        bool crisis = false;  // of the strongest club
    };
    const Case cases[] = {
        {"a veteran changes places with a rising player", Pass::Down, "", "Young Middle Old", 2, 0},
        {"but not with the hero's namesake", Pass::Down, "Young", "Old Middle Young", 0, 1},
        {"nor where there is no money", Pass::Down, "", "Old Middle Young", 0, 0, true},
        {"a rising player goes up", Pass::Up, "", "Young Middle Old", 2, 0},
        {"but not to his namesake", Pass::Up, "Young", "Old Middle Young", 0, 0},
        {"nor where there is no money", Pass::Up, "", "Old Middle Young", 0, 0, true},
        {"who retires is replaced from below", Pass::Purchase, "", "Middle Middle Young", 1, 1},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.what);
        ThreeClubs world;
        world.Make("por_a1", "Old", 33, 74);
        world.Make("por_a2", "Middle", 25, 84);
        world.Make("por_a3", "Young", 22, 87);
        CareerState career;
        career.clubId = "por_a1";
        if (of.crisis)
            world.world.clubFinances.push_back(
                {.clubId = "por_a1", .level = ClubFinanceLevel::Crisis});
        const WorldContext ctx = world.Ctx();
        WorldTransfersService::Window window(ctx, world.config, &career, of.heroLastName);
        if (of.pass == Pass::Down) {
            WorldTransfersService::Down(window, 1, true, 0, world.random);
        } else if (of.pass == Pass::Up) {
            WorldTransfersService::Up(window, 1, 0, world.random);
        } else {
            window.Leave(world.Striker("por_a1"));
            EXPECT_EQ(
                WorldTransfersService::Purchase(window, world.Striker("por_a1"), world.random),
                &world.Striker("por_a2"));
        }
        EXPECT_EQ(Joined({world.Striker("por_a1").name, world.Striker("por_a2").name,
                          world.Striker("por_a3").name}),
                  of.strikers);
        EXPECT_EQ(window.log.size(), of.moves);
        EXPECT_EQ(window.leavingOrder.size(), of.leaving);
        for (const TransferRecord& move : window.log) {
            EXPECT_TRUE(window.moved.contains(move.playerId));
            EXPECT_NE(move.fromClubId, move.toClubId);
        }
        if (!window.log.empty()) {
            const ScorerState& bought = world.Striker("por_a1");
            EXPECT_EQ(bought.trail, window.log[0].fromClubId);
            EXPECT_EQ(bought.moves, 1);
            EXPECT_EQ(bought.bestFee, window.log[0].fee / 1000);
        }
    }
}

TEST(Transfers, AStarMakesRoomForNobodyWorse) {
    ThreeClubs world;
    world.Make("por_a1", "Star", 25, 95);
    world.Make("por_a3", "Young", 22, 87);
    const WorldContext ctx = world.Ctx();
    WorldTransfersService::Window window(ctx, world.config, nullptr, "");
    WorldTransfersService::Up(window, 1, 0, world.random);
    EXPECT_EQ(world.Striker("por_a1").name, "Star");
}

TEST(Transfers, ABetterClubPaysMore) {
    const BalanceConfig config;
    ScorerState player;
    player.share = kStriker;
    player.ovr = 80;
    player.age = 24;
    const int64_t value = WorldTransfersService::Fee(player, 70, 70, config);
    EXPECT_GT(value, 1'000'000);
    EXPECT_EQ(WorldTransfersService::Fee(player, 60, 70, config), value);
    const auto most = static_cast<double>(value) * 1.3;
    for (float buyer : {79.0f, 99.0f})
        EXPECT_NEAR(static_cast<double>(WorldTransfersService::Fee(player, buyer, 70, config)),
                    most, 500);
}

TEST(WorldPlayers, AYearTakesTheOldAndKeepsTheGreat) {
    ThreeClubs world;
    world.Make("por_a1", "Great Old", 37, 87);
    world.Striker("por_a1").cGoals = 149;
    world.Striker("por_a1").goals = 1;
    world.Make("por_a2", "Forgotten Old", 37, 81);
    world.Make("por_a3", "Young", 19, 60);
    const int nextId = world.world.nextPlayerId;
    const WorldContext ctx = world.Ctx();
    WorldPlayersService::Summer({ctx, world.config, nullptr, "", world.bank}, 7, world.random);
    EXPECT_EQ(world.Striker("por_a1").name, "Great Old") << "he goes when the window opens";
    WorldWindowService::Advance(ctx, nullptr, "", 1);

    ASSERT_EQ(world.world.retiredStars.size(), 1u);
    EXPECT_EQ(world.world.retiredStars[0].player.name, "Great Old");
    EXPECT_EQ(world.world.retiredStars[0].player.clubId, "por_a1");
    EXPECT_EQ(world.world.retiredStars[0].season, 7);
    EXPECT_GE(world.world.nextPlayerId, nextId + 2);
    std::set<int> ids;
    for (const ScorerState& player : world.world.scorers) {
        EXPECT_TRUE(ids.insert(player.id).second);
        EXPECT_LT(player.age, 38);
        EXPECT_NE(player.name, "Great Old");
        EXPECT_TRUE(player.name != "Young" || player.ovr >= 63);
    }
    EXPECT_EQ(ids.size(), 3 * kSquad);
}

TEST(WorldPlayers, TheBestOfTheWorldGoesOnUntilHeIsHonoured) {
    for (const bool best : {false, true}) {
        ThreeClubs world;
        world.Make("por_a1", "Great Old", 37, 70);  // too old, and too weak for his club
        CareerState career;
        career.history.emplace_back().ballonDorTop = {
            {.playerId = best ? world.Striker("por_a1").id : 0}};
        const WorldContext ctx = world.Ctx();
        WorldPlayersService::Summer({ctx, world.config, &career, "", world.bank}, 7, world.random);
        WorldWindowService::Advance(ctx, &career, "", 1);
        EXPECT_EQ(world.Striker("por_a1").name == "Great Old", best);
    }
}

TEST(WorldPlayers, TheArchiveForgetsTheEarliestButNotTheBest) {
    WorldState world;
    for (int season = 1; season <= WorldPlayersService::ArchiveLimit; ++season) {
        RetiredStar star;
        star.season = season;
        star.player.balls = season == 1;
        WorldPlayersService::Archive(world, star);
    }
    WorldPlayersService::Archive(world, {{}, 500});
    EXPECT_EQ(world.retiredStars.size(), 300u);
    EXPECT_EQ(world.retiredStars[0].season, 1);
    EXPECT_EQ(world.retiredStars[1].season, 3);

    ScorerState player;
    for (const char* club : {"a", "b", "c", "d", "e"})
        WorldPlayersService::AddTrail(player, club);
    EXPECT_EQ(player.trail, "b;c;d;e");
}
