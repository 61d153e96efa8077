// The hero or his side has the ball, or it is on its way to him: he shoots, passes, runs or loses
// it.
#include <algorithm>
#include <cmath>

#include "Platform/Lists.h"
#include "UI/Pitch/OutcomeWriter.h"
#include "UI/Pitch/PitchShot.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

class WithBall : public OutcomeWriter {
public:
    using OutcomeWriter::OutcomeWriter;

private:
    bool Is(std::initializer_list<std::string_view> ids) const {
        return action && Contains(ids, action->id);
    }

    void Play() override {
        const MomentResult& result = answer.result;
        if (!answer.aim) return LoseBall();
        const bool atTheSpot = scene.archetype == PitchArchetype::PenaltyKick;
        if (atTheSpot && ResolveArchetype(action) != PitchArchetype::PenaltyKick) return FollowUp();
        if (aim.kind == OptionAim::Run && !result.success && !result.penaltyWon &&
            carrier != hero && result.failKind != MomentFailKind::DefenderTackle)
            return NeverComes();
        if (ScreensKeeper()) return ScreenKeeper();
        BringBall();
        if (result.penaltyWon) return BroughtDown();
        if (result.goal) return Shoot(ChanceEnd::Goal);
        if (const std::optional<ChanceEnd> shot = answer.MateShot())
            return scene.IsDefensive() && scene.IsDeadBall() ? Counter(*shot) : FreeMate(*shot);
        if (result.success) return Succeed();
        if (result.failKind == MomentFailKind::Offside) return Offside();
        if (result.failKind == MomentFailKind::DefenderTackle) return Tackled();
        if (action && action->isGoalAttempt) return Shoot(MissedShot());
        if (aim.kind == OptionAim::Pass) return LosePass();
        if (result.failKind == MomentFailKind::Intercepted) return PassesTooLate();
        Tackled(result.keeperTakes ? Keeper() : -1);
    }

    void Succeed() {
        constexpr float kHolds = 0.8f;
        const bool gives = action && action->id == "hold_up_link";
        if (gives) clip.Carry(hero, clip.Until() + kHolds);
        if (gives || aim.kind == OptionAim::Pass) return Pass();
        if (aim.kind == OptionAim::Tackle) return WinDuel();
        aim.kind == OptionAim::Stand ? Hold() : Carry();
    }

    // ---- The ball comes to him, or does not ----

    void LoseBall() {
        BringBall();
        Tackled();
    }

    // The delivery flies first, the taker runs up first.
    void BringBall() {
        if (carrier == hero) return clip.Carry(hero, 0.12f);
        const float away = Distance(clip.ballStart, Now(hero));
        if (away < 4) {  // he stands over it
            const Point place = clip.ballStart, from = Now(hero);
            Man(hero).RunTo(Between(from, place, 1 - 1.9f / std::max(away, 2.0f)), 0, 0.45f);
            return clip.Lie(0.45f);
        }
        const float height = scene.IsDeadBall() ? 1.1f : scene.ballHeight;
        const float arrives = std::max(std::clamp(away / kPassSpeed, 0.3f, 2.2f), RunToHead());
        clip.Pass(hero, arrives, {height, 0, height < 0.2f});
    }

    // Whoever waits at the edge of their box heads it before the goal. Returns when he is there.
    float RunToHead() {
        constexpr float kBeforeGoal = 98.2f, kNear = 4.5f, kFar = -2.5f;
        const bool atNearPost = Is({"sp_flick_on", "near_post_flick", "near_post_run"});
        const bool heads = atNearPost || Is({"sp_header_goal", "defender_corner", "header_free"});
        const Point here = Now(hero);
        if (!heads || !scene.IsDeadBall() || here.x > kBeforeGoal - 4) return 0;
        const float side = clip.ballStart.y < 34 ? -1.0f : 1.0f;
        const Point spot{kBeforeGoal, 34 + side * (atNearPost ? kNear : kFar)};
        const float arrives = Distance(here, spot) / 6.5f;
        Man(hero).RunTo(spot, 0, arrives);
        return arrives;
    }

    // He waited for a ball that one of theirs reaches first.
    void NeverComes() {
        const int rival = RivalAt(Now(hero));
        if (rival < 0) return Tackled();
        const float away = Distance(clip.ballStart, Now(rival));
        clip.Pass(rival, std::clamp(away / kPassSpeed, 0.5f, 1.6f), {0.9f, 0, false});
        const Point place = clip.End();
        clip.Happens(PitchBeat::Clearance, clip.Until(), place);
        ClearAway(clip.Until(), place, -1);
    }

