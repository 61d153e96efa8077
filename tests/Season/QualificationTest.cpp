#include "Season/QualificationService.h"

#include <gtest/gtest.h>

#include <map>

#include "Season/FinishedSeason.h"
#include "Season/SuperCupService.h"

using namespace QualificationService;

namespace {

// Who has the places, the best first: "a1!" skips the qualifying, "|" begins the next cup.
std::string Places(const FinishedSeason& season) {
    std::string told, cup;
    for (const EuroSlot& slot : season.world.euroSlots) {
        if (!cup.empty()) told += cup == slot.cupId ? " " : " | ";
        cup = slot.cupId;
        told += slot.clubId.substr(slot.clubId.find('_') + 1) + (slot.direct ? "!" : "");
    }
    return told;
}

CountryDef Association(const std::string& id, Confederation confederation, int rank) {
    CountryDef country = SmallCountry(id, {14, 8});
    country.confederation = confederation;
    country.accessRank = rank;
    return country;
}

}  // namespace

TEST(Qualification, PlacesFollowTheRankAndTheResults) {
    using enum Confederation;
    struct Case {
        Confederation confederation;
        int rank;
        const char *cupWinner, *leagueCupWinner, *places;
    };
    const Case cases[] = {
        {Uefa, 1, "", "", "a1! a2! a3! a4! | a5! a6! | a7!"},
        {Uefa, 1, "b3", "a9", "a1! a2! a3! a4! | b3! a5! | a9!"},
        {Uefa, 1, "a3", "a1", "a1! a2! a3! a4! | a5! a6! | a7!"},  // both are through already
        {Uefa, 11, "a5", "", "a1 a2 | a5! a3 | a4!"},
        {Uefa, 14, "", "b1", "a1 a2 | a3 | b1 a4"},
        {Uefa, 40, "", "", "a1 | a2 | a3"},
        {Conmebol, 3, "b1", "", "a1! a2! a3 b1 | a4! a5 a6 a7"},
        {Concacaf, 5, "b1", "", "b1"},
        {Concacaf, 2, "", "", "a1! a2! a3! a4!"},
        {Caf, 4, "a9", "", "a1! a2 | a9 a3"},
        {Afc, 7, "", "a8", "a1! | a2! a3! | a8 a4"},
        {Ofc, 5, "", "", "a1! a2!"},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.places);
        FinishedSeason season({Association("xyz", of.confederation, of.rank)});
        if (*of.cupWinner) season.Win("cup_xyz", std::string("xyz_") + of.cupWinner);
        if (*of.leagueCupWinner) season.Win("lcup_xyz", std::string("xyz_") + of.leagueCupWinner);
        CaptureSlots(season.Ctx(), false);
        EXPECT_EQ(Places(season), of.places);
    }
}

TEST(Qualification, HoldersOfBothGreatCupsDefendTheFirst) {
    FinishedSeason season(
        {Association("one", Confederation::Uefa, 30), Association("two", Confederation::Uefa, 31)});
    season.Win("cup_champions", "one_a1");  // is in it anyway
    season.Win("cup_league", "two_a2");     // would play in the second cup again
    CaptureSlots(season.Ctx(), false);
    EXPECT_EQ(Joined(EntrantsOf(season.world, "cup_champions")), "one_a1 two_a1 two_a2");
    EXPECT_EQ(Joined(DirectEntrantsOf(season.world, "cup_champions")), "one_a1 two_a2");
    EXPECT_EQ(Joined(ChampionEntrantsOf(season.world, "cup_champions")), "one_a1 two_a1");
    EXPECT_EQ(Joined(EntrantsOf(season.world, "cup_league")), "one_a2");

    season.definition.countries[1].bannedFromContinental = true;
    CaptureSlots(season.Ctx(), false);
    EXPECT_EQ(Joined(EntrantsOf(season.world, "cup_champions")), "one_a1");
}

TEST(Qualification, ReasonsAreToldInThePlayersLanguage) {
    FinishedSeason season({Association("arg", Confederation::Conmebol, 2)});
    season.world.divisions[0].stageChampionIds = {"arg_a4", "arg_a4"};
    season.Win("cup_arg", "arg_b1");
    CaptureSlots(season.Ctx(), false);
    std::map<std::string, std::string> reasons;
    for (const EuroSlot& slot : season.world.euroSlots)
        reasons[slot.clubId] = ReasonText(slot);
    EXPECT_EQ(reasons["arg_a4"], "титул в турнире года");
    EXPECT_EQ(reasons["arg_a1"], "2-е место");
    EXPECT_EQ(reasons["arg_b1"], "победа в кубке страны");
    EuroSlot old;
    old.reason = "3-е место";
    EXPECT_EQ(ReasonText(old), "3-е место");
}

TEST(SuperCup, ChampionsMeetCupWinners) {
    struct Case {
        SuperCupService::Format format;
        const char *cupWinner, *finalist, *clubs;
    };
    const SuperCupService::Format two, four{.four = true}, none{.exists = false};
    const Case cases[] = {
        {two, "a5", "a2", "a1 a5"},
        {two, "a1", "a2", "a1 a2"},  // the double: against the second of the league
        {two, "", "", "a1 a2"},
        {four, "a7", "a9", "a1 a9 a7 a2"},
        {four, "a1", "a9", "a1 a9 a3 a2"},
        {four, "a2", "a1", "a1 a4 a2 a3"},
        {none, "a7", "a9", ""},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.clubs);
        CountryDef country = SmallCountry("por", {12});
        country.superCup = of.format;
        FinishedSeason season({country});
        const std::string prefix = "por_";
        if (*of.cupWinner) {
            season.Win("cup_" + season.Country().id, prefix + of.cupWinner);
            CupTie final;
            final.homeId = prefix + of.finalist;
            final.awayId = prefix + of.cupWinner;
            final.awayGoals = 1;
            final.played = true;
            season.world.cups.back().history.push_back(final);
        }
        SuperCupService::Capture(season.Ctx());
        std::string clubs;
        for (const SuperCupDraw& draw : season.world.superCupDraws)
            for (const std::string& club : draw.clubIds)
                clubs += (clubs.empty() ? "" : " ") + club.substr(prefix.size());
        EXPECT_EQ(clubs, of.clubs);
        for (int times = 0; times < 2; ++times)
            SuperCupService::CreateAll(season.Ctx(), 2);
        const CupState* cup = season.world.FindCup("scup_" + season.Country().id);
        ASSERT_EQ(cup != nullptr, *of.clubs != 0);
        EXPECT_TRUE(!cup || cup->ties.size() * 2 == cup->clubIds.size());
    }
}
