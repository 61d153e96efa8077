// Interviews, the broken promise of a role, and the rival for the hero's place.
#pragma once

#include <string>

struct Career;
struct InterviewDef;
struct MatchResult;
enum class DemandVerdict;
namespace WorldRivalService {
struct Hero;
}

namespace GameFlow {

// Something broke in on the player: the next weeks are quieter.
void MarkInterrupt(Career& career);
bool InterruptCooldownPassed(const Career& career);

void RollInterview(Career& career, const MatchResult& result);
const InterviewDef* PendingInterview(const Career& career);
void ChooseInterviewOption(Career& career, int index);

std::string JudgePromise(Career& career, bool seasonEnd, DemandVerdict tasks);
void ResolvePromiseBreach(Career& career, bool leave);
// Somebody new for his place, so much better than the club's usual man: the player of its squad who
// fills it, or a stranger.
void MeetRival(Career& career, int offset = 0);
void MeetStranger(Career& career, int offset = 0);
void BindWorldRival(Career& career);
WorldRivalService::Hero RivalHero(Career& career);  // the hero as his rival's rules see him
std::string RivalWeek(Career& career, bool playerAvailable);

}  // namespace GameFlow
