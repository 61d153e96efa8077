// The twenty attributes of a player and their categories.
#pragma once

#include <string>

#include "Platform/Record.h"

enum class AttributeType {
    Finishing,
    ShootingPower,
    Heading,
    Passing,
    Vision,
    Crossing,
    FreeKicks,
    Dribbling,
    BallControl,
    Agility,
    Pace,
    Strength,
    Stamina,
    Jumping,
    Tackling,
    Positioning,
    Interceptions,
    Composure,
    Leadership,
    Consistency,  // retired: it neither grows nor counts
};
ENUM_NAMES(AttributeType, Finishing, ShootingPower, Heading, Passing, Vision, Crossing, FreeKicks,
           Dribbling, BallControl, Agility, Pace, Strength, Stamina, Jumping, Tackling, Positioning,
           Interceptions, Composure, Leadership, Consistency)
constexpr int AttributeCount = 20;

enum class AttributeCategory { Attack, Playmaking, Technique, Physique, Defence, Mentality };
ENUM_NAMES(AttributeCategory, Attack, Playmaking, Technique, Physique, Defence, Mentality)

struct AttributeWeight {
    AttributeType attribute = AttributeType::Finishing;
    float weight = 0;
    RECORD(AttributeWeight, attribute, weight)
};

namespace AttributeNames {
std::string Ru(AttributeType type);  // as the player reads it
}

namespace AttributeCategories {
AttributeCategory Of(AttributeType type);
std::string Name(AttributeCategory category);
}  // namespace AttributeCategories

namespace AttributeTypes {
inline bool IsRetired(AttributeType type) {
    return type == AttributeType::Consistency;
}
}  // namespace AttributeTypes
