#include "UI/Pitch/MomentPlay.h"

#include <gtest/gtest.h>

#include "Data/Content.h"
#include "Flow/ShippedContent.h"
#include "Match/OutcomeWords.h"
#include "Match/Scenes.h"
#include "UI/Pitch/Clips.h"

using namespace Clips;

namespace {

PendingMoment MomentOf(const MomentTypeDef& action, int minute) {
    PendingMoment moment;
    moment.minute = minute;
    moment.category = action.category;
    moment.options = {{.moment = &action}};
    const std::string_view id = action.id;
    if (!id.starts_with("sp_")) return moment;
    const bool defends = action.category == MomentCategory::Defense;
    moment.setPiece = defends ? SetPieceRole::Defending : SetPieceRole::Receiver;
    moment.picture = id == "sp_wall_block"         ? PitchArchetype::FreeKickDefend
                     : defends                     ? PitchArchetype::FreeKickWideDefend
                     : id.starts_with("sp_corner") ? PitchArchetype::CornerKick
                                                   : PitchArchetype::FreeKickWide;
    return moment;
}

PendingMoment MomentOf(const SituationDef& scene) {
    return MatchPlay::MomentOfScene(scene, 30);
}

struct End {
    bool success, goal, assist;
    MomentFailKind failKind;
};
constexpr End kEnds[] = {{true, false, false, MomentFailKind::None},
                         {true, true, false, MomentFailKind::None},
                         {true, false, true, MomentFailKind::None},
                         {false, false, false, MomentFailKind::None},
                         {false, false, false, MomentFailKind::KeeperSave},
                         {false, false, false, MomentFailKind::DefenderBlock},
                         {false, false, false, MomentFailKind::DefenderTackle},
                         {false, false, false, MomentFailKind::GoalLineClearance},
                         {false, false, false, MomentFailKind::Woodwork},
                         {false, false, false, MomentFailKind::MissWide},
                         {false, false, false, MomentFailKind::Intercepted},
                         {false, false, false, MomentFailKind::Offside}};

constexpr float kFastestMan = 12.5f, kFastestBall = 73;

}  // namespace

TEST(MomentPlayTest, EveryMomentHasASceneThatFitsItsOption) {
    for (const MomentTypeDef& action : ShippedContent().moments)
        for (const char* position : {"st", "rw", "cm", "lb", "cb"}) {
            SCOPED_TRACE(action.id + " " + position);
            const PendingMoment moment = MomentOf(action, 30);
            const PitchScene scene = BuildScene(moment, position, 5);
            const Point hero = scene.Hero().place;
            EXPECT_GE(scene.actors.size(), 4u);
            EXPECT_TRUE(!action.isGoalAttempt || scene.IsDefensive() || hero.x > 62);
            EXPECT_NE(scene.IsDefensive(), scene.ownBall);
            for (const PitchScene::Actor& actor : scene.actors)
                for (const PitchScene::Actor& other : scene.actors)
                    EXPECT_TRUE(&actor == &other ||
                                Pitch::Distance(actor.place, other.place) > 1.8f);
        }
}

// How far from his own goal line the hero stands in a scene, in metres.
static bool IsIn(SceneArea area, float place) {
    switch (area) {
        case SceneArea::OwnBox:
            return place < 28;
        case SceneArea::Middle:
            return place > 28 && place < 78;
        default:
            return place > 72;
    }
}

TEST(MomentPlayTest, EverySceneIsDrawnWhereItsWordsTellIt) {
    for (const SituationDef& told : ShippedContent().scenes)
        for (const PositionDef& position : ShippedContent().positions)
            for (const int seed : {5, 77, 1234}) {
                if (!told.FitsPosition(position.id)) continue;
                SCOPED_TRACE(told.id + " " + position.id);
                const PendingMoment moment = MomentOf(told);
                const PitchScene scene = BuildScene(moment, position.id, seed);
                EXPECT_TRUE(told.setPiece != SetPieceRole::None ||
                            IsIn(told.area, scene.Hero().place.x))
                    << scene.Hero().place.x;
            }
}