    // ---- Shots ----

    ChanceEnd MissedShot() const {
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

    void Shoot(ChanceEnd end) {
        // From far away he runs at the goal first, alone with the keeper up to him.
        const Point here = Now(hero);
        const bool alone = scene.archetype == PitchArchetype::OneOnOne && !scene.keeperBeaten;
        const float shoots = alone ? std::min(Now(Keeper()).x - 7, 91.0f) : 82;
        if (aim.kind == OptionAim::Dribble) RunWithBall(aim.to);
        if (Now(hero).x < shoots - (alone ? 2 : 6))
            RunAtGoal(hero, {shoots, 34 + (here.y - 34) * 0.6f});
        ShootFrom(hero, end);
    }

    // Nobody shoots from midfield.
    void RunAtGoal(int man, Point spot) {
        RunWithBall(man, spot, 40, 8);
        clip.view.reset();
    }

    void ShootFrom(int shooter, ChanceEnd end) {
        PitchShot shot;
        shot.shooter = shooter;
        shot.keeper = Keeper();
        shot.end = end;
        shot.keeperBeaten = scene.keeperBeaten || Now(shot.keeper).x < clip.End().x - 1;
        const bool chosen = shooter == hero && aim.kind == OptionAim::Shot;
        shot.aim =
            chosen ? std::clamp(aim.to.y, 31.0f, 37.0f) : AwayFromKeeper(clip, shot.keeper, 2.7f);
        if (chosen && end == ChanceEnd::Goal) shot.guesses = 0.3f;
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        const float height = id == "sp_fk_over_wall"                       ? 1.15f
                             : id.find("header") != std::string_view::npos ? 0.62f
                                                                           : 0.3f;
        shot.flight = {height, chosen ? aim.curve * 0.6f : 0, false};
        shot.caught = end == ChanceEnd::Save && std::abs(shot.aim - Now(shot.keeper).y) < 1.6f;
        WriteShot(clip, shot);
    }

    // He has left the penalty to a team-mate. The keeper saves it, and he is there first.
    void FollowUp() {
        constexpr float kRunUp = 1.6f, kCorner = 36.7f;
        const Point waits{88, 42};
        const int taker = MateAt(waits);
        if (taker < 0) return Tackled();
        Man(taker).RunTo({92.2f, 34.1f}, 0, kRunUp);
        Man(hero).RunTo(waits, 0, kRunUp);
        clip.Lie(kRunUp);
        WriteShot(clip, {.shooter = taker,
                         .keeper = Keeper(),
                         .end = ChanceEnd::Save,
                         .aim = kCorner,
                         .flight = {0.3f, 0, false}});
        const Point ball = clip.End();
        Man(hero).RunTo({ball.x - 1.4f, ball.y}, kRunUp + 0.3f, clip.Until());
        clip.Carry(hero, clip.Until() + 0.15f);
        if (answer.result.penaltyWon) return BroughtDown();
        ShootFrom(hero, answer.result.goal ? ChanceEnd::Goal : MissedShot());
    }

    // He stands in the keeper's way while the ball comes to another.
    void ScreenKeeper() {
        const int mate = MateAt({96, 34});
        if (mate < 0) return Carry();
        const Point gate = Now(Keeper());
        const float away = Distance(clip.ballStart, Now(mate));
        const float arrives = std::clamp(away / kPassSpeed, 0.6f, 2.2f);
        Man(hero).RunTowards({gate.x - 3.6f, gate.y}, 0, arrives, 7);
        clip.Pass(mate, arrives, {1.1f, 0, false});
        if (const std::optional<ChanceEnd> shot = answer.MateShot()) return ShootFrom(mate, *shot);
        clip.Carry(mate, arrives + 0.8f);
        End(arrives, 0.8f);
    }

    // ---- Runs ----

    // Facing them.
    static constexpr float kBackwards = 1.6f;  // metres a second
    bool GivesGround(Point to) const { return to.x < Now(hero).x - 1; }

    void RunWithBall(Point to) {
        const bool back = GivesGround(to);
        RunWithBall(hero, to, back ? 2.5f : 17, back ? kBackwards : 7.5f);
    }
    void RunWithBall(int man, Point to, float farthest, float metresASecond) {
        const float from = clip.Until(), far = Distance(Now(man), to);
        if (far > farthest) to = Between(Now(man), to, farthest / far);
        const float until = from + std::max(std::min(far, farthest) / metresASecond, 0.4f);
        Man(man).RunTo(to, from, until);
        clip.Carry(man, until);
        Chase(man, from, until);
        clip.MakeRoom(from, until, {hero, man});
    }

    // The nearest rivals go after him, his side moves up with him. Whom he has passed stays behind.
    void Chase(int man, float from, float until) {
        constexpr float kBehind = 3, kLong = 12;
        const float run = std::abs(Man(man).At(until).x - Man(man).At(from).x);
        if (Man(man).own && run > kLong) return MoveUp(man, from, until, run);
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& other = clip.runners[i];
            if (static_cast<int>(i) == man || other.keeper) continue;
            const Point here = other.At(from),
                        goal = clip.runners[static_cast<size_t>(man)].At(until);
            const bool near = Distance(here, goal) < 14;
            if (other.own == Man(man).own)
                other.RunTowards(
                    {std::clamp(here.x + (other.own ? 5.0f : -5.0f), 2.0f, 103.0f), here.y}, from,
                    until, kJog);
            else if (near && here.x < goal.x)
                other.RunTowards({std::min(here.x, goal.x - kBehind), here.y}, from, until, kJog);
            else if (near && Distance(here, goal) > 5)
                other.RunTowards(Between(goal, here, 4.2f / Distance(here, goal)), from, until,
                                 kJog + 1);
        }
    }

