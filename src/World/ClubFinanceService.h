// How clubs stand with money, and what that changes for those who deal with them.
#pragma once

#include <string>
#include <string_view>

#include "Records/Clubs.h"

struct WorldState;

namespace ClubFinanceService {

// A number in [0, 1) that belongs to the club, the season and the salt for ever.
double Roll(std::string_view clubId, int season, int salt);

ClubFinanceLevel Level(WorldState& world, const std::string& clubId);
double UpChanceMul(ClubFinanceLevel level);  // how readily it lets a player go up
bool BuysFirst(ClubFinanceLevel level);
bool CanBuy(ClubFinanceLevel level);
int PurchaseBarShift(ClubFinanceLevel level);  // how much less a bought player may be

// ---- With the hero ----
bool RenewalFrozen(ClubFinanceLevel level);
float FeeCapMul(ClubFinanceLevel level);   // on the most that it can pay for him
float OfferMul(ClubFinanceLevel level);    // on the wage that it offers
float RenewalMul(ClubFinanceLevel level);  // on the wage of a new contract with its own man
std::string OfferNote(WorldState& world, const std::string& clubId);  // goes on where a note ends
std::string CrisisRenewalNote(const std::string& clubName, bool belowCurrent);

}  // namespace ClubFinanceService
