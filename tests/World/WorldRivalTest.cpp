// The hero's rival is a player of the world: he comes with the squad, and goes with the window.
#include "World/WorldRivalService.h"

#include <gtest/gtest.h>

#include "Match/MatchScorer.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Season/FinishedSeason.h"
#include "World/ScorerService.h"

namespace {

constexpr int kStriker = 30;  // the share of his place

struct HerosClub : FinishedSeason {
    NameBankDef bank = SmallBank();
    CareerState career;

    HerosClub() : FinishedSeason({SmallCountry("por", {16}), SmallCountry("esp", {16})}) {
        world.livingPlayers = world.fullSquads = true;
        ScorerService::CreateSquads(Ctx(), bank, random);
        career.clubId = "por_a5";
    }
    WorldRivalService::Hero Hero(const char* lastName = "Hero") {
        return {career, Ctx(), config, "st", lastName};
    }
    ScorerState& Striker(const std::string& club) {
        return *ScorerService::PlayerAt(world, club, kStriker);
    }
};

}  // namespace

TEST(WorldRival, IsWhoFillsTheHerosPlace) {
    HerosClub club;
    ScorerState& striker = club.Striker("por_a5");
    striker.name = "Ivan Hero";
    const int namesake = striker.id;
    RivalState& rival = club.career.rival;
    rival.ovr = 1;  // of the one before
    WorldRivalService::Bind(club.Hero());
    EXPECT_GT(rival.ovr, 1);
    EXPECT_NE(striker.id, namesake) << "the hero's namesake went elsewhere";
    EXPECT_EQ(rival.playerId, striker.id);
    EXPECT_EQ(rival.name, striker.name);
    EXPECT_EQ(WorldRivalService::MatchRival(club.world, club.career), striker.name);

    struct Case {
        int level;  // above what the club expects
        int rival;  // above its usual rival
    };
    const int usual = RoundToInt(club.Ctx().Strength("por_a5") - club.config.rivalStrengthOffset);
    for (const Case& of : {Case{0, 0}, Case{4, 4}, Case{13, 6}, Case{-12, -6}}) {
        striker.ovr = usual + 3 + 3 + of.level;  // the place of a striker expects 3 more
        rival.ovrAdjust = -2;
        WorldRivalService::SyncStrength(club.Hero());
        EXPECT_EQ(rival.ovr, usual + of.rival - 2);
    }
}

TEST(WorldRival, NobodyPlaysWhoIsHurtOrHasJustCome) {
    HerosClub club;
    WorldRivalService::Bind(club.Hero());
    const auto scorers = [&] {
        return WorldRivalService::TeamScorers(club.world, club.career).size();
    };
    EXPECT_EQ(scorers(), 10u);
    club.career.rival.injuryWeeksLeft = 2;
    EXPECT_EQ(scorers(), 9u);
    EXPECT_EQ(WorldRivalService::MatchRival(club.world, club.career), "");
    const int newcomer = ScorerService::PlayerAt(club.world, "por_a5", 29)->id;
    club.career.rival = {};
    club.career.rival.incomingId = newcomer;
    EXPECT_EQ(scorers(), 9u);
    WorldRivalService::Bind(club.Hero());
    EXPECT_EQ(scorers(), 10u) << "he has settled in";
}

TEST(WorldRival, LeavesForAClubWhereHeWouldPlay) {
    HerosClub one, other;
    std::vector<std::string> clubs;
    for (HerosClub* club : {&one, &other}) {
        WorldRivalService::Bind(club->Hero());
        const int id = club->career.rival.playerId;
        for (ScorerState& player : club->world.scorers)
            player.goals = 7;
        const auto move = WorldRivalService::Depart(club->Hero());
        ASSERT_TRUE(move);
        const int kept = move.otherClubId.starts_with("por") ? 7 : 0;
        for (const std::string& at : {move.otherClubId, std::string("por_a5")})
            EXPECT_EQ(club->Striker(at).goals, kept) << "a league counts its own";
        EXPECT_EQ(club->Striker(move.otherClubId).id, id);
        EXPECT_EQ(move.incoming, &club->Striker("por_a5"));
        EXPECT_NE(move.incoming->id, id);
        EXPECT_TRUE(WorldRivalService::PersonMissing(club->world, club->career));
        EXPECT_EQ(club->world.window.summerLog.size(), 2u) << "both moves are listed";
        clubs.push_back(move.otherClubId);
    }
    EXPECT_EQ(clubs[0], clubs[1]);
}

TEST(WorldRival, GivesWayToABetterOneAndToAge) {
    HerosClub club;
    WorldRivalService::Bind(club.Hero());
    const int old = club.career.rival.playerId;
    ScorerState& striker = club.Striker("por_a5");
    striker.ovr = 60;
    const auto move = WorldRivalService::Upgrade(club.Hero(), old);
    ASSERT_TRUE(move);
    EXPECT_GT(striker.ovr, 60);
    WorldRivalService::Bind(club.Hero());
    const std::string name = club.career.rival.name;
    EXPECT_EQ(WorldRivalService::AfterSummer(club.Hero()), "") << "he is still there";
    striker.id = 100'000;
    striker.name = "New Man";
    club.career.rival.benchedInRow = 30;
    EXPECT_EQ(WorldRivalService::AfterSummer(club.Hero()),
              name + " завершил карьеру. На твою позицию пришёл New Man.");
    EXPECT_EQ(club.career.rival.playerId, striker.id);
    EXPECT_EQ(club.career.rival.benchedInRow, 0) << "he would leave in June";
}
