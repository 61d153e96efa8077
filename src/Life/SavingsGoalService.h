// The one thing that the hero saves for.
#pragma once

#include <cstdint>
#include <string>

#include "Life/HomeService.h"

// Saves keep its number.
enum class GoalKind { None, Item, Upgrade };

namespace SavingsGoalService {

using LifestyleService::Pool;

// Its price stays the one of that day.
void SetItem(CareerState& career, const LifestyleItemDef& item, const OriginDef* origin);
void SetUpgrade(CareerState& career, HomeUpgrade upgrade, const OriginDef* origin);
void Clear(CareerState& career);

bool Active(const CareerState& career);
std::string Title(const CareerState& career, const Pool& pool);
// At what he puts aside a week; 0 when the money is there, -1 when it never will be.
int64_t WeeksAtCurrentRate(const PlayerState& player, const CareerState& career, int64_t surplus);
// Tells once that he has the money; what he has bought is no goal any more.
void Week(const PlayerState& player, CareerState& career);

}  // namespace SavingsGoalService
