// Telling a club what another one pays. It may pay more, hold to its word, or take offence and
// withdraw. It hears that once, and only before it has answered anything.
#pragma once

#include <cstdint>

#include "Platform/StableList.h"

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
enum class LeverageOutcome;

namespace OfferLeverageService {

// The best-paid of the others, or none.
const ContractOffer* BestOther(const StableList<ContractOffer>& offers, const ContractOffer& offer);
bool Available(const ContractOffer& offer, const StableList<ContractOffer>& offers);

struct Odds {
    float raise = 0, withdraw = 0;
    float Held() const { return raise + withdraw < 1 ? 1 - raise - withdraw : 0; }
};
struct Case {
    const ContractOffer& other;
    const CareerState& career;
    float clubStrength = 0;    // of the club that hears of it
    bool canWithdraw = false;  // not when he would be left with nothing
    const BalanceConfig& config;
};
Odds Chances(const ContractOffer& offer, const Case& with);
// By how many percent it would raise the wage.
int RaisePercent(const ContractOffer& offer, const BalanceConfig& config);
// The talks on the offer have begun: they go on from the raised wage.
LeverageOutcome Resolve(ContractOffer& offer, const Case& with, int32_t seed);

}  // namespace OfferLeverageService
