// Round robins: the divisions of a country, the groups of cups, the league phase of continental
// cups and national-team groups. Builds their fixtures, records and simulates results, and orders
// tables by the rules of each country or competition.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/CountryRules.h"
#include "Season/Goals.h"

struct BalanceConfig;
struct ClubStanding;
struct Fixture;
struct LeagueState;
struct WorldContext;
class Random;

namespace LeagueService {

int RoundsPerSeason(int clubs, int circles);
int RoundsPerSeason(const LeagueState& league);
bool FirstIsHome(int clubs, int round, int pair);
using HomeRule = decltype(&FirstIsHome);
// Its matches are not known yet.
LeagueState CreateLeague(const std::string& leagueId, const std::vector<std::string>& clubIds,
                         int circles);
LeagueState CreateSeason(const std::string& leagueId, const std::vector<std::string>& clubIds,
                         int circles, HomeRule firstIsHome = FirstIsHome);
void PairEverybody(LeagueState& league, std::vector<std::string> clubs,
                   HomeRule firstIsHome = FirstIsHome);
void AddPairings(LeagueState& league, std::vector<std::string> clubs, int rounds, int circles,
                 HomeRule firstIsHome = FirstIsHome);
// Gives a new season its own order of matches: else the same clubs would always meet in the same
// rounds, the two best in the last one.
void DrawFixtures(LeagueState& league, Random& random);

Fixture* PlayerFixture(LeagueState& league, std::string_view clubId);
const Fixture* NextClubFixture(const LeagueState& league, std::string_view clubId);
std::vector<const Fixture*> PlayedBy(const LeagueState& league,
                                     std::string_view clubId);  // in order
void ApplyResult(LeagueState& league, Fixture& fixture, int homeGoals, int awayGoals);
ClubStanding& FindStanding(LeagueState& league, const std::string& clubId);  // or makes it
// Plays what is left of the current round; the competition's owner raises the round. Where goals
// count for the scorers of the league, they are told match by match.
using ClubGoals = std::function<void(const std::string& clubId, int goals)>;
void SimulateRound(LeagueState& league, const WorldContext& ctx, Random& random,
                   const BalanceConfig& config, const ClubGoals& tell = {});
// The goals of one side, 0 to 7, over a whole match or a share of it.
int SampleScore(float attack, float defence, const BalanceConfig& config, Random& random,
                float share = 1.0f);
// The goals of both sides.
Goals SampleMatch(float home, float away, const BalanceConfig& config, Random& random,
                  float share = 1.0f);

bool SeasonOver(const LeagueState& league);
bool Started(const LeagueState* league);

// ---- Tables: copies of the rows in their order ----
using Table = std::vector<ClubStanding>;

Table SortedTable(const WorldContext& ctx, const LeagueState& league);
// Before the first match the strongest club leads.
Table DisplayTable(const WorldContext& ctx, const LeagueState& league);
// From 1; -1 for a stranger.
int PositionOf(const WorldContext& ctx, const LeagueState& league, std::string_view clubId);
// As players are told it: 0 before the first match, for a stranger and without a league.
int PlaceOf(const WorldContext& ctx, const LeagueState* league, std::string_view clubId);
TieRule RuleOf(const WorldContext& ctx, std::string_view leagueId);
bool UsesHeadToHead(const WorldContext& ctx, std::string_view leagueId);
Table Sort(Table rows, TieRule rule);
void HeadToHead(const WorldContext& ctx, Table& table, const LeagueState& league);

// The whole season of a league that is played in stages.
Table AnnualStandings(const LeagueState& league);
// One table over the parallel divisions of a tier: of the whole season, or of the current stage.
Table CombinedTable(const WorldContext& ctx, const std::vector<const LeagueState*>& leagues);
Table CombinedStageTable(const WorldContext& ctx, const std::vector<const LeagueState*>& leagues);

}  // namespace LeagueService
