#include "Match/Timeline.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"

namespace MatchPlay {

using Slot = MatchEngine::Slot;
using SlotKind = MatchEngine::SlotKind;

struct Span {
    int from, to;
};

int DecisionCount(const MatchEngine& match) {
    const MatchSetup& setup = match.setup;
    const int usual =
        setup.decisionMoments > 0 ? setup.decisionMoments : match.config.decisionMomentsPerMatch;
    return std::clamp(setup.perks.extraMoments + setup.extraDecisions + usual, 1,
                      std::max(1, match.config.matchEpisodesCap));
}

int MaxDecisionSlots(const MatchEngine& match) {
    const float most = match.config.intensityFastMoments * static_cast<float>(DecisionCount(match));
    return std::max(1, static_cast<int>(std::ceil(most)));
}

float DecisionRealizeChance(const MatchEngine& match) {
    const float fast = match.config.intensityFastMoments;
    if (fast <= 0) return 1;
    float wanted = 1;
    if (match.Intensity == MatchIntensity::Slow) wanted = match.config.intensitySlowMoments;
    if (match.Intensity == MatchIntensity::Fast) wanted = fast;
    return std::clamp(wanted / fast, 0.0f, 1.0f);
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

static void AddDecision(MatchEngine& match, std::vector<Slot>& slots, Span span) {
    const int minute = FreeMinute(slots, RandomMinute(match, span), span);
    slots.push_back({minute, SlotKind::PlayerDecision});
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

// The hero's decisions alternate between the halves, from two minutes after he comes on.
void BuildTimeline(MatchEngine& match) {
    const int half = match.config.halfTimeMinute;
    const int ready = std::clamp(match.setup.enterMinute + 2, 3, 88);
    const bool playsFirstHalf = ready <= half - 2;
    const int decisions = MaxDecisionSlots(match);
    std::vector<Slot>& slots = match.timeline;
    for (int i = 0; i < decisions; ++i) {
        const Span span =
            i % 2 == 0 && playsFirstHalf ? Span{ready, half} : Span{std::max(ready, half + 1), 89};
        AddDecision(match, slots, span);
    }
    AddChances(match, slots, match.config.backgroundChancesPerSide, {1, half}, {half + 1, 90});
    SortByMinute(slots);
    AddChronicleSlots(match, {1, half}, match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {half + 1, 90}, match.config.chronicleLinesPerHalf);
}

// A third of a match.
void BuildExtraTimeline(MatchEngine& match) {
    const auto third = [](int count) {
        return std::max(1, RoundToInt(static_cast<float>(count) / 3));
    };
    std::vector<Slot> slots;
    const int decisions = match.OnPitch() ? third(MaxDecisionSlots(match)) : 0;
    for (int i = 0; i < decisions; ++i) {
        const Span span = i % 2 == 0 ? Span{91, 105} : Span{106, 119};
        AddDecision(match, slots, span);
    }
    AddChances(match, slots, third(match.config.backgroundChancesPerSide), {91, 105}, {106, 120});
    SortByMinute(slots);
    for (const Slot& slot : slots)
        InsertSlot(match, slot);
    const int lines = third(match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {91, 105}, lines);
    AddChronicleSlots(match, {106, 120}, lines);
}

}  // namespace MatchPlay
