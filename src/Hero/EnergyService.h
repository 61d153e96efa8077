// The hero's energy: what matches take, what a week gives back, and drinks that help out.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct EnergyDrinkDef;
struct PlayerState;

namespace EnergyService {

// Days of rest after a midweek match: before the weekend, and before a second one.
constexpr int MidweekToWeekendDays = 3, MidweekBetweenCupsDays = 2;

float DrainMultiplier(const PlayerState& player, const BalanceConfig& config);
float SecondWindFloor(const PlayerState& player, const BalanceConfig& config);
float StrainInjuryMultiplier(const CareerState& career);

// What so many days of rest give back.
float Recovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
               int days);
float CampRecovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                   int days);
float ContinentalRecovery(const PlayerState& player, const BalanceConfig& config,
                          float lifestyleBonus, int days);
float WeeklyRecovery(const PlayerState& player, const BalanceConfig& config,
                     float lifestyleBonus);  // an estimate, for advice
void EndWeek(CareerState& career, const BalanceConfig& config);

// ---- Drinks ----
float GainNow(const EnergyDrinkDef& drink, const PlayerState& player, const CareerState& career);
int64_t Price(const EnergyDrinkDef& drink, const CareerState& career, int64_t sponsorWeekly);
// Why he can't have it now; empty when he can.
std::string BlockReason(const EnergyDrinkDef& drink, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config,
                        int64_t sponsorWeekly);
std::string FullEnergyReason();
std::string WeeklyLimitReason();
std::string Use(const EnergyDrinkDef& drink, PlayerState& player, CareerState& career,
                const BalanceConfig& config, int64_t sponsorWeekly);

}  // namespace EnergyService

// Ten levels that are bought with experience; each gives a step of one of three kinds.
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
