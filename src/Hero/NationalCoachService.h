// The coach of the national team: who he is, how long he stays, and what he values.
#pragma once

#include <string>

struct BalanceConfig;
struct NameBankDef;
struct NationalState;
struct PlayerState;
struct PositionDef;

namespace NationalCoachService {

bool Has(const NationalState& national);
void EnsureCoach(NationalState& national, const std::string& countryId, int season,
                 const NameBankDef& names);
bool ShouldChange(const NationalState& national, int season);
// The new one knows the hero by his name more than by what he did; the news of it.
std::string Change(NationalState& national, const PlayerState& player, const std::string& countryId,
                   int season, const NameBankDef& names, const BalanceConfig& config);
std::string Line(const NationalState& national);  // empty without a coach

// ---- What he values: nothing special without a coach ----
float GoalFactor(const NationalState& national);
float RatingFactor(const NationalState& national, const PositionDef* position);
float IdleFactor(const NationalState& national);
int StartBarShift(const NationalState& national);
int TeamResult(const NationalState& national, bool won, bool lost);

}  // namespace NationalCoachService
