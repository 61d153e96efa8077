#include "Hero/VoiceService.h"

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <utility>

#include "Core/L.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Records/Career.h"

namespace VoiceService {

constexpr int kQuietWeeks = 3, kChatterQuietWeeks = 8;
constexpr int kWeeksPerCue = 3;  // in one of them it is heard

// ---- What he has heard ----

// Figures change; the sentence round them is the same.
static int KeyOf(std::string text) {
    std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
    return static_cast<int>(Hash::Fnv1a(text));
}
static const std::string& WordsOf(const Voice& voice) {
    return voice.source.empty() ? voice.line : voice.source;
}

// The higher, the later he heard it; zero while he never did.
static size_t LastHeard(const CareerState& career, int key) {
    const std::vector<int>& heard = career.heardTexts;
    return static_cast<size_t>(heard.rend() - std::find(heard.rbegin(), heard.rend(), key));
}

void Hear(CareerState& career, const std::string& text) {
    constexpr size_t kRemembered = 300;
    const int key = KeyOf(text);
    std::vector<int>& heard = career.heardTexts;
    std::erase(heard, key);
    heard.push_back(key);
    if (heard.size() > kRemembered) heard.erase(heard.begin());
}

bool HasHeard(const CareerState& career, const std::string& text) {
    return LastHeard(career, KeyOf(text)) > 0;
}
void Forget(CareerState& career, const std::string& text) {
    std::erase(career.heardTexts, KeyOf(text));
}

static auto HeardEarlier(const CareerState& career) {
    return [&career](const std::string& one, const std::string& other) {
        return LastHeard(career, KeyOf(one)) < LastHeard(career, KeyOf(other));
    };
}
const std::string* Next(const std::vector<std::string>& texts, const CareerState& career) {
    const std::string* next = nullptr;
    size_t longestAgo = 0;
    for (const std::string& text : texts) {
        const size_t heard = LastHeard(career, KeyOf(text));
        if (heard == 0) return &text;
        if (next && heard >= longestAgo) continue;
        next = &text;
        longestAgo = heard;
    }
    return next;
}
const std::string* Latest(const std::vector<std::string>& texts, const CareerState& career) {
    const auto latest = std::max_element(texts.begin(), texts.end(), HeardEarlier(career));
    return latest == texts.end() ? nullptr : &*latest;
}

std::optional<Voice> InTurn(const std::vector<std::string>& texts, const CareerState& career,
                            int priority, std::string speaker, std::string_view about) {
    const std::string* text = Next(texts, career);
    if (!text) return {};
    return Voice{std::move(speaker), L::F(*text, about), priority, false, *text};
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
    std::erase_if(voices, [&, all = voices](const Voice& voice) {
        return std::any_of(all.begin(), all.end(), [&](const Voice& other) {
            return other.priority == voice.priority && LastHeard(career, KeyOf(WordsOf(other))) <
                                                           LastHeard(career, KeyOf(WordsOf(voice)));
        });
    });
    std::optional<Voice> voice = PickForWeek(voices, career, random);
    if (voice) Hear(career, WordsOf(*voice));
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
