// A former coach has taken over another club and wants the hero there.
#pragma once

#include <optional>
#include <vector>

#include "Records/Staff.h"

struct Career;
struct ContractOffer;

namespace GameFlow {

// Adds his club's offer to those of a window. It is his call only if the offer stays.
std::optional<CoachCallState> TryCoachCall(Career& career, std::vector<ContractOffer>& offers);

// Whom the hero would meet there: a former coach who called him, or the club's own.
CoachState CoachOfClub(const Career& career, const std::string& clubId, bool nextSeason = false);

}  // namespace GameFlow
