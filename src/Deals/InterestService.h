// Clubs that follow the hero, and how likely their interest becomes an offer. How it grows and
// fades is still to come.
#pragma once

#include <string_view>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct ClubInterest;
struct HeroMarket;

namespace InterestService {

bool BroughtByAgent(const CareerState& career, std::string_view clubId);
void ResetForNewClub(CareerState& career);
std::vector<ClubInterest> Sorted(const HeroMarket& hero);  // the strongest club first
// Asked directly, by his agent, a club agrees more readily.
float OfferChance(const ClubInterest& interest, const CareerState& career, bool direct,
                  const BalanceConfig& config);
// How far above his level clubs reach for him after a season like his.
float BreakoutReach(const HeroMarket& hero);

}  // namespace InterestService
