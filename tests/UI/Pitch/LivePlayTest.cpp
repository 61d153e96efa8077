#include "UI/Pitch/LivePlay.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

constexpr float kFrame = 1.0f / 60;

TEST(LivePlayTest, ACounterAttackBeginsWithABallThatWasWonNotAtTheCentreSpot) {
    LivePlay play;
    const auto countersWithin = [&play](float seconds) {
        int counters = 0;
        for (float at = 0; at < seconds; at += kFrame) {
            play.Step(kFrame, 1, true);
            counters += play.Mood() == "Контратака";
        }
        return counters;
    };
    play.news.pressure = 0.8f;
    play.KickOff(true, 0.85f);
    EXPECT_EQ(countersWithin(6), 0);
    play.news.pressure = -0.8f;
    EXPECT_GT(countersWithin(6), 0);
}

TEST(LivePlayTest, ABallThatWentOutIsPutWhereTheRulesSay) {
    struct Case {
        Point out;
        bool own;  // whose it is now
        Point put;
    };
    constexpr Case kCases[] = {
        {{108.6f, 39}, false, {99.5f, 41}},  // past their post: a goal kick
        {{-4, 30}, true, {5.5f, 27}},        // past ours
        {{107, 20}, true, {104.3f, 0.7f}},   // off one of them: a corner
        {{-1, 66}, false, {0.7f, 67.3f}},    // off one of ours
        {{40, 69.5f}, false, {40, 68}},      // a throw-in
        {{40, -2}, true, {40, 0}},           //
        {{103, 66}, true, {103, 66}},        // it is in play
    };
    for (const Case& one : kCases) {
        LivePlay play;
        play.GoOnFrom(one.out, one.own);
        const bool wentOut = one.out != one.put;
        EXPECT_LT(Pitch::Distance(play.ball, one.put), 0.01f) << one.out.x << " " << one.out.y;
        play.Step(kFrame, 1, true);
        EXPECT_EQ(play.waits > 0, wentOut);
        EXPECT_EQ(play.own, one.own);
    }
}

// Whatever comes next begins with whoever is to have the ball, near where it is: he has it from a
// pass of his side, or a pass of the others has ended at his feet.
TEST(LivePlayTest, PlayComesToWhereTheNextThingBegins) {
    for (const bool own : {true, false})
        for (const bool exactly : {true, false})
            for (const float pressure : {-0.9f, 0.9f}) {
                LivePlay play;
                play.news.pressure = pressure;
                play.GoOnFrom({12, 50}, true);
                play.next = {{97, 20}, own, exactly};
                float seconds = 0;
                for (; !play.HasArrived() && seconds < 9; seconds += kFrame)
                    play.Step(kFrame, 1, true);
                EXPECT_LT(seconds, 4);
                EXPECT_EQ(play.own, own);
                EXPECT_LT(Pitch::Distance(play.ball, {97, 20}), exactly ? 1 : 33);
                EXPECT_LT(std::abs(play.ball.y - 20), 19) << "it comes on the other wing";
            }
}

// The ball lies at the flag, is crossed before the goal, and there the others get it. What is shown
// next waits for that.
TEST(LivePlayTest, ACornerThatIsToldIsPlayed) {
    for (const int half : {1, -1})
        for (const bool before : {true, false}) {
            SCOPED_TRACE(half);
            const bool own = half > 0;
            LivePlay play;
            play.GoOnFrom({50, 50}, before);
            play.next = {{50, 50}, std::nullopt, false};
            play.Follow({.coming = -0.8f * static_cast<float>(half),
                         .half = half,
                         .ball = FeedBall::Corner});
            const float line = own ? Pitch::kLength : 0;
            const Point goal{line, Pitch::kMiddle};
            float lay = 0, nearest = 99, seconds = 0;
            for (; !play.HasArrived() && seconds < 9; seconds += kFrame) {
                play.Step(kFrame, 1, true);
                if (lay > 0) nearest = std::min(nearest, Pitch::Distance(play.ball, goal));
                const bool atFlag = Pitch::Distance(play.ball, {line, Pitch::kWidth}) < 2;
                if (!atFlag || play.waits <= 0) continue;
                lay += kFrame;
                EXPECT_EQ(play.own, own);
            }
            EXPECT_GT(lay, 0.3f);
            EXPECT_LT(seconds, 5);
            EXPECT_LT(nearest, 12) << "it never comes before the goal";
            EXPECT_EQ(play.own, !own);
        }
}
