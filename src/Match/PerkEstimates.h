// How much a perk is worth in a typical match: the numbers behind the cards of the perk page,
// counted with the match's own formulas.
#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "Match/MatchFormula.h"
#include "Match/MatchPerkEffects.h"

struct PlayerState;

namespace PerkPreviewService {

// Whom and what the estimates are made for.
struct Reference {
    MatchFormula::Attributes attributes;
    const PositionDef* position = nullptr;
    std::span<const MomentTypeDef> moments;
    float opponent = 0;          // the strength of a typical opponent
    float assistMultiplier = 1;  // from the team's trust
    const BalanceConfig& config;
    bool captain = false;
};
constexpr float ReferenceEnergy = 0.55f;
float LateEnergy(const BalanceConfig& config);

// The effect that speaks for a perk; none for a perk without effects.
const PerkEffect* HeroEffect(const PerkDef& perk);
bool IsClass(const PerkDef& perk);  // it raises chances
std::vector<MomentCategory> ClassCategories(const PerkDef& perk);
// Whether a perk for these kinds works in it. Actions that only scenes offer are left out of the
// estimates.
bool IsOfClass(const MomentTypeDef& moment, const std::vector<MomentCategory>& categories);
float PerCategory(const PerkDef& perk, PerkEffectKind kind);  // the most in one category

float CategoryWeight(const PositionDef* position, MomentCategory category);
// Attacking, playmaking and defending moments of a typical match.
std::array<int, 3> EpisodeSplit(const PositionDef* position, const BalanceConfig& config);

// Gains in the chance of success; 0.05 is five points.
float ClassGain(const Reference& hero, const PerkDef& perk);
float LateGameGain(const Reference& hero, float relief);
float UnderdogGain(const Reference& hero, float relief);

// The hero's perks without one of them, and with it.
struct Comparison {
    MatchPerkEffects before, after;
};
Comparison Compare(const PlayerState& player, const PerkDef& perk,
                   std::span<const PerkDef> perkPool, const BalanceConfig& config);
float Channel(const MatchPerkEffects& effects, const PerkEffect& effect);  // what it adds to
float MarginalChance(const Reference& hero, const PerkDef& perk, const Comparison& sets);

std::string Percent(float value);  // without the sign, for texts that have it
std::string Share(float value);    // "30%"
std::string Points(float gain);

}  // namespace PerkPreviewService
