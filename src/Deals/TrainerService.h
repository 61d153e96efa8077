// The hero's personal trainer and the market that he is hired from: what each of them adds to a
// week, what he is like, and what he costs.
#pragma once

#include <cstdint>
#include <string>

#include "Hero/WeekFocusService.h"
#include "Records/Staff.h"

struct BalanceConfig;
struct CareerState;
struct OriginDef;
struct PlayerState;
struct StaffMarket;

namespace TrainerService {

constexpr int FirstReputation = 150;  // from which the market opens
constexpr float MatchShare = 0.2f;    // of what he adds to a week's training, in matches

// ---- The market ----
using Market = StaffMarket;
TrainerState Create(int tier, int season, const Market& market);
void RollRoster(CareerState& career, const PlayerState& player, const Market& market);
int TierForReputation(int reputation);
// Why he can't be hired; empty when he can.
std::string HireBlocker(const TrainerState& trainer, const PlayerState& player);
std::string Hire(const TrainerState& trainer, PlayerState& player, CareerState& career);
std::string Fire(PlayerState& player, CareerState& career);
std::string DismissForWage(PlayerState& player, CareerState& career);
// Who trains the young leaves him when he has grown too old.
std::string YouthOutgrown(CareerState& career, const PlayerState& player);

// ---- What he does: nothing without one ----
float EffectiveBonus(const TrainerState& trainer, int ageYears);
int Rating(const TrainerState& trainer, int ageYears);  // 40 to 90
float WeeklyXpBonus(const CareerState& career, const PlayerState& player);
// What a week brings the hero: by himself, with or without a trainer, and what the trainer adds.
WeekFocusService::Xp WeeklyXp(WeekFocus focus, const PlayerState& player, const CareerState& career,
                              const BalanceConfig& config, const OriginDef* origin);
float MatchXpBonus(const CareerState& career, const PlayerState& player);
// Negative when he gives some back.
float WeeklyEnergyCost(const CareerState& career, const BalanceConfig& config);
float WeeklyMoraleGain(const CareerState& career);
bool TakesEvenings(const CareerState& career);
int Image(const CareerState& career, const BalanceConfig& config);
int64_t WeeklyWage(const CareerState& career);

std::string TraitName(TrainerTrait trait);
std::string TraitNote(TrainerTrait trait);

// Trainers were things once.
void AdoptFromLifestyle(PlayerState& player, CareerState& career, const Market& market);

}  // namespace TrainerService
