#include "Hero/VoiceService.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

#include "Platform/Random.h"
#include "Records/Career.h"

namespace VoiceService {

constexpr int kQuietWeeks = 3, kChatterQuietWeeks = 8;
constexpr int kWeeksPerCue = 3;  // in one of them it is heard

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

static std::optional<Voice> PickBelow(const std::vector<Voice>& voices, int priority,
                                      Random& random) {
    std::vector<Voice> quieter;
    std::copy_if(voices.begin(), voices.end(), std::back_inserter(quieter),
                 [&](const Voice& voice) { return voice.priority < priority; });
    return Pick(quieter, random);
}

std::optional<Voice> WeeklyPick(const std::vector<Voice>& voices, CareerState& career,
                                Random& random) {
    for (int* weeks : {&career.voiceQuietWeeks, &career.staffQuietWeeks})
        *weeks = std::max(0, *weeks - 1);
    std::optional<Voice> voice = Pick(voices, random);
    if (!voice) return {};
    if (voice->priority > Chatter) {
        const bool speaks =
            voice->priority > Ordinary || (career.voiceQuietWeeks < 1 && random.Next(2) == 0);
        if (speaks) {
            career.voiceQuietWeeks = kQuietWeeks;
            return voice;
        }
        voice = PickBelow(voices, Ordinary, random);
    }
    if (!voice || career.staffQuietWeeks > 0) return {};
    career.staffQuietWeeks = kChatterQuietWeeks;
    return voice;
}

bool CueQuiet(VoiceCue cue, const CareerState& career) {
    if (cue != VoiceCue::WeekChoice && cue != VoiceCue::Billboard) return false;
    const auto week = static_cast<uint32_t>(career.week + career.season * 64);
    const uint32_t place = (static_cast<uint32_t>(cue) + 1) * 19349663u;
    // Signed: the shifts carry the sign along.
    auto mixed = static_cast<int32_t>(week * 73856093u ^ place);
    mixed ^= mixed >> 13;
    mixed = static_cast<int32_t>(static_cast<uint32_t>(mixed) * 1540483477u);
    mixed = (mixed ^ mixed >> 15) & INT32_MAX;
    return mixed % kWeeksPerCue != 0;
}

std::string Describe(const Voice& voice) {
    return voice.line.empty() ? "" : "— " + voice.speaker + ": " + voice.line;
}

}  // namespace VoiceService
