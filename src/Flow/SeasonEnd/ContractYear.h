// What a season's end does to the hero's contract: a year less, new wages, and new offers when it
// has run out.
#pragma once

#include <string>

struct Career;

namespace GameFlow {

struct ContractYear {
    std::string leagueBefore;  // of the club that holds his contract
};
void TurnContractYear(Career& career, const ContractYear& year);

}  // namespace GameFlow
