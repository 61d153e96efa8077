// One match of the hero: the core that every part of it shares. It holds where the match stands,
// its random streams and the hero's figures. What can happen in a match has a file each, which uses
// only those before it: Timeline, HeroOnPitch, Goals, Penalties, BackgroundPlay,
// Discipline, Moments, Scenes, Periods, Choosing, NextMoment, MinuteLoop.
//
// The caller advances it on a clock of his own: AdvanceTo plays up to a minute and stops at every
// decision, which Choose or Timeout answers, and at every break, which the next AdvanceTo ends.
//
// Everything is drawn from streams that the setup's seed starts, so the same setup with the same
// choices gives the same match. The order of draws is behaviour.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Core/L.h"
#include "Match/MatchChance.h"
#include "Match/MatchFormula.h"
#include "Match/MatchMomentum.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Match/PenaltyService.h"
#include "Match/PendingMoment.h"
#include "Platform/Random.h"

namespace KnockoutService {
class ShootoutRun;
struct Shootout;
}  // namespace KnockoutService

enum class BookedSide;
enum class FeedBall;

enum class MatchPhase { NotStarted, InPlay, AwaitingChoice, HalfTime, Finished };
enum class MatchBreak { None, HalfTime, BeforeExtraTime, ExtraTimeHalf };
enum class MatchTempo { Attack, Balanced, Defend };  // how the team plays
enum class MatchIntensity { Slow, Normal, Fast };    // how hard the hero works
enum class MatchEventType {
    Info,
    TeamGoal,
    OpponentGoal,
    PlayerAction,
    Card,
    Chance,
    Flavor,
    Substitution,  // the hero's
    Shootout,      // it begins
};

// A line of the feed.
struct MatchEvent {
    int minute = 0;
    MatchEventType type = MatchEventType::Info;
    std::string text;
    std::optional<MatchChance> chance;  // always with a goal and with a Chance
    BookedSide booked{};                // somebody else than the hero, told in passing
    std::optional<int> half;            // that its words have the play in: 1 theirs, -1 his, 0 none
    FeedBall ball{};                    // what it does there
};

// A silent match draws the same numbers and ends the same, but tells nothing: no feed, no texts, no
// curve of momentum. For matches that nobody watches.
enum class MatchVoice { Loud, Silent };

struct MatchEngine {
    enum class SlotKind { PlayerDecision, TeamChance, OpponentChance, Flavor };
    enum class SlotBonus { None, Clutch, CounterPress };  // a decision that a perk gives
    struct Slot {
        int minute = 0;
        SlotKind kind = SlotKind::Flavor;
        SlotBonus bonus = SlotBonus::None;
    };

    explicit MatchEngine(MatchSetup setup, MatchVoice voice = MatchVoice::Loud);
    MatchEngine(const MatchEngine&) = delete;
    ~MatchEngine();

    // Playing the match. Calls that do not fit its phase change nothing.
    void AdvanceTo(int untilMinute);
    void Advance() { AdvanceTo(EndMinute()); }
    std::optional<MomentResult> Choose(int optionIndex);
    std::optional<MomentResult> Timeout();  // the hero thought for too long
    void SetTempo(MatchTempo tempo);
    void SetIntensity(MatchIntensity intensity);
    bool CanAskSubstitution() const;
    void AskSubstitution();

    const MatchSetup setup;
    const BalanceConfig& config;
    const bool silent;

    // Where it stands
    MatchPhase Phase = MatchPhase::NotStarted;
    MatchBreak Break = MatchBreak::None;
    int Minute = 0;
    int TeamScore = 0, OpponentScore = 0;
    std::optional<PendingMoment> CurrentMoment;
    int momentsAsked = 0;
    std::optional<MatchResult> Result;  // once it is finished
    std::vector<MatchEvent> Events;
    MatchTempo Tempo = MatchTempo::Balanced;
    MatchIntensity Intensity = MatchIntensity::Normal;
    MatchMomentum Momentum;

    // The hero's match
    float rating = 0;  // not yet held within 1 to 10
    int PlayerGoals = 0, PlayerAssists = 0, penaltyGoals = 0;
    int Decisions = 0, DecisionsWon = 0;
    int Fouls = 0, YellowCards = 0;
    CardKind sendOff = CardKind::None;
    bool redForDenial = false;
    MatchExit Exit = MatchExit::Full;
    int leftMinute = 0;
    bool subbedForFatigue = false;
    int injuryWeeks = 0;
    std::string injuryName;
    MatchAxisTally axis;
    std::vector<RatingEntry> ratingLog;
    std::vector<GoalCredit> teamGoals, opponentGoals;
    std::vector<GoalMark> goalMarks;
    std::optional<MatchTaskSet> tasks;  // of the setup, as they stand

