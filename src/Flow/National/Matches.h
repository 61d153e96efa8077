// Matches of the national team: friendlies, qualifying and the nations league.
#pragma once

#include <optional>
#include <string>

#include "Platform/Date.h"

struct Career;

namespace GameFlow {

void EnsureNationalPlan(Career& career);
void StartNationalMatch(Career& career);
std::string NationsLeagueCatchUp(Career& career, int day);
bool CanStartNationsLeague(const Career& career, int season);
// The day of the national match that waits for him in the summer, or none.
std::optional<Date> SummerNationalDate(const Career& career);
bool IsNationalWindowNow(const Career& career);

}  // namespace GameFlow
