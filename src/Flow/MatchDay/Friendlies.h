// Preseason friendlies: no table and no money, but the coach looks on.
#pragma once

struct Career;
struct MatchInPlay;
struct MatchResult;
struct WeekEnd;
namespace PreseasonService {
struct Impression;
}

namespace GameFlow {

WeekEnd EndFriendly(Career& career, const MatchInPlay& match, const MatchResult& result);
// What the coach will remember of it.
PreseasonService::Impression FriendlyImpression(const Career& career, const MatchResult& result);

}  // namespace GameFlow
