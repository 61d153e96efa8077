// How well known the hero is. Each week his name moves a step toward what his football, his stage
// and his past deserve.
#pragma once

#include <vector>

struct BalanceConfig;
struct PlayerState;
struct SeasonRecord;

struct FameContext {
    int ovr = 0, countryPrestige = 1;
    int divisionTier = 0;  // 0 for the top
    float clubStrength = 0;
    bool continental = false, nationalCalledUp = false, captain = false;
    float startShare = 0.6f, contributionsPerMatch = 0;
    int fanTrust = 0;
    int legacy = 0;  // of his honours
    int image = 0;   // of what he owns
    float originGain = 1;
    int ageYears = 17;
};

namespace ReputationService {

void Add(PlayerState& player, int by);  // at once; the weeks draw it back to what he deserves
void SetToTarget(PlayerState& player, const FameContext& context, const BalanceConfig& config);

int Target(const FameContext& context, const BalanceConfig& config);
float DivisionFactor(int divisionTier, const BalanceConfig& config);
float AgeFade(int age, const BalanceConfig& config);
int Step(int current, int target, const BalanceConfig& config);  // a week later
void Weekly(PlayerState& player, const FameContext& context, const BalanceConfig& config);

int DecayLegacy(int legacy, const BalanceConfig& config);  // a year later
int LegacyFromHistory(const std::vector<const SeasonRecord*>& history, int season,
                      const BalanceConfig& config);

int FameStep(int reputation);  // 0 for a name that nobody knows, 3 for one that everybody does

}  // namespace ReputationService
