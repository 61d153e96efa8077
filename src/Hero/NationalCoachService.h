// The coach of the national team: who he is, how long he stays, and what he values.
#pragma once

#include <string>

struct NameBankDef;
struct NationalState;
struct PositionDef;

namespace NationalCoachService {

bool Has(const NationalState& national);
void EnsureCoach(NationalState& national, const std::string& countryId, int season,
                 const NameBankDef& names);
bool ShouldChange(const NationalState& national, int season);
std::string Change(NationalState& national, const std::string& countryId, int season,
                   const NameBankDef& names);     // the news of it
std::string Line(const NationalState& national);  // empty without a coach

// ---- What he values: nothing special without a coach ----
float GoalFactor(const NationalState& national);
float RatingFactor(const NationalState& national, const PositionDef* position);
float IdleFactor(const NationalState& national);
int StartBarShift(const NationalState& national);
int TeamResult(const NationalState& national, bool won, bool lost);

}  // namespace NationalCoachService
