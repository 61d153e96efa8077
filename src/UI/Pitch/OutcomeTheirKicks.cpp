// Corners and free kicks that the hero defends, and what they clear from those of his side.
#include <algorithm>

#include "UI/Pitch/PitchShot.h"
#include "UI/Pitch/WithoutBall.h"

using Pitch::Between;
using Pitch::Distance;

void WithoutBall::FaceKick(bool won) {
    if (Does(HeroMove::StayUpfield)) return WaitUpfield(won);
    const bool isDirect = scene.archetype == PitchArchetype::FreeKickDefend;
    const bool comesOffHim = answer.result.ball == BallTold::Touched;  // and then they shoot
    if (isDirect && Waits() && answer.result.theirShot && !comesOffHim) return FreeKick();
    // On the line he waits for what somebody makes of the delivery.
    if (Does(HeroMove::GoalLine) && !isDirect) Deliver(WhoGetsIt());
    if (won) return WinBall();
    if (answer.result.ball == BallTold::Touched) return DropBall();
    if (carrier < 0) Deliver(WhoGetsIt());
    GoOn(carrier);
}

// The man whom he marks, whoever comes into his zone, else the one before the goal.
int WithoutBall::WhoGetsIt() const {
    const bool isHis = aim.kind == OptionAim::Tackle || aim.kind == OptionAim::Stand;
    const Point place = isHis ? Now(hero) : Danger();
    int nearest = -1;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        constexpr float kOverIt = 5;
        const Point here = clip.runners[i].At(0);
        if (clip.runners[i].own || Distance(here, clip.ballStart) < kOverIt) continue;
        if (nearest < 0 || Distance(here, place) <
                               Distance(clip.runners[static_cast<size_t>(nearest)].At(0), place))
            nearest = static_cast<int>(i);
    }
    return nearest;
}

// Where a man who has got away from him meets the ball: nearer to the goal, and on his free side.
Point WithoutBall::BehindHero(Point man) const {
    constexpr float kAhead = 4, kAside = 4;
    const Point goal{4, Pitch::kMiddle};
    const Point on =
        Between(man, goal, std::min(kAhead / std::max(Distance(man, goal), 1.0f), 1.0f));
    return {std::min(on.x, man.x), on.y + (man.y < Now(hero).y ? -kAside : kAside)};
}

void WithoutBall::Deliver(int rival) {
    if (rival < 0) return;
    const bool marksHim = aim.kind == OptionAim::Tackle;
    const Point spot = marksHim ? BehindHero(Now(rival)) : Now(rival);
    float arrives = std::clamp(Distance(clip.ballStart, spot) / kPassSpeed, 0.5f, 1.6f);
    if (marksHim) {
        arrives = std::max(arrives, Distance(Now(rival), spot) / kSprint);
        Man(rival).RunTo(spot, 0, arrives);
    }
    if (marksHim || aim.kind == OptionAim::Run) Man(hero).RunTowards(aim.to, 0, arrives, 6);
    clip.Pass(rival, arrives, {1.1f, 0, false});
    clip.view.reset();
    carrier = rival;
}

// Past the wall, to be stopped behind it if at all.
void WithoutBall::FreeKick() {
    const float kRunUp = aim.kind == OptionAim::Run ? 1.1f : 0.45f;  // he sees him go
    const int taker = RivalAt(clip.ballStart);
    const Point from = Now(taker);
    const float away = std::max(Distance(clip.ballStart, from), 1.5f);
    Man(taker).RunTo(Between(clip.ballStart, from, 1.5f / away), 0, kRunUp);
    clip.Lie(kRunUp);
    if (aim.kind == OptionAim::Run) Man(hero).RunTowards(aim.to, 0, kRunUp + 0.8f, 7.5f);
    const ChanceEnd end = *answer.result.theirShot;
    Shoot(taker, end, 1.15f, end == ChanceEnd::Block ? MateAt({8, Pitch::kMiddle}) : -1);
}

// One of his side heads it out, to him or not quite so far.
void WithoutBall::WaitUpfield(bool won) {
    if (won) {
        BringOut();
        return KeepBall(clip.Until());
    }
    constexpr Point kEdge{19, Pitch::kMiddle};
    HeadOut();
    const int rival = RivalAt(kEdge);
    if (rival >= 0) {
        const float away = Distance(clip.End(), Now(rival));
        clip.Pass(rival, clip.Until() + std::clamp(away / kPassSpeed, 0.4f, 1.2f),
                  {0.8f, 0, false});
    }
    GoOn(rival);
}

// What they head out of their box comes to him, or to one of theirs.
void WithoutBall::GuardBreak(bool won) {
    ComeOut();
    const float met = clip.Until();
    const Point out = clip.End();
    const int breaks = won ? hero : RivalAt({70, 34});
    const float arrives =
        std::max(met + Distance(out, aim.to) / kPassSpeed, Distance(Now(hero), aim.to) / 7);
    Man(hero).RunTo(aim.to, 0, arrives);
    if (!won) Man(breaks).RunTowards({aim.to.x - 4, aim.to.y + 5}, met, arrives, 8);
    clip.Pass(breaks, arrives, {0.9f, 0, false});
    clip.view.reset();
    if (won) {
        clip.Happens(PitchBeat::Interception, arrives, clip.End());
        return KeepBall(arrives);
    }
    const Point here = Now(breaks);
    Man(breaks).RunTowards({here.x - 9, here.y}, arrives, arrives + 1.1f, 8);
    End(arrives + 0.8f, 0.4f);
    clip.Carry(breaks, clip.length);
}

bool GuardsBreak(const PitchScene& scene, const MomentTypeDef* action) {
    return action && action->move == HeroMove::GuardBreak && !scene.IsDefensive();
}
