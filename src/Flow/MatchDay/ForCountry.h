// What every match for his country has in common, in a window of the season or at a tournament:
// how it is set up, and how his day ends.
#pragma once

#include <memory>
#include <string>

struct Career;
struct MatchInPlay;
struct MatchResult;
struct MatchSetup;
struct WeekEnd;

namespace GameFlow {

std::shared_ptr<MatchSetup> MakeNationalSetup(Career& career, const MatchInPlay& match);
// The last step: the coach decides whether he starts.
void SetUpNationalMatch(Career& career, MatchInPlay& match,
                        const std::shared_ptr<MatchSetup>& setup, bool knockout);

// `decided` is how a tie was, empty for a match of a group.
void TellNationalScore(Career& career, const std::string& title, const std::string& opponentId,
                       const MatchResult& result, const std::string& decided);
void StayInCamp(Career& career, bool played);  // the next match is in a few days
WeekEnd ComeHome(const Career& career, bool played);

}  // namespace GameFlow
