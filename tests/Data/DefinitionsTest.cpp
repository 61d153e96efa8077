// What definitions answer: ratings, prices, crests, names, outcomes.
#include <gtest/gtest.h>

#include <set>

#include "Data/BalanceConfig.h"
#include "Data/MomentDef.h"
#include "Data/OriginDef.h"
#include "Data/PerkDef.h"
#include "Data/PositionDef.h"
#include "Data/WorldDef.h"
#include "Platform/Random.h"

using enum AttributeType;

TEST(Position, RatesAPlayerByItsWeights) {
    PositionDef striker;
    std::vector<int> attributes(AttributeCount, 40);
    EXPECT_EQ(striker.ComputeOvr(attributes), 0);
    striker.ovrWeights = {{Finishing, 3}, {Pace, 1}};
    attributes[static_cast<size_t>(Finishing)] = 70;
    attributes[static_cast<size_t>(Pace)] = 80;
    EXPECT_EQ(striker.ComputeOvr(attributes), 72);  // 72.5, halves to even
    attributes[static_cast<size_t>(Pace)] = 82;
    EXPECT_EQ(striker.ComputeOvr(attributes), 73);
    EXPECT_FLOAT_EQ(striker.OvrContribution(Pace), 0.25f);

    striker.ovrWeights = {{Pace, 1}, {Finishing, 0}, {Pace, 2}, {Heading, 1}};
    EXPECT_EQ(striker.KeyAttributes(), (std::vector<AttributeType>{Pace, Heading}));
    striker.ovrWeights = {{Pace, -1}};
    EXPECT_EQ(striker.ComputeOvr(attributes), 0);
}

TEST(Balance, PricesAttributesAndWeakFeet) {
    BalanceConfig balance;
    const struct {
        int value, cost;
    } cases[] = {{0, 24},   {40, 36},  {60, 92},   {70, 112},
                 {85, 260}, {90, 680}, {95, 1680}, {100, 2800}};
    for (const auto& c : cases)
        EXPECT_EQ(balance.UpgradeCost(c.value), c.cost) << c.value;
    balance.upgradeCostBase = 0;
    EXPECT_EQ(balance.UpgradeCost(50), 1);

    EXPECT_FLOAT_EQ(balance.WeakFootMultiplier(-3), 0.7f);
    EXPECT_FLOAT_EQ(balance.WeakFootMultiplier(4), 0.94f);
    EXPECT_NEAR(balance.WeakFootMultiplier(5), 1.0667, 1e-4);
    balance.weakFootMultipliers = {};
    EXPECT_EQ(balance.StrongFootMultiplier(), 1);
}

TEST(Origin, ChangesThePriceOfAttributes) {
    OriginDef origin;
    origin.allCostExtra = 0.1f;
    origin.costlyExtra = 0.3f;
    origin.costlyAttributes = {Pace, Heading};
    origin.cheapDiscount = 0.2f;
    origin.cheapAttributes = {Heading, Passing};
    EXPECT_FLOAT_EQ(origin.UpgradeExtra(Pace), 0.4f);
    EXPECT_FLOAT_EQ(origin.UpgradeExtra(Heading), 0.2f);
    EXPECT_FLOAT_EQ(origin.UpgradeExtra(Passing), -0.1f);
    EXPECT_FLOAT_EQ(origin.UpgradeExtra(Vision), 0.1f);
}

TEST(Moment, TellsByItsTextHowAnAttemptFailed) {
    MomentTypeDef shot, pass, emptyNet;
    shot.isGoalAttempt = emptyNet.isGoalAttempt = true;
    emptyNet.picture = PitchArchetype::EmptyNet;
    using enum MomentFailKind;
    const struct {
        const MomentTypeDef& moment;
        const char* text;
        MomentFailKind kind;
    } cases[] = {
        {shot, "", None},
        {shot, "ОФСАЙД! Гол отменён.", Offside},
        {shot, "Защитник выбил мяч с линии.", GoalLineClearance},
        {pass, "Мяч катится с линии штрафной.", None},
        {shot, "Вратарь перевёл мяч в штангу.", KeeperSave},
        {emptyNet, "Вратарь далеко, но ты попал в штангу.", Woodwork},
        {shot, "Соперник успел в подкате.", DefenderTackle},
        {shot, "Удар пришёлся в стенку.", DefenderBlock},
        {pass, "Защитник прочитал передачу.", None},
        {shot, "Мяч ушёл выше ворот.", MissWide},
        {pass, "Передачу перехватили.", Intercepted},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.moment.ClassifyFailKind(c.text), c.kind) << c.text;

    Random random(1);
    shot.failText = "Мимо.";
    EXPECT_EQ(shot.FoulOutcome(random), "Мимо.");
    PerkDef perk;
    EXPECT_FALSE(perk.AppliesTo(nullptr));
    EXPECT_TRUE(perk.AppliesTo(&shot));
}