// "Their keeper has stopped the ball" is seen as it is told.
TEST(MomentPlayTest, TheKeeperHasTheBallWhereTheHeroMayRunAtHim) {
    const PendingMoment moment = MomentOf(*ShippedContent().FindMoment("press_keeper"), 30);
    PendingMoment among = MomentOf(*ShippedContent().FindMoment("press_fullback"), 30);
    among.options.push_back(moment.options[0]);
    for (const int seed : {1, 2, 3, 4}) {
        const PitchClip arrival =
            WriteArrival(BuildScene(seed % 2 ? moment : among, "st", seed), {50, 30});
        const int carrier = arrival.BallAt(arrival.length).carrier;
        ASSERT_GE(carrier, 0);
        const PitchClip::Runner& keeper = arrival.runners[static_cast<size_t>(carrier)];
        EXPECT_TRUE(keeper.keeper && !keeper.own);
    }
}

// "Five metres to the ball": he sees it there, and what follows begins there.
TEST(MomentPlayTest, ABallThatASceneHasPlacedIsNotAtHisFeet) {
    int seen = 0;
    for (const SituationDef& told : ShippedContent().scenes)
        for (const PositionDef& position : ShippedContent().positions)
            for (const int seed : {4, 5, 77}) {
                if (!told.men.ball || !told.FitsPosition(position.id)) continue;
                SCOPED_TRACE(told.id + " " + position.id);
                const PendingMoment moment = MomentOf(told);
                const PitchScene scene = BuildScene(moment, position.id, seed);
                const PitchClip arrival = WriteArrival(scene, {50, 30});
                const PitchClip::Ball ball = arrival.BallAt(arrival.length);
                EXPECT_NE(ball.carrier, arrival.Hero());
                if (ball.carrier >= 0) {  // before him or behind him, as it was placed
                    const Point man = scene.actors[static_cast<size_t>(ball.carrier)].place;
                    const float placed = scene.ball.x - man.x;
                    EXPECT_TRUE(std::abs(placed) < 0.5f || placed * (ball.place.x - man.x) > 0);
                }
                MomentResult lost;
                lost.moment = moment.options[0].moment;
                const PitchClip clip = WriteOutcome(
                    scene, arrival, {lost, AimsOf(moment, scene).front(), std::nullopt});
                EXPECT_LT(Pitch::Distance(clip.BallAt(0).place, ball.place), 0.5f);
                EXPECT_LT(SpeedsOf(clip).man, kFastestMan);
                ++seen;
            }
    EXPECT_GT(seen, 100);
}

TEST(MomentPlayTest, EveryAnswerIsPlayedAsItEnded) {
    for (const MomentTypeDef& action : ShippedContent().moments)
        for (const End& end : kEnds)
            for (const int minute : {12, 37, 71}) {
                const bool defends = action.category == MomentCategory::Defense;
                if (end.goal && (defends || !action.isGoalAttempt)) continue;
                if (end.success && !end.goal && action.isGoalAttempt && !defends) continue;
                if (end.assist && (defends || action.isGoalAttempt || !action.createsChance))
                    continue;
                SCOPED_TRACE(action.id + " " + std::to_string(&end - kEnds) + " " +
                             std::to_string(minute));
                const PendingMoment moment = MomentOf(action, minute);
                const PitchScene scene = BuildScene(moment, "cm", minute);
                const PitchClip arrival = WriteArrival(scene, {50, 30});
                EXPECT_LT(SpeedsOf(arrival).man, kFastestMan);
                EXPECT_LT(DeepestInMan(arrival), 1) << "the ball comes through a man";
                MomentResult result;
                result.moment = &action;
                result.success = end.success;
                result.goal = end.goal;
                result.assist = end.assist;
                result.failKind = end.failKind;
                const PitchClip clip = WriteOutcome(
                    scene, arrival, {result, AimsOf(moment, scene).front(), std::nullopt});
                for (size_t man = 0; man < arrival.runners.size(); ++man)
                    EXPECT_LT(Pitch::Distance(arrival.runners[man].At(arrival.length),
                                              clip.runners[man].At(0)),
                              0.4f)
                        << "man " << man << " jumps";
                const Speeds speeds = SpeedsOf(clip);
                EXPECT_LT(speeds.man, kFastestMan);
                EXPECT_LT(speeds.ball, kFastestBall);
                EXPECT_LT(
                    Pitch::Distance(clip.BallAt(0).place, arrival.BallAt(arrival.length).place),
                    0.5f);
                const bool goal = end.goal || end.assist;
                const Point last = clip.BallAt(clip.length).place;
                EXPECT_EQ(IsInNet(last, true), goal) << last.x << " " << last.y;
                EXPECT_FALSE(IsInNet(clip.BallAt(clip.length).place, false));
                EXPECT_LT(SecondsInOneAnother(clip), 0.9f);
                EXPECT_LE(clip.seenAt, clip.length);
                EXPECT_TRUE(clip.beats.empty() || clip.beats.back().at <= clip.seenAt + 0.01f)
                    << "it is told before it happens";
                EXPECT_LT(clip.length, 9);
            }
}

