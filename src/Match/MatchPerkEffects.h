// What the hero's active perks do to one match, added up.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "Data/PerkDef.h"

// An effect that acts in some actions only.
struct ScopedPerkEffect {
    std::string name;  // of the perk, translated
    std::vector<std::string> momentIds;
    PerkEffect effect;

    bool Covers(const MomentTypeDef& moment) const;
};

struct MatchPerkEffects {
    // Effects of single actions, in the order of the perk pool; none when there are none.
    std::shared_ptr<const std::vector<ScopedPerkEffect>> actions;
    float actionShareCap = 0, actionCeilingCap = 0, actionReliefCap = 0;

    std::array<float, 4> chanceShare{}, ceiling{};   // by MomentCategory
    float actionShare = 0;                           // only in the effects of one moment
    int extraMoments = 0, ordinaryExtraMoments = 0;  // the rest offer the perks' own actions
    float discipline = 0;
    float extraSuppress = 0;  // only in the effects of one moment
    int clutchMoments = 0;
    std::string clutchName;
    int counterPress = 0;
    std::string counterPressName;
    float assistConversion = 0, injuryGuard = 0, energyGuard = 0;
    float lateGame = 0, underdog = 0;

    // The effects in one action, with those of its own perks.
    MatchPerkEffects ForMoment(const MomentTypeDef& moment) const;
    float MomentEnergyCost(const MomentTypeDef& moment) const;
    float ShareIn(MomentCategory category) const;
    float CeilingIn(MomentCategory category) const;
    const std::vector<ScopedPerkEffect>& Actions() const;
};
