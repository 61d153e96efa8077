// Perks: owning and playing them, what they add up to, and what their cards tell.
#include <gtest/gtest.h>

#include "Flow/InEnglish.h"
#include "Match/MatchFixture.h"
#include "Match/PerkPreviewService.h"
#include "Match/PerkService.h"
#include "Records/Hero.h"

static const BalanceConfig kConfig;

static PerkDef MakePerk(const char* id, std::vector<PerkEffect> effects,
                        std::vector<std::string> momentIds = {}) {
    PerkDef perk;
    perk.id = perk.displayName = id;
    perk.xpCost = 100;
    perk.effects = std::move(effects);
    perk.momentIds = std::move(momentIds);
    return perk;
}

static PerkEffect Share(MomentCategory category, float value) {
    return {PerkEffectKind::ChanceShare, category, value};
}

static PlayerState Owner(std::vector<std::string> ids) {
    PlayerState player;
    player.attributes.fill(65);
    player.unlockedPerkIds = std::move(ids);
    return player;
}

TEST(PerkService, ANewPerkPlaysWhileThereIsAPlace) {
    PlayerState player = Owner({});
    player.xp = 1000;
    const PerkDef one = MakePerk("one", {}), two = MakePerk("two", {});
    ASSERT_TRUE(PerkService::TryUnlock(player, one, kConfig));
    PerkService::AfterUnlock(player, one, 1);
    EXPECT_EQ(player.xp, 900);
    ASSERT_TRUE(PerkService::TryUnlock(player, two, kConfig));
    PerkService::AfterUnlock(player, two, 1);
    EXPECT_EQ(player.xp, 900 - 115);
    EXPECT_TRUE(PerkService::IsActive(player, one));
    EXPECT_FALSE(PerkService::IsActive(player, two));
    EXPECT_FALSE(PerkService::Activate(player, two, 1));
    EXPECT_TRUE(PerkService::Bench(player, one));
    EXPECT_TRUE(PerkService::Activate(player, two, 1));
    EXPECT_FALSE(PerkService::TryUnlock(player, two, kConfig));
}

TEST(PerkService, TheOldestPerksGiveWayWhenPlacesAreLost) {
    PlayerState player = Owner({"a", "b", "c", "d"});
    PerkService::EnforceSlots(player, PerkService::Slots(64, kConfig));
    EXPECT_EQ(player.benchedPerkIds, std::vector<std::string>{"a"});
    EXPECT_EQ(PerkService::Slots(65, kConfig), 4);
    EXPECT_EQ(PerkService::Slots(90, kConfig), 6);
}

TEST(PerkService, EffectsAddUpToTheirCaps) {
    const std::vector<PerkDef> pool = {
        MakePerk("a", {Share(MomentCategory::Attack, 0.12f)}),
        MakePerk("b", {Share(MomentCategory::Attack, 0.12f)}),
        MakePerk("c", {{PerkEffectKind::ExtraMoment, MomentCategory::Attack, 1}}),
        MakePerk("d", {{PerkEffectKind::ExtraMoment, MomentCategory::Attack, 2}}, {"tackle"}),
        MakePerk("e", {Share(MomentCategory::Attack, 0.3f)}, {"long_shot"}),
        MakePerk("off", {{PerkEffectKind::Discipline, MomentCategory::Attack, 0.3f}}),
    };
    PlayerState player = Owner({"a", "b", "c", "d", "e", "off"});
    player.benchedPerkIds = {"off"};
    const MatchPerkEffects sum = PerkService::Collect(player, pool, kConfig);
    EXPECT_EQ(sum.ShareIn(MomentCategory::Attack), kConfig.perkShareCap);
    EXPECT_EQ(sum.extraMoments, kConfig.perkExtraMomentCap);
    EXPECT_EQ(sum.ordinaryExtraMoments, 1);
    EXPECT_EQ(sum.discipline, 0);
    EXPECT_EQ(sum.ForMoment(TestContent().Moment("long_shot")).actionShare, 0.3f);
    EXPECT_EQ(sum.ForMoment(TestContent().Moment("shot_box")).actionShare, 0);
}

static PerkPreviewService::Preview CardOf(const PerkDef& perk, const PlayerState& player,
                                          const std::vector<PerkDef>& pool) {
    const PerkPreviewService::Reference hero{
        player.attributes, &TestContent().Position("st"), TestContent().moments, 65, 1, kConfig};
    return PerkPreviewService::DescribeCurrent(player, hero, perk, pool);
}

