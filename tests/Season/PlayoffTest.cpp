#include "Season/PlayoffService.h"

#include <gtest/gtest.h>

#include "Season/FinishedSeason.h"

using namespace PlayoffService;

namespace {

Table TableOf(char division, int clubs) {
    Table table;
    for (int place = 1; place <= clubs; ++place) {
        ClubStanding row;
        row.clubId = division + std::to_string(place);
        row.points = 3 * (clubs - place);
        table.push_back(row);
    }
    return table;
}

// "u16=l3" is a tie over two legs, "l4-l5" a single match, "l1~l2" one on neutral ground.
std::string Told(const std::vector<Pair>& pairs) {
    std::vector<std::string> ties;
    for (const Pair& pair : pairs)
        ties.push_back(pair.homeId + (pair.twoLegs ? "=" : pair.neutral ? "~" : "-") + pair.awayId);
    return Joined(ties);
}

constexpr auto None = PlayoffFormat::None, Four = PlayoffFormat::FourClub,
               Cross = PlayoffFormat::CrossDivision;

CountryDef Country(const char* id, int tiers, int swapSlots, PlayoffFormat format,
                   PlayoffFormat lower = None, Bracket bracket = Bracket::Classic) {
    CountryDef country;
    country.id = id;
    country.swapSlots = swapSlots;
    country.playoffFormat = format;
    country.lowerPlayoffFormat = lower;
    country.playoffBracket = bracket;
    country.divisions.resize(static_cast<size_t>(tiers));
    return country;
}

}  // namespace

TEST(Playoff, EachCountryHasItsOwnBracket) {
    const CountryDef england = Country("eng", 3, 3, Four, Four);
    const CountryDef netherlands = Country("ned", 3, 2, Cross);
    const CountryDef germany = Country("ger", 3, 2, Cross, Cross);
    const CountryDef spain = Country("esp", 2, 3, Four, None, Bracket::SpainTwoLegFinal);
    const CountryDef italy = Country("ita", 2, 3, Four, None, Bracket::ItalySix);
    const CountryDef france = Country("fra", 2, 2, Cross, None, Bracket::FranceChain);
    CountryDef changed = france;
    changed.playoffFormat = Four;
    struct Case {
        CountryDef country;
        int boundary;
        bool real;
        int direct, weeks;
        std::vector<std::string> rounds;  // when the better-placed club always wins
    };
    const Case cases[] = {
        {england, 0, true, 2, 3, {"l3=l6 l4=l5", "l3~l4"}},
        {england, 1, true, 2, 3, {"l3=l6 l4=l5", "l3~l4"}},
        {england, 1, false, 2, 3, {"l3=l6 l4=l5", "l3~l4"}},
        {Country("wal", 2, 3, Four, Four), 1, true, 3, 0, {}},
        {Country("sco", 2, 1, Four), 0, true, 1, 0, {}},
        {netherlands, 0, true, 2, 2, {"u16=l3"}},
        {netherlands, 1, true, 2, 0, {}},
        {germany, 1, true, 2, 2, {"u16=l3"}},
        {germany, 1, false, 2, 0, {}},
        {spain, 0, true, 2, 4, {"l3=l6 l4=l5", "l3=l4"}},
        {italy, 0, true, 2, 5, {"l5-l8 l6-l7", "l3=l6 l4=l5", "l3=l4"}},
        {italy, 0, false, 2, 3, {"l3=l6 l4=l5", "l3~l4"}},
        {france, 0, true, 2, 4, {"l4-l5", "l3-l4", "u16=l3"}},
        {france, 0, false, 2, 2, {"u16=l3"}},
        {changed, 0, true, 1, 3, {"l2=l5 l3=l4", "l2~l3"}},
    };
    const Table upper = TableOf('u', 18), lower = TableOf('l', 18);
    for (const Case& of : cases) {
        const CountryDef& country = of.country;
        SCOPED_TRACE(country.id + " " + std::to_string(of.boundary) +
                     (of.real ? "" : " as it was"));
        EXPECT_EQ(HappensAt(&country, of.boundary, of.real), !of.rounds.empty());
        EXPECT_EQ(AutomaticPromotions(&country, of.boundary, of.real), of.direct);
        EXPECT_EQ(PlayoffWeeks(&country, of.real, of.boundary), of.weeks);
        Ids winners;
        std::set<std::string> played;
        for (size_t round = 0; round < of.rounds.size(); ++round) {
            const auto pairs = RoundPairs(&country, of.boundary, of.real, static_cast<int>(round),
                                          winners, upper, lower);
            EXPECT_EQ(Told(pairs), of.rounds[round]);
            if (round == 0) {
                EXPECT_EQ(RoundCount(&country, of.boundary, of.real, pairs.size()),
                          static_cast<int>(of.rounds.size()));
            }
            winners.clear();
            for (const Pair& pair : pairs) {
                winners.push_back(pair.homeId);
                played.insert({pair.homeId, pair.awayId});
            }
        }
        const Ids clubs = Participants(&country, of.boundary, of.real, upper, lower);
        EXPECT_EQ(std::set(clubs.begin(), clubs.end()), played);
    }
}

TEST(Playoff, TwoDivisionsEndTogetherWhenTheirClubsMeet) {
    using enum Bracket;
    for (const Bracket top : {Classic, SpainTwoLegFinal, ItalySix, FranceChain}) {
        const CountryDef country = Country("ger", 3, 2, FormatOf(top), Cross, top);
        EXPECT_EQ(LastLeagueWeek(&country, 1, 40, 1, WorldState()),
                  LastLeagueWeek(&country, 2, 40, 1, WorldState()))
            << NameOf(top);
    }
}

TEST(Playoff, ItalysThirdGoesUpAloneWhenFarAhead) {
    const CountryDef italy = Country("ita", 2, 3, Four, None, Bracket::ItalySix);
    Table lower = TableOf('l', 20);
    for (size_t i = 0; i < 3; ++i)
        lower[i].points += 10;
    EXPECT_EQ(DirectPromotion(&italy, 0, true, lower), "");  // by 13 points
    for (size_t i = 0; i < 3; ++i)
        ++lower[i].points;
    EXPECT_EQ(DirectPromotion(&italy, 0, true, lower), "l3");
    EXPECT_TRUE(Participants(&italy, 0, true, {}, lower).empty());
}

TEST(Playoff, TheRestIsPlayedAroundWhatTheHeroHasSettled) {
    CountryDef country = SmallCountry("esp", {18, 18});
    country.playoffFormat = PlayoffFormat::FourClub;
    country.playoffBracket = Bracket::SpainTwoLegFinal;
    FinishedSeason season({country});
    const auto table = [&](size_t tier) {
        return LeagueService::SortedTable(season.Ctx(), season.world.divisions[tier]);
    };
    std::set<std::string> promoted;
    for (int i = 0; i < 200; ++i) {
        // His semi-final, the second, went to the fourth of its clubs.
        const Outcome outcome =
            ResolveRounds(country, 0, true, table(0), table(1), season.Ctx(), season.config,
                          season.random, {.fromRound = 0, .knownWinners = {"", "esp_b4"}});
        ASSERT_TRUE(outcome.Happened());
        EXPECT_EQ(outcome.relegatedId, "");
        promoted.insert(outcome.promotedId);
    }
    EXPECT_EQ(promoted, (std::set<std::string>{"esp_b2", "esp_b4", "esp_b5"}));
}
