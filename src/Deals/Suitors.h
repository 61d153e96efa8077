// How clubs see the hero: which of them would have him, and which of those get to bid.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Deals/HeroMarket.h"

struct ContractOffer;
struct CountryDef;
namespace SquadService {
enum class Outlook;
}

namespace TransferService {

float Appeal(const PlayerState& player, const PositionDef* position, const BalanceConfig& config);
// How far above his level clubs reach for him after a season like his.
float BreakoutReach(const HeroMarket& hero);
// The strongest club that would have him; a breakout lifts it.
float StretchCeiling(const HeroMarket& hero);
float StretchCeiling(const HeroMarket& hero, float breakoutReach);
bool FitsPlayer(float clubStrength, int ovr, const BalanceConfig& config);
// His place in that club's side.
SquadService::Outlook OutlookAt(const HeroMarket& hero, const std::string& clubId);
// Abroad he needs a name, and before he is of age almost no move is allowed.
bool ClubOpenToPlayer(const HeroMarket& hero, const std::string& clubId);
int ForeignReputationGate(const CountryDef* country, const CareerState& career,
                          const BalanceConfig& config);
// Nobody moves twice in a season: a word that he is given then waits for its end.
bool HasMoved(const CareerState& career);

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
