// Perks: skills that the hero buys with experience and feels in a match.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/MomentDef.h"

enum class PerkCategory { Technique, Physique, Psychology, Defence };
ENUM_NAMES(PerkCategory, Technique, Physique, Psychology, Defence)

enum class PerkEffectKind {
    ChanceShare,
    Ceiling,
    ExtraMoment,
    AssistConversion,
    InjuryGuard,
    EnergyGuard,
    LateGame,
    Underdog,
    ClutchMoment,
    CounterPress,
    Discipline,
    ExtraSuppress,
};
ENUM_NAMES(PerkEffectKind, ChanceShare, Ceiling, ExtraMoment, AssistConversion, InjuryGuard,
           EnergyGuard, LateGame, Underdog, ClutchMoment, CounterPress, Discipline, ExtraSuppress)

struct PerkEffect {
    PerkEffectKind kind = PerkEffectKind::ChanceShare;
    MomentCategory category = MomentCategory::Attack;  // the moments it acts on
    float value = 0;
    RECORD(PerkEffect, kind, category, value)
};

struct PerkDef {
    std::string id, displayName, description;
    PerkCategory perkCategory = PerkCategory::Technique;
    int xpCost = 0;
    std::vector<std::string> positionIds;  // empty for all
    std::vector<std::string> momentIds;    // empty for all moments
    std::vector<PerkEffect> effects;
    RECORD(PerkDef, id, displayName, description, perkCategory, xpCost, positionIds, momentIds,
           effects)

    bool HasActionScope() const { return !momentIds.empty(); }
    bool AppliesTo(const MomentTypeDef* moment) const;
    bool FitsPosition(std::string_view positionId) const;
};

namespace PerkCategories {
std::string Name(PerkCategory category);
}
