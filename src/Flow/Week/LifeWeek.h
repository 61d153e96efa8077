// The hero's life away from football in his week: what follows it, and what he buys for it.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct ConsumableDef;
struct LifeContext;

namespace GameFlow {

// After whatever he does: what he has seen to, or missed, calls for him no longer.
void SettleLife(Career& career);

// ---- Holidays, camps and treatment ----
std::string ConsumableBlocker(const Career& career, const ConsumableDef& service);
std::string BuyConsumable(Career& career, const ConsumableDef& service);  // empty when he can't

}  // namespace GameFlow
