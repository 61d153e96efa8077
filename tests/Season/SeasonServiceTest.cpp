#include "Season/SeasonService.h"

#include <gtest/gtest.h>

#include <set>

#include "Season/FinishedSeason.h"
#include "Season/PlayoffService.h"

using namespace SeasonService;

namespace {

RollOverResult Turn(FinishedSeason& season, RollOverInput input = {}) {
    input.strengthShift = 4;
    input.strengthLimit = 12;
    return RollOver(season.Ctx(), input, season.config, season.random);
}

std::set<std::string> ClubsOf(const FinishedSeason& season, size_t division) {
    const auto& clubs = season.world.divisions[division].clubIds;
    return {clubs.begin(), clubs.end()};
}

}  // namespace

TEST(SeasonTurn, TheLastChangePlacesWithTheFirst) {
    FinishedSeason season({SmallCountry("por", {6, 6})});
    const float before = season.Ctx().Strength("por_b1");
    EXPECT_EQ(Turn(season, {.heroClubId = "por_b2"}).move, ClubMove::Promoted);
    EXPECT_EQ(ClubsOf(season, 0),
              (std::set<std::string>{"por_a1", "por_a2", "por_a3", "por_a4", "por_b1", "por_b2"}));
    EXPECT_FLOAT_EQ(season.Ctx().Strength("por_b1"), before + 4);
    EXPECT_FLOAT_EQ(season.Ctx().FormDelta("por_a6"), -4);
    for (const LeagueState& division : season.world.divisions) {
        EXPECT_EQ(division.round, 0);
        EXPECT_EQ(division.fixtures.size(), 30u);
        for (size_t i = 1; i < division.clubIds.size(); ++i)
            EXPECT_GE(season.Ctx().Strength(division.clubIds[i - 1]),
                      season.Ctx().Strength(division.clubIds[i]));
    }
}

TEST(SeasonTurn, AClubOfASmallMiddleTierMovesOnlyOnce) {
    CountryDef country = SmallCountry("por", {6, 4, 6});
    country.swapSlots = 3;
    FinishedSeason season({country});
    Turn(season);
    std::set<std::string> clubs;
    for (const LeagueState& division : season.world.divisions)
        clubs.insert(division.clubIds.begin(), division.clubIds.end());
    EXPECT_EQ(clubs.size(), 16u);
    EXPECT_EQ(ClubsOf(season, 0).size(), 6u);
    EXPECT_EQ(ClubsOf(season, 1).size(), 4u);
}

TEST(SeasonTurn, TheHerosOwnPlayoffCountsAtItsBoundary) {
    CountryDef country = SmallCountry("ned", {10, 10});
    country.playoffFormat = PlayoffFormat::CrossDivision;
    for (const bool won : {true, false}) {
        FinishedSeason season({country});
        PlayoffService::Outcome outcome;
        outcome.decider.homeId = "ned_a8";
        outcome.decider.awayId = "ned_b3";
        if (won) {
            outcome.promotedId = "ned_b3";
            outcome.relegatedId = "ned_a8";
        }
        const RollOverResult turned =
            Turn(season, {.heroClubId = "ned_b3", .heroPlayoff = &outcome});
        EXPECT_EQ(turned.move, won ? ClubMove::Promoted : ClubMove::Stayed);
        EXPECT_EQ(ClubsOf(season, 0).contains("ned_a8"), !won);
        EXPECT_EQ(turned.playoffs.size(), 1u);
        outcome.decider.homeId = outcome.decider.awayId;  // the opponent is forgotten
        EXPECT_EQ(PlayoffLine(season.Ctx(), season.Country(), outcome), "");
        outcome.promotedId = "ned_b4";  // somebody else won it, not against him
        EXPECT_EQ(PlayoffLine(season.Ctx(), season.Country(), outcome), "");
    }
}

TEST(SeasonTurn, ZonesAreDealtEvenly) {
    CountryDef country = SmallCountry("usa", {8});
    country.divisions[0].zoneCount = 3;
    const FinishedSeason season({country});
    ASSERT_EQ(season.world.divisions.size(), 3u);
    const char* const zones[] = {"usa_a1 usa_a6 usa_a7", "usa_a2 usa_a5 usa_a8", "usa_a3 usa_a4"};
    for (size_t zone = 0; zone < 3; ++zone)
        EXPECT_EQ(Joined(season.world.divisions[zone].clubIds), zones[zone]);
    EXPECT_EQ(season.world.divisions[1].leagueId, "league_usa_top_z2");
    EXPECT_EQ(BaseLeagueId("league_usa_top_z2"), "league_usa_top");
    EXPECT_EQ(BaseLeagueId("league_usa_zone"), "league_usa_zone");
}

TEST(SeasonTurn, LeaguesTellTheirTier) {
    EXPECT_EQ(Tier("league_eng_top"), 1);
    EXPECT_EQ(Tier("league_eng_d3_z2"), 3);
    EXPECT_EQ(Tier(""), 0);
    EXPECT_EQ(LowerLeagueId("league_eng_top"), "league_eng_d2");
}

TEST(SeasonTurn, ASavedWorldMustFitTheDefinition) {
    const WorldDef now{{SmallCountry("por", {6, 6})}, {}, {}};
    const auto fits = [&](std::vector<CountryDef> then) {
        const WorldDef definition{std::move(then), {}, {}};
        const WorldState world = CreateWorld(definition);
        return WorldMatchesDef(&world, &now);
    };
    EXPECT_TRUE(fits({SmallCountry("por", {6, 6})}));
    EXPECT_TRUE(fits({SmallCountry("por", {6, 5})}));  // a club has come since
    EXPECT_FALSE(fits({SmallCountry("por", {6, 7})}));
    EXPECT_FALSE(fits({SmallCountry("por", {6})}));
    EXPECT_FALSE(fits({SmallCountry("por", {6, 6}), SmallCountry("esp", {6})}));
}
