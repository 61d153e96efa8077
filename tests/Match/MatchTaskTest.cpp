// The coach's tasks: set by trial matches, judged as the match goes, changed at half-time.
#include <gtest/gtest.h>

#include <algorithm>

#include "Match/MatchFixture.h"
#include "Match/MatchTaskCalibrator.h"
#include "Match/MatchTaskService.h"
#include "Records/Staff.h"

using Kind = MatchTaskKind;
using State = MatchTaskState;

static MatchTaskSnapshot Won(int moments) {
    MatchTaskSnapshot now;
    now.attackWon = moments;
    now.energy = 1;
    return now;
}

static State Judged(Kind kind, float bar, const MatchTaskSnapshot& now) {
    MatchTaskSet set;
    set.tasks = {{kind, MatchTaskTier::Easy, bar}};
    set.Update(now);
    return set.tasks[0].state;
}

TEST(MatchTask, CountsAreDoneAtOnceAndOnlyOnce) {
    MatchTaskSet set;
    set.tasks = {{Kind::AttackWon, MatchTaskTier::Easy, 2}};
    EXPECT_TRUE(set.Update(Won(1)).empty());
    EXPECT_EQ(set.Update(Won(2)).size(), 1u);
    EXPECT_TRUE(set.Update(Won(3)).empty());
    EXPECT_EQ(set.DoneCount(), 1);
}

TEST(MatchTask, TheTeamPlaysOnForAManTakenOff) {
    MatchTaskSnapshot now = Won(0);
    now.exit = MatchExit::SubbedOff;
    EXPECT_EQ(Judged(Kind::NotLose, 1, now), State::Open);
    EXPECT_EQ(Judged(Kind::AttackWon, 1, now), State::Failed);
    EXPECT_EQ(Judged(Kind::Rating, 6, now), State::Failed) << "it is that of the man who goes off";
    EXPECT_EQ(Judged(Kind::NoCards, 1, now), State::Done);
    now.exit = MatchExit::AskedOff;
    EXPECT_EQ(Judged(Kind::NotLose, 1, now), State::Failed);
}

TEST(MatchTask, AShootoutDecidesADraw) {
    MatchTaskSnapshot now = Won(0);
    now.finished = true;
    EXPECT_EQ(Judged(Kind::Win, 1, now), State::Failed);
    now.penaltiesWon = true;
    EXPECT_EQ(Judged(Kind::Win, 1, now), State::Done);
    now.penaltiesWon = false;
    now.penaltiesLost = true;
    EXPECT_EQ(Judged(Kind::NotLose, 1, now), State::Failed);
}

TEST(MatchTask, WhatTheScreenShowsCounts) {
    MatchTaskSnapshot now = Won(0);
    now.finished = true;
    now.rating = 5.86f;
    EXPECT_EQ(Judged(Kind::Rating, 5.9f, now), State::Done);
    EXPECT_EQ(Judged(Kind::Rating, 6, now), State::Failed);
    now.energy = 0.546f;
    EXPECT_EQ(Judged(Kind::EnergyLeft, 0.55f, now), State::Done);
    now.energy = 0.544f;
    EXPECT_EQ(Judged(Kind::EnergyLeft, 0.55f, now), State::Failed);
}

TEST(MatchTask, Reads) {
    EXPECT_EQ(MatchTaskText::Title({Kind::Goals, MatchTaskTier::Easy, 0.4f}), "Забей");
    EXPECT_EQ(MatchTaskText::Title({Kind::Goals, MatchTaskTier::Easy, 2.6f}), "Забей 3 гола");
    EXPECT_EQ(MatchTaskText::Title({Kind::AttackWon, MatchTaskTier::Easy, 2.5f}),
              "Выиграй 2 момента ударом или рывком");
    EXPECT_EQ(MatchTaskText::Short({Kind::EnergyLeft, MatchTaskTier::Easy, 0.3f, 0.55f}),
              "Энергия 55% / 30%");
}

// Each task is met in about as many matches as its tier wishes.
TEST(MatchTaskService, SetsTasksThatSuitTheMatch) {
    const MatchTaskTier tiers[] = {MatchTaskTier::Easy, MatchTaskTier::Medium, MatchTaskTier::Hard};
    int issued[3] = {}, done[3] = {};
    for (int seed = 0; seed < 400; ++seed) {
        MatchSetup setup = MakeSetup(seed, seed % 2 == 0 ? "st" : "cb");
        setup.tasks = MatchTaskService::Build(setup, std::nullopt);
        for (const MatchTask* task : setup.tasks->Active())
            for (const MatchTask* other : setup.tasks->Active())
                EXPECT_TRUE(task == other || !MatchTaskRules::Clashes(task->kind, other->kind));
        MatchEngine match(setup, MatchVoice::Silent);
        Random choices(seed);
        MatchSimulator::PlayOut(match, ChoicePolicy::Balanced, choices);
        for (const MatchTask& task : match.Result->tasks.value().tasks) {
            ++issued[static_cast<int>(task.tier)];
            done[static_cast<int>(task.tier)] += task.state == State::Done;
            EXPECT_NE(task.state, State::Open);
        }
    }
    for (const MatchTaskTier tier : tiers) {
        const int i = static_cast<int>(tier);
        const float wished = MatchTaskCalibrator::Target(tier, BalanceConfig());
        EXPECT_GT(issued[i], 200);
        EXPECT_NEAR(static_cast<float>(done[i]) / static_cast<float>(issued[i]), wished, 0.12f)
            << i;
    }
}