TEST(MomentPlayTest, AnActionThatIsLikeAnotherIsPlayedAsThatOneIs) {
    MomentTypeDef action = *ShippedContent().FindMoment("one_two");
    action.id = "heel_one_two";
    action.like = "one_two";
    const PendingMoment moment = MomentOf(action, 30);
    const PitchScene scene = BuildScene(moment, "cm", 5);
    MomentResult result;
    result.moment = &action;
    result.success = true;
    const PitchClip clip = WriteOutcome(scene, WriteArrival(scene, {50, 30}),
                                        {result, AimsOf(moment, scene).front(), std::nullopt});
    EXPECT_EQ(clip.BallAt(clip.length).carrier, clip.Hero()) << "he doesn't get it back";
}

// Under the bar, and be it only on its way.
static bool WasInNet(const PitchClip& clip) {
    constexpr float kBar = 0.75f;
    for (float at = 0; at < clip.length; at += 0.04f) {
        const PitchClip::Ball ball = clip.BallAt(at);
        if (ball.height < kBar && IsInNet(ball.place, true)) return true;
    }
    return false;
}

// Whatever he chooses in a scene, the ball goes where the score says.
TEST(MomentPlayTest, TheBallIsInTheNetOnlyWhenItIsAGoal) {
    for (const SituationDef& scene : ShippedContent().scenes) {
        const PendingMoment moment = MomentOf(scene);
        const PitchScene picture =
            BuildScene(moment, scene.positions.empty() ? "cm" : scene.positions.front(), 5);
        const PitchClip arrival = WriteArrival(picture, {50, 30});
        const std::vector<OptionAim> aims = AimsOf(moment, picture);
        for (size_t i = 0; i < aims.size(); ++i) {
            const MomentTypeDef& action = *moment.options[i].moment;
            std::vector<MomentFailKind> ends = {MomentFailKind::None};
            if (action.isGoalAttempt && !moment.options[i].LeadsToNext())
                ends.insert(ends.end(), {MomentFailKind::KeeperSave, MomentFailKind::MissWide});
            for (const MomentFailKind end : ends) {
                MomentResult result;
                result.moment = &action;
                result.failKind = end;
                result.goal = result.success = ends.size() > 1 && end == MomentFailKind::None;
                const PitchClip clip =
                    WriteOutcome(picture, arrival, {result, aims[i], std::nullopt});
                EXPECT_EQ(WasInNet(clip), result.goal) << scene.id << " " << action.id;
                EXPECT_LT(SpeedsOf(clip).ball, kFastestBall) << scene.id << " " << action.id;
            }
        }
    }
}

