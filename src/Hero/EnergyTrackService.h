// Stamina: ten levels that are bought with experience; each gives a step of one of three kinds.
#pragma once

#include <string>

struct BalanceConfig;
struct PlayerState;

namespace EnergyTrackService {

constexpr int MaxLevel = 10;

enum class Step { Drain, Recovery, SecondWind };

int Level(const PlayerState& player);
int Count(int level, Step step);
Step StepAt(int level);
std::string Describe(Step step);
int Cost(int level, const BalanceConfig& config);
bool CanUpgrade(const PlayerState& player, const BalanceConfig& config);
bool TryUpgrade(PlayerState& player, const BalanceConfig& config);
// Late in a career a level is lost each year; the news of it.
std::string AgeOneYear(PlayerState& player, const BalanceConfig& config);
// Pays back what older careers spent on its forerunner, once.
std::string RefundRetired(PlayerState& player, const BalanceConfig& config);

}  // namespace EnergyTrackService
