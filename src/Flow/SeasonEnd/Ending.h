// The end of a career: what it has reached, the goal of its last years, retiring, and the card in
// the hall of fame.
#pragma once

#include <string>
#include <vector>

#include "Honours/CareerVerdict.h"
#include "Platform/Files.h"

struct AchievementContext;
struct AchievementDef;
struct Career;
enum class LateGoal;

namespace GameFlow {

// ---- Achievements ----
AchievementContext AchievementsOf(const Career& career);
std::string CheckAchievements(Career& career);  // the line of what is new; his challenge, too
// What was unlocked since somebody last asked, in order: each is shown once.
std::vector<const AchievementDef*> TakeUnlocked(Career& career);

// ---- The last goal ----
std::vector<LateGoal> LateGoalsAvailable(const Career& career);
void ChooseLateGoal(Career& career, LateGoal goal);  // nothing for one that isn't offered

// ---- Retiring ----
void Retire(Career& career);     // his own decision
void EndCareer(Career& career);  // whoever decided it

// ---- The last page ----
CareerVerdict::Result VerdictOf(const Career& career);
// He has chosen what he does next (a key of CareerLegacy). Until the answer is `Stored` his card is
// not safe in the hall and the page stays: it asks again.
Files::Storage FinishEpilogue(Career& career, const std::string& afterKey);

}  // namespace GameFlow
