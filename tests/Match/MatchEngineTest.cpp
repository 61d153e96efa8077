// A whole match: it replays, it adds up, and it always ends.
#include "Match/MatchEngine.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <set>

#include "Data/MatchCommentary.h"
#include "Match/MatchFixture.h"
#include "Match/Moments.h"
#include "Match/PerkService.h"
#include "Platform/Lists.h"
#include "Records/Hero.h"
#include "Season/KnockoutService.h"

static void ExpectSameResult(const MatchResult& one, const MatchResult& other) {
    EXPECT_EQ(one.teamScore, other.teamScore);
    EXPECT_EQ(one.opponentScore, other.opponentScore);
    EXPECT_EQ(one.rating, other.rating);
    EXPECT_EQ(one.xp, other.xp);
    EXPECT_EQ(one.energyAfter, other.energyAfter);
    EXPECT_EQ(one.decisions, other.decisions);
    EXPECT_EQ(one.decisionsWon, other.decisionsWon);
    EXPECT_EQ(one.exit, other.exit);
    EXPECT_EQ(one.leftMinute, other.leftMinute);
    EXPECT_EQ(one.injuryName, other.injuryName);
    EXPECT_EQ(one.penaltiesFor, other.penaltiesFor);
    EXPECT_EQ(one.playerPenalty, other.playerPenalty);
    ASSERT_EQ(one.goalMarks.size(), other.goalMarks.size());
    for (size_t i = 0; i < one.goalMarks.size(); ++i) {
        EXPECT_EQ(one.goalMarks[i].minute, other.goalMarks[i].minute);
        EXPECT_EQ(one.goalMarks[i].scorer, other.goalMarks[i].scorer);
    }
}

TEST(MatchEngine, ReplaysFromSeedAndChoices) {
    for (int seed = 0; seed < 50; ++seed) {
        MatchEngine one(MakeSetup(seed)), other(MakeSetup(seed));
        Finish(one);
        Finish(other);
        ExpectSameResult(*one.Result, *other.Result);
        ASSERT_EQ(one.Events.size(), other.Events.size());
        for (size_t i = 0; i < one.Events.size(); ++i)
            ASSERT_EQ(one.Events[i].text, other.Events[i].text);
    }
}

TEST(MatchEngine, SilentMatchEndsLikeALoudOne) {
    for (int seed = 0; seed < 600; ++seed) {
        MatchSetup setup = MakeSetup(seed, seed % 3 == 0 ? "st" : seed % 3 == 1 ? "cm" : "cb");
        setup.knockout = seed % 2 == 0;
        setup.enterMinute = seed % 5 == 0 ? 55 : 0;
        MatchEngine loud(setup), silent(setup, MatchVoice::Silent);
        Finish(loud);
        Finish(silent);
        ExpectSameResult(*loud.Result, *silent.Result);
        EXPECT_TRUE(silent.Events.empty());
    }
}

TEST(MatchEngine, OnlyTheFirstGoalOfALeadTakesIt) {
    for (int seed = 0; seed < 300; ++seed) {
        MatchEngine match(MakeSetup(seed));
        Finish(match);
        int behind = 0;
        for (const MatchEvent& event : match.Events) {
            behind += (event.type == MatchEventType::OpponentGoal) -
                      (event.type == MatchEventType::TeamGoal);
            if (event.text.ends_with("впереди.")) ASSERT_EQ(behind, 1) << event.text;
        }
    }
}

// Every goal is told, marked and credited once, and the score never runs ahead of the feed.
TEST(MatchEngine, ScoreAndFeedAgree) {
    for (int seed = 0; seed < 3000; ++seed) {
        MatchSetup setup = MakeSetup(seed, seed % 2 == 0 ? "st" : "cb");
        setup.knockout = seed % 4 == 0;
        setup.captain = seed % 3 == 0;  // he takes the penalties
        MatchEngine match(setup);
        Finish(match, seed);
        const MatchResult& result = *match.Result;
        ASSERT_EQ(CountEvents(match, MatchEventType::TeamGoal), result.teamScore);
        ASSERT_EQ(CountEvents(match, MatchEventType::OpponentGoal), result.opponentScore);
        ASSERT_EQ(static_cast<int>(result.teamGoals.size()) + result.playerGoals, result.teamScore);
        ASSERT_EQ(static_cast<int>(result.opponentGoals.size()), result.opponentScore);
        ASSERT_EQ(static_cast<int>(result.goalMarks.size()),
                  result.teamScore + result.opponentScore);
        ASSERT_GE(result.decisionsWon, result.playerGoals) << "a goal is a moment won";
        ASSERT_GE(result.decisions, result.decisionsWon);
        for (size_t i = 1; i < result.goalMarks.size(); ++i) {
            const int before = result.goalMarks[i - 1].minute, now = result.goalMarks[i].minute;
            ASSERT_TRUE(before < now || now == match.EndMinute()) << seed;
        }
        ASSERT_GE(result.rating, 1);
        ASSERT_LE(result.rating, 10);
    }
}

TEST(MatchEngine, WhoLeavesThePenaltyToAnotherReadsWhy) {
    for (const bool captain : {false, true}) {
        int told = 0;
        for (int seed = 0; seed < 100; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.captain = captain;
            setup.penaltySkill = 1;
            MatchEngine match(setup);
            Finish(match);
            told += Tells(match, "Пробьёт партнёр: с точки он сильнее тебя.");
        }
        EXPECT_EQ(told > 0, !captain);
    }
}

TEST(MatchEngine, AnOldTeamMateIsRecognizedOnceHeHasScored) {
    int recognized = 0;
    for (int seed = 0; seed < 40; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.formerTeammates = {{"Серов", "Заря"}, {"Лосев", "Заря"}};
        MatchEngine match(setup);
        Finish(match);
        for (size_t i = 0; i < match.Events.size(); ++i) {
            if (!match.Events[i].text.starts_with("Это был")) continue;
            ++recognized;
            ASSERT_GT(i, 0u);
            EXPECT_EQ(match.Events[i - 1].type, MatchEventType::OpponentGoal);
        }
    }
    EXPECT_GT(recognized, 0);
}

