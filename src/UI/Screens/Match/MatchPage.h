// The live match, from the coach's word to the result.
#pragma once

#include <functional>
#include <memory>

#include "UI/Screens/Match/DecisionPanel.h"
#include "UI/Screens/Match/FieldLegend.h"
#include "UI/Screens/Match/GoalCard.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchHead.h"
#include "UI/Screens/Match/MatchSound.h"
#include "UI/Screens/Match/PlayPanel.h"
#include "UI/Screens/Match/ResultPanel.h"
#include "UI/Screens/Page.h"

class PitchView;

// What outlives the page. `keep` hears of every minute that he has seen, and of all that he does; a
// diary that it doesn't take comes again.
struct MatchMemory {
    MatchDiary before;  // nothing for a match that begins
    std::function<bool(const MatchDiary& diary)> keep;
};

class MatchPage : public Page {
public:
    // `finished` is called once, when the player leaves the result.
    using Finished = std::function<void(const MatchResult&)>;
    MatchPage(std::shared_ptr<const MatchSetup> setup, Finished finished, MatchMemory memory = {});
    ~MatchPage() override;

    std::string_view Name() const override { return "live-match"; }
    void Fill(Element& page) override;
    bool StepBack() override;
    void PutAway();  // the page is hidden: the match waits for him
    bool KeepsUp() const override { return true; }
    std::string ScreenName() const override { return {}; }  // its beginning tells of it

    LiveMatch& Match() { return *match; }

private:
    class OnPitch;

    void Begin();
    void Remember();
    bool RunsByItself() const;
    void Frame();
    void Tell();
    void ShowScene();
    void Explain();
    int DecisionNow() const;
    void FillScene();
    void RefillBreak();
    void AskOff();
    void Leave();

    std::shared_ptr<const MatchSetup> setup;
    Finished finished;
    MatchMemory memory;
    std::unique_ptr<OnPitch> stage;
    std::unique_ptr<LiveMatch> match;
    Ref<PitchView> pitch;
    MatchSound sound;

    MatchHead head;
    FieldLegend legend;
    PlayPanel play;
    GoalCard goal;
    DecisionPanel decision;
    ResultPanel result;
    Element *screen = nullptr, *field = nullptr, *under = nullptr, *over = nullptr;
    LiveMatch::Scene shown = LiveMatch::Scene::Play;
    int shownDecision = 0;
    size_t told = 0;
    int minute = -1, speed = -1, tasksDone = 0;
    bool turnedAway = false;  // a phone on its side shows nothing
    bool byFinger = true;     // he has pressed the last thing
    TimerRef tick;
    int resized = 0, pressed = 0;
    double lastFrame = 0;
};
