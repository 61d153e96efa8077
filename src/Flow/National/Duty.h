// What every match for his country has in common, in a window of the season or at a tournament:
// how it is set up, and how his day ends.
#pragma once

#include <functional>
#include <memory>

struct Career;
struct MatchInPlay;
struct MatchResult;
struct MatchSetup;

namespace GameFlow {

std::shared_ptr<MatchSetup> NationalSetup(Career& career, const MatchInPlay& match);
// The coach decides whether he starts, and the match begins.
using NationalFinish = std::function<void(const MatchInPlay&, const MatchResult&)>;
void LaunchNational(Career& career, MatchInPlay match, std::shared_ptr<MatchSetup> setup,
                    bool knockout, NationalFinish finished);

// He stays in the camp: the next match is in a few days.
void StayInCamp(Career& career, bool played);
void ComeHome(Career& career);  // the week ends

}  // namespace GameFlow
