// What his people tell the hero about money, moods and his name when a week is over.
#pragma once

#include "Deals/StaffSpeech.h"

namespace StaffVoiceService {

void WeeklyVoices(const Affairs& affairs, Voices& voices);

}  // namespace StaffVoiceService
