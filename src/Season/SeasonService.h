// The league structure of the world: its divisions, the stages of split seasons, and promotion and
// relegation at a season's end.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Context/LeagueIds.h"
#include "Records/Report.h"

struct BalanceConfig;
struct CountryDef;
struct LeagueDef;
struct LeagueState;
struct WorldContext;
struct WorldDef;
struct WorldState;
class Random;
namespace PlayoffService {
struct Outcome;
}

namespace SeasonService {

enum class ClubMove { Stayed, Promoted, Relegated };
ClubMove MoveBetween(std::string_view leagueBefore, std::string_view leagueAfter);

WorldState CreateWorld(const WorldDef& definition);
// A tier is one division, or several zones side by side with ids "…_z1", "…_z2". Its matches are
// not known yet.
std::vector<LeagueState> CreateTier(const LeagueDef& league,
                                    const std::vector<std::string>& clubIds);
std::vector<LeagueState> CreateTier(const LeagueDef& league,
                                    const std::vector<std::string>& clubIds, int zoneCount,
                                    int circles);
std::vector<LeagueState*> TierStates(WorldState& world, const LeagueDef* league);
std::vector<const LeagueState*> TierStates(const WorldState& world, const LeagueDef* league);
int ExpectedDivisionCount(const WorldDef& definition);
bool WorldMatchesDef(const WorldState* world, const WorldDef* definition);

// After each round, for the next may fall into the same week: closes the stages that are played
// out. Returns the news of the hero's country. `titleKnown`: his club's title was settled in an
// earlier round, and he has read it then.
ReportLines CloseFinishedStages(const WorldContext& ctx, const std::string& heroClubId,
                                bool titleKnown = false);
std::string StageName(int stage);
bool SeasonOver(const WorldState& world);

struct RollOverInput {
    int season = 1;  // the one that ends
    std::string heroClubId;
    float strengthShift = 0, strengthLimit = 0;
    const PlayoffService::Outcome* heroPlayoff = nullptr;  // when he played one
};
struct RollOverResult {
    ClubMove move = ClubMove::Stayed;  // of the hero's club
    ReportLines playoffs;              // of his country
};
RollOverResult RollOver(const WorldContext& ctx, const RollOverInput& input,
                        const BalanceConfig& config, Random& random);
bool CountryOwns(const CountryDef* country, const std::string& clubId, const WorldContext& ctx);
std::string PlayoffLine(const WorldContext& ctx, const CountryDef& country,
                        const PlayoffService::Outcome& outcome);

}  // namespace SeasonService
