// What the club asks of the hero in a season, and the calls of a former coach.
#pragma once

#include <string>

struct Career;
struct DemandTask;

namespace GameFlow {

std::string RollDemandSet(Career& career);
std::string PayForDemandTask(Career& career, const DemandTask& task);

}  // namespace GameFlow
