// What a season's end does to the hero's contract: a year less, new wages, and new offers when it
// has run out.
#pragma once

#include <string>

struct Career;

namespace GameFlow {

// The league is that in which the club that holds his contract played until now.
void TurnContractYear(Career& career, const std::string& leagueBefore);

}  // namespace GameFlow
