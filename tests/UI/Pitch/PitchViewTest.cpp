#include "UI/Pitch/PitchView.h"

#include "Match/Scenes.h"
#include "Players/Exhibition.h"
#include "UI/Pitch/PitchCaptions.h"
#include "UI/ScreenTest.h"

namespace {

class PitchViewTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        UiMotion::SetInterfaceEnabled(true);
        const MatchSetup setup =
            Exhibition(Shipped(), 1).Match(*Shipped().FindPosition("defensive_mid"), 3);
        pitch = std::make_shared<PitchView>();
        root.Add(pitch);
        pitch->Start(setup, 6);
        pitch->KickOff(MatchBreak::None);
        pitch->Follow({.heroPlays = true});
    }
    bool WaitFor(const bool& done) {
        for (int frame = 0; frame < 60 * 20 && !done; ++frame)
            screen.Wait(1.0 / 60);
        return done;
    }
    void Ask(const PendingMoment& moment) {
        bool ready = false;
        pitch->ShowDecision(moment, [&] { ready = true; });
        EXPECT_TRUE(WaitFor(ready));
    }
    Ref<PitchView> pitch;
};

}  // namespace

// They take it from where he was late. In his own box all wait for the penalty.
TEST_F(PitchViewTest, AfterHisFoulTheOthersPlayOnFromThere) {
    int freeKicks = 0, penalties = 0;
    for (const SituationDef& scene : Shipped().scenes) {
        if (freeKicks > 25 && penalties > 3) break;
        const PendingMoment moment = MatchPlay::MomentOfScene(scene, 30);
        const MomentTypeDef* action = moment.options.front().moment;
        if (action->foulChanceOnFail <= 0 || !scene.FitsPosition("defensive_mid")) continue;
        SCOPED_TRACE(scene.id);
        bool seen = false, over = false;
        Ask(moment);
        MomentResult result;
        result.moment = action;
        result.foul = true;
        result.penaltyAgainst = moment.sceneInOwnBox;
        pitch->ShowOutcome(
            result, 0, std::nullopt, [&] { seen = true; }, [&] { over = true; });
        ASSERT_TRUE(WaitFor(seen));
        const Point foul = pitch->Ball();
        ASSERT_TRUE(WaitFor(over));
        EXPECT_EQ(pitch->ShowsPlayers(), moment.sceneInOwnBox);
        if (pitch->ShowsPlayers()) {
            ++penalties;
            EXPECT_LT(foul.x, 20);
            bool saved = false;
            pitch->ShowChance({.end = ChanceEnd::Save, .start = ChanceStart::Penalty},
                              [&] { saved = true; });
            ASSERT_TRUE(WaitFor(saved));
            pitch->BackToPlay();
        } else {
            ++freeKicks;
            EXPECT_EQ(pitch->OwnBall(), false);
            EXPECT_LT(Pitch::Distance(pitch->Ball(), foul), 36);
        }
    }
    EXPECT_GT(freeKicks, 25);
    EXPECT_GT(penalties, 3);
}

TEST_F(PitchViewTest, APenaltyGoesWhereHeHasAimedThoughHeHesitates) {
    for (const PenCorner corner : {PenCorner::Left, PenCorner::Right}) {
        PendingMoment moment;
        moment.options.resize(2);
        moment.penalty = {1, corner};
        Ask(moment);
        bool seen = false;
        pitch->ShowOutcome({}, -1, PenOutcome::Goal, [&] { seen = true; });
        ASSERT_TRUE(WaitFor(seen));
        EXPECT_EQ(pitch->Ball().y > Pitch::kMiddle, corner == PenCorner::Right);
        pitch->Finish();
    }
}

// Also where his side had the ball, and he was to guard it.
TEST_F(PitchViewTest, WhatHeWinsIsShoutedAsWon) {
    int won = 0;
    for (const SituationDef& scene : Shipped().scenes) {
        const PendingMoment moment = MatchPlay::MomentOfScene(scene, 30);
        for (size_t i = 0; i < moment.options.size(); ++i) {
            const MomentTypeDef* action = moment.options[i].moment;
            if (action->id != "sp_counter_guard" && action->id != "last_minute_clearance") continue;
            SCOPED_TRACE(scene.id);
            bool seen = false;
            Ask(moment);
            MomentResult result;
            result.moment = action;
            result.success = true;
            pitch->ShowOutcome(result, static_cast<int>(i), std::nullopt, [&] { seen = true; });
            ASSERT_TRUE(WaitFor(seen));
            EXPECT_TRUE(pitch->FindClass("pitch__shout")->HasClass("pitch__shout--good"));
            pitch->Finish();
            ++won;
        }
    }
    EXPECT_GT(won, 5);
}

