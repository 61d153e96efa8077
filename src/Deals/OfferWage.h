// What a club would pay the hero a week.
#pragma once

#include <cstdint>
#include <string>

#include "Deals/HeroMarket.h"

namespace SquadService {
enum class Outlook;
}

namespace TransferService {

int64_t WageEstimate(const HeroMarket& hero, const std::string& clubId);  // what it would offer now
int64_t OfferWage(const HeroMarket& hero, const std::string& clubId, float appeal,
                  float financeMul);
float RoleWageShare(SquadService::Outlook outlook, const BalanceConfig& config);

}  // namespace TransferService
