// What every match for his country has in common, in a window of the season or at a tournament:
// how it is set up, and how his day ends.
#pragma once

#include <memory>

struct Career;
struct MatchInPlay;
struct MatchSetup;
struct WeekEnd;

namespace GameFlow {

std::shared_ptr<MatchSetup> NationalSetup(Career& career, const MatchInPlay& match);
// The last step: the coach decides whether he starts.
void SetUpNational(Career& career, MatchInPlay& match, const std::shared_ptr<MatchSetup>& setup,
                   bool knockout);

void StayInCamp(Career& career, bool played);  // the next match is in a few days
WeekEnd ComeHome(const Career& career, bool played);

}  // namespace GameFlow
