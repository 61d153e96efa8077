// The tone of the hero's energy, wherever it is shown.
#pragma once

#include "UI/Kit/Parts.h"

struct BalanceConfig;

namespace EnergyTone {

Parts::Tone Of(float energy01, const BalanceConfig& config);

}  // namespace EnergyTone
