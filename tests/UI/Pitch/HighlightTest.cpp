#include "UI/Pitch/Highlights.h"

#include <gtest/gtest.h>

#include "UI/Pitch/Clips.h"

using namespace Clips;

namespace {

constexpr ChanceEnd kEnds[] = {ChanceEnd::Goal,  ChanceEnd::Save, ChanceEnd::Post,
                               ChanceEnd::Block, ChanceEnd::Miss, ChanceEnd::Offside};

}  // namespace

TEST(HighlightTest, PlayersRunAsMenDoAndTheBallEndsWhereTheEngineSays) {
    Random random(3);
    for (const HighlightPattern& pattern : HighlightPattern::All())
        for (const ChanceEnd end : kEnds)
            for (const bool own : {true, false})
                for (int round = 0; round < 4; ++round) {
                    if (pattern.kind == HighlightPattern::FreeKick && end == ChanceEnd::Offside)
                        continue;
                    SCOPED_TRACE(std::string(pattern.name) + " " +
                                 std::to_string(static_cast<int>(end)) + " " +
                                 std::to_string(round));
                    const Highlight seen =
                        WriteHighlight({.own = own, .end = end}, pattern, {52, 30}, {}, random);
                    const PitchClip& clip = seen.clip;
                    const Speeds speeds = SpeedsOf(clip);
                    EXPECT_LT(speeds.man, 12.5f);
                    EXPECT_LT(speeds.ball, 55);
                    EXPECT_EQ(IsInNet(clip.BallAt(clip.seenAt).place, own), end == ChanceEnd::Goal);
                    EXPECT_EQ(IsInNet(clip.BallAt(clip.length).place, own), end == ChanceEnd::Goal);
                    const bool passesHim =
                        end == ChanceEnd::Goal || end == ChanceEnd::Post || end == ChanceEnd::Miss;
                    EXPECT_TRUE(!passesHim || ClosestToKeeper(clip) > 1.8f)
                        << "keeper " << ClosestToKeeper(clip);
                    EXPECT_LT(SecondsInOneAnother(clip), 0.9f);
                    EXPECT_LT(clip.seenAt, clip.length);
                    EXPECT_LT(clip.length, 8);
                }
}
