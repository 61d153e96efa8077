// What the club asks of the hero in a season, and the calls of a former coach.
#pragma once

#include <string>

struct Career;
struct MatchInPlay;
struct MatchResult;

namespace GameFlow {

std::string RollDemandSet(Career& career);
// The tasks that the match has closed, with what they paid.
std::string RecordDemandMatch(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
