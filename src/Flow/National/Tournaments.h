// The finals of national tournaments, with the hero or without him.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace GameFlow {

std::vector<std::string> ResolveNationalTournaments(Career& career, int finishedSeason);
void UpdateTournamentWeek(Career& career);
void StartTournamentMatch(Career& career);
std::string MissTournamentMatch(Career& career);
std::string CatchUpNationFinals(Career& career, int day);
bool HasPendingNationalAward(const Career& career);

}  // namespace GameFlow
