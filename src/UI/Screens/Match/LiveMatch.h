// A match as its player lives it, without the screen: its clock, and what he learns when.
//
// The engine knows more than the player may, so nobody else sees it. What it has played is first
// seen on the pitch and then told, in order; the clock stands meanwhile. So nothing gives a goal
// away.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Match/MatchEngine.h"
#include "Save/MatchDiary.h"
#include "UI/Screens/Match/KnownMatch.h"
#include "UI/Screens/Match/MatchStatistics.h"

// Where it is seen. The rules for callbacks are those of the pitch (UI/Pitch/PitchView.h).
class MatchStage {
public:
    using Then = std::function<void()>;
    virtual ~MatchStage() = default;

    virtual void KickOff(MatchBreak after) = 0;
    virtual void Follow(const KnownMatch& match) = 0;
    virtual void SetSpeed(int speed) = 0;
    virtual void ShowChance(const MatchChance& chance, Then seen, Then over) = 0;
    virtual void ShowDecision(const PendingMoment& moment, Then ready) = 0;
    virtual void ShowOutcome(const MomentResult& result, int option,
                             std::optional<PenOutcome> penalty, Then seen, Then over) = 0;
    // Whether ShowOutcome has shown this event of the same answer.
    virtual bool ShownByOutcome(const MomentResult& result, const MatchEvent& event) const = 0;
    virtual void BackToPlay() = 0;
    virtual void Finish() = 0;
    virtual bool IsBusy() const = 0;
    virtual void Whistle(bool won) = 0;  // a half is over, or the match: his team may have won it
};

class LiveMatch {
public:
    LiveMatch(const MatchSetup& setup, MatchStage& stage);
    void Begin();
    // Instead of Begin: plays again, unseen, what he had played before the page was gone. False
    // when the match no longer leads there: then it is played anew, by another LiveMatch. One that
    // was over is over.
    bool Resume(const MatchDiary& before);
    const MatchDiary& Diary() const { return diary; }
    void Step(float seconds);
    // Something else lies over the match, or nobody sees it: what is being shown stands, too. The
    // clock stands by itself, while nobody calls Step.
    void Watch(bool watches);
    // He has put the phone away: play waits until he says so, and what he is asked or shown begins
    // its time anew.
    void PutAway();

    // What is in front of the player. All but Play wait for him or for a clock of their own.
    enum class Scene { Brief, Play, Decision, Scored, Break, Result };
    Scene Now() const { return scene; }
    const KnownMatch& Known() const { return known; }
    const std::vector<MatchNews>& Told() const { return told; }
    const MatchStatistics& Count() { return figures = MatchStatistics::Of(known, told, figures); }
    const MatchSetup& Setup() const { return engine.setup; }
    const BalanceConfig& Config() const { return engine.config; }
    const PendingMoment& Asked() const { return *engine.CurrentMoment; }  // in Scene::Decision
    MatchBreak Break() const { return engine.Break; }                     // in Scene::Break
    bool LevelOnAggregate() const { return engine.LevelOnAggregate(); }   // there, too
    std::string BeforeExtraTime() const;                                  // there, too
    const MatchResult& Result() const { return *engine.Result; }          // in Scene::Result
    std::optional<bool> TieWon() const { return engine.TieWon(); }        // there, too

    // ---- What he does. What does not fit the moment changes nothing. ----
    void SetSpeed(int speed);  // 1 to 3
    void TogglePause();
    int Speed() const { return paused ? 0 : speed; }
    const char* CoachSays(int matchesPlayed);  // before it, in Russian
    void CloseBrief();
    void Choose(int option);
    void CloseScored();
    void Continue();  // after a break
    void SetTempo(MatchTempo tempo);
    void SetIntensity(MatchIntensity intensity);
    bool CanAskSubstitution() const { return engine.CanAskSubstitution(); }
    void AskSubstitution();
    void PlayOut();  // the rest of the match at once

    // ---- A decision ----
    float DecisionSeconds() const;
    float DecisionLeft() const { return left; }

    // ---- His goal, or the pass before it ----
    struct Scored {
        int minute = 0;
        bool assist = false;
    };
    const Scored& LastScored() const { return scored; }

protected:
    MatchEngine engine;

private:
    // Something that is to be seen before it is told.
    struct Show {
        size_t event = 0;  // told with it; all before it is told when it begins
        std::optional<MomentResult> answer;
        int option = -1;
        std::string choice;  // its name
        std::optional<PenOutcome> penalty;
        float ratingChange = 0;
    };

    void Play(float seconds);
    void ShiftPossession(float seconds);
    void RunClock(float seconds);
    void PlayMinute();
    bool PlayTo(int minutes);
    bool Repeat(const MatchDeed& deed);
    void CatchUp();
    void Note(DeedKind kind, int choice = 0);
    void KeepTasks();
    void ShowEnd(const MatchDiary& before);
    void TakeNews();
    void BeginShow();
    void Announce(size_t event);
    void Seen(const Show& show);
    void Over(const Show& show);
    void Praise(const MomentResult& answer);
    void TellUpTo(size_t end);
    size_t NextStop(size_t end) const;
    bool TellStop();
    void FollowShootout();
    MatchNews::Card CardOf(size_t event) const;
    void Learn();
    void AskHero();
    void Answer(int option);
    bool Celebrates() const;
    void Rest(Scene next);
    void Pace();
    void Turn(Scene next);
    void OpenFeed();
    void MaybeShout();
    void Say(int minute, std::string text, bool byCoach = false);

    MatchStage& stage;
    Scene scene = Scene::Play;
    KnownMatch known;
    std::vector<MatchNews> told;
    MatchStatistics figures;  // as they were last counted

    MatchDiary diary;
    std::vector<MatchTaskSet> given;  // tasks, before the page was gone
    int minutesPlayed = 0;
    float clock = 0;  // in minutes
    int speed = 1;
    bool paused = false, watched = true;
    float hold = 0;  // seconds in which nothing new begins
    float left = 0;  // of a decision

    size_t taken = 0;  // events that have their place in the order
    size_t toldEvents = 0;
    std::deque<Show> shows;
    bool showing = false;
    bool whistled = false;  // for the break or the end that is due
    bool briefed = false;
    const char* coachWord = nullptr;
    Scored scored;
    float scoredLeft = 0;

    int shouts = 0, lastShout = -30, failures = 0;
};
