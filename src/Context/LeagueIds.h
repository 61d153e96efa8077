// What a season and a league are called, and which tier a league is, and which zone of it.
#pragma once

#include <string>
#include <string_view>

struct CountryDef;
struct WorldDef;

namespace SeasonService {

int Year(int season);
std::string SeasonLabel(int season);  // "2026/27"

// A tier is one division, or several zones side by side with ids "…_z1", "…_z2".
std::string ZoneId(const std::string& divisionId, int zone, int zoneCount);
std::string ZoneSuffix(std::string_view leagueId);
std::string BaseLeagueId(std::string_view leagueId);

int Tier(std::string_view leagueId);  // 1 for the top, 0 without a league
std::string LowerLeagueId(std::string_view leagueId);

// Whose top division it is; none for a lower one.
const CountryDef* CountryOfTopDivision(const WorldDef& world, std::string_view leagueId);

}  // namespace SeasonService
