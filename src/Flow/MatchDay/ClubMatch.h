// The hero's club matches: which one is due, whether he plays it, and what it leaves behind.
#pragma once

#include "Season/CupService.h"

struct Career;
struct MatchInPlay;
struct MatchResult;
enum class MatchCompetition;

// He comes back into a match that he had left: what came up before it has been.
struct ComingBack {
    bool now = false;
};

// Where its score is written: for the function that asks, not for the ninety minutes.
struct ScoreSheet : CupService::Match {
    CupState* cup = nullptr;  // none for a league match
};

namespace GameFlow {

// All empty for a friendly and a playoff. A fixture is found until its score stands in it.
ScoreSheet SheetOf(Career& career, const MatchInPlay& match);

MatchCompetition CompetitionOf(CupKind kind);

void StartMatch(Career& career);
void StartPlayoffMatch(Career& career);
void OnMatchFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
