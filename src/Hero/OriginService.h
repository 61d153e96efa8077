// What the hero's origin does to him, in many small rules. Without an origin every factor is
// neutral.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct CareerState;
struct OriginDef;
struct PlayerState;
enum class DemandLevel;

namespace OriginService {

bool IsHomeClub(const PlayerState& player, std::string_view clubId);

// ---- Learning ----
float MatchXpMultiplier(const OriginDef* origin, const PlayerState& player,
                        const CareerState& career);
float TrainingXpMultiplier(const OriginDef* origin);

// ---- Body and temper ----
float InjuryMultiplier(const OriginDef* origin, const PlayerState& player);
float YellowCardMultiplier(const OriginDef* origin);
float EnergyRecoveryMultiplier(const OriginDef* origin);
float EnergyDrainMultiplier(const OriginDef* origin, const PlayerState& player);
int DeclineAgeOffset(const OriginDef* origin);

// ---- Morale ----
float LossMoraleMultiplier(const OriginDef* origin);
float MoraleFloor(const PlayerState& player, const CareerState& career, const OriginDef* origin);
float LeaveHomeMorale(const OriginDef* origin, const PlayerState& player,
                      std::string_view fromClubId);

// ---- Clubs, fans and money ----
int ScaleFans(const OriginDef* origin, int fans);
int LoanRefusalTrust(const OriginDef* origin, const CareerState& career);  // of waiting offers
DemandLevel EaseDemand(const OriginDef* origin, DemandLevel level, bool moved);
float InterestGainMultiplier(const OriginDef* origin, const CareerState& career);
float HomeReleaseMultiplier(const OriginDef* origin, const PlayerState& player,
                            std::string_view clubId);
float ValueMultiplier(const OriginDef* origin);
// The first contracts of some origins pay less.
int64_t EarlyWage(const OriginDef* origin, int contractsSigned, int64_t wage, int64_t floor);
float LifeCostMultiplier(const OriginDef* origin);
int SponsorReputation(const OriginDef* origin, const PlayerState& player);
int64_t SponsorIncome(const OriginDef* origin, int64_t gross);

// ---- Family ----
float ParentsDecay(const OriginDef* origin);
float AbroadMovePenalty(const OriginDef* origin);

}  // namespace OriginService

namespace OriginIntro {

// The lines of the story that is shown before the first day.
std::vector<std::string> Frames(const OriginDef* origin, std::string_view playerName,
                                std::string_view countryName);

}  // namespace OriginIntro
