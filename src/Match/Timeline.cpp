#include "Match/Timeline.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"

namespace MatchPlay {

using Slot = MatchEngine::Slot;
using SlotKind = MatchEngine::SlotKind;
using SlotBonus = MatchEngine::SlotBonus;

struct Span {
    int from, to;
};

constexpr float kLeastPause = 5;  // minutes between two decisions

// He needs two minutes to find his place.
static int FirstDecisionMinute(const MatchEngine& match) {
    return std::clamp(match.setup.enterMinute + 2, 3, 88);
}

int DecisionCount(const MatchEngine& match) {
    const MatchSetup& setup = match.setup;
    const int usual =
        setup.decisionMoments > 0 ? setup.decisionMoments : match.config.decisionMomentsPerMatch;
    return std::clamp(setup.perks.extraMoments + setup.extraDecisions + usual, 1,
                      std::max(1, match.config.matchEpisodesCap));
}

// How much of the game he looks for.
static float Eagerness(const MatchEngine& match, MatchIntensity intensity) {
    if (intensity == MatchIntensity::Slow) return match.config.intensitySlowMoments;
    if (intensity == MatchIntensity::Fast) return match.config.intensityFastMoments;
    return 1;
}

// Minutes from one decision to the next, where all are spread evenly over the time he has.
static float DecisionPause(const MatchEngine& match) {
    const auto time = static_cast<float>(MatchMinutes::FullTime - FirstDecisionMinute(match));
    const float wanted =
        Eagerness(match, match.Intensity) * static_cast<float>(DecisionCount(match));
    return std::max(kLeastPause, time / std::max(wanted, 0.1f));
}

static int RandomMinute(MatchEngine& match, Span span) {
    const int from = std::clamp(span.from, 1, match.EndMinute());
    const int to = std::clamp(span.to, 1, match.EndMinute());
    return from < to ? match.rng.Next(from, to + 1) : from;
}

// From the given minute on, the first of the span in which the hero decides nothing yet; the given
// one where he is busy all the time.
static int FreeMinute(const std::vector<Slot>& slots, int minute, Span span) {
    const int length = std::max(1, span.to - span.from + 1);
    for (int i = 0; i < length; ++i) {
        const int at = span.from + (minute - span.from + i) % length;
        const bool busy = std::any_of(slots.begin(), slots.end(), [&](const Slot& slot) {
            return slot.kind == SlotKind::PlayerDecision && slot.minute == at;
        });
        if (!busy) return at;
    }
    return minute;
}

static void SortByMinute(std::vector<Slot>& slots) {
    std::stable_sort(slots.begin(), slots.end(),
                     [](const Slot& one, const Slot& other) { return one.minute < other.minute; });
}

void InsertSlot(MatchEngine& match, Slot slot) {
    if (slot.kind == SlotKind::PlayerDecision)
        slot.minute = FreeMinute(match.timeline, slot.minute, {slot.minute, match.EndMinute() - 1});
    const auto later = std::find_if(match.timeline.begin(), match.timeline.end(),
                                    [&](const Slot& other) { return other.minute > slot.minute; });
    match.timeline.insert(later, slot);
}

int AttackWithin(const MatchEngine& match, int minutes) {
    for (size_t i = match.slotIndex; i < match.timeline.size(); ++i) {
        const Slot& slot = match.timeline[i];
        if (slot.minute > match.Minute + minutes) break;
        if (slot.kind == SlotKind::TeamChance) return 1;
        if (slot.kind == SlotKind::OpponentChance) return -1;
    }
    return 0;
}

// Nobody decides in the last minute. What falls behind it comes in extra time, or never.
static void InsertDecision(MatchEngine& match, int minute) {
    InsertSlot(match, {minute + (minute == match.EndMinute()), SlotKind::PlayerDecision});
}

// So many pauses after the minute.
static void AddDecision(MatchEngine& match, int after, float least, float most) {
    const float pauses = least + (most - least) * static_cast<float>(match.rng.NextDouble());
    InsertDecision(match, after + RoundToInt(pauses * DecisionPause(match)));
}

void AddNextDecision(MatchEngine& match, int after) {
    AddDecision(match, after, 0.77f, 1.15f);
}

// Who works harder from now on waits for a shorter time.
void RetimeDecision(MatchEngine& match, MatchIntensity before) {
    const float share =
        Eagerness(match, before) / std::max(Eagerness(match, match.Intensity), 0.1f);
    for (size_t i = match.slotIndex; i < match.timeline.size(); ++i) {
        const Slot slot = match.timeline[i];
        if (slot.kind != SlotKind::PlayerDecision || slot.bonus != SlotBonus::None) continue;
        match.timeline.erase(match.timeline.begin() + static_cast<ptrdiff_t>(i));
        const auto wait = static_cast<float>(slot.minute - match.Minute);
        return InsertDecision(match, match.Minute + std::max(1, RoundToInt(share * wait)));
    }
}

// Commentary is spread evenly, a little out of step. It has a stream of its own, so a silent match
// does without.
static void AddChronicleSlots(MatchEngine& match, Span span, int count) {
    if (match.silent || span.from >= span.to) return;
    const auto from = static_cast<float>(span.from);
    const float step = static_cast<float>(span.to - span.from) / static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        const auto jitter = static_cast<float>(match.flavorRng.NextDouble()) - 0.5f;
        const float minute = from + step * (static_cast<float>(i) + 0.5f + jitter * 0.8f);
        InsertSlot(match, {std::clamp(RoundToInt(minute), span.from, span.to), SlotKind::Flavor});
    }
}

// Chances of both teams, alternating between two spans.
static void AddChances(MatchEngine& match, std::vector<Slot>& slots, int count, Span first,
                       Span second) {
    for (int i = 0; i < count; ++i) {
        const Span span = i % 2 == 0 ? first : second;
        slots.push_back({RandomMinute(match, span), SlotKind::TeamChance});
        slots.push_back({RandomMinute(match, span), SlotKind::OpponentChance});
    }
}

void BuildTimeline(MatchEngine& match) {
    const int half = match.config.halfTimeMinute;
    std::vector<Slot>& slots = match.timeline;
    AddChances(match, slots, match.config.backgroundChancesPerSide, {1, half}, {half + 1, 90});
    SortByMinute(slots);
    AddDecision(match, FirstDecisionMinute(match), 0, 0.5f);
    AddChronicleSlots(match, {1, half}, match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {half + 1, 90}, match.config.chronicleLinesPerHalf);
}

// A third of a match.
void BuildExtraTimeline(MatchEngine& match) {
    const auto third = [](int count) {
        return std::max(1, RoundToInt(static_cast<float>(count) / 3));
    };
    std::vector<Slot> slots;
    AddChances(match, slots, third(match.config.backgroundChancesPerSide), {91, 105}, {106, 120});
    SortByMinute(slots);
    for (const Slot& slot : slots)
        InsertSlot(match, slot);
    const int lines = third(match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {91, 105}, lines);
    AddChronicleSlots(match, {106, 120}, lines);
}

}  // namespace MatchPlay