// The goal that the hero's won or lost ball leads to is no new attack.
TEST_F(PitchViewTest, ACounterAttackBeginsWhereHisAnswerEnded) {
    int counters = 0;
    for (const SituationDef& scene : Shipped().scenes) {
        if (counters > 30) break;
        const PendingMoment moment = MatchPlay::MomentOfScene(scene, 30);
        const MomentTypeDef* action = moment.options.front().moment;
        const bool defends = action->category == MomentCategory::Defense && !moment.sceneInOwnBox;
        if (!defends || !scene.FitsPosition("defensive_mid")) continue;
        SCOPED_TRACE(scene.id);
        const bool own = ++counters % 2 == 0;
        bool over = false, scored = false;
        Ask(moment);
        MomentResult result;
        result.moment = action;
        result.success = own;
        Point ball;
        pitch->ShowOutcome(result, 0, std::nullopt, {}, [&] {
            ball = pitch->Ball();
            over = true;
            pitch->ShowChance({own, false, ChanceEnd::Goal, ChanceStart::Counter},
                              [&] { scored = true; });
        });
        ASSERT_TRUE(WaitFor(over));
        for (int frame = 0; frame < 200 && !pitch->ShowsPlayers(); ++frame)
            screen.Wait(1.0 / 60);
        EXPECT_LT(Pitch::Distance(pitch->Ball(), ball), 3);
        EXPECT_EQ(pitch->OwnBall(), own);
        ASSERT_TRUE(WaitFor(scored));
        pitch->Finish();
    }
    EXPECT_GT(counters, 20);
}

// The next words, and whatever is shown next, wait for it; nobody plays on after the last whistle.
TEST_F(PitchViewTest, ACornerThatIsToldHasItsTime) {
    const PlayNews corner{.half = 1, .ball = FeedBall::Corner, .heroPlays = true};
    float seconds = 0;
    const auto wait = [&] {
        for (seconds = 0; pitch->IsBusy() && seconds < 9; seconds += 1.0f / 60)
            screen.Wait(1.0 / 60);
    };
    wait();
    pitch->Follow(corner);
    wait();
    EXPECT_GT(seconds, 1);
    EXPECT_LT(seconds, 5);
    pitch->Follow({});
    pitch->Follow(corner);
    EXPECT_TRUE(pitch->IsBusy());
    pitch->Follow({.ended = true});
    EXPECT_FALSE(pitch->IsBusy());
}

TEST_F(PitchViewTest, NobodyPressesAtAKickOffNorWhereTheLastWordsHaveTheOthers) {
    const auto pressure = [&](const PlayNews& news, bool kicksOff = false) {
        root.Clear();
        PitchCaptions captions(root);
        LivePlay play;
        if (kicksOff) play.KickOff(true, 0.1f);
        while (play.waits > 0)
            play.Step(0.05f, 1, true);
        play.news = news;
        captions.Follow(play, pitch->Kits(), 1);
        return root.FindClass("pitch__word")->Text() == "Давление";
    };
    for (const int side : {1, -1}) {
        const auto push = static_cast<float>(side);
        EXPECT_TRUE(pressure({.coming = push}));
        EXPECT_FALSE(pressure({.pressure = push, .coming = push}, true));
        EXPECT_FALSE(pressure({.coming = push, .half = -side}));
        EXPECT_TRUE(pressure({.pressure = push, .half = side}));
        EXPECT_FALSE(pressure({.pressure = push, .half = -side}));
    }
}

TEST_F(PitchViewTest, PlayHasNoWordOfItsOwnWhileSomethingIsShouted) {
    root.Clear();
    PitchCaptions captions(root);
    captions.Shout(PitchBeat::Save, true, false, true);
    captions.Follow({}, pitch->Kits(), 1);
    EXPECT_EQ(root.FindClass("pitch__word")->Text(), "");
    captions.Step(2);
    captions.Follow({}, pitch->Kits(), 1);
    EXPECT_EQ(root.FindClass("pitch__word")->Text(), "Контроль в центре");
}
