// How good the hero is, how he has played lately, and what his position is judged by.
#pragma once

struct BalanceConfig;
struct PlayerState;
struct PositionDef;

namespace SquadService {

int Ovr(const PlayerState& player, const PositionDef* position);
float RecentForm(const PlayerState& player);  // the average of his last matches; 0 without any
float Form(const PlayerState& player, const BalanceConfig& config);  // ordinary without any
void RecordRating(PlayerState& player, float rating, const BalanceConfig& config);
float RatingPivot(float base, const PositionDef* position);  // what the position is judged by

}  // namespace SquadService
