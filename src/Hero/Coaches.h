// A coach: how one is made, and what each kind of them values in a footballer.
#pragma once

#include <string>

struct BalanceConfig;
struct CoachState;
struct MatchSummary;
struct NameBankDef;
struct PositionDef;
class Random;
enum class CoachBias;

namespace CoachService {

CoachState Generate(const NameBankDef& names, Random& random, int season, int week);

float TrustDelta(const CoachState& coach, const MatchSummary& match, const BalanceConfig& config);
int PatienceBonus(CoachBias bias, int ageYears, const BalanceConfig& config);
float ExpectationShift(CoachBias bias, const BalanceConfig& config);
float TeamResultShare(CoachBias bias);
float RestPull(CoachBias bias, int trust, const BalanceConfig& config);
float Paced(CoachBias bias, float change, const BalanceConfig& config);
std::string BiasTitle(CoachBias bias);
std::string Expectation(CoachBias bias, const PositionDef* position);

}  // namespace CoachService
