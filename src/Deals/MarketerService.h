// The hero's marketer: what he takes of the advertising money, and how he brings brands closer.
#pragma once

struct BalanceConfig;
struct CareerState;

namespace MarketerService {

float Commission(const CareerState& career);
float ChanceMultiplier(const CareerState& career, const BalanceConfig& config);
int ReputationCut(const CareerState& career);  // of what brands ask for

}  // namespace MarketerService
