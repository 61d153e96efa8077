// The formulas of a match: chances, feet, penalties, momentum.
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "Data/MatchCommentary.h"
#include "Flow/ShippedContent.h"
#include "Match/FootRules.h"
#include "Match/MatchChronicle.h"
#include "Match/MatchFixture.h"
#include "Match/MatchMomentum.h"
#include "Match/Moments.h"
#include "Match/Penalties.h"
#include "Match/PenaltyService.h"
#include "Records/Statistics.h"

static const BalanceConfig kConfig;

TEST(GreatDay, AfterAPlayoffHeReadsWhatCameOfIt) {
    const GreatDay up{GreatDay::Kind::Promotion, {}, {}}, down{GreatDay::Kind::Survival, {}, {}};
    EXPECT_EQ(up.End(true), "Вы идёте дальше.");
    EXPECT_EQ(up.End(false), "Дальше без вас.");
    const GreatDay last{GreatDay::Kind::Promotion, {}, {}, true};
    EXPECT_EQ(last.End(true), "Клуб поднимается дивизионом выше.");
    EXPECT_EQ(last.End(false), "Без повышения.");
    EXPECT_EQ(down.End(true), "Клуб остаётся в дивизионе.");
    EXPECT_EQ(down.End(false), "Клуб вылетает дивизионом ниже.");
    EXPECT_EQ(down.End(std::nullopt), "") << "a league match";
}

TEST(MatchFormula, CountsAttributesOpponentMoraleAndEnergy) {
    MomentTypeDef pass;
    pass.attributeWeights = {{AttributeType::Passing, 0.5f}};
    std::array<int, AttributeCount> attributes{};
    attributes.fill(70);
    const auto chance = [&](float energy, float morale) {
        return MatchFormula::SuccessChance(pass, nullptr, attributes, energy, morale, 70, kConfig);
    };
    EXPECT_NEAR(chance(1, 0.78f), 0.7317f, 0.0002f);
    EXPECT_NEAR(chance(0.4f, 0.78f), 0.5854f, 0.0002f);
    EXPECT_LT(chance(1, 0.39f), chance(1, 0.78f));
    attributes.fill(99);
    EXPECT_EQ(chance(1, 1), kConfig.maxSuccessChance);
    pass.baseChance = -2;
    EXPECT_EQ(chance(1, 1), kConfig.minSuccessChance);
}

TEST(MatchFormula, OnlyAttributesOfThePositionCount) {
    MomentTypeDef shot;
    shot.attributeWeights = {{AttributeType::Finishing, 0.3f}, {AttributeType::Jumping, 0.1f}};
    const auto weights = MatchFormula::WeightsFor(shot, &TestContent().Position("st"));
    ASSERT_EQ(weights.size(), 1u);
    EXPECT_NEAR(weights[0].weight, 0.4f, 1e-5f);
    shot.attributeWeights = {{AttributeType::Jumping, 1}};
    EXPECT_TRUE(std::isnan(
        MatchFormula::EpisodeQuality(shot, &TestContent().Position("st"), std::vector(20, 60))));
}

TEST(MatchFormula, PerksLiftAChanceTowardsTheCeiling) {
    const MomentTypeDef pass;
    MomentModifiers mods;
    mods.chanceShare = 0.1f;
    EXPECT_NEAR(MatchFormula::ApplyClass(0.45f, kConfig, mods, pass), 0.49f, 1e-5f);
    mods.chanceShare = 1;
    mods.actionShare = 1;
    EXPECT_NEAR(MatchFormula::ApplyClass(0.45f, kConfig, mods, pass), 0.65f, 1e-5f);
    mods.ceilingBonus = 1;
    EXPECT_EQ(MatchFormula::Ceiling(kConfig, mods, pass), kConfig.perkCeilingCap);
}

TEST(MatchFormula, TheScoreAsksForRiskOrCalm) {
    const MomentTypeDef& hold = TestContent().Moment("kill_time");
    const MomentTypeDef& shot = TestContent().Moment("long_shot");
    const auto chasing = MatchFormula::StanceAt(80, -1, kConfig);
    EXPECT_EQ(chasing, MatchFormula::Stance::Chasing);
    EXPECT_EQ(MatchFormula::StanceAt(74, -1, kConfig), MatchFormula::Stance::None);
    EXPECT_LT(MatchFormula::ContextRating(hold, chasing, kConfig), 0);
    EXPECT_EQ(MatchFormula::ContextRating(shot, chasing, kConfig), 0);
    EXPECT_EQ(MatchFormula::ContextNote(&shot, chasing), "Сейчас нужен риск");
    EXPECT_EQ(MatchFormula::ContextNote(&hold, MatchFormula::Stance::Protecting), "Держит счёт");
    EXPECT_EQ(MatchFormula::ContextNote(nullptr, chasing), "");
}

