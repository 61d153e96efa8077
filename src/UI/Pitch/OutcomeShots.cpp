// He shoots, or he has freed a team-mate who does.
#include <algorithm>
#include <cmath>

#include "UI/Pitch/PitchShot.h"
#include "UI/Pitch/WithBall.h"

using Pitch::Between;
using Pitch::Distance;

ChanceEnd WithBall::MissedShot() const {
    const MomentResult& result = answer.result;
    switch (result.failKind) {
        case MomentFailKind::KeeperSave:
            return scene.keeperBeaten ? ChanceEnd::Miss : ChanceEnd::Save;
        case MomentFailKind::DefenderBlock:
            return ChanceEnd::Block;
        case MomentFailKind::GoalLineClearance:
            return ChanceEnd::OffTheLine;
        case MomentFailKind::Woodwork:
            return result.hitBar ? ChanceEnd::Bar : ChanceEnd::Post;
        case MomentFailKind::None:
            return result.blocked                              ? ChanceEnd::Block
                   : result.keeperSaved && !scene.keeperBeaten ? ChanceEnd::Save
                                                               : ChanceEnd::Miss;
        default:
            return ChanceEnd::Miss;
    }
}

void WithBall::Shoot(ChanceEnd end) {
    // From far away he runs at the goal first, alone with the keeper up to him.
    const Point here = Now(hero);
    const bool alone = scene.archetype == PitchArchetype::OneOnOne && !scene.keeperBeaten;
    const float shoots = alone                 ? std::min(Now(Keeper()).x - 7, 91.0f)
                         : Is({"dribble_box"}) ? 90
                                               : 82;
    if (aim.kind == OptionAim::Dribble) RunPast();
    if (Now(hero).x < shoots - (alone ? 2 : 6))
        RunAtGoal(hero, {shoots, 34 + (here.y - 34) * 0.6f});
    ShootFrom(hero, end);
}

// Nobody shoots from midfield.
void WithBall::RunAtGoal(int man, Point spot) {
    RunWithBall(man, spot, 40, 8);
    clip.view.reset();
}

void WithBall::ShootFrom(int shooter, ChanceEnd end) {
    PitchShot shot;
    shot.shooter = shooter;
    shot.keeper = Keeper();
    shot.end = end;
    shot.keeperBeaten = scene.keeperBeaten || Now(shot.keeper).x < clip.End().x - 1;
    const bool chosen = shooter == hero && aim.kind == OptionAim::Shot;
    shot.aim =
        chosen ? std::clamp(aim.to.y, 31.0f, 37.0f) : AwayFromKeeper(clip, shot.keeper, 2.7f);
    if (chosen && end == ChanceEnd::Goal) {
        // He sends a keeper who stands in the way the wrong way first.
        constexpr float kInTheWay = 1.6f, kWaits = 0.25f;
        const Point ball = clip.End(), keeper = Now(shot.keeper);
        const float share = (keeper.x - ball.x) / (Pitch::kLength - ball.x);
        const float line = Between(ball, {Pitch::kLength, shot.aim}, share).y;
        const bool waits =
            std::abs(keeper.y - line) < kInTheWay && clip.ball.back().carrier == shooter;
        if (waits) clip.Carry(shooter, clip.Until() + kWaits);
        shot.guesses = 0.3f + (waits ? kWaits : 0);
    }
    const std::string_view id = action ? std::string_view(action->KnownAs()) : std::string_view();
    const bool overWall =
        scene.archetype == PitchArchetype::FreeKickDirect && id != "sp_fk_under_wall";
    const float height = overWall                                      ? 1.15f
                         : id.find("header") != std::string_view::npos ? 0.62f
                                                                       : 0.3f;
    shot.flight = {height, chosen ? aim.curve * 0.6f : 0, false};
    if (id == "sp_fk_over_wall" && end == ChanceEnd::Miss)
        shot.end = ChanceEnd::Over;  // nor does it dip
    shot.caught = end == ChanceEnd::Save && answer.result.held;
    WriteShot(clip, shot);
}

// He has left the penalty to a team-mate.
void WithBall::FollowUp() {
    constexpr float kRunUp = 1.6f;
    const int taker = MateAt(aim.to);
    if (taker < 0) return Tackled();
    Man(taker).RunTo({92.2f, 34.1f}, 0, kRunUp);
    Man(hero).RunTo(aim.to, 0, kRunUp);
    clip.Lie(kRunUp);
    GetRebound(taker);
    if (answer.result.penaltyWon) return BroughtDown();
    ShootAsTold();
}

void WithBall::ShootAsTold() {
    ShootFrom(hero, answer.result.goal ? ChanceEnd::Goal : MissedShot());
}

// The cross is for another, and he waits for what comes of it.
void WithBall::WaitForRebound() {
    const int mate = MateAt({97, 34});
    if (mate < 0) return ShootAsTold();
    const float away = Distance(clip.ballStart, Now(mate));
    clip.Pass(mate, std::clamp(away / kPassSpeed, 0.5f, 1.6f), {0.9f, 0, false});
    GetRebound(mate);
    ShootAsTold();
}

