// The moving pitch of the live match: it shows play as it goes on, and every chance, decision and
// outcome that the engine tells.
//
//     pitch.Start(match.setup, hero.shirtNumber);
//     pitch.KickOff(MatchBreak::None);
//     …
//     if (!pitch.IsBusy()) match.AdvanceTo(minute);  // its clock stands while a show runs
//     pitch.Follow({.pressure = …});
//     for (const MatchEvent& event : news)
//         if (event.chance) pitch.ShowChance(*event.chance, [=] { Tell(event); });
//     if (match.CurrentMoment) pitch.ShowDecision(*match.CurrentMoment, [=] { OfferOptions(); });
//     …
//     const MomentResult result = *match.Choose(option);
//     pitch.ShowOutcome(result, option, match.LastPenaltyOutcome, [=] { TellResult(); });
//
// Shows wait for each other in the order of the calls: a decision that comes with a goal begins
// when the goal has been seen. `seen` is called when the end can be seen: the net moves, the keeper
// has the ball. Nothing may tell it before. `over` is called when play goes on. Both come in every
// case, in order, however the show ends (Finish, BackToPlay): what they tell is never lost. They
// come from a frame, not from inside the call, except where there is nothing to see.
//
// The view keeps its own time, and only while it is on the screen. With the interface's motion off
// it shows the same from still pictures.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "Match/MatchEngine.h"
#include "Platform/Toolkit/Element.h"
#include "UI/Pitch/LivePlay.h"
#include "UI/Pitch/OptionAim.h"
#include "UI/Pitch/PitchKits.h"

class PitchView : public Element {
public:
    using Then = std::function<void()>;

    PitchView();
    ~PitchView() override;

    // A new match: both sides' colours, the weather, the hero's place and number.
    void Start(const MatchSetup& setup, int shirtNumber);
    // The colours that both sides wear on the pitch, for the legend and the statistics.
    const PitchKits& Kits() const;
    Point Ball() const;  // where it is now, in metres of play
    // Whose it is: of his side, or not. Nobody's when it lies there or flies to nobody.
    std::optional<bool> OwnBall() const;
    bool ShowsPlayers() const;  // and not ordinary play
    // The sides stand as in the first half, the hero's team on the left, or have changed ends.
    bool EndsChanged() const;

    // The ball goes to the centre spot and waits for the whistle; after a break the teams change
    // ends. After goals that it has shown, the view does this by itself.
    void KickOff(MatchBreak after);
    Then whistle;  // called at every kick-off, foul and flag
    Then kick;     // called when somebody strikes the ball that all wait for, or a tackle meets it

    void Follow(const PlayNews& news);  // from now on, ordinary play does
    // 0 holds everything, also what is being shown; 1 to 3 are the match's speeds.
    void SetSpeed(int speed);
    // Something lies over the whole pitch: it goes on, but nobody paints it.
    void Cover(bool covered);

    // ---- Shows ----
    // Without a shot there is nothing to see: then both are called at once.
    void ShowChance(const MatchChance& chance, Then seen, Then over = {});
    void AskForMove(std::string_view move);  // of the next chance: for those who draw them
    // `ready` when everybody has run to his place: now the options may come and the time run. The
    // next step of a chain or of a penalty goes on from where the last one ended.
    void ShowDecision(const PendingMoment& moment, Then ready);
    void PointAt(int option);                    // the one under the finger, or -1
    const std::vector<OptionAim>& Aims() const;  // of its options, in their order
    // The hero's answer to the decision that was shown last; the option is -1 when he let the time
    // run out.
    void ShowOutcome(const MomentResult& result, int option, std::optional<PenOutcome> penalty,
                     Then seen, Then over = {});
    // Whether ShowOutcome has shown this event of the same answer: it needs no ShowChance then. A
    // goal that the answer led to later (a counter-attack, a punished mistake) does.
    static bool ShownByOutcome(const MomentResult& result, const MatchEvent& event);

    // The decision has gone without an answer, as when the hero was taken off; its `ready` does not
    // come any more.
    void BackToPlay();
    // Ends all shows now, in order: the rest of the match is played at once.
    void Finish();

    // Something is being shown, play does what was told, or the ball waits on the centre spot.
    bool IsBusy() const;
    // The hero takes a penalty: it should be larger on the screen.
    bool WantsRoom() const;

    // ---- What lies over the play for a moment ----
    void ShowCard(bool red);
    void FlashTask();  // a task of the coach's is done
    void Celebrate(bool bigMatch);

private:
    struct State;
    std::unique_ptr<State> state;
};
