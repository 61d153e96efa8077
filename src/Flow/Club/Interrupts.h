// What breaks in on the player between matches: how often it may, and interviews.
#pragma once

struct Career;
struct MatchInPlay;
struct MatchResult;

namespace GameFlow {

// Something broke in on the player: the next weeks are quieter.
void MarkInterrupt(Career& career);
bool MayInterrupt(const Career& career);  // they are over, and nothing waits for his answer

void RollInterview(Career& career, const MatchInPlay& match, const MatchResult& result);
void ChooseInterviewOption(Career& career, int index);

}  // namespace GameFlow
