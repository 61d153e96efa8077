// The game's own moments and scenes, played: every decision is a real one and reads well.
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <set>

#include "Data/BalanceConfig.h"
#include "Flow/ShippedContent.h"
#include "Match/FootRules.h"
#include "Match/MatchFixture.h"
#include "Match/MatchTaskService.h"
#include "Match/PenaltyService.h"
#include "Match/PerkPreviewService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Hero.h"
#include "Records/Staff.h"

TEST(MatchContent, GivesEveryPositionSomethingToDecide) {
    const Content& content = ShippedContent();
    ASSERT_GT(content.positions.size(), 5u);
    for (const PositionDef& position : content.positions) {
        int decisions = 0, readTwice = 0;
        for (int seed = 0; seed < 150; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.config = &content.balance;
            setup.position = &position;
            setup.momentPool = content.moments;
            setup.situationPool = content.scenes;
            setup.knockout = true;
            setup.enterMinute = seed % 4 == 0 ? 50 : 0;
            MatchEngine match(setup);
            std::set<std::string> read;
            for (; AdvanceToDecision(match); ++decisions) {
                const PendingMoment& moment = *match.CurrentMoment;
                ASSERT_GE(moment.options.size(), 2u) << position.id << " " << moment.sceneId;
                EXPECT_FALSE(moment.situation.empty());
                for (const MomentOption& option : moment.options) {
                    EXPECT_FALSE(option.Title().empty());
                    EXPECT_TRUE(option.moment == nullptr || !option.skill.empty())
                        << position.id << " " << option.moment->id;
                }
                const int last = static_cast<int>(moment.options.size()) - 1;
                const std::string text = match.Choose(seed % 2 == 0 ? 0 : last)->text;
                EXPECT_FALSE(text.empty());
                readTwice += !read.insert(text).second;
            }
        }
        EXPECT_GT(decisions, 500) << position.id;
        EXPECT_LT(readTwice, decisions / 100) << position.id;
    }
}

// Nobody expects them of him. Whoever tunes the goals of defenders sees it here.
TEST(MatchContent, ACentreBackIsSeldomAskedForGoals) {
    const Content& content = ShippedContent();
    int briefs = 0, forGoals = 0;
    for (int seed = 0; seed < 60; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.config = &content.balance;
        setup.position = content.FindPosition("cb");
        setup.momentPool = content.moments;
        setup.situationPool = content.scenes;
        setup.decisionMoments = 6;
        setup.attributes->fill(seed % 2 == 0 ? 50 : 75);
        setup.teamStrength = setup.opponentStrength = seed % 2 == 0 ? 50.0f : 75.0f;
        const auto coach = static_cast<CoachBias>(seed % 5);
        const auto tasks = MatchTaskService::Build(setup, coach);
        ++briefs;
        forGoals += std::any_of(tasks.tasks.begin(), tasks.tasks.end(), [](const MatchTask& one) {
            return one.kind == MatchTaskKind::Goals || one.kind == MatchTaskKind::GoalInvolvement;
        });
    }
    EXPECT_LE(forGoals, briefs / 3);
}

static const std::vector<std::string> kFreeShots = {"one_on_one", "rebound", "header_free",
                                                    "empty_net"};

// What a scene says when he is free and the goal is before him.
static const std::vector<std::string> kFree = Text::Split(
    "пустые|ворота пуст|штанга пуста|дальней никого|одиннадцатиметровой никого|"
    "рядом никого|вокруг никого|не взял никто|поскользнулся|забыл, где ты|впереди вратарь|"
    "тобой один вратарь|тобой только вратарь|перед собой|полпути к воротам|вратарь лежит|"
    "вратарь выбежал|вышел далеко|вышел и передумал",
    '|');

TEST(MatchContent, AFreeManIsOfferedAnEasyShot) {
    for (const SituationDef& scene : ShippedContent().scenes) {
        bool shoots = false, isEasy = false;
        for (const SituationOption& option : scene.options) {
            shoots |= option.actions.moment->isGoalAttempt;
            isEasy |= Contains(kFreeShots, option.moment);
        }
        if (!shoots || isEasy) continue;
        for (const std::string& words : kFree)
            EXPECT_EQ(Text::Lower(scene.sceneText).find(words), std::string::npos)
                << scene.id << ": " << words;
    }
}

