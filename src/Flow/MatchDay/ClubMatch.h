// The hero's club matches: which one is due, whether he plays it, and what it leaves behind.
#pragma once

#include <string>

struct Career;
struct CupState;
struct CupTie;
struct Fixture;
struct LeagueState;
struct MatchResult;
enum class MatchCompetition;

// The match that runs, until its result is applied.
struct MatchInPlay {
    std::string opponentId, cupId;  // of no cup: empty
    bool home = false, neutral = false;
    bool friendly = false, playoff = false;
    bool midweek = false;
    float strengthGap = 0;  // how much stronger the opponent is on the day

    bool League() const { return cupId.empty() && !friendly && !playoff; }
};

// Where its score is written: for the function that asks, not for the ninety minutes.
struct ScoreSheet {
    LeagueState* table = nullptr;  // of a league, of a cup's league phase or of a group
    Fixture* fixture = nullptr;    // in the table
    CupState* cup = nullptr;
    CupTie* tie = nullptr;  // in a knockout round

    MatchCompetition Competition() const;
};

namespace GameFlow {

// All empty for a friendly and a playoff. A fixture is found until its score stands in it.
ScoreSheet SheetOf(Career& career, const MatchInPlay& match);

void StartMatch(Career& career);
void StartPlayoffMatch(Career& career);
void OnMatchFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
