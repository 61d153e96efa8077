// People who work for the hero besides his agent: each fills a role, and some roles have better and
// better ones. How many he may have follows from his name.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Life/LifeChronicle.h"
#include "Life/Things.h"

namespace StaffService {

using LifeChronicle::When;
using LifestyleService::Pool;

std::vector<const LifestyleItemDef*> Everybody(const PlayerState& player, const Pool& pool);
int Places(const PlayerState& player);
int HiredCount(const PlayerState& player, const Pool& pool);
bool HasFreePlace(const PlayerState& player, const Pool& pool);
int64_t WeeklyWages(const PlayerState& player, const Pool& pool);

const std::string& RoleOf(const LifestyleItemDef& item);
int LevelOf(const LifestyleItemDef& item);
std::vector<std::string> Roles(const Pool& pool, LifestyleCategory category);
std::vector<const LifestyleItemDef*> Levels(const Pool& pool, LifestyleCategory category,
                                            std::string_view role);  // the lowest first
std::string RoleName(const Pool& pool, LifestyleCategory category, std::string_view role);
// Who fills the role, or none.
const LifestyleItemDef* Hired(const PlayerState& player, const Pool& pool,
                              LifestyleCategory category, std::string_view role);
bool PreviousLevelHired(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item);
// He is the next step in his role, or its first and there is a place for him.
bool HasWorkFor(const PlayerState& player, const Pool& pool, const LifestyleItemDef& item);

bool Dismiss(PlayerState& player, const LifestyleItemDef& item, When when, bool unpaid);
size_t KeepBest(PlayerState& player, const Pool& pool);      // in each role; so many leave
bool NormalizeStaff(PlayerState& player, const Pool& pool);  // of a career from before that

}  // namespace StaffService
