// The best player and the top scorer of a national tournament: what each man of each squad did in
// it, match by match. The squads and their goals come out the same after a reload.
#pragma once

#include <string>
#include <vector>

struct BalanceConfig;
struct CupState;
struct MatchResult;
struct MatchScorer;
struct PlayerState;
struct PositionDef;
struct WorldContext;
class Random;

namespace NationalAwardService {

// Names the squads before the first match. A tournament that has begun without them gets no awards.
void Ensure(CupState& cup, const WorldContext& ctx);
std::vector<MatchScorer> Squad(const CupState& cup, const std::string& countryId);

// A day of the tournament: its matches are played, and count.
void PlayDay(CupState& cup, const WorldContext& ctx, const BalanceConfig& config, Random& random);
// The hero's match of this round, once it is in the cup: its scorers are known.
void RecordPlayer(CupState& cup, const std::string& countryId, const PlayerState& hero,
                  const MatchResult& result);

// True when this call has decided them.
bool Resolve(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
             const std::vector<PositionDef>& positions);

}  // namespace NationalAwardService