TEST(PerkPreviewService, TellsWhatAPerkAddsToTheOthers) {
    const std::vector<PerkDef> pool = {MakePerk("a", {Share(MomentCategory::Attack, 0.1f)}),
                                       MakePerk("b", {Share(MomentCategory::Attack, 0.18f)})};
    const auto first = CardOf(pool[0], Owner({}), pool);
    EXPECT_FALSE(first.capped);
    EXPECT_EQ(first.what, "ШАНС В АТАКЕ");
    EXPECT_TRUE(first.number.starts_with("≈ +")) << first.number;
    EXPECT_EQ(first.details.back(), "И ещё +0,5 в споре за место в составе.");

    const auto covered = CardOf(pool[0], Owner({"b"}), pool);
    EXPECT_TRUE(covered.capped);
    EXPECT_EQ(covered.number, "0");
    EXPECT_TRUE(covered.when.starts_with("Предел"));
    EXPECT_TRUE(CardOf(pool[0], Owner({"a", "b"}), pool).when.starts_with("Этот эффект"));

    const PlayerState versatile = Owner(std::vector<std::string>(20, "known"));
    EXPECT_FALSE(CardOf(pool[0], versatile, pool).details.back().starts_with("И ещё +0 "));
}

TEST(PerkPreviewService, WhoIsToTakeThePenaltiesReadsWhatThatBrings) {
    PerkDef perk =
        MakePerk("penalty_taker", {Share(MomentCategory::Attack, 0.001f)}, {"long_shot"});
    perk.description = "All penalties are yours.";
    const auto card = CardOf(perk, Owner({}), {});
    EXPECT_TRUE(card.number.starts_with("≈ +")) << card.number;
    EXPECT_EQ(card.when, perk.description);
    PlayerState calm = Owner({});
    calm.attributes[static_cast<size_t>(AttributeType::Composure)] = 95;
    EXPECT_NE(CardOf(perk, calm, {}).number, card.number) << "whoever keeps calm gains less";
    EXPECT_TRUE(card.details.front().starts_with("Пенальти бьёшь ты и без")) << "he's their best";
    PlayerState wild = Owner({});
    wild.penaltySkill = 40;
    EXPECT_EQ(CardOf(perk, wild, {}).details.front(), "Без этого навыка пенальти бьёт партнёр.");
}

// Every kind of perk gets a card of its own, alone and beside others, for all moments and for some.
TEST(PerkPreviewService, EveryKindHasACard) {
    for (int kind = 0; kind <= static_cast<int>(PerkEffectKind::ExtraSuppress); ++kind) {
        for (const bool ownActions : {false, true}) {
            const std::vector<std::string> ids =
                ownActions ? std::vector<std::string>{"cross", "tackle", "long_shot"}
                           : std::vector<std::string>{};
            const PerkDef perk = MakePerk(
                "x", {{static_cast<PerkEffectKind>(kind), MomentCategory::Attack, 0.6f}}, ids);
            const auto card = CardOf(perk, Owner({}), {});
            EXPECT_FALSE(PerkPreviewService::Summary(perk).empty());
            EXPECT_FALSE(card.number.empty());
            EXPECT_FALSE(card.what.empty());
            EXPECT_FALSE(card.when.empty());
            EXPECT_GE(card.details.size(), 3u) << kind << ownActions;
        }
    }
    const PerkDef empty = MakePerk("x", {});
    EXPECT_EQ(PerkPreviewService::Summary(empty), "");
    EXPECT_EQ(CardOf(empty, Owner({}), {}).number, "");
}

TEST(PerkPreviewService, WritesPointsAsOneReadsThem) {
    const std::pair<float, const char*> cases[] = {
        {0.0004f, "почти ноль"},   {0.01f, "≈ +1 пункт"},     {0.02f, "≈ +2 пункта"},
        {0.055f, "≈ +5,5 пункта"}, {0.121f, "≈ +12 пунктов"}, {0.21f, "≈ +21 пункт"}};
    for (const auto& [gain, text] : cases)
        EXPECT_EQ(PerkPreviewService::Points(gain), text);
    const InEnglish english;
    EXPECT_EQ(PerkPreviewService::Points(0.21f), "≈ +21 points");
}

TEST(PerkPreviewService, SplitsAMatchIntoWholeMoments) {
    PositionDef position;
    position.attackShare = 0.6f;
    position.playmakingShare = 0.3f;
    position.defenseShare = 0.1f;
    BalanceConfig config;
    config.decisionMomentsPerMatch = 7;
    EXPECT_EQ(PerkPreviewService::EpisodeSplit(&position, config), (std::array{4, 2, 1}));
}