TEST(MatchEngine, OthersMissEachChanceInAnotherWay) {
    for (int seed = 0; seed < 200; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.momentPool = {};
        setup.situationPool = {};  // he has nothing to do
        MatchEngine match(setup);
        Finish(match);
        std::set<std::string> missed;
        for (const MatchEvent& event : match.Events)
            if (event.type == MatchEventType::Chance)
                EXPECT_TRUE(missed.insert(event.text).second) << event.text;
    }
}

// What the pitch shows of a line agrees with it.
TEST(MatchEngine, EventsTellWhoseChanceItWasAndHowItEnded) {
    const std::pair<const char*, MatchChance> lines[] = {
        {"Партнёр бьёт с разворота, вратарь тащит.", {.own = true, .end = ChanceEnd::Save}},
        {"Штанга! Повезло.", {.end = ChanceEnd::Post}},
        {"Защитник выбивает мяч с линии.", {.end = ChanceEnd::OffTheLine}},
        {"Дальний удар — в перекладину!",
         {.own = true, .end = ChanceEnd::Bar, .start = ChanceStart::FarOut}},
        {"Мяч мечется в штрафной соперника, добить некому.", {.own = true}},
        {"Штрафной у ваших ворот — над перекладиной.",
         {.end = ChanceEnd::Over, .start = ChanceStart::FreeKick}},
        {"Вратарь угадал угол и отбил твой пенальти.",
         {.own = true, .byHero = true, .end = ChanceEnd::Save, .start = ChanceStart::Penalty}},
        {"Вратарь на месте.", {.own = true, .byHero = true, .end = ChanceEnd::Save}},
        {"ГОЛ! Удалось.", {.own = true, .byHero = true, .end = ChanceEnd::Goal}},
    };
    std::set<std::string_view> seen;
    for (int seed = 0; seed < 400; ++seed) {
        MatchEngine match(MakeSetup(seed, "st"));
        while (AdvanceToDecision(match)) {
            const bool shots = match.CurrentMoment->penalty ||
                               match.CurrentMoment->options[0].moment->isGoalAttempt;
            shots ? match.Choose(0) : match.Timeout();
        }
        for (const MatchEvent& event : match.Events) {
            const bool own = event.type == MatchEventType::TeamGoal;
            const bool goal = own || event.type == MatchEventType::OpponentGoal;
            ASSERT_TRUE(event.chance || (!goal && event.type != MatchEventType::Chance));
            ASSERT_EQ(event.chance && event.chance->end == ChanceEnd::Goal, goal) << event.text;
            ASSERT_TRUE(!goal || event.chance->own == own);
            for (const auto& [text, chance] : lines) {
                if (event.text != text) continue;
                seen.insert(text);
                EXPECT_EQ(event.chance, chance) << text;
            }
        }
    }
    EXPECT_EQ(seen.size(), std::size(lines));
}

TEST(MatchEngine, EndsWhateverTheContent) {
    std::vector<MomentTypeDef> sceneOnly = {TestContent().Moment("corner")};
    for (int seed = 0; seed < 100; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.knockout = true;
        setup.situationPool = {};
        setup.momentPool = seed % 2 == 0 ? std::span<const MomentTypeDef>() : sceneOnly;
        setup.teamScorers.clear();
        setup.opponentScorers.clear();
        MatchEngine match(setup);
        while (match.Phase != MatchPhase::Finished) {
            match.Advance();
            if (match.Phase != MatchPhase::AwaitingChoice) continue;
            ASSERT_FALSE(match.CurrentMoment->options.empty());
            match.Timeout();
        }
        EXPECT_TRUE(match.Result.has_value());
    }
}

TEST(MatchEngine, StopsAtEveryBreakAndGoesOn) {
    MatchSetup setup = MakeSetup(3);
    setup.momentPool = {};
    setup.situationPool = {};
    MatchEngine match(setup);
    match.AdvanceTo(0);
    EXPECT_EQ(match.Phase, MatchPhase::InPlay);
    match.AdvanceTo(45);
    EXPECT_EQ(match.Phase, MatchPhase::InPlay);
    EXPECT_EQ(match.Minute, 45);
    match.AdvanceTo(46);
    EXPECT_EQ(match.Break, MatchBreak::HalfTime);
    EXPECT_EQ(match.Minute, 45);
    match.AdvanceTo(match.Minute);
    EXPECT_EQ(match.Phase, MatchPhase::InPlay);
    match.AdvanceTo(90);
    EXPECT_EQ(match.Phase, MatchPhase::Finished);
    EXPECT_FALSE(match.Result->extraTime);
}

TEST(MatchEngine, ASubstitutePlaysAfterHeComesOn) {
    for (int seed = 0; seed < 100; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.enterMinute = 60;
        setup.rivalName = "Орлов";
        MatchEngine match(setup);
        while (AdvanceToDecision(match)) {
            EXPECT_GE(match.CurrentMoment->minute, 62);
            match.Choose(0);
        }
        EXPECT_TRUE(Tells(match, "Место на поле тебе уступает Орлов"));
        int entered = 0;
        for (const MatchEvent& event : match.Events) {
            entered += event.text.starts_with("Ты выходишь на замену");
            if (entered == 0) {
                EXPECT_LE(event.minute, 60) << event.text;
            }
        }
        EXPECT_EQ(entered, 1);
        EXPECT_LE(match.Result->minutes, 30);
        // The rival plays until the hero takes his place.
        for (const GoalMark& goal : match.Result->goalMarks)
            EXPECT_FALSE(goal.scorer == "Орлов" && goal.minute > 62) << seed;
    }
}

