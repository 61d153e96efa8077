// Experience spent on attributes, the weak foot and penalties, and which attributes are worth it.
#pragma once

#include <span>
#include <vector>

#include "Data/Attributes.h"

struct BalanceConfig;
struct MomentTypeDef;
struct OriginDef;
struct PlayerState;
struct PositionDef;
enum class MomentCategory;

namespace TrainingService {

// Nobody gets better than that.
constexpr int BestAttribute = 100, MostStars = 5, BestPenaltySkill = 99;

int UpgradeCost(int value, AttributeType type, const BalanceConfig& config,
                const OriginDef* origin);
bool TryUpgradeAttribute(PlayerState& player, AttributeType type, const BalanceConfig& config,
                         const OriginDef* origin);

int WeakFootCost(int stars, const BalanceConfig& config);  // -1 when there is no next star
bool TryUpgradeWeakFoot(PlayerState& player, const BalanceConfig& config);
int PenaltyCost(int skill, const BalanceConfig& config);
bool TryUpgradePenalty(PlayerState& player, const BalanceConfig& config);

// What a position plays with: its moments and what they are rated by.
struct Craft {
    const PositionDef* position = nullptr;
    std::span<const MomentTypeDef> moments;
};
// The attributes worth training, the best first. With the hero's values what a point would bring
// him in a match counts; without them what the position asks for.
std::vector<AttributeType> Attributes(const Craft& craft);
std::vector<AttributeType> Attributes(const Craft& craft, std::span<const int> attributes,
                                      const BalanceConfig& config);
float CategoryShare(const PositionDef& position, MomentCategory category);
// Spends what there is, a point at a time; the number of points.
int AutoSpend(PlayerState& player, const Craft& craft, const BalanceConfig& config,
              const OriginDef* origin);

}  // namespace TrainingService