TEST(MatchTaskService, SetsTheSameTasksForTheSameMatch) {
    const MatchSetup setup = MakeSetup(9);
    const auto one = MatchTaskService::Build(setup, CoachBias::Worker);
    const auto other = MatchTaskService::Build(setup, CoachBias::Worker);
    ASSERT_EQ(one.tasks.size(), other.tasks.size());
    for (size_t i = 0; i < one.tasks.size(); ++i) {
        EXPECT_EQ(one.tasks[i].kind, other.tasks[i].kind);
        EXPECT_EQ(one.tasks[i].bar, other.tasks[i].bar);
    }
}

TEST(MatchTaskService, ChangesOneTaskAtHalfTime) {
    int changed = 0;
    for (int seed = 0; seed < 100; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.tasks = MatchTaskService::Build(setup, std::nullopt);
        setup.taskCoach = MatchTaskService::Coach(CoachBias::Result);
        const bool goingOut = seed % 2 == 1;
        if (goingOut) setup.firstLegOpponentGoals = 9;
        if (seed % 4 == 0) setup.firstLegOpponentGoals = 1;
        const int issued = setup.tasks->Issued();
        MatchEngine match(setup);
        while (match.Break != MatchBreak::HalfTime) {
            match.Advance();
            match.Choose(0);
        }
        EXPECT_EQ(match.tasks->Issued(), issued);
        const std::vector<MatchTask>& tasks = match.tasks->tasks;
        const auto gone = std::find_if(tasks.begin(), tasks.end(),
                                       [](const MatchTask& task) { return !task.Counts(); });
        EXPECT_EQ(gone != tasks.end(),
                  Tells(match, goingOut ? "Тренер в перерыве: Проигрываем" : "Тренер в перерыве"));
        EXPECT_TRUE(match.ScoreDiff() == 0 || !Tells(match, "перерыве: Ничья"));
        if (gone == tasks.end()) continue;
        ++changed;
        const MatchTask& instead = tasks[static_cast<size_t>(gone->replacedBy)];
        EXPECT_EQ(instead.tier, gone->tier);
        for (const MatchTask& task : tasks)
            EXPECT_EQ(task.number == instead.number, &task == &instead);
        // What he has already is not asked for again.
        EXPECT_TRUE(!MatchTaskSet::IsInstant(instead.kind) || instead.bar > instead.progress);
    }
    EXPECT_GT(changed, 20);
}

TEST(MatchTaskService, TrustFollowsTheTasks) {
    const BalanceConfig config;
    struct Case {
        int issued, done;
        MatchExit exit;
        int minutes, trust;
        bool extraTime = false;
    };
    const Case cases[] = {
        {3, 3, MatchExit::Full, 90, 3},        {3, 2, MatchExit::Full, 90, 1},
        {3, 1, MatchExit::Full, 90, 0},        {3, 0, MatchExit::Full, 90, -2},
        {3, 0, MatchExit::Full, 20, -1},       {2, 2, MatchExit::Full, 90, 2},
        {1, 0, MatchExit::Full, 90, 0},        {3, 0, MatchExit::Injured, 30, 0},
        {3, 3, MatchExit::SentOff, 80, 0},     {3, 0, MatchExit::SentOff, 20, -2},
        {0, 0, MatchExit::Full, 90, 0},        {3, 0, MatchExit::Full, 50, -1, true},
        {3, 0, MatchExit::Full, 61, -2, true},
    };
    for (const Case& one : cases) {
        MatchResult result;
        result.exit = one.exit;
        result.minutes = one.minutes;
        result.extraTime = one.extraTime;
        result.tasks.emplace();
        for (int i = 0; i < one.issued; ++i) {
            result.tasks->tasks.emplace_back();
            result.tasks->tasks.back().state = i < one.done ? State::Done : State::Failed;
        }
        EXPECT_EQ(MatchTaskService::TrustDelta(result, config), one.trust)
            << one.issued << " " << one.done << " " << one.minutes;
    }
    EXPECT_EQ(MatchTaskService::TrustLine(-2, false),
              "Задания на матч провалены: доверие тренера −2.");
    EXPECT_EQ(MatchTaskService::TrustLine(0, true), "");
}
