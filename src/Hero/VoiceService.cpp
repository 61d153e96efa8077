#include "Hero/VoiceService.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Records/Career.h"

namespace VoiceService {

constexpr int kQuietWeeks = 3, kChatterQuietWeeks = 8;
constexpr int kWeeksPerCue = 3;  // in one of them it is heard
constexpr int kRememberedSeasons = 4;

// ---- What he has heard ----

// Figures change; the sentence round them is the same.
static int KeyOf(std::string text) {
    std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
    return static_cast<int>(Hash::Fnv1a(text));
}
static int KeyOf(const Voice& voice) {
    return KeyOf(voice.source.empty() ? voice.line : voice.source);
}

static bool IsHeard(const CareerState& career, int key) {
    return std::any_of(career.heardLines.begin(), career.heardLines.end(), [&](const auto& heard) {
        return heard.line == key && career.season - heard.season < kRememberedSeasons;
    });
}

static void Remember(CareerState& career, const Voice& voice) {
    std::erase_if(career.heardLines, [&](const HeardLine& heard) {
        return career.season - heard.season >= kRememberedSeasons;
    });
    career.heardLines.push_back({KeyOf(voice), career.season});
}

const std::string* Unheard(const std::vector<std::string>& texts, const CareerState& career,
                           int from) {
    for (size_t i = 0; i < texts.size(); ++i)
        if (const std::string& text = texts[(static_cast<size_t>(from) + i) % texts.size()];
            !IsHeard(career, KeyOf(text)))
            return &text;
    return nullptr;
}

// ---- Whose turn it is ----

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

static std::optional<Voice> PickForWeek(const std::vector<Voice>& voices, CareerState& career,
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

std::optional<Voice> WeeklyPick(std::vector<Voice> voices, CareerState& career, Random& random) {
    std::erase_if(voices, [&](const Voice& voice) {
        return voice.priority < Warning && IsHeard(career, KeyOf(voice));
    });
    std::optional<Voice> voice = PickForWeek(voices, career, random);
    if (voice && voice->priority < Warning) Remember(career, *voice);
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
    return voice.line.empty() ? "" : voice.speaker + ": " + voice.line;
}

}  // namespace VoiceService
