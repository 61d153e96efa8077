// They have the ball, or it flies about. OutcomeWithoutBall.cpp tells how the hero wins or loses it
// in open play, OutcomeTheirKicks.cpp what comes of their corners and free kicks.
#pragma once

#include "UI/Pitch/OutcomeWriter.h"

class WithoutBall : public OutcomeWriter {
public:
    using OutcomeWriter::OutcomeWriter;

private:
    void Play() override;
    bool Waits() const { return aim.kind == OptionAim::Run || aim.kind == OptionAim::Stand; }
    bool IsTheirs() const { return carrier >= 0 && carrier != hero; }
    Point Danger() const { return scene.threat.value_or(Point{6, 34}); }

    // ---- He wins it ----
    void WinBall();
    bool IsTackle() const;
    bool StopsShot() const;
    float GetToBall();
    float GetSecondBall(float there);
    void JumpWithHim(Point falls, float until);
    void FallToThem();
    float StopInTheWay();
    float GoForBall();
    void CutOut();
    void LetHimCome();
    float StepUp(float seconds);
    void Trap();
    void KeepBall(float contact);

    // ---- They get past him ----
    void LoseBall();
    void ComeTooLate();
    void DropBall();
    int PassOn(int giver);
    void GoOn(int rival);
    int OwnKeeper();
    void TakenByKeeper(int rival);
    void Shoot(int rival, ChanceEnd end, float height, int blocker = -1);
    void KeeperPlaysOut(bool toUs);

    // ---- Their corners and free kicks, and what they clear from his side's
    // (OutcomeTheirKicks.cpp)
    void FaceKick(bool won);
    int WhoGetsIt() const;
    Point BehindHero(Point man) const;
    void Deliver(int rival);
    void FreeKick();
    void WaitUpfield(bool won);
    void GuardBreak(bool won);
};
