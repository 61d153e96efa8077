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
    std::string opponentId;
    bool home = false, neutral = false;
    bool friendly = false, playoff = false;
    bool midweek = false;
    Fixture* fixture = nullptr;    // of a league or of a cup's league phase or group
    LeagueState* table = nullptr;  // that it counts for
    CupState* cup = nullptr;
    CupTie* tie = nullptr;  // in a knockout round
    float strengthGap = 0;  // how much stronger the opponent is on the day

    bool League() const { return fixture && !cup; }
    MatchCompetition Competition() const;
};

namespace GameFlow {

void StartMatch(Career& career);
void StartPlayoffMatch(Career& career);
void OnMatchFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
