#include "Season/StandingsService.h"

#include <gtest/gtest.h>

#include <utility>

#include "Season/FinishedSeason.h"
#include "Season/SeasonStakes.h"
#include "Season/WeekOrderService.h"

namespace {

// One letter for each place of a table.
std::string ZonesOf(FinishedSeason& season, size_t tier) {
    const LeagueState& division = season.world.divisions[tier];
    const auto zones = StandingsService::Zones(season.Ctx(), &season.Country(), {&division},
                                               static_cast<int>(tier), true);
    std::string letters;
    for (const std::string& club : division.clubIds) {
        const auto zone = zones.find(club);
        letters += ".C123PRpr"[zone == zones.end() ? 0 : static_cast<int>(zone->second)];
    }
    return letters;
}

}  // namespace

TEST(Standings, ZonesTellWhatAPlaceIsWorth) {
    struct Case {
        const char* country;
        PlayoffFormat format, lower;
        PlayoffService::Bracket bracket;
        int swapSlots;
        std::vector<const char*> zones;  // of each tier
    };
    using enum PlayoffFormat;
    using enum PlayoffService::Bracket;
    const Case cases[] = {
        {"eng", FourClub, FourClub, Classic, 3, {"C111223..RRR", "PPpppp...RRR", "PPpppp......"}},
        {"ned", CrossDivision, None, Classic, 2, {"C111223..rRR", "PPp.......RR", "PP.........."}},
        {"por", None, None, Classic, 0, {"C111223.....", "............"}},
        {"ita", FourClub, None, ItalySix, 3, {"C111223..RRR", "PPpppppp...."}},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.country);
        CountryDef country = SmallCountry(of.country, std::vector<int>(of.zones.size(), 12));
        country.playoffFormat = of.format;
        country.lowerPlayoffFormat = of.lower;
        country.playoffBracket = of.bracket;
        country.swapSlots = of.swapSlots;
        FinishedSeason season({country});
        for (size_t tier = 0; tier < of.zones.size(); ++tier)
            EXPECT_EQ(ZonesOf(season, tier), of.zones[tier]);
    }
}

TEST(Standings, WhoWinsTheCupTakesAPlaceFromTheTable) {
    CountryDef country = SmallCountry("ned", {12, 12});
    country.accessRank = 20;
    FinishedSeason season({country});
    EXPECT_EQ(ZonesOf(season, 0), "C233......RR");
    season.Win("cup_ned", "ned_a9");
    EXPECT_EQ(ZonesOf(season, 0), "C33.....2.RR");
    season.world.cups.back().winnerId = "ned_a12";
    EXPECT_EQ(ZonesOf(season, 0), "C33.......RR") << "he goes down";
    season.Win("cup_league", "ned_a5");
    EXPECT_EQ(ZonesOf(season, 0), "C33.1.....RR") << "he goes to the first cup now";
}

TEST(Standings, WhoLeadsTheSecondHalfTakesAPlaceFromTheTable) {
    CountryDef country = SmallCountry("mex", {12});
    country.accessRank = 20;
    FinishedSeason season({country});
    LeagueState& league = season.world.divisions[0];
    --league.round;
    league.stageChampionIds = {"mex_a1"};
    league.previousStage = std::exchange(league.standings, {});
    LeagueService::FindStanding(league, "mex_a9").points = 1;
    EXPECT_EQ(ZonesOf(season, 0), "133.....C...");
}

TEST(Standings, AMatchIsWorthSomethingWhileTheLineIsInReach) {
    using enum SeasonStakes::Stake;
    struct Case {
        int tier, left, gap;  // between neighbours in the table
        const char *club, *opponent;
        SeasonStakes::Stake stake;
        bool ahead, direct;
    };
    const Case cases[] = {
        {0, 6, 6, "a1", "a2", Title, true, true},    {0, 6, 7, "a1", "a2", None, false, false},
        {0, 7, 1, "a1", "a2", None, false, false},  // more than a third of the season is left
        {0, 2, 5, "a2", "a9", Title, false, false},  {0, 1, 3, "a2", "a1", None, false, false},
        {0, 6, 6, "a8", "a9", Survival, true, true}, {0, 6, 6, "a9", "a1", Survival, false, false},
        {0, 6, 6, "a5", "a1", None, false, false},   {1, 6, 6, "b2", "b3", Promotion, true, true},
        {1, 6, 6, "b9", "b3", None, false, false},  // nowhere to fall
    };
    FinishedSeason season({SmallCountry("por", {10, 10})});
    for (const Case& of : cases) {
        SCOPED_TRACE(std::string(of.club) + " " + std::to_string(of.gap));
        LeagueState& division = season.world.divisions[static_cast<size_t>(of.tier)];
        division.round = 18 - of.left;
        int points = 100;
        for (ClubStanding& row : division.standings)
            row.points = points -= of.gap;
        const auto read =
            SeasonStakes::For(season.Ctx(), {.divisions = {&division},
                                             .tier = of.tier,
                                             .lowerTierExists = of.tier == 0,
                                             .swapPlaces = 2,
                                             .clubId = std::string("por_") + of.club,
                                             .opponentId = std::string("por_") + of.opponent});
        EXPECT_EQ(read.stake, of.stake);
        EXPECT_EQ(read.ahead, of.ahead);
        EXPECT_EQ(read.direct, of.direct);
        EXPECT_EQ(read.gap, read.Exists() ? of.gap : 0);
    }
    for (const auto& [club, viaPlayoff] : {std::pair{"por_b2", false}, {"por_b4", true}}) {
        const auto read =
            SeasonStakes::For(season.Ctx(), {.divisions = {&season.world.divisions[1]},
                                             .tier = 1,
                                             .swapPlaces = 2,
                                             .promotionPlaces = viaPlayoff ? 4 : 2,
                                             .clubId = club});
        EXPECT_EQ(read.stake, Promotion);
        EXPECT_EQ(read.viaPlayoff, viaPlayoff);
    }
}

