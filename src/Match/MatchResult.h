// What a match of the hero leaves behind.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Match/MatchAxisTally.h"
#include "Match/MatchExit.h"
#include "Match/MatchTask.h"
#include "Records/Kicks.h"

enum class MatchOutcome { Win, Draw, Loss };
ENUM_NAMES(MatchOutcome, Win, Draw, Loss)

// A goal that the hero did not score. Empty where nobody was named.
struct GoalCredit {
    std::string scorer, assist;
    RECORD(GoalCredit, scorer, assist)
};

// A goal on the score line.
struct GoalMark {
    int minute = 0;
    bool own = false;  // for the hero's team
    bool byPlayer = false;
    std::string scorer;
    RECORD(GoalMark, minute, own, byPlayer, scorer)
};

struct ShootoutKick {
    bool own = true, scored = false, byHero = false;
    RECORD(ShootoutKick, own, scored, byHero)
};

// What moved the hero's rating, summed by reason.
struct RatingEntry {
    static constexpr const char* DangerousShots = "Опасные удары";  // those without a goal

    std::string label;  // in Russian
    float delta = 0;
    RECORD(RatingEntry, label, delta)
};

namespace MatchMinutes {
constexpr int FullTime = 90;
// Minutes played by somebody who came on and left in these minutes; 0 for neither.
int Of(int enterMinute, int leftMinute, int endMinute = FullTime);
}  // namespace MatchMinutes

struct MatchResult {
    int teamScore = 0, opponentScore = 0;  // without a shoot-out
    MatchOutcome outcome = MatchOutcome::Draw;
    std::vector<GoalCredit> teamGoals, opponentGoals;
    std::vector<GoalMark> goalMarks;  // all goals in order

    int playerGoals = 0, playerAssists = 0;
    int penaltyGoals = 0;  // of his goals
    float rating = 0;      // 1 to 10
    std::vector<RatingEntry> ratingLog;
    int xp = 0, taskXp = 0;  // taskXp is a part of xp
    float energyAfter = 0;
    int decisions = 0, decisionsWon = 0;
    std::vector<std::string> scenes;  // that he was put into
    std::vector<std::string> told;    // lines that he has read lately, newest last
    std::string lastWord;  // of the feed, in Russian: his goal has decided it, or was his first
    MatchAxisTally axis;
    std::optional<MatchTaskSet> tasks;

    int fouls = 0, yellowCards = 0;
    CardKind sendOff = CardKind::None;
    bool redForDenial = false;  // for stopping a sure goal
    MatchExit exit = MatchExit::Full;
    int leftMinute = 0;  // 0 when he stayed
    bool subbedForFatigue = false;
    int minutes = 0;
    int injuryWeeks = 0;
    std::string injuryName;

    bool extraTime = false, penalties = false;
    int penaltiesFor = 0, penaltiesAgainst = 0;
    std::vector<ShootoutKick> kicks;
    int playerPenalty = -1;                        // his kick in the shoot-out: 1 in, 0 missed
    std::optional<PenaltyHistory> penaltyHistory;  // when he took a penalty
    RECORD(MatchResult, teamScore, opponentScore, outcome, teamGoals, opponentGoals, goalMarks,
           playerGoals, playerAssists, penaltyGoals, rating, ratingLog, xp, taskXp, energyAfter,
           decisions, decisionsWon, scenes, told, lastWord, axis, tasks, fouls, yellowCards,
           sendOff, redForDenial, exit, leftMinute, subbedForFatigue, minutes, injuryWeeks,
           injuryName, extraTime, penalties, penaltiesFor, penaltiesAgainst, kicks, playerPenalty,
           penaltyHistory)

    bool SentOff() const { return sendOff != CardKind::None; }
    bool WonOnPenalties() const { return penalties && penaltiesFor > penaltiesAgainst; }
    // The tie, when a shoot-out decided it.
    bool Won() const { return penalties ? WonOnPenalties() : outcome == MatchOutcome::Win; }
    bool Lost() const { return penalties ? !WonOnPenalties() : outcome == MatchOutcome::Loss; }
};
