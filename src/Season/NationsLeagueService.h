// The nations leagues of Europe and of North America: every other season, in tiers of groups from
// June to October, with a knockout of the best in November. A country keeps its tier until the next
// edition. An edition is named by its season.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/Confederation.h"
#include "Season/NationsService.h"

struct BalanceConfig;
struct WorldState;

namespace NationsLeagueService {

using NationsService::Tables;

std::string Name(Confederation confederation);
std::string NameOf(std::string_view tournamentId);  // by the id that a match carries
std::string TierName(int tier);                     // "лига A"
std::string IdOf(Confederation confederation);

bool IsEditionSeason(int season);
int EditionOfSlot(int season, int slot);  // -1 when the league doesn't play then
constexpr int GroupMatchdays = 6;
constexpr int KnockoutSteps = 2;
int SlotOfMatchday(int matchday);
int SlotOfStep(int knockoutStep);

struct GroupKey {
    Confederation confederation = Confederation::Uefa;
    int edition = 0, tier = 0, group = 0;  // both from 0
};
std::optional<GroupKey> ParseGroup(std::string_view leagueId);
LeagueState* GroupOfCountry(WorldState& world, const std::string& countryId, int edition);
CupState* CupOf(WorldState& world, Confederation confederation, int edition);

void Ensure(const WorldContext& ctx, int season);
// Plays what is due on the day and before it; the knockouts that were decided.
std::vector<CupState*> CatchUp(const WorldContext& ctx, int today, const BalanceConfig& config,
                               Random& random);

}  // namespace NationsLeagueService