// He is never in two places.
TEST(MatchEngine, OneMinuteHoldsOneDecision) {
    for (int seed = 0; seed < 300; ++seed) {
        MatchSetup setup = MakeSetup(seed, "cb");
        setup.decisionMoments = 9;
        setup.knockout = true;
        MatchEngine match(setup);
        std::set<int> minutes;
        for (; AdvanceToDecision(match); match.Choose(0)) {
            const PendingMoment& moment = *match.CurrentMoment;
            if (moment.penalty || moment.isChainStep) continue;
            EXPECT_TRUE(minutes.insert(moment.minute).second) << seed << " " << moment.minute;
        }
    }
}

TEST(MatchEngine, AnAnswerSettlesItsMoment) {
    std::vector<MomentTypeDef> actions = TestContent().moments;
    for (MomentTypeDef& action : actions)
        action.mayWinPenalty = true;
    int penalties = 0;
    for (int seed = 0; seed < 200; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.momentPool = actions;
        setup.situationPool = {};
        setup.captain = true;  // he takes the penalties
        MatchEngine match(setup);
        int goals = 0, assists = 0;
        while (AdvanceToDecision(match)) {
            const MomentResult result = *match.Choose(0);
            goals += result.goal;
            assists += result.assist;
            EXPECT_EQ(match.CurrentMoment.has_value(), match.Phase == MatchPhase::AwaitingChoice);
            if (!result.penaltyWon || !match.OnPitch()) continue;
            ++penalties;
            EXPECT_TRUE(match.CurrentMoment && match.CurrentMoment->penalty) << "at once";
        }
        EXPECT_EQ(goals, match.PlayerGoals);
        EXPECT_EQ(assists, match.PlayerAssists);
    }
    EXPECT_GT(penalties, 0);
}

// However hard he works and whenever he comes on, he is neither forgotten nor asked twice at once.
TEST(MatchEngine, DecisionsAreSpreadOverTheMatch) {
    std::map<MatchIntensity, int> asked;
    for (const MatchIntensity intensity :
         {MatchIntensity::Slow, MatchIntensity::Normal, MatchIntensity::Fast})
        for (int seed = 0; seed < 200; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.knockout = true;
            setup.enterMinute = seed % 4 == 0 ? 60 : 0;
            setup.decisionMoments = setup.enterMinute > 0 ? 2 : 5;
            MatchEngine match(setup);
            match.AdvanceTo(0);
            match.SetIntensity(intensity);
            int last = setup.enterMinute;
            for (; AdvanceToDecision(match); match.Choose(0)) {
                const PendingMoment& moment = *match.CurrentMoment;
                if (moment.penalty || moment.isChainStep) continue;
                ++asked[intensity];
                const int pause = moment.minute - last;
                EXPECT_TRUE(pause > 3 || last == setup.enterMinute) << seed;
                const int most = moment.minute > 90 ? 35 : 24;  // extra time may hold but one
                EXPECT_TRUE(pause <= most || intensity == MatchIntensity::Slow) << seed;
                last = moment.minute;
            }
        }
    EXPECT_LT(asked[MatchIntensity::Slow], asked[MatchIntensity::Normal] * 3 / 4);
    EXPECT_GT(asked[MatchIntensity::Fast], asked[MatchIntensity::Normal] * 5 / 4);
}

TEST(MatchEngine, TheFeedTellsWhatHeWasAsked) {
    MatchEngine match(MakeSetup(4));
    int scenes = 0;
    while (AdvanceToDecision(match)) {
        const PendingMoment asked = *match.CurrentMoment;
        const auto before = static_cast<std::ptrdiff_t>(match.Events.size());
        match.Choose(0);
        if (!asked.fromScene) continue;
        EXPECT_TRUE(std::any_of(match.Events.begin() + before, match.Events.end(),
                                [&](const auto& event) { return event.text == asked.situation; }))
            << asked.situation;
        ++scenes;
    }
    EXPECT_GT(scenes, 0);
}

// Whatever he sets on the bench, and however late he comes on.
TEST(MatchEngine, ASubstituteIsAskedAtLeastOnce) {
    const std::optional<MatchIntensity> orders[] = {std::nullopt, MatchIntensity::Slow,
                                                    MatchIntensity::Fast};
    for (const int orderedAt : {0, 45, 70})
        for (const std::optional<MatchIntensity> order : orders)
            for (int seed = 0; seed < 164; ++seed) {
                MatchSetup setup = MakeSetup(seed);
                setup.enterMinute = 46 + seed % 41;
                setup.decisionMoments = 1 + seed % 3;
                MatchEngine match(setup);
                while (match.Minute < orderedAt && match.Phase != MatchPhase::AwaitingChoice)
                    match.AdvanceTo(match.Minute + 1);
                if (order) match.SetIntensity(*order);
                ASSERT_TRUE(AdvanceToDecision(match))
                    << "comes on " << setup.enterMinute << ", ordered at " << orderedAt;
                ASSERT_TRUE(match.CurrentMoment->penalty ||
                            match.CurrentMoment->minute >= setup.enterMinute + 2);
            }
}

// A third of what he has in a match, also when he came on late.
TEST(MatchEngine, ExtraTimeBringsAThirdOfHisDecisions) {
    for (const int enterMinute : {0, 46, 65, 83, 86}) {
        SCOPED_TRACE(enterMinute);
        int matches = 0, asked = 0;
        for (int seed = 0; seed < 1500; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.knockout = true;
            setup.enterMinute = enterMinute;
            setup.decisionMoments = enterMinute > 0 ? 1 : 6;
            MatchEngine match(setup, MatchVoice::Silent);
            int extra = 0;
            for (; AdvanceToDecision(match); match.Choose(0)) {
                const PendingMoment& moment = *match.CurrentMoment;
                extra += moment.minute > 90 && !moment.penalty && !moment.isChainStep;
            }
            if (!match.InExtraTime() || match.Exit != MatchExit::Full) continue;
            ++matches;
            asked += extra;
            EXPECT_GE(extra, 1) << seed;
        }
        ASSERT_GT(matches, 50);
        EXPECT_NEAR(static_cast<double>(asked) / matches, enterMinute > 0 ? 1 : 2, 0.5);
    }
}

