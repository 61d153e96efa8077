#include <gtest/gtest.h>

#include <cmath>

#include "UI/Pitch/Highlights.h"

using Pitch::Distance;

namespace {

constexpr float kMoment = 1.0f / 60;

// The fastest that anybody runs, and the ball flies, in metres a second.
struct Speeds {
    float man = 0, ball = 0;
};
Speeds SpeedsOf(const PitchClip& clip) {
    Speeds most;
    for (float at = 0; at < clip.length; at += kMoment) {
        for (const PitchClip::Runner& man : clip.runners)
            most.man = std::max(most.man, Distance(man.At(at), man.At(at + kMoment)) / kMoment);
        const float way = Distance(clip.BallAt(at).place, clip.BallAt(at + kMoment).place);
        most.ball = std::max(most.ball, way / kMoment);
    }
    return most;
}

bool IsInNet(Point ball, bool rightGoal) {
    const float beyond = rightGoal ? ball.x - Pitch::kLength : -ball.x;
    return beyond > 0.3f && beyond < Pitch::kNetDepth + 0.3f && ball.y > Pitch::kNearPost &&
           ball.y < Pitch::kFarPost;
}

// How close the ball comes to the middle of a keeper who does not stop it.
float ClosestToKeeper(const PitchClip& clip) {
    float least = 99;
    for (float at = clip.actionAt; at < clip.seenAt; at += kMoment) {
        const PitchClip::Ball ball = clip.BallAt(at);
        for (const PitchClip::Runner& man : clip.runners)
            if (man.keeper && ball.height < 0.6f)
                least = std::min(least, Distance(man.At(at), ball.place));
    }
    return least;
}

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
                    EXPECT_TRUE(!passesHim || ClosestToKeeper(clip) > 1.9f)
                        << "keeper " << ClosestToKeeper(clip);
                    EXPECT_LT(clip.seenAt, clip.length);
                    EXPECT_LT(clip.length, 8);
                }
}
