// Money that the hero put into a venture: it comes back multiplied, less than it was, or not at
// all.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Life/LifeChronicle.h"
#include "Life/Things.h"
#include "Records/Life.h"

class Random;

namespace DepositService {

using LifeChronicle::When;
using LifestyleService::Pool;

constexpr int MaxActive = 2;

struct Chances {
    float hit = 0, meh = 0;  // the rest burns
};
Chances Odds(int riskBand);
float SuccessMultiple(const LifestyleItemDef& item);  // what comes back of each unit put in
int64_t Partly(int64_t stake);                        // when neither luck nor ruin decides

const Deposit* Of(const PlayerState& player, std::string_view itemId);  // or none
int DoorReputation(const PlayerState& player);  // the best name he ever had counts
// Why it is closed to him, whatever money he has; empty when it isn't.
std::string ClosedReason(const PlayerState& player, const LifestyleItemDef& item, bool offered);
// Why it can't be placed; empty when it can.
std::string BlockReason(const PlayerState& player, const LifestyleItemDef& item, bool offered);
// Its outcome is decided at once.
bool TryPlace(PlayerState& player, const LifestyleItemDef& item, When when, bool offered,
              Random& random);

struct Resolution {
    const LifestyleItemDef* item = nullptr;  // none when the catalogue has it no more
    int64_t stake = 0, back = 0;
    Outcome outcome = Outcome::Hit;
};
std::vector<Resolution> Tick(PlayerState& player, const Pool& pool, Random& random);  // a week

}  // namespace DepositService
