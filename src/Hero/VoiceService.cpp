#include "Hero/VoiceService.h"

#include <algorithm>

#include "Platform/Random.h"
#include "Records/Career.h"

namespace VoiceService {

constexpr int kQuietWeeks = 3, kChatterQuietWeeks = 8;

std::optional<Voice> Pick(const std::vector<Voice>& voices, Random& random) {
    int most = 0;
    for (const Voice& voice : voices)
        most = std::max(most, voice.priority);
    std::vector<const Voice*> loudest;
    for (const Voice& voice : voices)
        if (voice.priority == most) loudest.push_back(&voice);
    if (loudest.empty()) return {};
    return *random.OneOf(loudest);
}

static std::optional<Voice> PickChatter(const std::vector<Voice>& voices, CareerState& career,
                                        Random& random) {
    std::vector<Voice> chatter;
    std::copy_if(voices.begin(), voices.end(), std::back_inserter(chatter),
                 [](const Voice& voice) { return voice.priority < Ordinary; });
    if (chatter.empty() || career.staffQuietWeeks > 0) return {};
    career.staffQuietWeeks = kChatterQuietWeeks;
    return Pick(chatter, random);
}

std::optional<Voice> WeeklyPick(const std::vector<Voice>& voices, CareerState& career,
                                Random& random) {
    for (int* weeks : {&career.voiceQuietWeeks, &career.staffQuietWeeks})
        *weeks = std::max(0, *weeks - 1);
    const std::optional<Voice> voice = Pick(voices, random);
    if (!voice) return {};
    const bool speaks = voice->priority > Ordinary ||
                        (voice->priority > Chatter && career.voiceQuietWeeks < 1 &&
                         random.Next(2) == 0);
    if (!speaks) return PickChatter(voices, career, random);
    career.voiceQuietWeeks = kQuietWeeks;
    return voice;
}

std::string Describe(const Voice& voice) {
    return voice.line.empty() ? "" : "— " + voice.speaker + ": " + voice.line;
}

}  // namespace VoiceService
