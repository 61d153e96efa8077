#include "Match/MatchPerkEffects.h"

#include "Platform/Lists.h"

#include <algorithm>

bool ScopedPerkEffect::Covers(const MomentTypeDef& moment) const {
    return Contains(momentIds, moment.id);
}

const std::vector<ScopedPerkEffect>& MatchPerkEffects::Actions() const {
    static const std::vector<ScopedPerkEffect> kNone;
    return actions ? *actions : kNone;
}

MatchPerkEffects MatchPerkEffects::ForMoment(const MomentTypeDef& moment) const {
    MatchPerkEffects own = *this;
    if (Actions().empty()) return own;
    own.actions.reset();  // never narrowed twice
    float& ceilingHere = own.ceiling[static_cast<size_t>(moment.category)];
    for (const ScopedPerkEffect& action : Actions()) {
        if (!action.Covers(moment)) continue;
        const float value = action.effect.value;
        switch (action.effect.kind) {
            case PerkEffectKind::ChanceShare:
                own.actionShare += value;
                break;
            case PerkEffectKind::Ceiling:
                ceilingHere += value;
                break;
            case PerkEffectKind::AssistConversion:
                own.assistConversion += value;
                break;
            case PerkEffectKind::EnergyGuard:
                own.energyGuard += value;
                break;
            case PerkEffectKind::LateGame:
                own.lateGame += value;
                break;
            case PerkEffectKind::Underdog:
                own.underdog += value;
                break;
            case PerkEffectKind::ExtraSuppress:
                own.extraSuppress += value;
                break;
            default:
                break;
        }
    }
    own.actionShare = std::min(own.actionShare, actionShareCap);
    own.extraSuppress = std::clamp(own.extraSuppress, 0.0f, 1.0f);
    ceilingHere = std::min(ceilingHere, actionCeilingCap);
    for (float* relief : {&own.assistConversion, &own.underdog, &own.energyGuard, &own.lateGame})
        *relief = std::min(*relief, actionReliefCap);
    return own;
}

float MatchPerkEffects::MomentEnergyCost(const MomentTypeDef& moment) const {
    const float guard = std::clamp(ForMoment(moment).energyGuard, 0.0f, 1.0f);
    return std::max(0.0f, moment.energyCost) * (1 - guard);
}

float MatchPerkEffects::ShareIn(MomentCategory category) const {
    const auto index = static_cast<size_t>(category);
    return index < chanceShare.size() ? chanceShare[index] : 0;
}

float MatchPerkEffects::CeilingIn(MomentCategory category) const {
    const auto index = static_cast<size_t>(category);
    return index < ceiling.size() ? ceiling[index] : 0;
}