// However often it happens, and whatever he has read in earlier matches.
TEST(MatchEngine, ThinkingTooLongIsToldInTurns) {
    const std::string first = "Ты замешкался, и соперник прошёл мимо.",
                      second = "Пока ты выбирал, соперник выбрал сам и убежал.";
    int most = 0;
    for (int seed = 0; seed < 20; ++seed) {
        MatchSetup setup = MakeSetup(seed, "cb");
        setup.recentLines = {&first, 1};
        MatchEngine match(setup);
        std::map<std::string, int> told;
        while (AdvanceToDecision(match))
            ++told[match.Timeout()->text];
        EXPECT_TRUE(told[second] == told[first] || told[second] == told[first] + 1) << seed;
        most = std::max(most, told[first]);
    }
    EXPECT_GT(most, 1);
}

TEST(MatchEngine, ADecisiveGoalAndTheFirstOneHaveTheLastWord) {
    struct Case {
        const char* goals;  // in order: of the hero, a team-mate, the rivals
        int firstLegLost;   // by so many
        bool first;         // of his career
        const char* word;   // how it begins
    };
    static constexpr const char* kDecided = "Тренер жмёт";  // he has read none of them
    BalanceConfig quiet;
    quiet.backgroundChancesPerSide = 0;
    for (const Case& of :
         {Case{"h", 0, false, kDecided}, Case{"mrh", 0, false, kDecided},
          Case{"mhr", 0, false, kDecided}, Case{"hm", 0, false, ""}, Case{"hrm", 0, false, ""},
          Case{"hr", 0, false, ""}, Case{"h", 1, false, ""}, Case{"mh", 1, false, kDecided},
          Case{"m", 0, true, ""}, Case{"hrr", 0, true, "Твой первый гол. "},
          Case{"h", 0, true, "Твой первый гол, и он решил матч. "}}) {
        SCOPED_TRACE(of.goals);
        MatchSetup setup = MakeSetup(1);
        setup.config = &quiet;
        setup.momentPool = {};
        setup.situationPool = {};
        setup.firstGoal = of.first;
        setup.firstLegOpponentGoals = of.firstLegLost;
        MatchEngine match(setup);
        for (const char* goal = of.goals; *goal; ++goal) {
            match.goalMarks.push_back({10, *goal != 'r', *goal == 'h', {}});
            ++(*goal == 'r' ? match.OpponentScore : match.TeamScore);
            match.PlayerGoals += *goal == 'h';
        }
        Finish(match);
        EXPECT_TRUE(match.Result->lastWord.starts_with(of.word));
        EXPECT_EQ(match.Result->lastWord.empty(), *of.word == 0);
        EXPECT_TRUE(match.Events.back().text.ends_with(match.Result->lastWord));
    }
}

TEST(MatchEngine, IgnoresCallsThatDoNotFit) {
    MatchEngine match(MakeSetup(5));
    EXPECT_FALSE(match.Choose(0));
    EXPECT_FALSE(match.Timeout());
    match.AskSubstitution();  // not before the break
    EXPECT_EQ(match.Exit, MatchExit::Full);
    ASSERT_TRUE(AdvanceToDecision(match));
    const size_t told = match.Events.size();
    EXPECT_FALSE(match.Choose(-1));
    EXPECT_FALSE(match.Choose(99));
    match.Advance();
    EXPECT_EQ(match.Events.size(), told);
    EXPECT_TRUE(match.Timeout());
    EXPECT_FALSE(match.CurrentMoment);
    EXPECT_FALSE(match.Timeout());
    EXPECT_EQ(match.Decisions, 1);
}

TEST(MatchEngine, AHeroWhoAsksToComeOffIsReplaced) {
    MatchSetup setup = MakeSetup(8);
    setup.rivalName = "Зуев";
    MatchEngine match(setup);
    while (AdvanceToDecision(match) && match.Minute <= 45)
        match.Choose(0);
    ASSERT_TRUE(match.CanAskSubstitution());
    match.suppressedOpponentChances = 2;
    match.Events.clear();
    match.AskSubstitution();
    EXPECT_FALSE(match.CurrentMoment);
    EXPECT_TRUE(Tells(match, "На твоё место выходит Зуев."));
    EXPECT_FALSE(AdvanceToDecision(match));
    EXPECT_EQ(match.Result->exit, MatchExit::AskedOff);
    // What he has stopped stays stopped, but nobody thanks a man on the bench.
    EXPECT_LT(match.suppressedOpponentChances, 2);
    EXPECT_FALSE(Tells(match, "ты вовремя закрыл зону"));
}

// Level ties go on as their cup wants.
TEST(MatchEngine, KnockoutTiesAreDecided) {
    struct Case {
        bool noExtraTime, noPenalties, extraTime, penalties;
    };
    for (const Case& rules : {Case{false, false, true, true}, Case{true, false, false, true},
                              Case{false, true, true, false}, Case{true, true, false, true}}) {
        int level = 0;
        for (int seed = 0; seed < 300; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.knockout = true;
            setup.noExtraTime = rules.noExtraTime;
            setup.noPenalties = rules.noPenalties;
            setup.firstLegTeamGoals = 1;
            MatchEngine match(setup, MatchVoice::Silent);
            Finish(match);
            const MatchResult& result = *match.Result;
            if (!match.LevelOnAggregate()) {
                EXPECT_FALSE(result.penalties);
                continue;
            }
            ++level;
            EXPECT_EQ(result.extraTime, rules.extraTime);
            EXPECT_EQ(result.penalties, rules.penalties);
            EXPECT_EQ(result.penaltiesFor != result.penaltiesAgainst, result.penalties);
        }
        EXPECT_GT(level, 0);
    }
}

