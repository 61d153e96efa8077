// A playing position: what its overall rating is made of and which part it has in a match.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "Data/Attributes.h"

enum class PositionGroup { Midfield, Attack, Defence, Goalkeeper };
ENUM_NAMES(PositionGroup, Midfield, Attack, Defence, Goalkeeper)

struct PositionDef {
    std::string id, displayName, shortName;
    PositionGroup group = PositionGroup::Midfield;
    std::vector<AttributeWeight> ovrWeights;

    // How often its moments are attacking, playmaking and defending ones.
    float attackShare = 0.34f, playmakingShare = 0.33f, defenseShare = 0.33f;
    float assistReach = 1;  // how easily its passes become assists

    // What is expected of it, in awards, contracts and trust.
    float awardOutput = 1, goalsOutput = 1, assistsOutput = 0.3f;
    float trustRatingOffset = 0, outputRatingShift = 0, xpRatingRuleLift = 0;
    float worldRatingCorrection = 0, awardRoleBonus = 0;
    RECORD(PositionDef, id, displayName, shortName, group, ovrWeights, attackShare, playmakingShare,
           defenseShare, assistReach, awardOutput, goalsOutput, assistsOutput, trustRatingOffset,
           outputRatingShift, xpRatingRuleLift, worldRatingCorrection, awardRoleBonus)

    int ComputeOvr(std::span<const int> attributes) const;
    float OvrContribution(AttributeType type) const;  // its share of the rating
    bool Uses(AttributeType type) const;
    std::vector<AttributeType> KeyAttributes() const;
};