TEST(Standings, ATitleIsDecidedWhenNobodyCanCatchUp) {
    struct Case {
        int left, gap;
        const char* club;
        bool decides;  // his match
        const char* champion;
        bool secondIsAhead = false;  // by a match
    };
    for (const Case& of :
         {Case{6, 6, "a1", false, ""}, Case{2, 3, "a1", false, ""}, Case{2, 4, "a1", true, ""},
          Case{2, 4, "a2", false, ""}, Case{1, 2, "a2", true, ""},
          Case{1, 4, "a1", false, "por_a1"}, Case{0, 0, "a1", false, "por_a1"},
          Case{2, 4, "a2", false, "por_a1", true}}) {
        SCOPED_TRACE(std::to_string(of.left) + " " + std::to_string(of.gap));
        FinishedSeason season({SmallCountry("por", {10, 10})});
        LeagueState& division = season.world.divisions[0];
        division.round = 18 - of.left;
        int points = 100;
        for (ClubStanding& row : division.standings) {
            row.points = points -= of.gap;
            row.played = division.round;
        }
        division.standings[1].played += of.secondIsAhead;
        const SeasonStakes::Question race{.divisions = {&division},
                                          .lowerTierExists = true,
                                          .swapPlaces = 2,
                                          .clubId = std::string("por_") + of.club};
        EXPECT_EQ(SeasonStakes::Decides(SeasonStakes::For(season.Ctx(), race)), of.decides);
        EXPECT_EQ(SeasonStakes::Champion(season.Ctx(), race), of.champion);
    }
}

TEST(Standings, WhereAClubPlaysNextIsSettledWhenNoResultCanChangeIt) {
    using enum SeasonStakes::Fate;
    struct Case {
        int left, gap;
        const char* club;
        SeasonStakes::Fate fate;
    };
    for (const Case& of :
         {Case{2, 2, "b1", Safe}, Case{2, 7, "b2", Up}, Case{2, 7, "b3", Safe},
          Case{0, 0, "b2", Up}, Case{2, 2, "a9", Open}, Case{2, 7, "a9", Down},
          Case{2, 7, "a8", Open}, Case{0, 0, "a8", Open}, Case{2, 7, "a7", Safe}}) {
        SCOPED_TRACE(std::string(of.club) + " " + std::to_string(of.gap));
        FinishedSeason season({SmallCountry("por", {10, 10})});
        const int tier = of.club[0] == 'b';
        LeagueState& division = season.world.divisions[static_cast<size_t>(tier)];
        division.round = 18 - of.left;
        int points = 100;
        for (ClubStanding& row : division.standings) {
            row.points = points -= of.gap;
            row.played = division.round;
        }
        EXPECT_EQ(SeasonStakes::FateOf(season.Ctx(), {.divisions = {&division},
                                                      .tier = tier,
                                                      .lowerTierExists = tier == 0,
                                                      .swapPlaces = 2,
                                                      .directPlaces = 2,
                                                      .shakyPlaces = tier == 0,
                                                      .clubId = std::string("por_") + of.club}),
                  of.fate);
    }
}

TEST(WeekOrder, LateStepsFollowTheWeek) {
    using enum WeekStep;
    using Steps = std::vector<WeekStep>;
    EXPECT_EQ(WeekOrderService::Plan({.seasonOver = true, .interruptCooldown = 2}),
              (Steps{Interest, AgentTalks, SeasonEnd}));
    EXPECT_EQ(WeekOrderService::Plan(
                  {.calledUpForNational = true, .fifaWeek = true, .interruptCooldown = 2}),
              (Steps{Interest, AgentTalks, NationalPause, InterruptCooldown, TransferWindow,
                     OffersInterrupt, Sponsor, Event, ClearInterruptMark}));
    EXPECT_EQ(WeekOrderService::Plan({.calledUpForNational = true,
                                      .nationalMatchPending = true,
                                      .fifaWeek = true,
                                      .interruptCooldown = 2,
                                      .interruptMarked = true}),
              (Steps{Interest, AgentTalks, TransferWindow, OffersInterrupt, Sponsor, Event,
                     ClearInterruptMark}));
}
