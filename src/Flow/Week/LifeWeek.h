// The hero's life away from football in his week: what follows it, and what he buys for it.
#pragma once

#include <string>

struct Career;
struct ConsumableDef;

namespace GameFlow {

// ---- Holidays, camps and treatment ----
std::string ConsumableBlocker(const Career& career, const ConsumableDef& service);
std::string BuyConsumable(Career& career, const ConsumableDef& service);  // empty when he can't

}  // namespace GameFlow
