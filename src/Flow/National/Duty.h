// What every match for his country has in common, in a window of the season or at a tournament:
// how it is set up, what it leaves in the hero, and how his day ends.
#pragma once

#include <functional>
#include <memory>
#include <string>

struct Career;
struct MatchResult;
struct MatchSetup;

// The match that runs, until its result is applied. Its record is found anew by then.
struct NationalMatch {
    std::string opponentId;
    bool home = false, neutral = false;
    bool starts = true, farewell = false;
    float strengthGap = 0;  // how much stronger the opponent is on the day
};

namespace GameFlow {

std::shared_ptr<MatchSetup> NationalSetup(Career& career, const NationalMatch& match);
// The coach decides whether he starts, and the match begins.
using NationalFinish = std::function<void(const NationalMatch&, const MatchResult&)>;
void LaunchNational(Career& career, NationalMatch match, std::shared_ptr<MatchSetup> setup,
                    bool knockout, NationalFinish finished);

void TakeCap(Career& career, const MatchResult& result);
// Trust, money and tasks, after the result has been told.
void TellNationalEffects(Career& career, const NationalMatch& match, const MatchResult& result);
void TellNationalCards(Career& career, const MatchResult& result);

std::string OutcomeWord(const MatchResult& result);
// He stays in the camp: the next match is in a few days.
void StayInCamp(Career& career, bool played);
void ComeHome(Career& career);  // the week ends

}  // namespace GameFlow
