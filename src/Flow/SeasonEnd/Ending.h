// The end of a career: the goal of its last years, retiring, and the card in the hall of fame.
#pragma once

#include <string>
#include <vector>

#include "Honours/CareerVerdict.h"
#include "Platform/Files.h"

struct Career;
enum class LateGoal;

namespace GameFlow {

// ---- The last goal ----
std::vector<LateGoal> LateGoalsAvailable(const Career& career);
void ChooseLateGoal(Career& career, LateGoal goal);  // nothing for one that isn't offered

// ---- Retiring ----
void Retire(Career& career);     // his own decision
void EndCareer(Career& career);  // whoever decided it

// Once his challenge is over.
void ChallengeContinue(Career& career);
void ChallengeFinishCareer(Career& career);

// ---- The last page ----
CareerVerdict::Result VerdictOf(const Career& career);
// He has chosen what he does next (a key of CareerLegacy). Until the answer is `Stored` his card is
// not safe in the hall and the page stays: it asks again.
Files::Storage FinishEpilogue(Career& career, const std::string& afterKey);

}  // namespace GameFlow