TEST(MatchEpisodes, StayWithinTheLimitsOfTheTimePlayed) {
    Random random(1);
    double sum = 0;
    for (int i = 0; i < 4000; ++i) {
        const int whole = MatchEpisodes::Roll(5.4f, 1, kConfig, random);
        EXPECT_GE(whole, kConfig.matchEpisodesMin);
        EXPECT_LE(whole, kConfig.matchEpisodesMax);
        sum += whole;
        const int half = MatchEpisodes::Roll(9, MatchEpisodes::Share(45), kConfig, random);
        EXPECT_GE(half, 1);
        EXPECT_LE(half, 5);
    }
    EXPECT_NEAR(sum / 4000, 5.4, 0.1);
}

TEST(FootRules, BothFeetTogetherGiveTheChance) {
    const float share = kConfig.weakFootBaseShare;
    const float strong = FootRules::Adjust(0.5f, 0.85f, false, 2, kConfig);
    const float weak = FootRules::Adjust(0.5f, 0.85f, true, 2, kConfig);
    EXPECT_NEAR(strong * (1 - share) + weak * share, 0.5f, 1e-4f);
    EXPECT_LT(FootRules::Adjust(0.5f, 0.85f, true, 1, kConfig), weak);
    EXPECT_EQ(FootRules::Adjust(0.5f, 0.85f, true, 5, kConfig), strong);
    EXPECT_EQ(FootRules::Note(Foot::Right, 2), "левой · слабая ★★☆☆☆");
}

TEST(FootRules, AnInvertedWingerCrossesWithHisWeakFoot) {
    const auto share = [](FootUse use, const char* position, Foot foot) {
        return FootRules::WeakShare(use, position, foot, kConfig);
    };
    EXPECT_NEAR(share(FootUse::Delivery, "rw", Foot::Left), 0.35f, 1e-5f);
    EXPECT_NEAR(share(FootUse::Delivery, "rw", Foot::Right), 0.15f, 1e-5f);
    EXPECT_NEAR(share(FootUse::InsideShot, "lb", Foot::Right), 0.15f, 1e-5f);
    EXPECT_NEAR(share(FootUse::InsideShot, "rw", Foot::Right), 0.25f, 1e-5f);
    EXPECT_NEAR(share(FootUse::Delivery, "st", Foot::Left), 0.25f, 1e-5f);
}

TEST(PenaltyService, MeetsTheTargetOfTheTaker) {
    PenaltyInput input;
    EXPECT_NEAR(PenaltyService::Target(input), 0.6f, 1e-5f);
    EXPECT_NEAR(PenaltyService::Calibrate(input).miss, 0.224f, 0.001f);
    const auto converts = [&](PenCorner corner) {
        return PenaltyService::ExpectedConversion(corner, PenStyle::Low, input, {});
    };
    EXPECT_NEAR(converts(PenCorner::Left), 0.612f, 0.001f);
    EXPECT_NEAR(converts(PenCorner::Right), 0.572f, 0.001f);

    input.skill = input.composure = 80;
    EXPECT_NEAR(PenaltyService::Calibrate(input).miss, 0.02f, 1e-5f);
    EXPECT_NEAR(PenaltyService::Calibrate(input).save, 0.81f, 0.001f);

    Random random(4);
    int goals = 0, kicks = 0;
    for (int i = 0; i < 3000; ++i)
        for (const PenCorner corner : PenaltyService::Corners)
            for (const PenStyle style : PenaltyService::Styles) {
                const PenCorner dive = PenaltyService::KeeperDive({}, random);
                const PenOutcome end = PenaltyService::Resolve(corner, style, dive, input, random);
                EXPECT_FALSE(end == PenOutcome::Post && corner == PenCorner::Centre);
                goals += end == PenOutcome::Goal;
                ++kicks;
            }
    EXPECT_NEAR(static_cast<double>(goals) / kicks, 0.8, 0.01);
}

