// What a player in the United States has chosen about his data, as the device keeps it for all
// apps: a list of sections, a text with one part for each, and two bits for each of his choices.
#pragma once

#include <optional>
#include <string_view>

struct AdSdk;

namespace UsPrivacySignal {

inline constexpr const char* MetaDataKey = "privacy.consent";

// True when every American section says that he agrees; false when one says no, or can't be read;
// none when there is no such section.
std::optional<bool> Decide(std::string_view sections, std::string_view text);
// None when the section can't be read.
std::optional<bool> OptedOut(int section, std::string_view text);

void Apply(const AdSdk& sdk);  // tells the networks, when it is news to them

}  // namespace UsPrivacySignal
