#include "Hero/TrainingService.h"

#include <algorithm>
#include <array>

#include "Data/BalanceConfig.h"
#include "Data/OriginDef.h"
#include "Data/PositionDef.h"
#include "Hero/EnergyService.h"
#include "Match/MatchFormula.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace TrainingService {

constexpr int kMostPasses = 2000;
constexpr float kSituationalShare = 0.15f;

static bool Pay(PlayerState& player, int cost) {
    if (cost < 0 || player.xp < cost) return false;
    player.xp -= cost;
    return true;
}

// ---- Attributes ----

int UpgradeCost(int value, AttributeType type, const BalanceConfig& config,
                const OriginDef* origin) {
    const int cost = config.UpgradeCost(value);
    const float extra = origin ? origin->UpgradeExtra(type) : 0;
    if (extra == 0) return cost;
    return std::max(1, RoundToInt(static_cast<float>(cost) * (1 + extra)));
}

bool TryUpgradeAttribute(PlayerState& player, AttributeType type, const BalanceConfig& config,
                         const OriginDef* origin) {
    int& value = player.attributes[static_cast<size_t>(type)];
    if (value >= BestAttribute || !Pay(player, UpgradeCost(value, type, config, origin)))
        return false;
    ++value;
    return true;
}

// ---- Weak foot and penalties ----

int WeakFootCost(int stars, const BalanceConfig& config) {
    const auto& costs = config.weakFootUpgradeCosts;
    if (stars < 1 || stars >= MostStars || stars > static_cast<int>(costs.size())) return -1;
    return costs[static_cast<size_t>(stars) - 1];
}

// Two stars are where everybody begins.
bool TryUpgradeWeakFoot(PlayerState& player, const BalanceConfig& config) {
    if (!Pay(player, WeakFootCost(std::max(1, player.weakFoot), config))) return false;
    player.weakFoot = std::max(2, player.weakFoot + 1);
    return true;
}

int PenaltyCost(int skill, const BalanceConfig& config) {
    return config.UpgradeCost(skill);
}
bool TryUpgradePenalty(PlayerState& player, const BalanceConfig& config) {
    if (player.penaltySkill >= BestPenaltySkill ||
        !Pay(player, PenaltyCost(player.penaltySkill, config)))
        return false;
    ++player.penaltySkill;
    return true;
}

// ---- What is worth training ----

float CategoryShare(const PositionDef& position, MomentCategory category) {
    switch (category) {
        case MomentCategory::Attack:
            return position.attackShare;
        case MomentCategory::Playmaking:
            return position.playmakingShare;
        case MomentCategory::Defense:
            return position.defenseShare;
        default:
            return kSituationalShare;
    }
}

namespace {

using Scores = std::array<float, AttributeCount>;

// The moments that his position plays, each with its share of a match.
using Moments = std::vector<std::pair<const MomentTypeDef*, float>>;

Moments MomentsOf(const Craft& craft) {
    Moments moments;
    for (const MomentTypeDef& moment : craft.moments) {
        const float share = CategoryShare(*craft.position, moment.category);
        if (share > 0 && moment.FitsPosition(craft.position->id))
            moments.emplace_back(&moment, share);
    }
    return moments;
}

Scores ScoresOf(const Craft& craft) {
    Scores scores{};
    for (const auto& [moment, share] : MomentsOf(craft))
        for (const AttributeWeight& part : MatchFormula::WeightsFor(*moment, craft.position))
            scores[static_cast<size_t>(part.attribute)] += share * std::max(part.weight, 0.0f);
    float most = 0;
    for (const AttributeWeight& part : craft.position->ovrWeights)
        most = std::max(most, part.weight);
    if (most > 0)
        for (const AttributeWeight& part : craft.position->ovrWeights)
            scores[static_cast<size_t>(part.attribute)] += part.weight / most;
    return scores;
}

void SortByScore(std::vector<AttributeType>& types, const Scores& scores) {
    std::stable_sort(types.begin(), types.end(), [&](AttributeType one, AttributeType other) {
        return scores[static_cast<size_t>(one)] > scores[static_cast<size_t>(other)];
    });
}

std::vector<AttributeType> AllInUse() {
    std::vector<AttributeType> types;
    for (int number = 0; number < AttributeCount; ++number)
        if (const auto type = static_cast<AttributeType>(number); !AttributeTypes::IsRetired(type))
            types.push_back(type);
    return types;
}

}  // namespace