TEST(PenaltyService, WhatHeHasTrainedCountsInHisLateOneToo) {
    MomentTypeDef kick = TestContent().Moment("shot_box");
    MatchSetup setup = MakeSetup(1);
    const auto chance = [&](int trained) {
        setup.penaltySkill = trained;
        return MatchPlay::MakeOption(MatchEngine(setup), kick, 88).chance;
    };
    const float untrained = chance(0);
    const int told = PenaltyService::InitialSkill(setup.AttributeValues());
    EXPECT_EQ(chance(99), untrained) << "it is no penalty";
    kick.id = PenaltyTaker::LateKick;
    EXPECT_EQ(chance(told - 10), untrained) << "his attributes tell more";
    EXPECT_GT(chance(told + 1), untrained);
    EXPECT_GT(chance(99), chance(told + 20));
}

TEST(PenaltyService, WhoHasBoughtTheSkillForItScoresMoreFromTheSpot) {
    const auto chance = [](float skill) {
        MatchSetup setup = MakeSetup(1);
        setup.penaltyPerkBonus = skill;
        MatchEngine match(setup);
        match.heroPenaltyQueued = true;
        MatchPlay::StartQueuedPenalty(match, 10);
        return match.CurrentMoment->options.front().chance;
    };
    EXPECT_GT(chance(PenaltyPerk::Bonus), chance(0));
}

TEST(PenaltyService, TheKeeperReadsHabits) {
    PenaltyHistory habits;
    habits.left = 5;
    habits.centre = 1;
    const auto dives = PenaltyService::DiveProbabilities(habits);
    EXPECT_NEAR(dives[0], 0.528f, 0.001f);
    EXPECT_NEAR(dives[1], 0.2375f, 0.0001f);
}

TEST(SetPieceTaker, CentreBacksAndStrikersLeaveItToOthers) {
    MatchSetup setup = MakeSetup(1, "cm");
    setup.attributes->fill(90);
    EXPECT_TRUE(SetPieceTaker::HeroTakes(setup));
    setup.attributes->fill(30);
    EXPECT_FALSE(SetPieceTaker::HeroTakes(setup));
    setup.setPiecePerk = true;
    EXPECT_TRUE(SetPieceTaker::HeroTakes(setup));
    setup.position = &TestContent().Position("cb");
    EXPECT_FALSE(SetPieceTaker::HeroTakes(setup));
}

TEST(MatchMomentum, FadesAndStaysWithinItsBounds) {
    MatchMomentum momentum(90, 6);
    momentum.Add(10, 0.55f);
    EXPECT_EQ(momentum.At(10), 0);  // not sampled yet
    momentum.FillTo(22);
    EXPECT_EQ(momentum.At(9), 0);
    EXPECT_NEAR(momentum.At(16), 0.2f, 0.01f);
    EXPECT_NEAR(momentum.At(22), 0.074f, 0.001f);
    momentum.Add(22, 2);
    momentum.FillTo(22);
    EXPECT_EQ(momentum.At(22), 1);
    momentum.FillTo(200);
    EXPECT_EQ(momentum.PlayedTo(), 90);
    momentum.Extend(120);
    EXPECT_EQ(momentum.At(22), 1);
}

TEST(MatchChronicle, SubstitutionsComeInTheSecondHalf) {
    Random random(2);
    const auto substitutions = [&](int minute) {
        int count = 0;
        std::vector<std::string> told;
        for (int i = 0; i < 4000; ++i)
            count += MatchChronicle::Line(ShippedContent().commentary,
                                          {minute, 0, 0.5f, MatchMark::Derby}, random, told)
                         .text.find("амена") != std::string::npos;
        return count;
    };
    EXPECT_EQ(substitutions(45), 0);
    EXPECT_GT(substitutions(46), 50);
}

TEST(MatchChronicle, NoDogRunsOntoThePitchEveryMonth) {
    Random random(4);
    std::set<int> minutes;  // in which it may come
    for (int minute = 1; minute <= 90; ++minute) {
        std::vector<std::string> told;
        for (int i = 0; i < 300; ++i)
            if (MatchChronicle::Line(ShippedContent().commentary,
                                     {minute, 0, 0.5f, MatchMark::None}, random, told)
                    .text.find("собака") != std::string::npos)
                minutes.insert(minute);
    }
    EXPECT_EQ(minutes.size(), 3u);
}