TEST(MatchEngine, TheCommentaryKnowsTheFirstLeg) {
    int told = 0;
    for (int seed = 0; seed < 60; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.knockout = true;
        setup.firstLegOpponentGoals = 9;
        MatchEngine match(setup);
        Finish(match);
        for (const MatchCommentary::Lines* holds :
             {&setup.commentary->lateLeading, &setup.commentary->lateLevel})
            for (const CommentaryLine& line : *holds)
                EXPECT_FALSE(Tells(match, line.text)) << line.text;
        for (const CommentaryLine& line : setup.commentary->lateTrailing)
            told += Tells(match, line.text);
    }
    EXPECT_GT(told, 0);
}

// Whoever leads today and goes out all the same has no score to hold.
TEST(MatchEngine, ALateChoiceIsJudgedByTheTie) {
    for (const bool ahead : {false, true}) {
        int judged = 0;
        for (int seed = 0; seed < 300; ++seed) {
            MatchSetup setup = MakeSetup(seed);
            setup.knockout = true;
            (ahead ? setup.firstLegTeamGoals : setup.firstLegOpponentGoals) = 9;
            MatchEngine match(setup);
            while (AdvanceToDecision(match))
                match.Choose(0);
            for (const RatingEntry& entry : match.Result->ratingLog) {
                EXPECT_NE(entry.label,
                          ahead ? "Тянул время при отставании" : "Грамотно держал счёт");
                judged +=
                    entry.label == (ahead ? "Грамотно держал счёт" : "Тянул время при отставании");
            }
        }
        EXPECT_GT(judged, 20);
    }
}

TEST(MatchEngine, ShotsThatCostMoreThanTheyBroughtAreNotCalledDangerous) {
    for (const float miss : {0.05f, -0.2f}) {
        BalanceConfig config;
        config.ratingShotMissValue = miss;
        int told = 0;
        for (int seed = 0; seed < 50; ++seed) {
            MatchSetup setup = MakeSetup(seed, "st");
            setup.config = &config;
            MatchEngine match(setup);
            Finish(match);
            for (const RatingEntry& entry : match.Result->ratingLog) {
                EXPECT_NE(entry.label, miss < 0 ? "Опасные удары" : "Удары без гола");
                told += entry.label == (miss < 0 ? "Удары без гола" : "Опасные удары");
            }
        }
        EXPECT_GT(told, 20);
    }
}

TEST(MatchEngine, NobodyIsRatedBadlyBesideTwoGoals) {
    BalanceConfig config;
    config.ratingStart = 3;
    int lifted = 0, low = 0;
    for (int seed = 0; seed < 300; ++seed) {
        MatchSetup setup = MakeSetup(seed, "st");
        setup.config = &config;
        MatchEngine match(setup);
        Finish(match);
        const MatchResult& result = *match.Result;
        const bool two = result.playerGoals + result.playerAssists >= 2;
        EXPECT_GE(result.rating, two ? 7 : 1);
        lifted += two && result.rating == 7;
        low += !two && result.rating < 6;
        float sum = config.ratingStart;
        for (const RatingEntry& entry : result.ratingLog)
            sum += entry.delta;
        EXPECT_NEAR(std::clamp(sum, 1.0f, 10.0f), result.rating, 0.051f);
    }
    EXPECT_GT(lifted, 5);
    EXPECT_GT(low, 100);
}

TEST(MatchEngine, TheHeroKicksOnceInAShootout) {
    int kicked = 0;
    for (int seed = 0; seed < 400; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.knockout = setup.noExtraTime = setup.captain = true;
        MatchEngine match(setup);
        Finish(match);
        const KnockoutService::Shootout* shootout = match.Penalties();
        if (!shootout) continue;
        int own = 0;
        for (const KnockoutService::Kick& kick : shootout->kicks)
            own += kick.byPlayer;
        const bool stayed = match.Exit == MatchExit::Full;
        EXPECT_EQ(own, stayed ? 1 : 0);
        EXPECT_EQ(match.Result->playerPenalty >= 0, stayed);
        kicked += own;
        // Kicks of the shoot-out are no goals.
        EXPECT_EQ(match.Result->teamScore, match.Result->opponentScore);
    }
    EXPECT_GT(kicked, 0);
}

TEST(MatchEngine, AShootoutAwayIsCountedAsTheBoardHasIt) {
    int seen = 0;
    for (int seed = 0; seed < 100; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.isHome = false;
        setup.knockout = setup.noExtraTime = true;
        MatchEngine match(setup);
        Finish(match);
        const MatchResult& result = *match.Result;
        if (!result.penalties) continue;
        ++seen;
        EXPECT_TRUE(Tells(match, "Серия " + std::to_string(result.penaltiesAgainst) + ":" +
                                     std::to_string(result.penaltiesFor) + "."));
    }
    EXPECT_GT(seen, 0);
}

TEST(MatchEngine, ASendingOffEndsTheHerosMatch) {
    int sentOff = 0, suspended = 0;
    for (int seed = 0; seed < 2000; ++seed) {
        MatchEngine match(MakeSetup(seed, "cb"));
        Finish(match, seed);
        const MatchResult& result = *match.Result;
        if (!result.SentOff()) continue;
        ++sentOff;
        suspended += result.sendOff == CardKind::SecondYellow;
        EXPECT_EQ(result.exit, MatchExit::SentOff);
        EXPECT_EQ(result.minutes, result.leftMinute);
        EXPECT_EQ(result.yellowCards == 2, result.sendOff == CardKind::SecondYellow);
    }
    EXPECT_GT(sentOff, 20);
    EXPECT_GT(suspended, 0);
}

