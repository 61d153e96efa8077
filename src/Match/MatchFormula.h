// How good the hero's chance is in a moment, and what its outcome is worth. The match, the previews
// of training and perks, and the coach's tasks all count with these.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Data/MomentDef.h"

class Random;
struct BalanceConfig;
struct PositionDef;

// What perks and form do to the chance of one action.
struct MomentModifiers {
    float formPenalty = 0;
    float chanceShare = 0, actionShare = 0;  // of the way up to the ceiling
    float ceilingBonus = 0;
    float practised = 0;                         // of this very action: lifts chance and ceiling
    float opponentRelief = 0, energyRelief = 0;  // shares of a burden that are taken off
    float energyFloorLift = 0;
};

// How tired he is, in a word.
enum class Tiredness { Fresh, Fine, Tired, HeavyLegs, Spent };

namespace MatchFormula {

using Attributes = std::span<const int>;  // by AttributeType; empty when unknown

enum class SuccessOutcome { Nothing, Goal, Assist, Defensive };
// What an action leads to when it succeeds; nothing without one.
SuccessOutcome Outcome(const MomentTypeDef* moment);

// The action's attributes that count for the position; the sum of the weights stays.
std::vector<AttributeWeight> WeightsFor(const MomentTypeDef& moment, const PositionDef* position);
// The hero's mean over them; not a number when none counts.
float EpisodeQuality(const MomentTypeDef& moment, const PositionDef* position,
                     Attributes attributes);
float AtQuality(const std::vector<float>& values, float quality, const BalanceConfig& config);
float ShotFactor(const MomentTypeDef& moment, const PositionDef* position, Attributes attributes,
                 const BalanceConfig& config);
// How often a team-mate scores from such a pass of the hero.
float AssistConversion(const MomentTypeDef& moment, const PositionDef* position,
                       Attributes attributes, const BalanceConfig& config);
float TypicalAssistConversion(std::span<const MomentTypeDef> pool, const PositionDef* position,
                              Attributes attributes, const BalanceConfig& config);

float SuccessChance(const MomentTypeDef& moment, const PositionDef* position, Attributes attributes,
                    float energy01, float morale01, float opponentRating,
                    const BalanceConfig& config, const MomentModifiers& mods = {});
float Ceiling(const BalanceConfig& config, const MomentModifiers& mods,
              const MomentTypeDef& moment);
// Lifts a chance by the perks' shares and keeps it between the least chance and the ceiling.
float ApplyClass(float chance, const BalanceConfig& config, const MomentModifiers& mods,
                 const MomentTypeDef& moment);
bool Roll(float chance, Random& random, const BalanceConfig& config, float ceiling);

constexpr float Noticeable = 0.005f;  // chances lost: he is told of no less
float MoraleMultiplier(float morale01, const BalanceConfig& config);
float MoralePenalty(float morale01, const BalanceConfig& config);
bool LowMorale(float morale01, const BalanceConfig& config);  // he is warned of it
std::string MoraleStateName(float morale01, const BalanceConfig& config);
std::string MoraleNote(float morale01, const BalanceConfig& config);
float EnergyMultiplier(float energy01, const BalanceConfig& config, float floorLift = 0);
float EnergyPenalty(float energy01, const BalanceConfig& config, float floorLift = 0);
bool LowEnergy(float energy01, const BalanceConfig& config);  // he is warned of it
Tiredness TirednessOf(float energy01, const BalanceConfig& config);
std::string EnergyStateName(float energy01, const BalanceConfig& config);
std::string EnergyNote(float energy01, const BalanceConfig& config);

// Expected goals of a success.
float Payoff(const MomentTypeDef& moment, const BalanceConfig& config,
             const PositionDef* position = nullptr, Attributes attributes = {});
// Expected change of the rating.
float RatingValue(const MomentTypeDef& moment, float chance, const BalanceConfig& config,
                  const PositionDef* position = nullptr, Attributes attributes = {});
// A failed long shot costs less than a failed sure thing.
float FailRating(const MomentTypeDef& moment, float chance, const BalanceConfig& config);

// What the score asks for late in a match.
enum class Stance { None, Chasing, Protecting };
Stance StanceAt(int minute, int scoreDiff, const BalanceConfig& config);
bool IsCalm(const MomentTypeDef* moment);  // it keeps the ball rather than risks it
float ContextRating(const MomentTypeDef& moment, Stance stance, const BalanceConfig& config);
std::string_view ContextNote(const MomentTypeDef* moment, Stance stance);

// The one or two attributes that matter most, with the hero's values.
std::string SkillHint(const MomentTypeDef& moment, const PositionDef* position,
                      Attributes attributes);
// How good a chance is for a shot, or for anything else, in a word.
enum class ChanceTone { Hard, Open, Fair, Sure };
struct ChanceRead {
    ChanceTone tone;
    std::string_view word;
};
ChanceRead ReadChance(float chance, bool isShot);

}  // namespace MatchFormula

// How many decisions the hero gets in a match.
namespace MatchEpisodes {
float Share(int enterMinute);  // of the match that is left for somebody who comes on
int Roll(float mean, float playedShare, const BalanceConfig& config, Random& random);
}  // namespace MatchEpisodes
