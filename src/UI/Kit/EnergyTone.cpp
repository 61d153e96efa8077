#include "UI/Kit/EnergyTone.h"

#include "Match/MatchFormula.h"

Parts::Tone EnergyTone::Of(float energy01, const BalanceConfig& config) {
    constexpr float kFelt = 0.05f, kMuch = 0.2f;  // chances lost
    const float lost = MatchFormula::EnergyPenalty(energy01, config);
    return lost >= kMuch   ? Parts::Tone::Bad
           : lost >= kFelt ? Parts::Tone::Warn
                           : Parts::Tone::Plain;
}