std::vector<AttributeType> Attributes(const Craft& craft) {
    std::vector<AttributeType> types;
    if (craft.position) types = craft.position->KeyAttributes();
    if (types.empty()) return AllInUse();
    SortByScore(types, ScoresOf(craft));
    return types;
}

// The rating that a match of these moments is expected to bring.
static float RatingOf(const Moments& moments, const PositionDef* position,
                      std::span<const int> attributes, const BalanceConfig& config) {
    constexpr float kMorale = 0.9f;
    const auto ovr = static_cast<float>(position->ComputeOvr(attributes));
    const float tired = std::clamp(1 - EnergyService::MatchCost(config), 0.0f, 1.0f);
    float sum = 0;
    int samples = 0;
    for (float passed : {0.0f, 0.5f, 1.0f}) {
        const float energy = 1 + (tired - 1) * passed;
        for (float gap : {-config.opponentStrengthSpread, 0.0f, config.opponentStrengthSpread}) {
            const float opponent = std::clamp(ovr + gap, 0.0f, 100.0f);
            float rating = 0, shares = 0;
            for (const auto& [moment, share] : moments) {
                const float chance = MatchFormula::SuccessChance(*moment, position, attributes,
                                                                 energy, kMorale, opponent, config);
                rating += share *
                          MatchFormula::RatingValue(*moment, chance, config, position, attributes);
                shares += share;
            }
            if (shares <= 0) continue;
            sum += rating / shares;
            ++samples;
        }
    }
    return samples > 0 ? sum / static_cast<float>(samples) : 0;
}

std::vector<AttributeType> Attributes(const Craft& craft, std::span<const int> attributes,
                                      const BalanceConfig& config) {
    std::vector<AttributeType> types = Attributes(craft);
    if (!craft.position || craft.moments.empty() || craft.position->KeyAttributes().empty())
        return types;
    // What a point adds to the rating of a match counts beside what it adds to his level.
    std::vector<int> raised(attributes.begin(), attributes.end());
    const Moments moments = MomentsOf(craft);
    const float now = RatingOf(moments, craft.position, attributes, config);
    Scores values{};
    for (AttributeType type : types) {
        int& value = raised[static_cast<size_t>(type)];
        ++value;
        const float gain = (RatingOf(moments, craft.position, raised, config) - now) *
                           static_cast<float>(config.decisionMomentsPerMatch);
        --value;
        values[static_cast<size_t>(type)] =
            craft.position->OvrContribution(type) + gain * config.squadFormWeight;
    }
    SortByScore(types, values);
    return types;
}

static bool CanBuyAny(const PlayerState& player, const Craft& craft, const BalanceConfig& config,
                      const OriginDef* origin) {
    const std::vector<AttributeType> types = craft.position->KeyAttributes();
    return std::any_of(types.begin(), types.end(), [&](AttributeType type) {
        const int value = player.attributes[static_cast<size_t>(type)];
        return value < BestAttribute && UpgradeCost(value, type, config, origin) <= player.xp;
    });
}

int AutoSpend(PlayerState& player, const Craft& craft, const BalanceConfig& config,
              const OriginDef* origin) {
    int bought = 0;
    for (int pass = 0; craft.position && pass < kMostPasses; ++pass) {
        // What is worth most takes long to find out.
        if (!CanBuyAny(player, craft, config, origin)) break;
        for (AttributeType type : Attributes(craft, player.attributes, config))
            bought += TryUpgradeAttribute(player, type, config, origin);
    }
    return bought;
}

}  // namespace TrainingService