    // Penalties
    int PenaltiesAwarded = 0;
    bool heroPenaltyQueued = false;
    std::optional<PenOutcome> LastPenaltyOutcome;     // of the hero
    std::optional<PenaltyHistory> PenaltyHistoryNow;  // from his first penalty on
    std::unique_ptr<KnockoutService::ShootoutRun> shootout;
    bool PenaltiesTeamFirst = false;
    int playerPenalty = -1;  // his kick in the shoot-out: 1 in, 0 missed

    // Random streams. Those beside the main one keep what they decide from changing the rest.
    Random rng, footRng, flavorRng, scorerRng, setPieceRng;

    // What the parts of the match remember
    std::vector<Slot> timeline;  // by minute
    size_t slotIndex = 0;        // the next one to play
    bool entered = false, halfTimeDone = false, extraTime = false, extraHalfDone = false;
    int suppressedOpponentChances = 0;  // attacks that the hero's defending will stop
    float intensityDrain = 0, momentEnergyCosts = 0, energyRegained = 0, energyAt90 = 0;
    int lastIntensityMinute = 0;  // the drain is counted up to here
    int nextSubOffCheck = 0;
    Tiredness toldTiredness = Tiredness::Fresh;
    int lastGoalMinute = 0;
    bool clutchDone = false, counterPressDone = false;
    int scopedExtraAttempts = 0;
    const bool IsSetPieceTaker;
    std::set<std::string_view> usedSituations;
    bool ownSetPieceUsed = false, defSetPieceUsed = false;
    int SetPieceScenesPlayed = 0;
    std::vector<int> ownMissBag, opponentMissBag;  // lines still unused
    std::vector<std::string> told;                 // lines that he has read lately, the latest last

    // What follows from all that
    bool InExtraTime() const { return extraTime; }
    int EndMinute() const { return extraTime ? 120 : MatchMinutes::FullTime; }
    int ScoreDiff() const { return TeamScore - OpponentScore; }
    int TieDiff() const;  // with the first leg; away goals count like others
    bool LevelOnAggregate() const { return TieDiff() == 0; }
    // In a second leg both the day and the tie must say so.
    bool IsBehind() const { return ScoreDiff() < 0 && TieDiff() < 0; }
    bool IsLevel() const { return ScoreDiff() == 0 && TieDiff() == 0; }
    std::optional<bool> TieWon() const;  // nothing while it is open, or where the table decides
    int BoardLeftScore() const { return setup.OwnOnBoardLeft() ? TeamScore : OpponentScore; }
    int BoardRightScore() const { return setup.OwnOnBoardLeft() ? OpponentScore : TeamScore; }
    std::string Opponent() const;
    const KnockoutService::Shootout* Penalties() const;  // when a shoot-out has decided it

    bool Entered() const { return setup.enterMinute < 1 || Minute >= setup.enterMinute; }
    bool OnPitch() const;
    bool SentOff() const { return sendOff != CardKind::None; }
    int ExitMinute() const { return leftMinute > 0 ? leftMinute : EndMinute(); }
    float PlayedFraction() const;
    float RatingLift() const;     // nobody believes a bad mark beside two goals or assists
    float CurrentRating() const;  // in tenths: who reads 7.5 has earned what is paid for 7.5
    float CurrentEnergy() const;
    MatchFormula::Stance CurrentStance() const;
    bool RivalOnPitch() const;
    std::string_view OffPitchName() const;                           // the rival, while he waits
    std::string SkillSupportFor(const MomentTypeDef* moment) const;  // the perks that help now
    MatchTaskSnapshot TaskSnapshot() const;

    void Ask(PendingMoment moment);  // the hero is to choose

    // The feed and the rating log
    void AddEvent(MatchEventType type, int minute, std::string text,
                  std::optional<MatchChance> chance = {});
    void AddRating(std::string_view label, float delta);
    void AddMomentum(int minute, float weight);
    void ResetMomentumBase();
    // A text of the feed: translated and filled, or nothing in a silent match.
    template <class... Arguments>
    std::string Line(std::string_view russian, const Arguments&... arguments) const {
        return silent ? std::string() : L::F(russian, arguments...);
    }
    template <class... Arguments>
    void Say(MatchEventType type, int minute, std::string_view russian,
             const Arguments&... arguments) {
        AddEvent(type, minute, Line(russian, arguments...));
    }
    template <class... Arguments>
    void Say(MatchEventType type, int minute, const MatchChance& chance, std::string_view russian,
             const Arguments&... arguments) {
        AddEvent(type, minute, Line(russian, arguments...), chance);
    }
};
