// Preseason friendlies: no table and no money, but the coach looks on.
#pragma once

#include "Platform/Random.h"

struct Career;
struct MatchInPlay;
struct MatchResult;
namespace PreseasonService {
struct Impression;
}

namespace GameFlow {

void StartFriendly(Career& career);
Random FriendlyRandom(const Career& career);
// What the coach will remember of it.
PreseasonService::Impression FriendlyImpression(const Career& career, const MatchResult& result);
void OnFriendlyFinished(Career& career, const MatchInPlay& match, const MatchResult& result);

}  // namespace GameFlow