    // The whole play goes with him to their goal. Only those whom he has left stay behind.
    void MoveUp(int man, float from, float until, float run) {
        constexpr float kBehind = 5, kLast = 97;
        const Point end = Man(man).At(until), start = Man(man).At(from);
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& other = clip.runners[i];
            if (static_cast<int>(i) == man || other.keeper) continue;
            const Point here = other.At(from);
            const bool left = !other.own && here.x < start.x + kBehind;
            const float to = left ? std::min(here.x + run, end.x - kBehind) : here.x + 0.9f * run;
            other.RunTowards({std::clamp(to, here.x, std::max(kLast, here.x)),
                              Pitch::kMiddle + (here.y - Pitch::kMiddle) * 0.7f},
                             from, until, 7.5f);
        }
    }

    // How far his words say that he gets: to the line, or to the last of them.
    float Reach() const { return Is({"knock_past"}) ? 100 : Is({"slalom_between_lines"}) ? 80 : 0; }

    void Carry() {
        const bool stays = aim.kind == OptionAim::Shot || Distance(aim.to, Now(hero)) < 1;
        Point to = stays ? Point{Now(hero).x + 4, Now(hero).y} : aim.to;
        // Whoever stands before him is behind him then.
        constexpr float kBefore = 8, kPast = 2.5f;
        const int rival = RivalAt({Now(hero).x + kBefore / 2, Now(hero).y}, kBefore / 2);
        if (rival >= 0 && to.x > Now(hero).x) to.x = std::clamp(Now(rival).x + kPast, to.x, 101.5f);
        to.x = std::max(to.x, Reach());
        constexpr float kSteps = 15, kWhole = 50;
        const bool far = to.x - Now(hero).x > kSteps;
        if (far) clip.view.reset();
        far ? RunWithBall(hero, to, kWhole, 8) : RunWithBall(to);
        KeepInView(Now(hero));
        const float from = clip.Until();
        clip.Carry(hero, from + 0.35f);
        End(from, 0.35f);
    }

    // They come, and he keeps his body between them and the ball.
    void Hold() {
        const float from = clip.Until(), until = from + 1.3f;
        Chase(hero, from, until);
        clip.Carry(hero, until);
        End(until - 0.4f, 0.4f);
    }

    // Both go into it, and he comes out with the ball.
    void WinDuel() {
        const int rival = RivalAt(Now(hero));
        if (rival < 0) return Carry();
        constexpr float kBody = 1.9f;
        const Point mine = Now(hero), his = Now(rival), meet = Between(mine, his, 0.5f);
        const float from = clip.Until(), away = std::max(Distance(mine, his), 2 * kBody);
        const float until = from + std::clamp((away / 2 - kBody) / 6, 0.35f, 1.1f);
        Man(hero).RunTo(Between(meet, mine, 2 * kBody / away), from, until);
        Man(rival).RunTo(Between(meet, his, 2 * kBody / away), from, until);
        clip.Carry(hero, until + 0.25f);
        const float aside = mine.y < his.y ? -4.2f : 4.2f;
        Man(hero).RunTowards({std::min(meet.x + 4, 101.0f), meet.y + aside}, until + 0.2f,
                             until + 1.1f, 7);
        clip.Carry(hero, until + 1.1f);
        End(until + 0.5f, 0.6f);
    }

    // ---- Passes ----

    // To a team-mate who comes a step towards the goal.
    int PlayTo(Point place) {
        const int mate = MateAt(place);
        if (mate < 0) return -1;
        const float from = clip.Until(), away = Distance(clip.End(), Man(mate).At(from));
        const float seconds = std::clamp(away / kPassSpeed, 0.4f, 1.7f);
        const Point here = Man(mate).At(from);
        Man(mate).RunTowards({std::min(here.x + 3, 101.0f), here.y}, from, from + seconds, kJog);
        const float height = away > 22 ? 0.75f : away > 14 && aim.curve != 0 ? 0.5f : 0.06f;
        clip.Pass(mate, from + seconds, {height, 0.5f * aim.curve, height < 0.2f});
        clip.MakeRoom(from, from + seconds, {hero, mate});
        return mate;
    }

    void Pass() {
        const float given = clip.Until();
        const int mate = PlayTo(aim.to);
        if (mate < 0) return Carry();
        if (IsOneTwo()) return GetBack(mate, given);
        KeepInView(Now(mate));
        const float from = clip.Until();
        const Point here = Now(mate);
        Man(mate).RunTowards({std::min(here.x + 4, 101.0f), here.y}, from, from + 0.8f, kJog);
        clip.Carry(mate, from + 0.8f);
        End(from, 0.8f);
    }

    bool IsOneTwo() const { return Is({"one_two", "wide_one_two_run", "sp_corner_short"}); }
    // Where he runs as soon as he has given it.
    Point BehindThem(float given) {
        const Point here = Man(hero).At(given);
        const float inside = scene.IsDeadBall() ? 0.45f : 0.25f;
        return {std::min(here.x + 10, 99.0f), here.y + (34 - here.y) * inside};
    }

    // It comes into his way.
    void GetBack(int mate, float given) {
        const Point here = Man(hero).At(given), spot = BehindThem(given);
        const float from = clip.Until() + 0.12f;
        clip.Carry(mate, from);
        const float flies = Distance(clip.End(), spot) / kPassSpeed;
        const float arrives =
            std::max(from + std::max(flies, 0.35f), given + Distance(here, spot) / 8);
        Man(hero).RunTo(spot, given, arrives);
        clip.Pass(hero, arrives, {0.06f, 0, true});
        clip.MakeRoom(from, arrives, {hero, mate});
        KeepInView(spot);
        End(arrives, 0.7f);
        clip.Carry(hero, clip.length);
    }

    void FreeMate(ChanceEnd end) {
        const bool passes = aim.kind == OptionAim::Pass;
        if (!passes) RunWithBall(aim.to);
        const float given = clip.Until();
        int mate = PlayTo(passes ? aim.to : Point{97, 34});
        if (mate >= 0 && passes && IsOneTwo()) {
            GetBack(mate, given);
            mate = PlayTo({97, 34});
        }
        if (mate < 0) return ShootFrom(hero, end);
        const Point here = Now(mate);
        if (here.x < 80)
            RunAtGoal(mate, {84, 34 + (here.y - 34) * 0.5f});
        else
            clip.Carry(mate, clip.Until() + 0.12f);
        ShootFrom(mate, end);
    }

    // Out of his own box to the foremost, who set off when the corner was taken.
    void Counter(ChanceEnd end) {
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

    // ---- They stop him ----

    // They take it off him where he stands, or on his way.
    void Tackled(int rival = -1) {
        if (rival < 0) rival = RivalAt(Now(hero));
        if (rival < 0) return Carry();
        const float from = clip.Until();
        const float far = Distance(Now(rival), BesideBall(clip.End(), Now(hero), Now(rival)));
        const float until = from + std::clamp(far / 7.5f, 0.4f, 1.7f);
        const Point way =
            aim.kind == OptionAim::Dribble
                ? aim.to
                : Point{std::min(Now(hero).x + 3, std::max(103.0f, Now(hero).x)), Now(hero).y};
        Man(hero).RunTowards(way, from, until, GivesGround(way) ? kBackwards : 3.5f);
        clip.Carry(hero, until);
        const Point ball = clip.End();
        Man(rival).RunTo(BesideBall(ball, Now(hero), Man(rival).At(from)), from, until);
        clip.Happens(PitchBeat::Tackle, until, ball);
        const float out = ball.y < 34 ? 1.0f : -1.0f;
        Man(rival).RunTowards({ball.x - 5.5f, ball.y + 4.5f * out}, until, until + 0.9f, 7);
        clip.Pass(rival, until + 0.6f, {0.1f, 0, true});
        End(until, 0.9f);
        clip.Carry(rival, clip.length);
    }

    // He runs into their box, and somebody comes too late. The ball rolls on, and nobody wants it.
    void BroughtDown() {
        constexpr float kInside = 91, kLies = 1.7f;
        const Point here = Now(hero);
        const Point spot{std::clamp(here.x + 4, kInside, 96.0f), 34 + (here.y - 34) * 0.6f};
        const float from = clip.Until();
        const float until = from + std::clamp(Distance(here, spot) / 8, 0.7f, 2.4f);
        Man(hero).RunTo(spot, from, until);
        clip.Carry(hero, until);
        const int rival = RivalAt(spot);
        if (rival >= 0) {
            const Point starts = Man(rival).At(from);
            const float away = std::max(Distance(starts, spot), 0.1f);
            Man(rival).RunTo(Between(spot, starts, 2.3f / std::max(away, 2.3f)), from, until);
        }
        clip.MakeRoom(from, until, {hero, rival});
        clip.Happens(PitchBeat::Foul, until, spot);
        clip.fallsAt = until;
        clip.Fly({std::min(spot.x + 6, 103.0f), spot.y < 34 ? spot.y - 3 : spot.y + 3},
                 until + 1.1f, {0.05f, 0, true});
        clip.slowFrom = until - 0.25f;
        clip.slowTo = until + 0.3f;
        clip.view = {{93, 34}, 1.9f};
        End(until, kLies);
        clip.Lie(clip.length);
    }

    // He has come through, and then they read his pass.
    void PassesTooLate() {
        if (aim.kind != OptionAim::Stand) RunWithBall(Between(Now(hero), aim.to, 0.6f));
        const int mate = MateAt(Now(hero));
        mate < 0 ? Tackled() : Intercepted(Now(mate));
    }

    // In a one-two the second pass is the one that goes astray, unless the first was cut out.
    void LosePass() {
        const float given = clip.Until();
        const LostPass lost = answer.result.lostPass;
        if (IsOneTwo() && answer.result.failKind == MomentFailKind::None && PlayTo(aim.to) >= 0) {
            const Point spot = BehindThem(given);
            Man(hero).RunTowards(spot, given, clip.Until() + 1, 7.5f);
            return lost == LostPass::PastHim ? FliesPast(hero, spot) : Intercepted(spot);
        }
        const int mate = answer.result.keeperTakes ? -1 : MateAt(aim.to);
        if (mate < 0 || lost == LostPass::OnItsWay) return Intercepted(aim.to);
        lost == LostPass::PastHim ? FliesPast(mate, Now(mate)) : BouncesOff(mate);
    }

    // It was to come to that place. He turns after it, and one of theirs is there first.
    void FliesPast(int man, Point place) {
        constexpr float kBeyond = 8, kAside = 5, kRolls = 16;
        const float start = clip.Until();
        const Point from = clip.End();
        const float length = std::max(Distance(from, place), 1.0f);
        const Point way{(place.x - from.x) / length, (place.y - from.y) / length};
        const auto behind = [&](float aside) {
            return Point{std::clamp(place.x + kBeyond * way.x - aside * way.y, 3.0f, 102.0f),
                         std::clamp(place.y + kBeyond * way.y + aside * way.x, 3.0f, 65.0f)};
        };
        Point end = behind(kAside);
        int rival = RivalAt(end);
        if (rival < 0) return Intercepted(place);
        if (const int other = RivalAt(behind(-kAside));
            Distance(Now(other), behind(-kAside)) < Distance(Now(rival), end)) {
            end = behind(-kAside);
            rival = other;
        }
        const float away = Distance(from, end), runs = Distance(Now(rival), end) / kSprint;
        const float until = start + std::max({away / kRolls, runs, 0.6f});
        Man(rival).RunTo(end, start, until);
        const float late = start + 0.6f * (until - start);
        Man(man).RunTowards(Between(place, end, 0.6f), late, until + 0.6f, 6);
        const float height = scene.IsDeadBall() ? 1.1f : away > 26 ? 0.75f : 0.06f;
        clip.Pass(rival, until, {height, 0, height < 0.2f});
        clip.MakeRoom(start, until, {hero, man, rival});
        Keep(rival, until);
    }

    // It gets to his feet and not under his control.
    void BouncesOff(int mate) {
        constexpr float kClose = 4.2f, kLoose = 0.55f;
        const float given = clip.Until();
        const int rival = RivalAt(Now(mate));
        if (rival < 0) return Intercepted(aim.to);
        const Point his = Now(rival), mine = Now(mate);
        const float away = std::max(Distance(his, mine), 0.1f);
        PlayTo(mine);
        const float arrives = std::max(clip.Until(), given + (away - kClose) / kSprint);
        clip.ball.back().to = arrives;
        if (away > kClose) Man(rival).RunTo(Between(Now(mate), his, kClose / away), given, arrives);
        clip.Pass(rival, arrives + kLoose, {0.3f, 0, false});
        Keep(rival, clip.Until());
    }

    // They have it, and go off with it.
    void Keep(int rival, float from) {
        const Point here = Man(rival).At(from);
        Man(rival).RunTowards({here.x - 6, here.y}, from, from + 1, 6);
        KeepInView(here);
        End(from, 1);
        clip.Carry(rival, clip.length);
    }

    // Their keeper comes out for it.
    void Claimed() {
        const int keeper = Keeper();
        const Point from = clip.End(), gate = Now(keeper);
        const Point meets = Between(gate, from, std::min(4 / Distance(gate, from), 0.5f));
        const float until = clip.Until() + std::max(Distance(from, meets) / kPassSpeed, 0.6f);
        Man(keeper).RunTo(meets, until - 0.6f, until);
        clip.Pass(keeper, until, {0.9f, 0, false});
        clip.Happens(PitchBeat::Interception, until, meets);
        clip.view.reset();
        End(until, 1);
        clip.Carry(keeper, clip.length);
    }

    void Intercepted(Point to) {
        if (answer.result.keeperTakes) return Claimed();
        const Point from = clip.End();
        // Whoever can cut it out first.
        int rival = RivalAt(Between(from, to, 0.5f), 12);
        if (rival < 0) rival = RivalAt(to);
        if (rival < 0) return Tackled();
        const float length = std::max(Distance(from, to), 1.0f);
        const Point here = Now(rival), way{(to.x - from.x) / length, (to.y - from.y) / length};
        const float along = std::clamp((here.x - from.x) * way.x + (here.y - from.y) * way.y,
                                       0.3f * length, 0.85f * length);
        const Point meets = Between(from, to, along / length);
        const float start = clip.Until();
        const float until =
            start + std::max({along / kPassSpeed, Distance(here, meets) / kSprint, 0.35f});
        Man(rival).RunTo({meets.x + 1.2f, meets.y}, std::max(start - 0.3f, 0.0f), until);
        clip.Pass(rival, until, {0.08f, 0, true});
        clip.Happens(PitchBeat::Interception, until, meets);
        Keep(rival, until);
    }

    // Whoever ran too early stands behind their last man when the ball comes.
    void Offside() {
        const bool himself = aim.kind != OptionAim::Pass || IsOneTwo();
        const float from = clip.Until();
        const int mate = aim.kind == OptionAim::Pass ? MateAt(aim.to) : -1;
        const int early = himself || mate < 0 ? hero : mate;
        float line = 0;
        for (const PitchClip::Runner& man : clip.runners)
            if (!man.own && !man.keeper) line = std::max(line, man.At(from).x);
        constexpr float kBeyond = 2.2f, kLongest = 3.2f;
        const Point here = Now(early);
        const Point spot{std::clamp(line + kBeyond, here.x + 2, 103.0f), here.y};
        const float until = from + std::clamp(Distance(here, spot) / kSprint, 0.7f, kLongest);
        Man(early).RunTowards(spot, from, until, kSprint);
        if (mate >= 0)
            clip.Pass(mate, until, {Distance(clip.End(), spot) > 18 ? 0.7f : 0.06f, 0, false});
        else
            clip.Carry(hero, until);
        clip.MakeRoom(from, until, {hero, mate});
        clip.Happens(PitchBeat::Offside, until, {line, Now(early).y});
        KeepInView(Now(early));
        End(until, 1);
        clip.Carry(mate < 0 ? hero : mate, clip.length);
    }
};

}  // namespace

PitchClip WriteWithBall(const PitchScene& scene, const PitchClip& arrival,
                        const HeroAnswer& answer) {
    return WithBall(scene, arrival, answer).Write();
}
