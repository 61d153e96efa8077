// The hero's energy: what matches take, what a week gives back, and drinks that help out.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct EnergyDrinkDef;
struct OriginDef;
struct PlayerState;

namespace EnergyService {

// Days of rest after a midweek match: before the weekend, and before a second one.
constexpr int MidweekToWeekendDays = 3, MidweekBetweenCupsDays = 2;

void Add(PlayerState& player, float by);  // the one place where it changes, but for a match
void AfterMatch(PlayerState& player, float left);
float MatchCost(const BalanceConfig& config);  // of a whole match, about, to an untrained man

float DrainMultiplier(const PlayerState& player, const BalanceConfig& config,
                      const OriginDef* origin);
float SecondWindFloor(const PlayerState& player, const BalanceConfig& config);
float StrainInjuryMultiplier(const CareerState& career);

// What so many days of rest give back.
float Recovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
               int days, const OriginDef* origin);
float CampRecovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                   int days, const OriginDef* origin);
float ContinentalRecovery(const PlayerState& player, const BalanceConfig& config,
                          float lifestyleBonus, int days, const OriginDef* origin);
float WeeklyRecovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                     const OriginDef* origin);  // an estimate, for advice
void EndWeek(CareerState& career, const BalanceConfig& config);

// ---- Drinks ----
float RestoreNow(const EnergyDrinkDef& drink, const CareerState& career);  // to a tired man
float GainNow(const EnergyDrinkDef& drink, const PlayerState& player, const CareerState& career);
int64_t Price(const EnergyDrinkDef& drink, const CareerState& career, int64_t sponsorWeekly);
// Why he can't have it now; empty when he can.
std::string BlockReason(const EnergyDrinkDef& drink, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config,
                        int64_t sponsorWeekly);
bool IsFull(const PlayerState& player);  // as he reads it
std::string FullEnergyReason();
std::string WeeklyLimitReason();
std::string Use(const EnergyDrinkDef& drink, PlayerState& player, CareerState& career,
                const BalanceConfig& config, int64_t sponsorWeekly);

}  // namespace EnergyService
