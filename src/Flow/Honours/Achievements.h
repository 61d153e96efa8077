// What his career has reached.
#pragma once

#include <string>
#include <vector>

struct AchievementContext;
struct AchievementDef;
struct Career;

namespace GameFlow {

AchievementContext AchievementsOf(const Career& career);
std::string CheckAchievements(Career& career);  // the line of what is new; his challenge, too
// What was unlocked since somebody last asked, in order: each is shown once.
std::vector<const AchievementDef*> TakeUnlocked(Career& career);

}  // namespace GameFlow