// A team-mate shot, and he stood behind their last man.
void WithBall::FollowsUpTooEarly() {
    const int shooter = MateAt({88, 34});
    if (shooter < 0) return Tackled();
    if (carrier != shooter) {
        const float away = Distance(clip.ballStart, Now(shooter));
        clip.Pass(shooter, std::clamp(away / kPassSpeed, 0.4f, 2.2f), {0.3f, 0, false});
    }
    const float line = RunBeyond(hero, 0, shooter);
    GetRebound(shooter);
    Flag(hero, line);
}

// The keeper saves it, and he is there first.
void WithBall::GetRebound(int shooter) {
    // It comes out to that side, and he shoots outside the keeper.
    const float corner = aim.kind == OptionAim::Shot && aim.to.y < Pitch::kMiddle ? 31.3f : 36.7f;
    const float shot = clip.Until();
    WriteShot(clip, {.shooter = shooter,
                     .keeper = Keeper(),
                     .end = ChanceEnd::Save,
                     .aim = corner,
                     .flight = {0.3f, 0, false}});
    const Point ball = clip.End(), spot{ball.x - 2, ball.y};
    const float there = std::max(clip.Until(), shot + 0.3f + Distance(Now(hero), spot) / 7.5f);
    Man(hero).RunTo(spot, shot + 0.3f, there);
    clip.Lie(there);
    clip.Pass(hero, there + 0.15f);
}

// He stands in the keeper's way while the ball comes to another.
void WithBall::ScreenKeeper() {
    const int mate = MateAt({96, 34});
    if (mate < 0) return RunPast();
    const Point gate = Now(Keeper());
    const float away = Distance(clip.ballStart, Now(mate));
    const Point before{gate.x - 3.6f, gate.y};
    const float flies = std::clamp(away / kPassSpeed, 0.6f, 2.2f);
    if (scene.IsDeadBall()) clip.Lie(std::max(Distance(Now(hero), before) / 7 - flies, 0.0f));
    const float arrives = clip.Until() + flies;
    Man(hero).RunTowards(before, 0, arrives, 7.5f);
    clip.Pass(mate, arrives, {1.1f, 0, false});
    if (const std::optional<ChanceEnd> shot = answer.MateShot()) return ShootFrom(mate, *shot);
    clip.Carry(mate, arrives + 0.8f);
    End(arrives, 0.8f);
}

// Before the goal he shoots. From the wing or from his own half he plays it to somebody who does,
// and so does the hero.
void WithBall::Finish(int holder, ChanceEnd end) {
    constexpr float kWide = 16, kNear = 80;
    const auto isWide = [&](Point place) { return std::abs(place.y - Pitch::kMiddle) > kWide; };
    const Point first = Now(holder);
    const bool playsOn = first.x < Pitch::kCentreSpot.x || (first.x > kNear && isWide(first));
    if (holder == hero || (playsOn && !answer.result.assist && !answer.result.fromHisPass))
        holder = Square(holder);
    const Point here = Now(holder);
    if (here.x < kNear || isWide(here))
        RunAtGoal(holder, {std::max(here.x, 84.0f), 34 + (here.y - 34) * 0.5f});
    else
        clip.Carry(holder, clip.Until() + 0.25f);  // he is seen to have it
    ShootFrom(holder, end);
}

// To whoever comes into the box; he keeps it where nobody does.
int WithBall::Square(int holder) {
    const int mate = MateAt({97, 34}, holder);
    if (mate < 0 || (holder != hero && Now(mate).x < Now(holder).x - 6)) return holder;
    constexpr float kComes = 7;
    const Point here = Now(mate), before{95, 34 + (here.y - 34) * 0.4f};
    Point spot =
        Between(here, before, std::min(kComes / std::max(Distance(here, before), 0.1f), 1.0f));
    spot.x = std::min(spot.x, std::max(here.x, clip.End().x));  // not offside
    Send(mate, spot, 7.5f);
    return mate;
}

// Out of his own box to the foremost, who set off when the corner was taken.
void WithBall::Counter(ChanceEnd end) {
    const int mate = MateAt({Pitch::kLength, 34});
    if (mate < 0) return ShootFrom(hero, end);
    constexpr float kShoots = 80;
    const Point start = Man(mate).At(0);
    const float there = std::max((kShoots - start.x) / kSprint, clip.Until() + 1);
    Man(mate).RunTo({kShoots, 34 + (start.y - 34) * 0.4f}, 0, there);
    clip.Carry(hero, clip.Until() + 0.15f);
    clip.Pass(mate, std::min(clip.Until() + 2, there - 0.4f), {1.7f, 0, false});
    clip.Carry(mate, there);
    clip.view.reset();
    ShootFrom(mate, end);
}
