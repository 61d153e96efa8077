// Plays out what the hero's answer has led to. Here stands what all its ways share: the men who are
// there, and steps that many of them take. What he does with the ball stands in
// OutcomeWithBall.cpp, what he does against it in OutcomeWithoutBall.cpp.
#pragma once

#include "UI/Pitch/MomentPlay.h"

class OutcomeWriter {
public:
    OutcomeWriter(const PitchScene& scene, const PitchClip& arrival, const HeroAnswer& answer);
    PitchClip Write();

protected:
    static constexpr float kPassSpeed = 22, kJog = 5, kRunning = 6.5f;  // metres a second

    virtual void Play() = 0;

    PitchClip::Runner& Man(int i) { return clip.runners[static_cast<size_t>(i)]; }
    Point Now(int i) const { return clip.runners[static_cast<size_t>(i)].At(clip.Until()); }
    bool GoesHisWay(size_t man) const { return man < runs.size() && runs[man]; }
    // Whoever runs with the ball runs on until somebody meets him, and whoever shields it stays.
    bool MindsHimself(int man) const {
        const auto i = static_cast<size_t>(man);
        return clip.runners[i].turned > 0 || GoesHisWay(i);
    }
    int Keeper() const;  // theirs
    bool Does(HeroMove move) const { return action && action->move == move; }
    // The nearest of his side when the clip began, and of theirs now; -1 when there is none.
    int MateAt(Point place, int except = -1) const;
    int RivalAt(Point place, float farthest = 99, int except = -1) const;
    // Where somebody gets at the ball without running into the man who has it.
    static Point BesideBall(Point ball, Point holder, Point from);

    // What is kicked into their box: a defender heads it out, or the keeper punches it.
    void ComeOut();
    // What they kick into his: one of his side heads it away, and the hero has run upfield.
    void HeadOut();
    void BringOut();  // to him
    // `way`: 1 away from the hero's goal, -1 from theirs.
    void ClearAway(float contact, Point place, float way);
    void KeepInView(Point place);  // a ball that leaves the picture takes it along
    void End(float at, float afterwards);

    const PitchScene& scene;
    const HeroAnswer& answer;
    const MomentTypeDef* const action;
    const OptionAim aim;
    PitchClip clip;
    int hero = -1, carrier = -1;
    std::vector<bool> runs;  // whoever was running already

private:
    void ReachBall();
    void GoAlong();
    void HoldPlayInView();
    int Fouled();  // -1 when nobody is near
    // In his box it is a penalty: he is late there only where the match gives one.
    Point FoulPlace(Point meets) const;
    // He meets the man and not the ball, which may just have been played to him. It rolls out, and
    // the game stands.
    void Foul(int rival);
    bool IsHandball() const;
    void Handball();
    void FoulBehind(int rival);
    Point RollsAside() const;
    void StopForFoul(float contact, Point place, Point rollsTo);

    int first = -1;     // at a loose ball
    Point comesFrom;    // to it
    float reaches = 0;  // after so many seconds
};

// Everybody else is in their box: he waits for what comes out of it.
bool GuardsBreak(const PitchScene& scene, const MomentTypeDef* action);

PitchClip WriteWithBall(const PitchScene& scene, const PitchClip& arrival,
                        const HeroAnswer& answer);
PitchClip WriteWithoutBall(const PitchScene& scene, const PitchClip& arrival,
                           const HeroAnswer& answer);
