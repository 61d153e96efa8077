// The captain's armband: who gets it, what it weighs, and what it brings.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CareerState;
struct PlayerState;

namespace CaptainService {

int Weight(const CareerState& career, const PlayerState& player);
int SeasonsAtClub(const CareerState& career);
bool CanWearArmband(const CareerState& career, const PlayerState& player,
                    const BalanceConfig& config);
bool Eligible(const CareerState& career, const PlayerState& player, const BalanceConfig& config);
bool ShouldLose(const CareerState& career, const PlayerState& player, const BalanceConfig& config);

void Grant(CareerState& career);
void Revoke(CareerState& career);
void ResetForNewClub(CareerState& career);
int64_t TakeRaise(CareerState& career, const BalanceConfig& config);  // once a club

// ---- What it does while he wears it ----
int TeamFloor(const CareerState& career, const BalanceConfig& config, int before, int after);
float FailureMultiplier(const CareerState& career, const BalanceConfig& config);
float TalkChanceBonus(const CareerState& career, const BalanceConfig& config);
float MoraleWeekly(const CareerState& career, const BalanceConfig& config);
int SeasonsAsCaptain(const CareerState& career);

}  // namespace CaptainService
