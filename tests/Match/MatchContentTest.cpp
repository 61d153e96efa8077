// The game's own moments and scenes, played: every decision is a real one and reads well.
#include <gtest/gtest.h>

#include <set>

#include "Data/Content.h"
#include "Match/MatchFixture.h"
#include "Match/PerkPreviewService.h"
#include "Platform/Resources.h"
#include "Records/Hero.h"

TEST(MatchContent, GivesEveryPositionSomethingToDecide) {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    ASSERT_GT(content->positions.size(), 5u);
    for (const PositionDef& position : content->positions) {
        int decisions = 0, readTwice = 0;
        for (int seed = 0; seed < 150; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.config = &content->balance;
            setup.position = &position;
            setup.momentPool = content->moments;
            setup.situationPool = content->scenes;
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

// Nobody pays for a skill whose card says that it does nothing.
TEST(MatchContent, EveryPerkHelpsSomebody) {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    PlayerState player;
    player.attributes.fill(65);
    for (const PerkDef& perk : content->perks) {
        bool helps = false;
        for (const PositionDef& position : content->positions) {
            if (!perk.FitsPosition(position.id)) continue;
            const PerkPreviewService::Reference hero{
                player.attributes, &position, content->moments, 65, 1, content->balance};
            const auto card =
                PerkPreviewService::DescribeCurrent(player, hero, perk, content->perks);
            helps |= !card.capped && card.number != PerkPreviewService::Points(0);
        }
        EXPECT_TRUE(helps) << perk.id;
    }
}