// Before their own goal he has stopped no attack.
TEST(MatchEngine, OnlyWhoeverDefendsHisGoalIsTheLastMan) {
    MomentTypeDef rough = TestContent().Moment("tackle");
    rough.foulChanceOnFail = rough.straightRedShare = 1;
    SituationDef scene = TestContent().scenes.front();
    scene.category = MomentCategory::Defense;
    scene.options.assign(2, {.moment = rough.id, .actions = {&rough, {}}});
    for (const SceneArea area : {SceneArea::Middle, SceneArea::TheirBox}) {
        scene.area = area;
        int lastMan = 0;
        for (int seed = 0; seed < 200; ++seed) {
            MatchSetup setup = MakeSetup(seed, "cb");
            setup.situationPool = {&scene, 1};
            setup.momentPool = {};
            MatchEngine match(setup);
            Finish(match);
            lastMan += match.Result->redForDenial;
        }
        EXPECT_EQ(lastMan > 0, area == SceneArea::Middle) << lastMan;
    }
}

// A won step that another one follows decides nothing yet.
TEST(MatchEngine, AChainIsDecidedByItsLastStep) {
    int chains = 0;
    for (int seed = 0; seed < 1500 && chains < 50; ++seed) {
        MatchEngine match(MakeSetup(seed, "st"));
        while (AdvanceToDecision(match)) {
            const int number = match.CurrentMoment->number;
            const bool chain = match.CurrentMoment->options[0].LeadsToNext();
            const int score = match.TeamScore, decisions = match.Decisions;
            const int won = match.DecisionsWon;
            const float foot = match.CurrentMoment->footRoll;
            const std::optional<MomentResult> result = match.Choose(0);
            if (!chain || !result->success || !match.CurrentMoment) continue;
            ++chains;
            EXPECT_TRUE(match.CurrentMoment->isChainStep);
            EXPECT_EQ(match.CurrentMoment->number, number + 1);
            EXPECT_EQ(match.CurrentMoment->footRoll, foot);
            EXPECT_EQ(match.TeamScore, score);
            EXPECT_EQ(match.DecisionsWon, won) << "nothing is won before its end";
            match.Choose(0);
            EXPECT_GE(match.Decisions, decisions + 1);
        }
    }
    EXPECT_EQ(chains, 50);
}

// What ninety minutes cost and teach a hero who has nothing to decide.
TEST(MatchEngine, WorkTiresAndTeachesTheHero) {
    struct Case {
        int enterMinute;
        MatchIntensity intensity;
        float energy;
        int xp;
    };
    for (const Case& one :
         {Case{0, MatchIntensity::Normal, 0.93f, 20}, Case{0, MatchIntensity::Fast, 0.83f, 20},
          Case{0, MatchIntensity::Slow, 0.98f, 20}, Case{60, MatchIntensity::Normal, 0.96f, 10}}) {
        MatchSetup setup = MakeSetup(4);
        setup.momentPool = {};
        setup.situationPool = {};
        setup.enterMinute = one.enterMinute;
        MatchEngine match(setup, MatchVoice::Silent);
        match.SetIntensity(one.intensity);
        Finish(match);
        EXPECT_NEAR(match.Result->energyAfter, one.energy, 1e-4f);
        const int forWinning = match.Result->outcome == MatchOutcome::Win ? 10 : 0;
        EXPECT_EQ(match.Result->xp, one.xp + forWinning);
    }
}

TEST(MatchEngine, WhoHasEasedOffIsNotToldTo) {
    for (const bool eased : {false, true}) {
        MatchSetup setup = MakeSetup(4);
        setup.energy01 = 0.3f;
        MatchEngine match(setup);
        if (eased) match.SetIntensity(MatchIntensity::Slow);
        Finish(match);
        const auto says = [&](const char* words) {
            return std::any_of(match.Events.begin(), match.Events.end(), [&](const auto& event) {
                return event.text.find(words) != event.text.npos;
            });
        };
        EXPECT_TRUE(says("Ноги тяжелеют"));
        EXPECT_NE(says("Можно сбавить темп"), eased);
    }
}

TEST(MatchEngine, TheCoachTakesOffWhoPlaysBadlyOrIsSpent) {
    int bad = 0, spent = 0;
    for (int seed = 0; seed < 300; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.enterMinute = seed % 2 == 0 ? 0 : 50;
        const bool tired = seed % 3 == 0;
        if (tired) setup.energy01 = 0.1f;
        MatchEngine match(setup);
        while (AdvanceToDecision(match))
            tired ? match.Choose(0) : match.Timeout();
        const MatchResult& result = *match.Result;
        if (result.exit != MatchExit::SubbedOff) continue;
        EXPECT_GE(result.leftMinute, setup.enterMinute == 0 ? 60 : 65);
        EXPECT_TRUE(tired || !result.subbedForFatigue);
        ++(result.subbedForFatigue ? spent : bad);
    }
    EXPECT_GT(bad, 20);
    EXPECT_GT(spent, 20);
}

// Whether the scene before the hero suits him, the minute and the score.
static bool SceneFits(const MatchEngine& match) {
    const std::string& scene = match.CurrentMoment->sceneId;
    const int minute = match.Minute;
    if (scene == "corner_taker") return match.setup.attributes->front() > 50 && minute <= 90;
    if (scene == "hold_it")
        return minute >= 75 && minute <= 90 && match.ScoreDiff() > 0 && match.TieDiff() > 0;
    if (scene == "sent_on") return match.setup.enterMinute > 0;
    if (scene == "rescue") return match.setup.enterMinute > 0 && match.IsBehind();
    return true;
}

TEST(MatchEngine, ScenesComeOnceAndWhenTheyFit) {
    std::map<std::string, int> played;
    std::vector<SituationDef> scenes = TestContent().scenes;
    for (SituationDef& scene : scenes)
        if (scene.id == "hold_it") scene.score = SceneScore::Leading;
    for (int seed = 0; seed < 1500; ++seed) {
        MatchSetup setup = MakeSetup(seed);
        setup.situationPool = scenes;
        setup.enterMinute = seed % 3 == 0 ? 30 : 0;
        setup.knockout = true;
        if (seed % 5 == 0) setup.firstLegTeamGoals = 9;
        if (seed % 5 == 1) setup.firstLegOpponentGoals = 9;
        if (seed % 2 == 0) setup.attributes->fill(30);  // others take the corners
        MatchEngine match(setup);
        std::set<std::string> seen;
        for (; AdvanceToDecision(match); match.Choose(0)) {
            const std::string& scene = match.CurrentMoment->sceneId;
            if (scene.empty()) continue;
            ++played[scene];
            EXPECT_TRUE(seen.insert(scene).second) << scene;
            EXPECT_TRUE(SceneFits(match)) << scene << " " << match.Minute;
        }
    }
    for (const char* scene : {"break", "corner_taker", "hold_it", "sent_on", "rescue"})
        EXPECT_GT(played[scene], 30) << scene;
}

