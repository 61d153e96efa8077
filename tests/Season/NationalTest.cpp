// National football without a hero: who qualifies, how tiers and groups are drawn, which match
// falls on which date.
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "Context/GameCalendar.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/National.h"
#include "Season/CupService.h"
#include "Season/FinishedSeason.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalPlaces.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"

namespace {

using NationsService::Ids;

// Countries without leagues, "uefa01" the strongest of its confederation.
std::vector<CountryDef> Countries(Confederation confederation, const char* name, int count) {
    std::vector<CountryDef> countries;
    for (int i = 1; i <= count; ++i) {
        CountryDef country;
        country.id = country.displayName =
            name + std::string(i < 10 ? "0" : "") + std::to_string(i);
        country.confederation = confederation;
        country.nationalStrength = 90.0f - static_cast<float>(i);
        countries.push_back(std::move(country));
    }
    return countries;
}

struct Continents : FinishedSeason {
    explicit Continents(const std::vector<std::pair<Confederation, int>>& sizes)
        : FinishedSeason({}) {
        static constexpr const char* kNames[] = {"uefa", "conm", "conc", "caf", "afc", "ofc"};
        for (const auto& [confederation, count] : sizes)
            for (CountryDef& country :
                 Countries(confederation, kNames[static_cast<int>(confederation)], count))
                definition.countries.push_back(std::move(country));
    }
    // The groups end as strength has it.
    void PlayAsExpected(LeagueState& group) {
        for (Fixture& fixture : group.fixtures) {
            const bool home = Ctx().Strength(fixture.homeId) > Ctx().Strength(fixture.awayId);
            LeagueService::ApplyResult(group, fixture, home, !home);
        }
    }
    void PlayTo(int season, int slot) {
        const int day = GameCalendar::ToDay(NationalCampaigns::SlotDate(season, slot));
        NationalCampaigns::CatchUp(Ctx(), season, day, config, random);
        NationsLeagueService::CatchUp(Ctx(), day, config, random);
    }
};

const NationsService::TournamentDef& Tournament(const char* id) {
    return *NationsService::FindDef(id);
}

}  // namespace

TEST(National, TheWorldChampionshipTakesItsPlacesFromEveryContinent) {
    using enum Confederation;
    Continents world({{Uefa, 20}, {Conmebol, 10}, {Concacaf, 10}, {Caf, 12}, {Afc, 10}, {Ofc, 5}});
    NationalCampaigns::Ensure(world.Ctx(), 4, world.random);
    for (LeagueState& group : world.world.nationQualifying)
        world.PlayAsExpected(group);
    const auto& def = Tournament("nt_world");
    const Ids qualified = NationalPlaces::ResolveQualified(
        NationalCampaigns::TablesOf(world.world, def, 4, 4), world.Ctx(), def, world.random);
    std::map<std::string, int> places;
    for (const std::string& country : qualified)
        ++places[country.substr(0, 3)];
    EXPECT_EQ(qualified.size(), 48u);
    EXPECT_EQ(std::set(qualified.begin(), qualified.end()).size(), 48u);
    EXPECT_EQ(places["uef"], 16) << "Europe has nobody in the play-off";
    EXPECT_GE(places["con"], 12);
    EXPECT_GE(places["caf"], 9);
    EXPECT_GE(places["ofc"], 1);

    const auto finals = NationsService::CreateFinals(def, qualified, world.Ctx(), 4, world.random);
    ASSERT_TRUE(finals);
    EXPECT_EQ(finals->groups.size(), 12u);
    EXPECT_EQ(CupService::GroupMatchdays(&*finals), 3);
    EXPECT_FALSE(NationsService::CreateFinals(def, Ids(qualified.begin(), qualified.begin() + 7),
                                              world.Ctx(), 4, world.random));
}

TEST(National, AmericaInvitesItsNeighbours) {
    Continents world({{Confederation::Conmebol, 10}, {Confederation::Concacaf, 9}});
    const Ids teams = NationsService::CopaParticipants(world.Ctx(), Tournament("nt_copa"));
    EXPECT_EQ(teams.size(), 16u);
    EXPECT_EQ(std::count(teams.begin(), teams.end(), "conc06"), 1);
    EXPECT_EQ(std::count(teams.begin(), teams.end(), "conc07"), 0);
}

TEST(National, CampaignsAreDrawnOnceAndAYearAhead) {
    Continents world({{Confederation::Uefa, 54}, {Confederation::Ofc, 3}});
    NationalCampaigns::Ensure(world.Ctx(), 1, world.random);
    NationalCampaigns::Ensure(world.Ctx(), 1, world.random);
    auto& groups = world.world.nationQualifying;
    ASSERT_EQ(groups.size(), 11u) << "three countries make no group";
    EXPECT_EQ(groups[0].leagueId, "nt_euro_q_f2_0_g0");
    EXPECT_EQ(groups[0].clubIds.size(), 5u);
    EXPECT_EQ(groups[10].clubIds.size(), 4u);

    // Two matchdays in March of the season before, the others from June to November.
    world.PlayTo(1, 5);
    EXPECT_EQ(groups[0].round, 0);
    world.PlayTo(1, 7);
    EXPECT_EQ(groups[0].round, 2);
    world.PlayTo(2, 9);
    EXPECT_EQ(groups[0].round, 4);
    world.PlayTo(2, 5);
    EXPECT_EQ(groups[0].round, 10);
    EXPECT_TRUE(NationalCampaigns::Finished({&groups[0], &groups[10]}));
}

