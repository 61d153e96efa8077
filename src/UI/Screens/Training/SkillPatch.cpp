#include "UI/Screens/Training/SkillPatch.h"

#include "Data/PerkDef.h"
#include "Match/PerkEstimates.h"

namespace {

// Chances of one kind come from the head, the feet or the body.
const char* PictureOfChance(MomentCategory moments, PerkCategory source) {
    switch (moments) {
        case MomentCategory::Playmaking:
            return source == PerkCategory::Psychology ? "eye" : "touch";
        case MomentCategory::Defense:
            return source == PerkCategory::Defence ? "tackle" : "shoulder";
        case MomentCategory::Situational:
            return "spot";
        case MomentCategory::Attack:
            break;
    }
    return source == PerkCategory::Physique     ? "sprint"
           : source == PerkCategory::Psychology ? "eye"
                                                : "shot";
}

// Those whose name says something else than what they do.
const char* PictureOfName(std::string_view id) {
    static constexpr struct {
        std::string_view id;
        const char* picture;
    } kOwn[] = {{"sharp_eye", "eye"},          {"reader", "eye"},
                {"dribbler", "feint"},         {"crosser", "pass"},
                {"first_ball", "pass"},        {"conductor", "pass"},
                {"fullback_engine", "sprint"}, {"tower", "mountain"},
                {"recovery_run", "back"},      {"shout", "wall"},
                {"calm_late", "ice"},          {"derby_blood", "ice"}};
    for (const auto& own : kOwn)
        if (own.id == id) return own.picture;
    return nullptr;
}

const char* PictureOf(const PerkDef& skill) {
    if (const char* own = PictureOfName(skill.id)) return own;
    const PerkEffect* speaks = PerkPreviewService::HeroEffect(skill);
    if (!speaks) return "shot";
    switch (speaks->kind) {
        case PerkEffectKind::AssistConversion:
            return "pass";
        case PerkEffectKind::InjuryGuard:
            return "body";
        case PerkEffectKind::EnergyGuard:
            return "lungs";
        case PerkEffectKind::LateGame:
        case PerkEffectKind::ClutchMoment:
            return "clock";
        case PerkEffectKind::Underdog:
            return "mountain";
        case PerkEffectKind::CounterPress:
            return "back";
        case PerkEffectKind::Discipline:
            return "ice";
        case PerkEffectKind::ExtraSuppress:
            return "wall";
        case PerkEffectKind::ExtraMoment:
        case PerkEffectKind::ChanceShare:
        case PerkEffectKind::Ceiling:
            break;
    }
    return PictureOfChance(speaks->category, skill.perkCategory);
}

const char* ClassOf(PatchLook look) {
    switch (look) {
        case PatchLook::Free:
            return "patch patch--free";
        case PatchLook::Locked:
            return "patch patch--locked";
        case PatchLook::Owned:
            return "patch";
        case PatchLook::Playing:
            break;
    }
    return "patch patch--playing";
}

}  // namespace

Element& SkillPatch(Element& parent, const PerkDef* skill, PatchLook look) {
    Element& patch = parent.New(ClassOf(look));
    if (skill) patch.New("patch__art patch__art--" + std::string(PictureOf(*skill)));
    return patch;
}
