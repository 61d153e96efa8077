#include "UI/Kit/ClubLook.h"

#include "Context/WorldContext.h"
#include "Data/CrestPackService.h"
#include "Data/WorldDef.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/Colours.h"
#include "UI/Art/CountryFlags.h"

Element& ClubLook::Crest(Element& parent, const WorldContext& world, const std::string& clubId,
                         float size) {
    auto& crest = parent.New<ClubCrest>();
    crest.Set(world.ClubCrest(clubId), world.CrestFigures());
    if (world.def->FindCountry(clubId))
        crest.SetPicture(CountryFlags::NationalPicture(clubId));
    else if (const std::string picture = CrestPackService::Resolve(clubId); !picture.empty())
        crest.SetPicture(picture);
    if (size > 0) {
        crest.Element::Set(Style::Width, Px(size));
        crest.Element::Set(Style::Height, Px(size));
    }
    return crest;
}

ClubIdentity ClubLook::ResolveClubIdentity(const WorldContext& world, const std::string& clubId) {
    constexpr Colour kNone{0, 0, 0, 0};
    if (clubId.empty()) return {.primary = kNone, .secondary = kNone};
    return world.ClubCrest(clubId);
}

Rgba ClubLook::ResolveClubAccent(const ClubIdentity& look) {
    if (!IsVisible(look)) return {0, 0, 0, 0};
    const Rgba primary = Colours::Of(look.primary), secondary = Colours::Of(look.secondary);
    const float light = Colours::Luminance(primary);
    if (light >= 0.18f) return primary;
    if (secondary.a > 0.1f && Colours::Luminance(secondary) > light + 0.12f) return secondary;
    return {0.8f, 0.85f, 0.9f};
}
