// What a season's end does to the hero's contract: a year less, new wages, the way back from a
// loan, and new offers when it has run out.
#pragma once

#include <string>

#include "Deals/LoanBuyoutService.h"

struct Career;
struct SeasonRecord;

// The season as it was for his contract, before anything turned.
struct ContractSeason {
    std::string leagueId;  // of the club that holds it
    LoanBuyoutService::Play loan;
    int awardUnits = 0;  // what his awards are worth in it
};

namespace GameFlow {

void PaySeasonBonuses(Career& career, const SeasonRecord& ended);
void TurnContractYear(Career& career, const ContractSeason& ended);

}  // namespace GameFlow
