// The fee for which the hero's club must let him go.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
struct HeroMarket;
struct PlayerState;

namespace ReleaseFeeService {

// What the fee is reckoned from: a home club asks more for him.
int64_t Value(const HeroMarket& hero, const std::string& clubId);
int64_t Opening(int64_t value, const BalanceConfig& config);
int64_t Floor(int64_t opening, const BalanceConfig& config);
int64_t FloorFor(int64_t valueRef, int64_t opening, const BalanceConfig& config);
void EnsureOpening(ContractOffer& offer, int64_t value, const BalanceConfig& config);
// A club that fears to lose him later.
bool ClubOffersRelease(int ovr, float clubStrength, const BalanceConfig& config);
void DecideRelease(ContractOffer& offer, int ovr, float clubStrength, int64_t value,
                   const BalanceConfig& config);

bool HomeRefuses(const ContractOffer& offer, const CareerState& career, float sellChance,
                 const BalanceConfig& config);
bool IsForced(const ContractOffer& offer, const CareerState& career);
bool BlocksExit(const ContractOffer& offer, const CareerState& career);
std::string ApplyForcedExit(PlayerState& player, CareerState& career, const BalanceConfig& config);
// Careers from before there were such fees.
bool MigrateLegacy(CareerState& career, int64_t value, const BalanceConfig& config);

}  // namespace ReleaseFeeService
