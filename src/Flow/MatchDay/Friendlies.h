// Preseason friendlies: no table and no money, but the coach looks on.
#pragma once

#include <string>

#include "Platform/Random.h"

struct Career;
struct MatchInPlay;
struct MatchResult;

namespace GameFlow {

bool FriendlyDueNow(const Career& career);
std::string FriendlyOpponentId(const Career& career);  // empty when none is due
void StartFriendly(Career& career);
Random FriendlyRandom(const Career& career);
std::string FriendlyNote(const Career& career, const MatchResult& result);  // for its result page
void OnFriendlyFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
