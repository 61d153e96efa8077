#include "UI/Pitch/FreeKick.h"

#include <gtest/gtest.h>

#include "UI/Pitch/Clips.h"
#include "UI/Pitch/Highlights.h"

using namespace Clips;

// Whoever was flagged loses the ball where he had it, and the other side plays it on.
TEST(FreeKickTest, AfterTheFlagTheOtherSidePlaysItFromThere) {
    Random random(5);
    for (const HighlightPattern& pattern : HighlightPattern::All())
        for (const bool own : {true, false}) {
            if (!pattern.SendsHimThrough()) continue;
            SCOPED_TRACE(pattern.name);
            const PitchClip flagged = WriteHighlight({.own = own, .end = ChanceEnd::Offside},
                                                     pattern, {52, 30}, {}, random)
                                          .clip;
            const PitchClip clip = WriteFreeKick(flagged, !own);
            const Point lies = flagged.BallAt(flagged.length).place;
            EXPECT_LT(Pitch::Distance(clip.BallAt(0).place, lies), 0.01f);
            EXPECT_LT(Pitch::Distance(clip.BallAt(clip.actionAt).place, lies), 0.01f);
            const int has = clip.BallAt(clip.length).carrier;
            ASSERT_GE(has, 0);
            EXPECT_EQ(clip.runners[static_cast<size_t>(has)].own, !own);
            EXPECT_GT(Pitch::Distance(clip.BallAt(clip.length).place, lies), 5);
            const Speeds speeds = SpeedsOf(clip);
            EXPECT_LT(speeds.man, 9);
            EXPECT_LT(speeds.ball, 40);
            EXPECT_LT(DeepestInMan(clip), 0.6f);
            EXPECT_LT(clip.length, 4);
        }
}
