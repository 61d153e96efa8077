#include "UI/Pitch/LivePlay.h"

#include <gtest/gtest.h>

TEST(LivePlayTest, ACounterAttackBeginsWithABallThatWasWonNotAtTheCentreSpot) {
    constexpr float kFrame = 1.0f / 60;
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
