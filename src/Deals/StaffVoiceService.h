// What the people who work for the hero tell him: the better they are, the exacter their figures.
#pragma once

#include <optional>
#include <vector>

#include "Deals/StaffAffairs.h"
#include "Hero/VoiceService.h"

namespace StaffVoiceService {

// All who would say something.
void For(VoiceCue cue, const Affairs& affairs, std::vector<Voice>& voices);
// The one who does.
std::optional<Voice> Speak(VoiceCue cue, const Affairs& affairs, Random& random);

}  // namespace StaffVoiceService
