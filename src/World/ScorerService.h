// The named players of the world's clubs: their squads, and the goals and assists that they are
// credited with.
#pragma once

#include <functional>
#include <string>
#include <unordered_set>
#include <vector>

class NameDealer;
class Random;
class SquadLayout;
struct LeagueState;
struct MatchScorer;
struct NameBankDef;
struct ScorerState;
struct WorldContext;
struct WorldState;

namespace ScorerService {

constexpr int UnassistedPercent = 26;

using Squad = std::vector<ScorerState*>;
using Names = std::unordered_set<std::string>;

const Squad& SquadOf(WorldState& world, const std::string& clubId);
int SquadSize(WorldState& world, const std::string& clubId);
// Who fills a place of a club; none when nobody does.
ScorerState* PlayerAt(WorldState& world, const std::string& clubId, int share);
// Whoever moves players between clubs says so.
void InvalidateIndex();
int GoalShareOf(int share);
int AssistShareOf(int share);

// ---- Squads ----
void CreateSquads(const WorldContext& ctx, const NameBankDef& fallback, Random& random);
void EnsureSquads(const WorldContext& ctx, const NameBankDef& fallback, Random& random);
const NameBankDef& BankFor(const WorldContext& ctx, const std::string& clubId,
                           const NameBankDef& fallback);
std::string UniqueName(const NameBankDef& bank, Random& random, Names& used, NameDealer* dealer);
// Nobody in the hero's club bears his surname, but for those whom the transfer window still moves.
void ClearNamesakes(WorldState& world, const std::string& clubId, const std::string& lastName);

// ---- Goals ----
// Deals goals out by the weights of the places. Tells the index of each scorer and of each provider
// who has a name.
void Distribute(const Squad& squad, const SquadLayout& layout, int goals, Random& random,
                const std::function<void(size_t)>& onGoal,
                const std::function<void(size_t)>& onAssist);
void CreditGoals(WorldState& world, const std::string& clubId, int goals, Random& random);
void CreditNamedGoal(WorldState& world, const std::string& clubId, const std::string& scorer,
                     const std::string& assistant);
std::vector<MatchScorer> SquadForMatch(WorldState& world, const std::string& clubId);
Squad TopScorers(WorldState& world, const LeagueState& division, int limit);
Squad TopAssists(WorldState& world, const LeagueState& division, int limit);
void ResetSeason(WorldState& world);

}  // namespace ScorerService
