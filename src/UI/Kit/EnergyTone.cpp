#include "UI/Kit/EnergyTone.h"

#include "Match/MatchFormula.h"

Parts::Tone EnergyTone::Of(float energy01, const BalanceConfig& config) {
    const Tiredness tiredness = MatchFormula::TirednessOf(energy01, config);
    return tiredness >= Tiredness::HeavyLegs ? Parts::Tone::Bad
           : tiredness >= Tiredness::Tired   ? Parts::Tone::Warn
                                             : Parts::Tone::Plain;
}