// Else two taps before kick-off would make a striker of him, paid for each goal as a centre-back.
TEST(MatchContent, ACentreBackStaysOneWhenHisTeamAttacks) {
    const Content& content = ShippedContent();
    const auto attacks = [&](MatchTempo tempo) {
        int count = 0;
        for (int seed = 0; seed < 300; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.config = &content.balance;
            setup.position = content.FindPosition("cb");
            setup.momentPool = content.moments;
            setup.situationPool = content.scenes;
            MatchEngine match(setup);
            match.SetTempo(tempo);
            for (; AdvanceToDecision(match); match.Choose(0))
                count += match.CurrentMoment->category == MomentCategory::Attack;
        }
        return count;
    };
    EXPECT_LT(attacks(MatchTempo::Attack), 2 * attacks(MatchTempo::Balanced));
}

// On either foot, whoever he is: a beginner has 40 in everything, and his opponents are better.
TEST(MatchContent, AFreeManScoresOneTimeInFour) {
    const Content& content = ShippedContent();
    const BalanceConfig& config = content.balance;
    constexpr int kBeginner = 40, kHisOpponents = 49, kStars = 2;
    for (const PositionDef& position : content.positions)
        for (int level = kBeginner; level <= 95; level += 5) {
            std::array<int, AttributeCount> attributes;
            attributes.fill(std::max(kBeginner, level - 20));
            for (const AttributeWeight& entry : position.ovrWeights)
                if (entry.weight >= 1) attributes[static_cast<size_t>(entry.attribute)] = level;
            for (const std::string& id : kFreeShots) {
                const MomentTypeDef& shot = *content.FindMoment(id);
                float chance = MatchFormula::SuccessChance(
                    shot, &position, attributes, 1, config.moraleFullLevel,
                    static_cast<float>(std::max(level, kHisOpponents)), config);
                if (shot.footUse != FootUse::None)
                    chance = FootRules::Adjust(chance, config.maxShotChance, true, kStars, config);
                EXPECT_GE(chance, 0.25f) << id << " " << position.id << " " << level;
            }
        }
}

// Nobody pays for a skill whose card says that it does nothing.
TEST(MatchContent, EveryPerkHelpsSomebody) {
    const Content& content = ShippedContent();
    PlayerState player;
    player.attributes.fill(65);
    for (const PerkDef& perk : content.perks) {
        bool helps = false;
        for (const PositionDef& position : content.positions) {
            if (!perk.FitsPosition(position.id)) continue;
            const PerkPreviewService::Reference hero{
                player.attributes, &position, content.moments, 65, 1, content.balance};
            const auto card =
                PerkPreviewService::DescribeCurrent(player, hero, perk, content.perks);
            helps |= !card.capped && card.number != PerkPreviewService::Points(0);
        }
        EXPECT_TRUE(helps) << perk.id;
    }
}

// He has paid for it, and what fails is rated, too.
TEST(MatchContent, ABallThatHeMayWinBackIsWorthTheTry) {
    constexpr int kLevel = 50;
    const Content& content = ShippedContent();
    const BalanceConfig& config = content.balance;
    const PerkDef& skill = *FindById(content.perks, "counter_press");
    std::array<int, AttributeCount> attributes;
    attributes.fill(kLevel);
    for (const std::string& id : skill.positionIds) {
        const PositionDef* position = content.FindPosition(id);
        float best = -1;
        for (const MomentTypeDef& moment : content.moments) {
            if (!moment.FitsPosition(id) || !skill.AppliesTo(&moment)) continue;
            const float chance =
                config.perkCounterPressChanceScale *
                MatchFormula::SuccessChance(moment, position, attributes, 1, 0.7f, kLevel, config);
            best = std::max(
                best, MatchFormula::RatingValue(moment, chance, config, position, attributes));
        }
        EXPECT_GT(best, 0) << id;
    }
}

TEST(MatchContent, ForwardsOpenAShootout) {
    for (const auto& [id, kick] :
         {std::pair{"st", 0}, {"lw", 0}, {"attacking_mid", 2}, {"cb", 4}}) {
        MatchSetup setup;
        setup.position = ShippedContent().FindPosition(id);
        EXPECT_EQ(PenaltyTaker::ShootoutKickIndex(setup), kick) << id;
    }
}
