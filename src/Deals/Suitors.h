// Clubs that would have the hero, and which of them get to bid.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Deals/HeroMarket.h"

struct ContractOffer;

namespace TransferService {

struct Suitor {
    std::string clubId;
    float strength = 0;
};
using Suitors = std::vector<Suitor>;

// Every club that passes the test, but for his own and the one that has lent him, in the order of
// the world.
Suitors Candidates(const HeroMarket& hero, const std::function<bool(const Suitor&)>& accepts);
void StrongestFirst(Suitors& suitors);
// The first of an ordered list; one of them comes from abroad if any does.
Suitors PickWithForeign(const HeroMarket& hero, const Suitors& ordered, int take);

// The country he plays in, which need not be his own.
std::string CurrentCountryId(const HeroMarket& hero);
bool IsForeign(const HeroMarket& hero, const std::string& clubId);
// Nobody moves abroad for less; one who must sign somewhere may have nothing else.
void DropForeignPayCuts(const HeroMarket& hero, std::vector<ContractOffer>& offers, bool keepOne);

}  // namespace TransferService
