// The hero's club matches: which one is due, whether he plays it, and what it leaves behind.
#pragma once

struct Career;
struct MatchInPlay;
struct MatchResult;

// He comes back into a match that he had left: what came up before it has been.
struct ComingBack {
    bool now = false;
};

namespace GameFlow {

void StartMatch(Career& career);
void StartPlayoffMatch(Career& career);
void OnMatchFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
