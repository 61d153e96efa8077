// What the moving pitch keeps while a match is played. What is shown, and when, stands in
// PitchShows.cpp; how it looks in PitchPicture.cpp.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "UI/Pitch/Highlights.h"
#include "UI/Pitch/MomentPlay.h"
#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/PitchCamera.h"
#include "UI/Pitch/PitchCaptions.h"
#include "UI/Pitch/PitchEffects.h"
#include "UI/Pitch/PitchView.h"
#include "UI/Pitch/Stadium.h"

struct PitchView::State {
    static constexpr float kAfterGoal = 0.85f;  // seconds until the whistle

    struct Show {
        std::function<void()> begin;  // none when there is nothing to see
        Then seen, over;
        bool stays = false;  // the players wait for what comes next
        bool asks = false;   // it is a decision
        std::optional<LivePlay::Next> from;
    };

    explicit State(PitchView& view);

    // ---- Time ----
    void Frame();
    void Step(float seconds);
    void StepPlay(float seconds, bool motion);
    void StepClip(float seconds, bool motion);
    void StepStills(float seconds);
    void AwaitAnswer(float seconds);
    float Pace() const;

    // ---- Shows ----
    bool NextIsDue();
    void BeginNext();
    void BeginHighlight(const MatchChance& chance, const HighlightPattern& move);
    void BeginPenalty(const MatchChance& chance);
    void BeginDecision(const PendingMoment& moment);
    void BeginOutcome(const MomentResult& result, int option, std::optional<PenOutcome> penalty,
                      bool leadsOn);
    void StopForFoul(bool own);
    void CallPenalty(bool own);
    void Happen(const PitchClip::Beat& beat);
    bool Happened(PitchBeat kind) const;
    bool TakeFreeKick();
    void EndClip();
    void EndUnseen();
    void GoOn();
    bool KicksOffSoon() const;
    Point BallBefore() const;

    // ---- The picture ----
    void Resize(Size now);
    void FadeScene(float seconds, bool motion);
    void Aim(float seconds, bool motion);
    // Asked once a step: they remember what was painted.
    bool StandsStill(bool motion);
    bool OnlySways(float seconds);
    PitchFrame FrameNow() const;
    void PlaceGround();
    void Paint(const PitchBrush& brush);
    void PaintMen(const PitchBrush& brush, const PitchFrame& frame, bool motion);
    void PaintAims(const PitchBrush& brush, const PitchFrame& frame) const;

    PitchView& view;
    Element &ground, &moving, &rain;
    PitchCaptions captions;
    TimerRef tick;

    // The match
    bool isHome = true;
    int seed = 0;
    std::string positionId;
    HighlightHero hero;
    int heroNumber = 0;
    StadiumLook look;
    LivePlay live;

    // Time
    double lastFrame = 0, clock = 0;
    int speed = 1;
    bool covered = false;

    // Shows
    std::deque<Show> shows;  // the first one is being played when `playing` says so
    bool playing = false;
    bool clipStays = false;  // a decision: its players stay until it is answered
    bool onPitch = false;    // players are seen, or will be
    bool seen = false;       // how the clip ends
    PitchClip clip;
    float second = 0, stillFor = 0;
    struct Attack {
        bool own = true;
        bool byHero = false, assisted = false;  // by him too
        bool atTheSpot = false;                 // it is a penalty
        bool shirtsChanged = false;
    } attack;  // that the clip shows
    HighlightDeck deck{1};
    std::string askedMove;

    // The last decision
    PendingMoment asked;
    PitchScene scene;
    std::vector<OptionAim> aims;
    int pointedAt = -1;
    bool awaitsAnswer = false;
    bool perkHelps = false;
    float alone = 0;  // seconds without a next step

    // The picture
    Size size;
    PitchCamera camera;
    PitchEffects effects;
    Rgba way;                  // tells how the ball's last flight ended
    float shown = 0;           // how far the players have come out, 0 to 1
    float paintedSecond = -1;  // of the clip
    float unpainted = 0;       // seconds since the last picture
};
