// The ventures that are offered to the hero: five each half-year, most of them within his reach.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "Life/Things.h"
#include "Platform/Date.h"

struct CareerState;
class Random;

namespace InvestmentOpportunityService {

using LifestyleService::Pool;
using Offered = std::vector<const LifestyleItemDef*>;

Date NextRefresh(const CareerState& career);
// Those of this half-year; the first look at them makes them.
Offered Offers(const PlayerState& player, CareerState& career, const Pool& pool, int64_t weeklyNet);
bool IsOffered(const CareerState& career, std::string_view id);  // and not yet taken
bool Taken(const CareerState& career, std::string_view id);
int64_t Stretch(const PlayerState& player, const LifestyleItemDef& item);  // what he lacks
bool Place(PlayerState& player, CareerState& career, const LifestyleItemDef& item, Random& random);

}  // namespace InvestmentOpportunityService