TEST(Crests, AreMadeFromIdsAndDifferWithinADivision) {
    EXPECT_EQ(ClubIdentity::Hash("A", 0), 592);
    EXPECT_EQ(ClubIdentity::VisibleKey(ClubIdentity::Derive("")),
              ClubIdentity::VisibleKey(ClubIdentity::Derive("?")));
    EXPECT_EQ(ClubIdentity::ColorKey({1, 0.5f, 0}), 255 * 65536 + 128 * 256);
    EXPECT_EQ(ClubIdentity::Derive("abc1", 0).figure, ClubIdentity::NoFigure);

    WorldDef world;
    LeagueDef league{.id = "league_abc_top"};
    for (int i = 0; i < 200; ++i)
        league.clubs.push_back({.id = "club" + std::to_string(i)});
    ClubEntry drawn{.id = "drawn"};  // by hand, just as club0 would look
    const ClubIdentity taken = ClubIdentity::Derive("club0");
    drawn.authored = true;
    drawn.shape = taken.shape;
    drawn.pattern = taken.pattern;
    drawn.primaryColor = taken.primary;
    drawn.secondaryColor = taken.secondary;
    league.clubs.push_back(drawn);
    CountryDef country{.id = "abc"};
    country.divisions = {league};
    world.countries = {country};
    std::set<int> keys;
    for (const ClubEntry& club : league.clubs)
        keys.insert(ClubIdentity::VisibleKey(world.CrestOf(club.id)));
    EXPECT_EQ(keys.size(), league.clubs.size());
    EXPECT_EQ(ClubIdentity::VisibleKey(world.CrestOf("drawn")), ClubIdentity::VisibleKey(taken));
}

TEST(World, FindsByIdAndKnowsItselfFromItsCopies) {
    WorldDef world;
    CountryDef first{.id = "abc"}, second{.id = "def"};
    first.divisions = {{.id = "league_abc_top", .clubs = {{.id = "a1"}, {.id = "a2"}}}};
    first.reserveClubs = {{.id = "a2", .clubName = "Reserves"}, {.id = "a3"}};
    second.divisions = {{.id = "league_def_top", .clubs = {{.id = "a1", .clubName = "Later"}}}};
    world.countries = {first, second};
    EXPECT_EQ(world.GetClub("a1").clubName, "Later");
    EXPECT_EQ(world.CountryOfClub("a1")->id, "def");
    EXPECT_EQ(world.GetClub("a2").clubName, "");
    EXPECT_EQ(world.CountryOfClub("a3")->id, "abc");
    EXPECT_EQ(world.CountryOfLeague("league_def_top")->id, "def");
    EXPECT_EQ(world.FindCountry(""), nullptr);
    EXPECT_EQ(world.TryGetClub("nobody"), nullptr);
    EXPECT_EQ(world.Country(2), nullptr);

    const WorldDef copy = world;
    EXPECT_NE(copy.Serial(), world.Serial());
    EXPECT_NE(copy.TryGetClub("a1"), world.TryGetClub("a1"));
}

TEST(Names, ComeAgainOnlyWhenTheDeckIsUsedUp) {
    NameBankDef bank;
    Random random(5);
    EXPECT_EQ(bank.RandomName(random), "Player");
    EXPECT_EQ(NameDealer(&bank, random).Next(), "Игрок");
    bank.firstNames = {"Ana", "Eva", "Mia"};
    bank.lastNames = {"Cruz", "Diaz", "Gil", "Paz"};
    bank.reservedFullNames = {"ANA CRUZ"};
    NameDealer dealer(&bank, random);
    for (int round = 0; round < 20; ++round) {
        std::set<std::string> firsts;
        for (int i = 0; i < 3; ++i) {
            const std::string name = dealer.Next();
            EXPECT_NE(name, "Ana Cruz");
            firsts.insert(name.substr(0, 3));
        }
        EXPECT_EQ(firsts.size(), 3u);
    }
    bank.lastNames = {"Cruz"};
    bank.firstNames = {"Ana"};
    EXPECT_EQ(bank.RandomName(random), "Ana Cruz");  // no other is left
}