// Whoever gets past him before his goal shoots, and it ends as the score says.
TEST(MomentPlayTest, WhatHeDoesNotStopBeforeHisGoalIsAShot) {
    int shots = 0;
    for (const MomentTypeDef& action : ShippedContent().moments)
        for (const ChanceEnd end :
             {ChanceEnd::Goal, ChanceEnd::Save, ChanceEnd::Miss, ChanceEnd::Block}) {
            if (action.category != MomentCategory::Defense) continue;
            PendingMoment moment = MomentOf(action, 30);
            const bool setPiece = moment.setPiece == SetPieceRole::Defending;
            if (!setPiece && action.picture != PitchArchetype::BoxClearance) continue;
            moment.fromScene = true;
            moment.sceneInOwnBox = !setPiece;
            SCOPED_TRACE(action.id + " " + std::to_string(static_cast<int>(end)));
            const PitchScene scene = BuildScene(moment, "cb", 5);
            MomentResult result;
            result.moment = &action;
            result.theirShot = end;
            const PitchClip clip =
                WriteOutcome(scene, WriteArrival(scene, {50, 30}),
                             {result, AimsOf(moment, scene).front(), std::nullopt});
            EXPECT_EQ(IsInNet(clip.BallAt(clip.length).place, false), end == ChanceEnd::Goal);
            EXPECT_FALSE(clip.beats.empty());
            EXPECT_LT(SpeedsOf(clip).man, kFastestMan);
            result.theirShot.reset();
            result.foul = true;
            EXPECT_EQ(WriteOutcome(scene, WriteArrival(scene, {50, 30}),
                                   {result, AimsOf(moment, scene).front(), std::nullopt})
                          .beats.front()
                          .kind,
                      PitchBeat::HisFoul);
            EXPECT_LT(clip.length, 9);
            ++shots;
        }
    EXPECT_GT(shots, 20);
}

// He lets the time run out. Nobody tackles a ball that waits to be kicked, nor takes one off him
// that he never had.
TEST(MomentPlayTest, WhoeverThinksTooLongLosesOnlyWhatHeHad) {
    for (const SituationDef& told : ShippedContent().scenes) {
        SCOPED_TRACE(told.id);
        const PendingMoment moment = MomentOf(told);
        const PitchScene scene =
            BuildScene(moment, told.positions.empty() ? "cm" : told.positions.front(), 5);
        EXPECT_EQ(MatchPlay::Defends(moment), scene.IsDefensive());
        const PitchClip clip = WriteOutcome(scene, WriteArrival(scene, {50, 30}),
                                            {MomentResult(), std::nullopt, std::nullopt});
        EXPECT_NE(clip.BallAt(clip.length).carrier, clip.Hero());
        for (const PitchClip::Beat& beat : clip.beats)
            EXPECT_FALSE(scene.IsDeadBall() && beat.kind == PitchBeat::Tackle);
    }
}

// From a corner or a free kick: he gets away from the hero, who would stop the shot else.
TEST(MomentPlayTest, WhoeverGetsAwayFromHimHasAFreeWayToTheGoal) {
    constexpr float kBody = 1.9f, kStep = 0.02f;
    int shots = 0;
    for (const SituationDef& told : ShippedContent().scenes) {
        if (told.setPiece != SetPieceRole::Defending) continue;
        const PendingMoment moment = MomentOf(told);
        const PitchScene scene =
            BuildScene(moment, told.positions.empty() ? "cb" : told.positions.front(), 5);
        const std::vector<OptionAim> aims = AimsOf(moment, scene);
        for (size_t i = 0; i < aims.size(); ++i) {
            const MomentTypeDef& action = *moment.options[i].moment;
            if (action.id != "sp_mark_man" && action.id != "sp_hold_zone") continue;
            MomentResult result;
            result.moment = &action;
            result.theirShot = ChanceEnd::Goal;
            const PitchClip clip =
                WriteOutcome(scene, WriteArrival(scene, {50, 30}), {result, aims[i], std::nullopt});
            const PitchClip::Runner& hero = clip.runners[static_cast<size_t>(clip.Hero())];
            float at = clip.length, nearest = 99;
            for (; at > 0 && clip.BallAt(at).carrier < 0; at -= kStep)
                nearest = std::min(nearest, Pitch::Distance(clip.BallAt(at).place, hero.At(at)));
            EXPECT_GT(nearest, kBody) << told.id << " " << action.id;
            ++shots;
        }
    }
    EXPECT_GT(shots, 15);
}
