// The weak foot: how often the ball falls to it, and what that does to a chance.
#pragma once

#include <string>
#include <string_view>

#include "Data/MomentDef.h"
#include "Records/Kicks.h"

struct BalanceConfig;

namespace FootRules {

// -1 for a position on the left flank, 1 on the right, 0 elsewhere.
int Side(std::string_view positionId);
float WeakShare(FootUse use, std::string_view positionId, Foot preferred,
                const BalanceConfig& config);
// With two stars both feet together give the chance that came in.
float Adjust(float chance, float ceiling, bool weak, int stars, const BalanceConfig& config);
std::string Note(Foot preferred, int stars);

}  // namespace FootRules