TEST(MatchChronicle, SaysOnlyWhatIsTrue) {
    Random random(3);
    MatchChronicle::Context now{80, 1, 0.9f, MatchMark::None};
    const auto says = [&](std::string_view line) {
        std::vector<std::string> told;
        for (int i = 0; i < 3000; ++i)
            if (MatchChronicle::Line(ShippedContent().commentary, now, random, told).text == line)
                return true;
        return false;
    };
    constexpr std::string_view kWasting = "Вратарь соперника тянет время на выносе.";
    constexpr std::string_view kNoGoals = "Соперники бьются в центре, счёт пока не меняется.";
    constexpr std::string_view kAllTheBall = "Ваша команда владеет мячом почти безраздельно.";
    EXPECT_FALSE(says(kWasting));
    now.scoreDiff = 0;
    EXPECT_TRUE(says(kWasting));
    EXPECT_TRUE(says(kAllTheBall));
    now.ownPressure01 = 0.5f;
    EXPECT_FALSE(says(kAllTheBall)) << "possession says otherwise";
    EXPECT_TRUE(says(kNoGoals));
    now.sinceGoal = 3;
    EXPECT_FALSE(says(kNoGoals));
    constexpr std::string_view kTheirFreeKick =
        "Соперник разыгрывает штрафной, ваша стенка держит.";
    now.ownPressure01 = 0.1f;
    EXPECT_TRUE(says(kTheirFreeKick));
    now.sinceChance = 0;
    EXPECT_FALSE(says(kTheirFreeKick)) << "it has just gone over the bar";
}

// Or the pitch can't play them.
TEST(MatchChronicle, KnowsWhoseCornersAndCrossesItTells) {
    const MatchCommentary& all = ShippedContent().commentary;
    for (const MatchCommentary::Lines* lines :
         {&all.neutral, &all.ownPressure, &all.opponentPressure, &all.charged, &all.stoppage,
          &all.lateLeading, &all.lateTrailing, &all.lateLevel})
        for (const CommentaryLine& line : *lines)
            EXPECT_TRUE(line.ball == FeedBall::Anything ||
                        MatchChronicle::HalfOf(all, line).value_or(0) != 0)
                << line.text;
}

TEST(MatchChronicle, OfForgottenLinesItIsNotAlwaysTheFirstThatReturns) {
    constexpr const char* kLines[] = {"one", "two", "three"};
    std::set<std::string> read;
    for (int match = 0; match < 30; ++match) {
        std::vector<std::string> told = {"The end of match " + std::to_string(match)};
        read.insert(MatchChronicle::LeastRead(kLines, told));
    }
    EXPECT_EQ(read.size(), std::size(kLines));
}

TEST(MatchChronicle, NeverRepeatsItselfInAMatch) {
    for (int seed = 0; seed < 500; ++seed) {
        MatchEngine match(MakeSetup(seed));
        Finish(match);
        std::set<std::string> told;
        for (const MatchEvent& event : match.Events)
            EXPECT_TRUE(event.type != MatchEventType::Flavor || told.insert(event.text).second)
                << seed << " " << event.text;
    }
}

// Six chances a side at 0.16 and 0.85 of that, and a penalty now and then.
TEST(BackgroundPlay, EqualTeamsScoreWhatTheBalanceSays) {
    constexpr int kMatches = 20000;
    double own = 0, other = 0;
    for (int seed = 0; seed < kMatches; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.momentPool = {};
        setup.situationPool = {};
        MatchEngine match(setup, MatchVoice::Silent);
        Finish(match);
        own += match.TeamScore;
        other += match.OpponentScore;
    }
    const double goals = 6 * 0.16 * 0.85, penalties = 6 * (1 - 0.16 * 0.85) * 0.02 * 0.76;
    EXPECT_NEAR(own / kMatches, goals + penalties, 0.03);
    EXPECT_NEAR(other / kMatches, 6 * 0.16, 0.03);
}

TEST(MatchAxisTally, CountsDefendingByKind) {
    MatchAxisTally tally;
    MomentTypeDef won;
    won.category = MomentCategory::Defense;
    for (const CountsAs counts : {CountsAs::Tackle, CountsAs::Block, CountsAs::Interception}) {
        won.counts = counts;
        tally.Count(won, true);
        tally.Count(won, false);
    }
    tally.Count(TestContent().Moment("cross"), true);
    EXPECT_EQ(tally.defenseWon, 3);
    EXPECT_EQ(tally.playmakingWon, 1);
    EXPECT_EQ(tally.tackles, 1);
    EXPECT_EQ(tally.blocks, 1);
    EXPECT_EQ(tally.interceptions, 1);
}

TEST(MatchMinutes, CountWhatWasPlayed) {
    EXPECT_EQ(MatchMinutes::Of(0, 0, 120), 120);
    EXPECT_EQ(MatchMinutes::Of(70, 0), 20);
    EXPECT_EQ(MatchMinutes::Of(0, 95), 90);
    EXPECT_EQ(MatchMinutes::Of(80, 60), 0);
}
