// A club as pages show it: its crest, and the colour that stands for it.
#pragma once

#include <string>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

struct WorldContext;

namespace ClubLook {

// Of a club, or the flag of a nation. Without a size the style sheets decide.
Element& Crest(Element& parent, const WorldContext& world, const std::string& clubId,
               float size = 0);

// Whoever has no club has colours that can't be seen: IsVisible is false.
ClubIdentity ResolveClubIdentity(const WorldContext& world, const std::string& clubId);
inline bool IsVisible(const ClubIdentity& look) {
    return look.primary.alpha > 0.1f;
}
// The one of its colours that shows on slate.
Rgba ResolveClubAccent(const ClubIdentity& look);

}  // namespace ClubLook