// Saves from before there were campaigns hold groups without a finals season.
TEST(National, OldQualifyingGroupsBelongToTheirSeason) {
    Continents world({{Confederation::Uefa, 10}});
    LeagueState& old = world.world.nationQualifying.push_back(
        LeagueService::CreateSeason("nt_euro_q_0_g1", {"uefa01", "uefa02", "uefa03"}, 2));
    EXPECT_TRUE(NationalCampaigns::IsLegacy(old));
    EXPECT_EQ(NationalCampaigns::FinalsSeasonOf(old, 6), 6);
    NationalCampaigns::Ensure(world.Ctx(), 6, world.random);
    EXPECT_EQ(world.world.nationQualifying.size(), 1u) << "it stands for this season's campaign";
    world.PlayTo(6, 1);
    EXPECT_EQ(old.round, 2);
    LeagueState broken;
    broken.leagueId = "nt_euro_q_fx_0_g1";
    EXPECT_EQ(NationalCampaigns::FinalsSeasonOf(broken, 6), -1);
}

TEST(National, NationsLeaguesSendTheBestUpAndTheWorstDown) {
    Continents world({{Confederation::Uefa, 55}, {Confederation::Concacaf, 8}});
    NationsLeagueService::Ensure(world.Ctx(), 2);
    EXPECT_TRUE(world.world.nationsLeagueGroups.empty()) << "a season of qualifying";
    NationsLeagueService::Ensure(world.Ctx(), 3);
    auto& groups = world.world.nationsLeagueGroups;
    ASSERT_EQ(groups.size(), 4u * 3 + 2 + 2);
    EXPECT_EQ(groups[0].leagueId, "nl_uefa_3_A_1");
    EXPECT_EQ(groups[0].clubIds, (Ids{"uefa01", "uefa05", "uefa09", "uefa13"}));
    for (LeagueState& group : groups)
        world.PlayAsExpected(group);
    world.PlayTo(3, 3);
    const auto tierOf = [&](const std::string& country) {
        for (const NationsLeagueSeat& seat : world.world.nationsLeagueSeats)
            if (seat.countryId == country) return seat.tier;
        return -1;
    };
    EXPECT_EQ(tierOf("uefa01"), 0);
    EXPECT_EQ(tierOf("uefa16"), 1);
    EXPECT_EQ(tierOf("uefa17"), 0);
    EXPECT_EQ(tierOf("uefa49"), 2);
    EXPECT_EQ(tierOf("uefa50"), 2);
    EXPECT_EQ(tierOf("uefa51"), 3);

    // Best against fourth, then a final on neutral ground.
    CupState* cup = NationsLeagueService::CupOf(world.world, Confederation::Uefa, 3);
    ASSERT_TRUE(cup);
    EXPECT_EQ(cup->clubIds.size(), 4u);
    NationalState national;
    const auto semi = NationalSchedule::At(national, world.world, "uefa01", 3, 4);
    ASSERT_TRUE(semi);
    EXPECT_EQ(semi->kind, NationalSchedule::Kind::NationsLeague);
    EXPECT_FALSE(semi->played || semi->neutral);
    EXPECT_EQ(NationalSchedule::NationsLeagueLabel(*semi), "Лига наций · полуфинал");
    world.PlayTo(3, 5);
    EXPECT_TRUE(cup->finished);
    const auto final = NationalSchedule::At(national, world.world, cup->winnerId, 3, 5);
    ASSERT_TRUE(final);
    EXPECT_TRUE(final->neutral && final->played && !final->home);

    for (const char* id : {"nl_uefa_3_E_1", "nl_uefa_3_B", "nl_uefa_x_B_1", "nt_euro_q_f3_0_g1"})
        EXPECT_FALSE(NationsLeagueService::ParseGroup(id)) << id;
}

TEST(National, ANationsLeagueBringsOthersThanTheLastOne) {
    Continents world({{Confederation::Uefa, 16}});
    std::set<std::string> met;
    for (const int edition : {1, 3, 5, 7}) {
        NationsLeagueService::Ensure(world.Ctx(), edition);
        met.insert(
            NationsLeagueService::GroupOfCountry(world.world, "uefa01", edition)->clubIds[1]);
    }
    EXPECT_EQ(met.size(), 4u);
}

