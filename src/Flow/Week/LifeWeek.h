// The hero's life away from football in his week: what follows it, and what he buys for it.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct ConsumableDef;
struct LifeContext;

namespace GameFlow {

LifeContext LifeOf(Career& career);
// After whatever he does: what he has seen to, or missed, calls for him no longer.
void SettleLife(Career& career);
int64_t WeeklyIncome(const Career& career);   // from his club and his brands, after tax
int64_t WeeklySurplus(const Career& career);  // what his way of life leaves of it; may be negative
bool CantPayNextWeek(const Career& career);   // something of his would have to go

// ---- Holidays, camps and treatment ----
std::string ConsumableBlocker(const Career& career, const ConsumableDef& service);
std::string BuyConsumable(Career& career, const ConsumableDef& service);  // empty when he can't

}  // namespace GameFlow
