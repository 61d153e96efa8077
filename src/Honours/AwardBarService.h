// Whether the hero played enough for a season's awards, and the experience that honours bring.
#pragma once

#include <string_view>

struct BalanceConfig;
struct LeagueState;
struct PlayerState;
struct WorldState;

namespace AwardBarService {

int ClubLeagueMatches(const LeagueState& division, std::string_view clubId);  // of the whole season
int MatchesNeeded(int clubMatches, const BalanceConfig& config);
bool PlayedEnough(int matches, int clubMatches, const BalanceConfig& config);
// He scored or assisted more than anybody else in the division.
bool LedButBenched(WorldState& world, const LeagueState& division, const PlayerState& hero);

int LeagueAwardXp(int base, int prestige);
int SeasonTeamXp(int leagueAwardXp, const BalanceConfig& config);
// What a season's honours teach him at most; less when he is old.
int AgedTrophyXp(int xp, int age, const BalanceConfig& config);

}  // namespace AwardBarService
