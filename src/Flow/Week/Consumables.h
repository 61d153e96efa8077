// Holidays, camps and treatment.
#pragma once

#include <string>

struct Career;
struct ConsumableDef;

namespace GameFlow {

std::string ConsumableBlocker(const Career& career, const ConsumableDef& service);
std::string BuyConsumable(Career& career, const ConsumableDef& service);  // empty when he can't

}  // namespace GameFlow