// Three groups at the top give no knockout of winners alone.
TEST(National, ANationsLeagueOfAnySizeEnds) {
    for (int countries = 4; countries <= 17; ++countries) {
        Continents world({{Confederation::Uefa, countries}});
        NationsLeagueService::Ensure(world.Ctx(), 1);
        world.PlayTo(1, 7);
        const CupState* cup = NationsLeagueService::CupOf(world.world, Confederation::Uefa, 1);
        ASSERT_TRUE(cup) << countries;
        EXPECT_TRUE(cup->finished) << countries;
    }
}

TEST(National, AContinentHasNoPlayoffForWhoJustMissedItsTournament) {
    Continents world({{Confederation::Caf, 20}});
    NationalCampaigns::Ensure(world.Ctx(), 3, world.random);
    for (LeagueState& group : world.world.nationQualifying) {
        world.PlayAsExpected(group);
        group.round = NationalCampaigns::MatchdaysOf(group);
    }
    const auto& def = Tournament("nt_afcon");
    const auto tables = NationalCampaigns::TablesOf(world.world, def, 3, 3);
    const Ids there = NationalPlaces::ResolveQualified(tables, world.Ctx(), def, world.random);
    for (const CountryDef& country : world.definition.countries)
        EXPECT_NE(NationalPlaces::IsOut(tables, world.Ctx(), def, country),
                  Contains(there, country.id))
            << country.id;
}

TEST(National, WhoComesToAFriendlyPlaysNobodyElseThatDay) {
    Continents world({{Confederation::Uefa, 10}, {Confederation::Conmebol, 10}});
    NationalCampaigns::Ensure(world.Ctx(), 2, world.random);  // for Europe's championship
    NationalState national;
    const int july = GameCalendar::ToDay(NationalCampaigns::SlotDate(2, 9)) + 20;
    NationalSchedule::EnsureFriendlies(national, world.Ctx(), "conm05", 2, july, world.random);
    ASSERT_FALSE(national.friendlies.empty());
    for (const NationalFriendly& friendly : national.friendlies)
        EXPECT_FALSE(NationalSchedule::At({}, world.world, friendly.opponentId, 2, friendly.slot))
            << friendly.opponentId;
}

TEST(National, FriendliesFillTheFreeDatesAmongEquals) {
    Continents world({{Confederation::Uefa, 16}});
    NationalCampaigns::Ensure(world.Ctx(), 1, world.random);
    NationalState national;
    const int july = GameCalendar::ToDay(NationalCampaigns::SlotDate(1, 9)) + 20;
    const auto fill = [&] {
        NationalSchedule::EnsureFriendlies(national, world.Ctx(), "uefa10", 1, july, world.random);
    };
    fill();
    EXPECT_EQ(national.friendlies.size(), 6u) << "from September to November; March qualifies";
    std::set<std::string> opponents;
    for (const NationalFriendly& friendly : national.friendlies) {
        opponents.insert(friendly.opponentId);
        EXPECT_LE(std::fabs(world.Ctx().Strength(friendly.opponentId) - 80), 8);
    }
    EXPECT_EQ(opponents.size(), 6u);
    fill();
    EXPECT_EQ(national.friendlies.size(), 6u);
    const auto season = NationalSchedule::Season(national, world.world, "uefa10", 1);
    ASSERT_EQ(season.size(), 8u);
    EXPECT_TRUE(std::is_sorted(season.begin(), season.end(),
                               [](const auto& a, const auto& b) { return a.date < b.date; }));
    EXPECT_EQ(season.back().kind, NationalSchedule::Kind::Qualifier);
}

TEST(National, AWindowHasTwoMatches) {
    CareerState career;
    career.week = GameCalendar::FifaWeeks(1)[1];
    EXPECT_EQ(NationalCampaigns::CurrentSlot(career, 0), 2);
    EXPECT_EQ(NationalCampaigns::CurrentSlot(career, 1), 3);
    career.week += 1;
    EXPECT_EQ(NationalCampaigns::CurrentSlot(career, 0), -1);
    career.season = 2;
    career.offseasonWeeksLeft = NationalCampaigns::SummerWeeks(2);
    EXPECT_EQ(NationalCampaigns::CurrentSlot(career, 1), 9);
    career.offseasonWeeksLeft -= 1;
    EXPECT_EQ(NationalCampaigns::CurrentSlot(career, 0), -1);

    EXPECT_TRUE(NationsService::SecondWindowMatchDue(1, false, true));
    EXPECT_FALSE(NationsService::SecondWindowMatchDue(1, true, true));
    EXPECT_FALSE(NationsService::SecondWindowMatchDue(2, false, true));
}

TEST(National, ResultsAreKeptInOneLanguage) {
    EXPECT_EQ(NationsService::ResultKey("полуфинал"), "полуфинал");
    EXPECT_EQ(NationsService::ResultKey("нечто"), "нечто");
    EXPECT_EQ(NationsService::ResultKey(""), "");
}
