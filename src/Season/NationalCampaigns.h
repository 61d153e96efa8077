// The year of national teams: ten dates a season on which all of them play, and the qualifying
// groups of every tournament, played on these dates.
//
// A campaign is named by its finals season F, the one that ends before the finals. It plays two
// matchdays in March of season F - 1 and eight from June to November of season F.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "Platform/Date.h"
#include "Season/NationsService.h"

struct BalanceConfig;
struct CareerState;
struct Fixture;
struct WorldState;

namespace NationalCampaigns {

using NationsService::Ids;
using NationsService::Tables;
using NationsService::TournamentDef;

// Slots 0 to 7 are the Thursdays and Sundays of the four international weeks; 8 and 9 those of the
// first week of summer, before the season's first round.
constexpr int JuneFirst = 8;
inline constexpr std::array ChronologicalSlots = {8, 9, 0, 1, 2, 3, 4, 5, 6, 7};

int SummerWeeks(int season);  // before its first round
bool IsJuneWindow(int season, int offseasonWeeksLeft);
Date SlotDate(int season, int slot);
int CurrentSlot(const CareerState& career, int windowMatchesPlayed);  // -1 outside the windows

// ---- Campaigns ----
constexpr int CampaignMatchdays = 10, LegacyMatchdays = 8;
bool FinalsIn(const TournamentDef& def, int season);
std::vector<const TournamentDef*> TournamentsOfSeason(int season);  // held in the summer after it
int MatchdayAt(int finalsSeason, int season, int slot);  // -1 for none
// Careers from before there were campaigns hold groups without a finals season: these belong to the
// current one.
bool IsLegacy(const LeagueState& table);
int FinalsSeasonOf(const LeagueState& table, int currentSeason);  // -1 for an id that says nothing
int MatchdaysOf(const LeagueState& table);
Tables TablesOf(WorldState& world, const TournamentDef& def, int finalsSeason, int currentSeason);
// Draws the groups that the season and the next one need.
void Ensure(const WorldContext& ctx, int season, Random& random);
// Plays what is due on the day and before it.
void CatchUp(const WorldContext& ctx, int season, int today, const BalanceConfig& config,
             Random& random);

// ---- Groups ----
LeagueState BuildGroup(const std::string& id, const Ids& countries);  // everybody meets twice
bool Finished(const Tables& tables);
LeagueState* GroupOf(const Tables& tables, const std::string& countryId);
Fixture* FixtureOf(LeagueState& group, const std::string& countryId, int matchday);

}  // namespace NationalCampaigns
