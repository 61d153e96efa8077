#include "Match/Timeline.h"

#include <algorithm>
#include <optional>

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

// Extra time is a third of a match.
static int ThirdOf(int count) {
    return std::max(1, RoundToInt(static_cast<float>(count) / 3));
}

// Minutes from one decision to the next, where all are spread evenly over the time he has.
static float DecisionPause(const MatchEngine& match) {
    const bool extra = match.InExtraTime();
    const int time = extra ? match.EndMinute() - MatchMinutes::FullTime
                           : MatchMinutes::FullTime - FirstDecisionMinute(match);
    const int count = extra ? ThirdOf(DecisionCount(match)) : DecisionCount(match);
    const float wanted = Eagerness(match, match.Intensity) * static_cast<float>(count);
    return std::max(kLeastPause, static_cast<float>(time) / std::max(wanted, 0.1f));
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

// Nobody decides in the last minute. What falls behind it never comes.
static void InsertDecision(MatchEngine& match, int minute) {
    InsertSlot(match, {minute + (minute == match.EndMinute()), SlotKind::PlayerDecision});
}

// So many pauses after the minute.
static int MinuteAfter(MatchEngine& match, int minute, float least, float most) {
    const float pauses = least + (most - least) * static_cast<float>(match.rng.NextDouble());
    return minute + RoundToInt(pauses * DecisionPause(match));
}

// However late he comes on, he is asked once.
static int InTime(const MatchEngine& match, int minute) {
    return match.momentsAsked == 0 ? std::min(minute, MatchMinutes::FullTime - 1) : minute;
}

void AddNextDecision(MatchEngine& match, int after) {
    InsertDecision(match, MinuteAfter(match, after, 0.77f, 1.15f));
}

// The one that waits for him; those that perks give stay.
static std::optional<int> TakeDecision(MatchEngine& match) {
    for (size_t i = match.slotIndex; i < match.timeline.size(); ++i) {
        const Slot slot = match.timeline[i];
        if (slot.kind != SlotKind::PlayerDecision || slot.bonus != SlotBonus::None) continue;
        match.timeline.erase(match.timeline.begin() + static_cast<ptrdiff_t>(i));
        return slot.minute;
    }
    return std::nullopt;
}

// Who works harder from now on waits for a shorter time; a substitute, from when he has come on.
void RetimeDecision(MatchEngine& match, MatchIntensity before) {
    const std::optional<int> minute = TakeDecision(match);
    if (!minute) return;
    const float share =
        Eagerness(match, before) / std::max(Eagerness(match, match.Intensity), 0.1f);
    const int from = std::max(match.Minute, FirstDecisionMinute(match));
    const int wait = RoundToInt(share * static_cast<float>(*minute - from));
    InsertDecision(match, std::max(match.Minute + 1, InTime(match, from + wait)));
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
    const int first = MinuteAfter(match, FirstDecisionMinute(match), 0, 0.5f);
    InsertDecision(match, InTime(match, first));
    AddChronicleSlots(match, {1, half}, match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {half + 1, 90}, match.config.chronicleLinesPerHalf);
}

void BuildExtraTimeline(MatchEngine& match) {
    TakeDecision(match);
    if (match.OnPitch())
        InsertDecision(match, MinuteAfter(match, MatchMinutes::FullTime + 2, 0, 0.5f));
    std::vector<Slot> slots;
    AddChances(match, slots, ThirdOf(match.config.backgroundChancesPerSide), {91, 105}, {106, 120});
    SortByMinute(slots);
    for (const Slot& slot : slots)
        InsertSlot(match, slot);
    const int lines = ThirdOf(match.config.chronicleLinesPerHalf);
    AddChronicleSlots(match, {91, 105}, lines);
    AddChronicleSlots(match, {106, 120}, lines);
}

}  // namespace MatchPlay
