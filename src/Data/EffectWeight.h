// What an effect gives and takes, weighed in weeks of a career; money by the hero's wage, so that a
// sum weighs the same whatever he earns.
#pragma once

#include <cstdint>

struct EventEffect;

namespace EffectWeight {

constexpr int64_t kReferenceWage = 2000;  // of a hero without one
// Less than this can't be felt, and no label would name it.
constexpr float kLeastFelt = 0.05f;

float Gain(const EventEffect& effect, int64_t wagePerWeek);
float Loss(const EventEffect& effect, int64_t wagePerWeek);
float MoneyLoss(const EventEffect& effect, int64_t wagePerWeek);
// Without money, and what comes back by itself: energy, morale and closeness.
float LastingLoss(const EventEffect& effect, int64_t wagePerWeek);

}  // namespace EffectWeight
