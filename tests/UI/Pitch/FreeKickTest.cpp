#include "UI/Pitch/FreeKick.h"

#include <gtest/gtest.h>

#include <cmath>

#include "Flow/ShippedContent.h"
#include "Match/Scenes.h"
#include "UI/Pitch/Clips.h"
#include "UI/Pitch/Highlights.h"
#include "UI/Pitch/MomentPlay.h"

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

namespace {

// Every foul of his outside his box, once for each scene.
template <class Check>
int ForEachFoul(Check check) {
    int fouls = 0;
    for (const SituationDef& told : ShippedContent().scenes) {
        const PendingMoment moment = MatchPlay::MomentOfScene(told, 30);
        if (moment.sceneInOwnBox) continue;
        const PitchScene scene =
            BuildScene(moment, told.positions.empty() ? "cm" : told.positions.front(), 5);
        const std::vector<OptionAim> aims = AimsOf(moment, scene);
        for (size_t i = 0; i < aims.size(); ++i) {
            MomentResult result;
            result.moment = moment.options[i].moment;
            result.foul = true;
            if (result.moment->foulChanceOnFail <= 0) continue;
            SCOPED_TRACE(told.id + " " + result.moment->id);
            const PitchClip clip =
                WriteOutcome(scene, WriteArrival(scene, {50, 30}), {result, aims[i], std::nullopt});
            const Point lies = clip.BallAt(clip.length).place;
            EXPECT_FALSE(lies.x < 16.5f && std::abs(lies.y - Pitch::kMiddle) < 20.2f);
            check(clip);
            ++fouls;
            break;
        }
    }
    return fouls;
}

// Men of his side who stand between the ball and their goal, as far away as the rules want.
int MenInWall(const PitchClip& clip) {
    const Point ball = clip.ballStart, goal{0, Pitch::kMiddle};
    int men = 0;
    for (const PitchClip::Runner& man : clip.runners) {
        const Point place = man.At(clip.actionAt);
        const float away = Pitch::Distance(place, ball);
        const Point onWay = Pitch::Between(ball, goal, away / Pitch::Distance(ball, goal));
        men += man.own && !man.keeper && away > 8 && away < 11 && Pitch::Distance(place, onWay) < 5;
    }
    return men;
}

}  // namespace

TEST(FreeKickTest, BeforeTheirGoalTheyBuildAWallAndNobodyStandsInAnother) {
    int walls = 0, near = 0;
    const int fouls = ForEachFoul([&](const PitchClip& stopped) {
        const PitchClip clip = WriteFreeKick(stopped, false);
        EXPECT_LT(SecondsInOneAnother(clip), 0.9f);
        EXPECT_LT(SpeedsOf(clip).man, 12.5f);
        EXPECT_LT(clip.length, 7);
        if (Pitch::Distance(clip.ballStart, {0, Pitch::kMiddle}) > 30) return;
        ++near;
        walls += MenInWall(clip) > 1;
    });
    EXPECT_GT(fouls, 100);
    EXPECT_GT(near, 10);
    EXPECT_GT(walls, near * 4 / 5) << "of " << near << ": elsewhere too few are there";
}

TEST(FreeKickTest, NobodyPlaysOnBeforeTheManWhoWasSentOffHasGone) {
    ForEachFoul([](const PitchClip& stopped) {
        const PitchClip clip = WriteFreeKick(stopped, false, false);
        const Point hero = clip.runners[static_cast<size_t>(clip.Hero())].At(clip.actionAt);
        EXPECT_TRUE(hero.y < -1 || hero.y > Pitch::kWidth + 1) << hero.y;
        EXPECT_LT(SpeedsOf(clip).man, 12.5f);
    });
}
