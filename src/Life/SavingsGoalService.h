// The one thing that the hero saves for.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Life/HomeService.h"

struct CareerState;
struct LifeContext;
struct OriginDef;

// Saved as a number: add new values at the end.
enum class GoalKind { None, Item, Upgrade };

namespace SavingsGoalService {

using LifestyleService::Pool;

// Its price stays the one of that day.
void SetItem(CareerState& career, const LifestyleItemDef& item, const OriginDef* origin);
void SetUpgrade(CareerState& career, HomeUpgrade upgrade, const OriginDef* origin);
void Clear(CareerState& career);

// What he could save for: dearer than he can pay, cheapest first. Always something, as long as
// anything is left that he can't pay for.
struct Wish {
    const LifestyleItemDef* item = nullptr;  // or
    const HomeUpgradeDef* upgrade = nullptr;
    int64_t price = 0;

    std::string Title() const;
};
std::vector<Wish> Wishes(const LifeContext& life);
// The next that would be better than what he has.
std::optional<Wish> NextWish(const LifeContext& life);
void Choose(const LifeContext& life, const Wish& wish);

bool Active(const CareerState& career);
std::string Title(const CareerState& career, const Pool& pool);
// At what he puts aside a week; 0 when the money is there, -1 when it never will be.
int64_t WeeksAtCurrentRate(const PlayerState& player, const CareerState& career, int64_t surplus);
int64_t WeeksAtCurrentRate(int64_t missing, int64_t surplus);  // for what he only thinks of
std::string BlockReason(const LifeContext& life);              // empty when he can buy it
void ClearIfAchieved(const LifeContext& life);                 // what he has is no goal any more
bool Week(const LifeContext& life);                            // true once: now he can buy it

}  // namespace SavingsGoalService
