// What a match does to the hero, whoever it was for: his books, his body and his mood, what people
// say and think of him, cards and injuries. Every match of his passes here, once.
#pragma once

#include <functional>

struct Career;
struct MatchInPlay;
struct MatchResult;

namespace GameFlow {

// The score is written where it counts, and told, before he is told what it did to him.
void AfterMatch(Career& career, const MatchInPlay& match, const MatchResult& result,
                const std::function<void()>& bookScore);

// What is left of so many points for his coach's tasks: near its ends trust moves less.
int TrustForTasks(const Career& career, bool national, int points);

}  // namespace GameFlow