TEST(MatchEngine, ScenesOfHisLastMatchesWait) {
    std::vector<SituationDef> scenes(3, TestContent().scenes.front());
    for (size_t i = 0; i < scenes.size(); ++i)
        scenes[i].id = std::to_string(i);
    for (int seed = 0; seed < 50; ++seed) {
        MatchSetup setup = MakeSetup(seed, "st");
        setup.situationPool = scenes;
        setup.recentScenes = {"0", "2"};
        MatchEngine match(setup);
        std::string order;
        for (; AdvanceToDecision(match); match.Choose(1))
            order += match.CurrentMoment->sceneId;
        EXPECT_TRUE(std::string("102").starts_with(order)) << order;
    }
}

// What he has won before their goal ends with a shot that the player sees.
TEST(MatchEngine, WhoeverComesFreeBeforeTheirGoalShoots) {
    MomentTypeDef oneTwo = TestContent().Moment("cross"), hold = oneTwo;
    oneTwo.assistReach = 0.2f;
    hold.id = "hold_ball";
    hold.createsChance = false;
    SituationDef scene = TestContent().scenes.front();
    const auto shotsOf100 = [&](const MomentTypeDef& action, SceneArea area) {
        for (SituationOption& option : scene.options)
            option = {.actions = {.moment = &action}};
        scene.area = area;
        int won = 0, shots = 0;
        for (int seed = 0; seed < 100; ++seed) {
            MatchSetup setup = MakeSetup(seed, "st");
            setup.situationPool = {&scene, 1};
            MatchEngine match(setup);
            while (AdvanceToDecision(match)) {
                const bool asked = !match.CurrentMoment->sceneId.empty();
                const std::optional<MomentResult> result = match.Choose(0);
                if (!asked || !result->success) continue;
                ++won;
                shots += result->assist || result->mateShot;
            }
        }
        EXPECT_GT(won, 25);
        return 100 * shots / won;
    };
    EXPECT_EQ(shotsOf100(oneTwo, SceneArea::TheirBox), 100);
    EXPECT_LT(shotsOf100(oneTwo, SceneArea::Middle), 50);
    EXPECT_EQ(shotsOf100(hold, SceneArea::TheirBox), 0) << "he only keeps it";
}

// Whatever is drawn, he reads no sentence again before he has read the others.
TEST(MatchEngine, OutcomesOfHisLastMatchesWait) {
    const MomentTypeDef& shot = TestContent().moments.front();
    for (const std::vector<std::string>* texts : {&shot.successTexts, &shot.failTexts}) {
        int told = 0;
        for (int seed = 0; seed < 50; ++seed) {
            MatchSetup setup = MakeSetup(seed, "st");
            const std::string& read = (*texts)[seed % 2 == 0 ? 0 : 1];
            setup.recentLines = {&read, 1};
            MatchEngine match(setup);
            size_t next = seed % 2 == 0 ? 1 : 0;
            while (AdvanceToDecision(match)) {
                const std::optional<MomentResult> result = match.Choose(0);
                if (!Contains(*texts, result->text)) continue;
                EXPECT_EQ(result->text, (*texts)[next]) << seed;
                next = 1 - next;
                ++told;
            }
            EXPECT_TRUE(Contains(match.Result->told, read));
        }
        EXPECT_GT(told, 50);
    }
}

TEST(MatchEngine, WhatHeBringsIsFelt) {
    using Day = MatchSetup;
    const auto chance = [](const Day& day) {
        return MatchPlay::MakeOption(MatchEngine(day), TestContent().Moment("shot_box"), 88).chance;
    };
    const auto weakFoot = [](const Day& day) {
        MatchEngine match(day);
        PendingMoment moment;
        moment.options = {MatchPlay::MakeOption(match, TestContent().Moment("shot_box"), 0)};
        MatchPlay::ApplyFoot(match, moment, 0.0f);
        return moment.options[0].chance;
    };
    const auto energy = [](const Day& day) {
        MatchEngine match(day);
        match.Minute = 60;
        return match.CurrentEnergy();
    };
    const auto season = [](int (*counted)(const MatchResult&)) {
        return [counted](Day day) {
            int sum = 0;
            for (day.seed = 0; day.seed < 100; ++day.seed) {
                MatchEngine match(day, MatchVoice::Silent);
                Finish(match);
                sum += counted(*match.Result);
            }
            return static_cast<float>(sum);
        };
    };
    const auto assists = season([](const MatchResult& match) { return match.playerAssists; });
    const auto xp = season([](const MatchResult& match) { return match.xp; });
    const auto unpunished = season([](const MatchResult& match) { return -match.yellowCards; });
    const auto unhurt = season([](const MatchResult& match) { return -match.injuryWeeks; });

    BalanceConfig rough = *MakeSetup(0).config;
    rough.injuryChancePerEpisode = 0.1f;
    Day plain = MakeSetup(0);
    plain.config = &rough;
    plain.energy01 = 0.4f;
    plain.formPenalty = 0.3f;
    plain.opponentStrength += 20;
    struct Case {
        const char* what;
        void (*has)(Day&);
        std::function<float(const Day&)> felt;
    };
    for (const Case& of : {
             Case{"a skill", [](Day& day) { day.perks.chanceShare.fill(0.3f); }, chance},
             {"one for this", [](Day& day) { day.perks.actionShare = 0.3f; }, chance},
             {"against better sides", [](Day& day) { day.perks.underdog = 0.5f; }, chance},
             {"in the last minutes", [](Day& day) { day.perks.lateGame = 0.5f; }, chance},
             {"second wind", [](Day& day) { day.energyFloorLift = 0.2f; }, chance},
             {"being in shape", [](Day& day) { day.formPenalty = 0; }, chance},
             {"weak foot", [](Day& day) { day.weakFootStars = 5; }, weakFoot},
             {"lungs", [](Day& day) { day.perks.energyGuard = 0.5f; }, energy},
             {"stamina", [](Day& day) { day.energyDrainMultiplier = 0.5f; }, energy},
             {"passing", [](Day& day) { day.perks.assistConversion = 1; }, assists},
             {"the team", [](Day& day) { day.assistConversionMultiplier = 2; }, assists},
             {"trainer", [](Day& day) { day.xpMultiplier = 2; }, xp},
             {"cool head", [](Day& day) { day.perks.discipline = 1; }, unpunished},
             {"good manners", [](Day& day) { day.yellowCardMultiplier = 0; }, unpunished},
             {"bones", [](Day& day) { day.perks.injuryGuard = 1; }, unhurt},
         }) {
        Day better = plain;
        of.has(better);
        EXPECT_GT(of.felt(better), of.felt(plain)) << of.what;
    }
}

