// A former coach calls the hero to his new club.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Records/Staff.h"

struct CareerState;
struct PersonMemory;

namespace CoachCallService {

bool Due(const CareerState& career, int season, double roll);
// The coach who calls, or none.
const PersonMemory* Caller(
    const CareerState& career,
    const std::function<std::string(const std::string& clubId)>& coachOfClub);
std::string PickClub(const std::vector<std::string>& candidates, const std::string& currentClub,
                     const std::string& formerClub,
                     const std::function<float(const std::string&)>& strength);
// Whom the hero meets when he follows the call.
std::optional<CoachState> CoachFor(const CareerState& career, const std::string& clubId,
                                   int season);

}  // namespace CoachCallService
