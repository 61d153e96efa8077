// Flags of countries. Where a picture is missing, a colour of the country's own shows in its place.
#pragma once

#include <string>
#include <string_view>

#include "Platform/Toolkit/Element.h"

namespace CountryFlags {

void Apply(Element& element, std::string_view countryId);
Element& Inline(Element& parent, std::string_view countryId, float height);
// A flag with a name behind it; returns the label.
Element& Row(Element& parent, std::string_view countryId, std::string_view name, float height);
Rgba FallbackColor(std::string_view countryId);
// What stands for the nation where clubs show their crest (ClubCrest::SetPicture).
std::string NationalPicture(std::string_view countryId);

}  // namespace CountryFlags

// Whoever has no portrait has a hue and initials.
namespace ProfileIcons {

constexpr int Hues = 6;
int HueIndex(std::string_view id);  // always the same for an id
std::string Initials(std::string_view name);

}  // namespace ProfileIcons