TEST(MatchEngine, PerksGiveTheirMoments) {
    PerkDef leader, presser;
    leader.id = "leader";
    leader.displayName = "Вожак";
    leader.effects = {{PerkEffectKind::ClutchMoment, MomentCategory::Attack, 1}};
    presser.id = "presser";
    presser.displayName = "Цепкий";
    presser.momentIds = {"tackle", "interception"};
    presser.effects = {{PerkEffectKind::CounterPress, MomentCategory::Defense, 1}};
    PlayerState player;
    player.unlockedPerkIds = {"leader", "presser"};
    const std::vector<PerkDef> pool = {leader, presser};

    int clutch = 0, press = 0;
    for (int seed = 0; seed < 300; ++seed) {
        MatchSetup setup = MakeSetup(seed, "st");
        setup.perks = PerkService::Collect(player, pool, *setup.config);
        setup.firstLegTeamGoals = seed % 4 == 0;
        MatchEngine match(setup);
        const int before = clutch;
        while (AdvanceToDecision(match)) {
            const std::string& situation = match.CurrentMoment->situation;
            if (situation.starts_with("Вожак")) {
                EXPECT_LT(match.TeamScore, match.OpponentScore);
                EXPECT_LT(match.TieDiff(), 0);
                ++clutch;
            }
            if (situation.starts_with("Цепкий")) {
                EXPECT_EQ(match.CurrentMoment->category, MomentCategory::Defense);
                ++press;
            }
            match.Choose(0);
        }
        EXPECT_LE(clutch, before + 1);
    }
    EXPECT_GT(clutch, 20);
    EXPECT_GT(press, 100);
}

TEST(MatchEngine, WhatHeWinsAtTheBackStopsTheirNextAttack) {
    PerkDef guard;
    guard.id = "guard";
    guard.momentIds = {"tackle", "interception", "block_shot"};
    guard.effects = {{PerkEffectKind::ExtraSuppress, MomentCategory::Defense, 1}};
    PlayerState player;
    player.unlockedPerkIds = {guard.id};
    for (const bool byPerk : {false, true}) {
        BalanceConfig config;
        config.defenseSuppressChance = byPerk ? 0 : 1;
        int won = 0;
        for (int seed = 0; seed < 20; ++seed) {
            MatchSetup setup = MakeSetup(seed, "cb");
            setup.config = &config;
            setup.situationPool = {};
            if (byPerk) setup.perks = PerkService::Collect(player, {&guard, 1}, config);
            MatchEngine match(setup);
            while (AdvanceToDecision(match)) {
                const bool defends = match.CurrentMoment->category == MomentCategory::Defense;
                const int stopped = match.suppressedOpponentChances;
                if (!match.Choose(0)->success || !defends) continue;
                ++won;
                EXPECT_EQ(match.suppressedOpponentChances, stopped + 1);
            }
        }
        EXPECT_GT(won, 10);
    }
}

TEST(MatchEngine, NobodyShootsWithABallThatHeHasJustLost) {
    int lost = 0;
    for (int seed = 0; seed < 100; ++seed)
        for (const MatchTempo tempo : {MatchTempo::Defend, MatchTempo::Attack}) {
            MatchSetup setup = MakeSetup(seed);
            setup.opponentStrength = tempo == MatchTempo::Attack ? 40 : 60;
            setup.teamStrength = 60;
            MatchEngine match(setup);
            match.SetTempo(tempo);
            Finish(match);
            for (size_t i = 0; i + 1 < match.Events.size(); ++i) {
                const bool theirs = match.Events[i].text.ends_with("мяч снова у соперника.");
                if (!theirs && !match.Events[i].text.ends_with("мяч снова у нас.")) continue;
                ++lost;
                ASSERT_TRUE(match.Events[i + 1].chance);
                EXPECT_EQ(match.Events[i + 1].chance->own, !theirs) << match.Events[i + 1].text;
            }
        }
    EXPECT_GT(lost, 50);
}

TEST(MatchEngine, AttackingTeamsDecideMoreAttacks) {
    const auto attacks = [](MatchTempo tempo) {
        int count = 0;
        for (int seed = 0; seed < 300; ++seed) {
            MatchEngine match(MakeSetup(seed));
            match.SetTempo(tempo);
            while (AdvanceToDecision(match)) {
                count += match.CurrentMoment->category == MomentCategory::Attack;
                match.Choose(0);
            }
        }
        return count;
    };
    const int balanced = attacks(MatchTempo::Balanced);
    EXPECT_GT(attacks(MatchTempo::Attack), balanced * 5 / 4);
    EXPECT_LT(attacks(MatchTempo::Defend), balanced * 3 / 4);
}
