// The hero or his side has the ball, or it is on its way to him. OutcomeWithBall.cpp tells which of
// his ends an answer comes to; shots, runs and passes have files of their own.
#pragma once

#include "Match/OutcomeWords.h"
#include "Platform/Lists.h"
#include "UI/Pitch/OutcomeWriter.h"

class WithBall : public OutcomeWriter {
public:
    using OutcomeWriter::OutcomeWriter;

private:
    void Play() override;
    bool Is(std::initializer_list<std::string_view> ids) const {
        return action && Contains(ids, action->KnownAs());
    }
    void Succeed();
    int Win();

    // ---- The ball comes to him, or does not ----
    void LoseBall();
    void BringBall();
    float RunToHead();
    void NeverComes();

    // ---- Shots (OutcomeShots.cpp) ----
    ChanceEnd MissedShot() const;
    void Shoot(ChanceEnd end);
    void RunAtGoal(int man, Point spot);
    void ShootFrom(int shooter, ChanceEnd end);
    void ShootAsTold();
    void FollowUp();
    void WaitForRebound();
    void FollowsUpTooEarly();
    void GetRebound(int shooter);
    void ScreenKeeper();
    void Finish(int holder, ChanceEnd end);
    int Square(int holder);
    void Counter(ChanceEnd end);

    // ---- Runs, and who stops them (OutcomeRuns.cpp) ----
    struct Passed {
        int rival;
        float along;         // metres from where he sets out
        Point past, lunges;  // where he gets past him, and where that one goes meanwhile
    };
    void RunWithBall(int man, Point to, float farthest, float metresASecond);
    void Chase(int man, float from, float until, float room);
    void MoveUp(int man, float from, float until, float run);
    float Reach() const;
    void RunPast();
    void LeaveKeeper(Point here, Point to, float from);
    void KnockPast(const Passed& man, float from);
    std::optional<Passed> InTheWay(Point from, Point to) const;
    void Hold();
    void WinDuel();
    void StoppedOnHisWay();
    void RunsFromHim();
    Point FartherOn() const;
    void Tackled(int rival = -1);
    void BroughtDown();

    // ---- Passes, won and lost (OutcomePasses.cpp) ----
    void Send(int mate, Point spot, float metresASecond, float curve = 0);
    int PlayTo(Point place);
    Point BehindHisMan(Point here) const;
    float AsideOf(Point here) const;
    int Pass();
    bool GetsItBack() const { return action && MatchPlay::GetsItBack(*action); }
    bool IsOneTwo() const { return GetsItBack() && !Is({"fullback_underlap"}); }
    // He gives it to somebody and goes where his words say.
    bool RunsThrough() const { return Is({"late_run_from_deep", "fullback_underlap"}); }
    bool RunsAfterIt() const { return aim.then || RunsThrough(); }
    Point BehindThem(float given);
    // How long a partner has it in between: at a corner he is seen to have it.
    float Touch() const { return Is({"sp_corner_short"}) ? 0.4f : 0.12f; }
    void GetBack(int mate, float given);
    void DrawAway(float given);
    void PassesTooLate();
    void LosePass();
    void FliesPast(int man, Point place);
    void BouncesOff(int mate);
    static constexpr float kSlowPass = 12;  // metres a second
    void KeepUntil(float kicks);
    void BeatenTo(int mate);
    void HeadAway(int rival, float contact);
    Point NearestOfOurs(Point place, float at) const;
    void Keep(int rival, float from);
    static float CurveOver(Point mate, Point from, Point to);
    void Claimed();
    void Intercepted(Point to);
    int MateAtBall() const;
    void Offside();
    float RunBeyond(int man, float from, int holder);
    void ComeUp(float line, float way, float from, float until);
    void Flag(int early, float line);
};
