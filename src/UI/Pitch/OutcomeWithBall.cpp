// What becomes of an answer with the ball: it comes to him first, unless he has it.
#include <algorithm>

#include "UI/Pitch/WithBall.h"

using Pitch::Between;
using Pitch::Distance;

void WithBall::Play() {
    const MomentResult& result = answer.result;
    if (!answer.aim) return LoseBall();
    const bool atTheSpot = scene.archetype == PitchArchetype::PenaltyKick;
    if (atTheSpot && action->picture != PitchArchetype::PenaltyKick) return FollowUp();
    if (result.failKind == MomentFailKind::Offside) return Offside();
    if (aim.kind == OptionAim::Run && !result.success && !result.penaltyWon && carrier != hero &&
        result.failKind != MomentFailKind::DefenderTackle)
        return NeverComes();
    if (Does(HeroMove::ScreenKeeper)) return ScreenKeeper();
    const bool kicksIt = !result.penaltyWon && result.failKind != MomentFailKind::DefenderTackle;
    if (Is({"rebound"}) && scene.archetype == PitchArchetype::HeaderBox && kicksIt)
        return WaitForRebound();
    BringBall();
    if (result.penaltyWon) return BroughtDown();
    if (result.ball == BallTold::Beaten && aim.kind != OptionAim::Pass) return RunsFromHim();
    if (result.goal) return Shoot(ChanceEnd::Goal);
    if (result.success || answer.MateShot()) return Succeed();
    if (result.failKind == MomentFailKind::DefenderTackle) return StoppedOnHisWay();
    if (action && action->isGoalAttempt) return Shoot(MissedShot());
    if (aim.kind == OptionAim::Pass) {
        const float given = clip.Until();
        LosePass();
        if (RunsAfterIt()) Man(hero).RunTowards(BehindThem(given), given, clip.length, kRunning);
        return;
    }
    if (result.failKind == MomentFailKind::Intercepted) return PassesTooLate();
    StoppedOnHisWay();
}

// What he has won, and what comes of it.
void WithBall::Succeed() {
    const std::optional<ChanceEnd> shot = answer.MateShot();
    if (shot && scene.IsDefensive() && scene.IsDeadBall()) return Counter(*shot);
    const int holder = Win();
    KeepInView(Now(holder));
    if (shot) return Finish(holder, *shot);
    constexpr float kPlaysOn = 0.7f, kBeforeTheBox = 86;
    const float from = clip.Until();
    const Point here = Now(holder);
    if (holder != hero && here.x < kBeforeTheBox)
        Man(holder).RunTowards({std::min(here.x + 4, kBeforeTheBox), here.y}, from, from + kPlaysOn,
                               kJog);
    clip.Carry(holder, from + kPlaysOn);
    End(from, kPlaysOn);
}

// Returns who has the ball then.
int WithBall::Win() {
    const bool returns = Is({"fullback_underlap"}) && carrier == hero;
    if (aim.kind == OptionAim::Pass || Is({"hold_up_link"}) || returns) return Pass();
    if (aim.kind == OptionAim::Tackle)
        WinDuel();
    else if (aim.kind == OptionAim::Stand)
        Hold();
    else
        RunPast();
    return hero;
}

// While he thinks, they take it off him. Nobody tackles a ball that waits to be kicked: it is
// kicked all the same, and they get it.
void WithBall::LoseBall() {
    constexpr float kOverIt = 4;
    const bool waits = scene.IsDeadBall() && Distance(clip.ballStart, Now(hero)) > kOverIt;
    if (!waits) BringBall();
    if (scene.archetype == PitchArchetype::PenaltyKick) return ShootFrom(hero, ChanceEnd::Save);
    const int rival = scene.IsDeadBall() ? RivalAt(Now(hero)) : -1;
    if (rival < 0) return Tackled();
    const float flies = Distance(clip.End(), Now(rival)) / kPassSpeed;
    clip.Pass(rival, clip.Until() + std::clamp(flies, 0.5f, 1.6f), {0.9f, 0, false});
    HeadAway(rival, clip.Until());
}

// The delivery flies first, the taker runs up first.
void WithBall::BringBall() {
    if (carrier == hero)
        return clip.Carry(hero, GoesHisWay(static_cast<size_t>(hero)) ? 0.4f : 0.12f);
    if (scene.IsDefensive() && scene.IsDeadBall()) return BringOut();
    if (aim.off != BallOff::Nobody) ComeOut();
    const float away = Distance(clip.End(), Now(hero));
    if (away < 4) {  // he stands over it
        const Point place = clip.ballStart, from = Now(hero);
        Man(hero).RunTo(Between(from, place, 1 - 1.9f / std::max(away, 2.0f)), 0, 0.45f);
        return clip.Lie(0.45f);
    }
    const float height = scene.IsDeadBall() ? 1.1f : scene.ballHeight;
    const float flies = std::clamp(away / kPassSpeed, 0.3f, 2.2f);
    const float arrives = std::max(clip.Until() + flies, RunToHead());
    clip.Pass(hero, arrives, {height, 0, height < 0.2f});
}

// Whoever waits at the edge of their box heads it before the goal. Returns when he is there.
float WithBall::RunToHead() {
    constexpr float kBeforeGoal = 98.2f, kNear = 4.5f, kFar = -2.5f;
    const bool atNearPost = Is({"sp_flick_on", "near_post_flick", "near_post_run"});
    const bool heads = atNearPost || Is({"sp_header_goal", "defender_corner", "header_free"});
    const bool isCrossed = scene.IsDeadBall() || (Is({"near_post_run"}) && scene.ballHeight > 0);
    const Point here = Now(hero);
    if (!heads || !isCrossed) return 0;
    if (here.x > kBeforeGoal - 4) {  // he is there, and leaves his man
        constexpr float kStep = 2.5f, kTakes = 0.6f;
        Man(hero).RunTo(Between(here, clip.ballStart, kStep / Distance(here, clip.ballStart)), 0.2f,
                        0.2f + kTakes);
        return 0.2f + kTakes;
    }
    const float side = clip.ballStart.y < 34 ? -1.0f : 1.0f;
    const Point spot{kBeforeGoal, 34 + side * (atNearPost ? kNear : kFar)};
    const float arrives = Distance(here, spot) / 6.5f;
    Man(hero).RunTo(spot, 0, arrives);
    return arrives;
}

// He waited for a ball that one of theirs reaches first.
void WithBall::NeverComes() {
    const int rival = RivalAt(Now(hero));
    if (rival < 0) return Tackled();
    const float away = Distance(clip.ballStart, Now(rival));
    clip.Pass(rival, std::clamp(away / kPassSpeed, 0.5f, 1.6f), {0.9f, 0, false});
    Man(hero).RunTowards(aim.to, 0, clip.Until(), 7);
    const Point place = clip.End();
    clip.Happens(PitchBeat::Clearance, clip.Until(), place);
    ClearAway(clip.Until(), place, -1);
}

PitchClip WriteWithBall(const PitchScene& scene, const PitchClip& arrival,
                        const HeroAnswer& answer) {
    return WithBall(scene, arrival, answer).Write();
}
