// The match begins and runs: slot by slot up to the minute that the caller's clock shows.
#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/MatchCommentary.h"
#include "Match/BackgroundPlay.h"
#include "Match/HeroOnPitch.h"
#include "Match/MatchChronicle.h"
#include "Match/Moments.h"
#include "Match/NextMoment.h"
#include "Match/Penalties.h"
#include "Match/Periods.h"
#include "Match/Timeline.h"
#include "Season/KnockoutService.h"

namespace MatchPlay {

static void TellChronicle(MatchEngine& match, int minute) {
    MatchChronicle::Context context{minute, match.TieDiff(), match.Momentum.Pressure01(minute),
                                    match.setup.mark, match.setup.isHome && !match.setup.neutral};
    for (const MatchEvent& event : match.Events) {
        if (!event.chance) continue;
        context.sinceChance = minute - event.minute;
        if (event.chance->end == ChanceEnd::Goal) context.sinceGoal = minute - event.minute;
    }
    const CommentaryLine& line =
        MatchChronicle::Line(*match.setup.commentary, context, match.flavorRng, match.told);
    match.Say(MatchEventType::Flavor, minute, line.text);
    match.Events.back().booked = line.booked;
    match.Events.back().half = MatchChronicle::HalfOf(*match.setup.commentary, line);
    match.Events.back().ball = line.ball;
}

// A leader gets one more moment late in a match that slips away.
static void TryClutch(MatchEngine& match, int minute) {
    const int last = match.InExtraTime() ? 117 : 87;
    if (match.clutchDone || match.setup.perks.clutchMoments < 1 || !match.OnPitch()) return;
    if (minute < match.config.perkClutchMinute || minute > last) return;
    const bool called = match.TieDiff() < 0 || (match.IsLevel() && match.setup.captain);
    if (!called) return;
    match.clutchDone = true;
    InsertSlot(match,
               {minute + 2, MatchEngine::SlotKind::PlayerDecision, MatchEngine::SlotBonus::Clutch});
}

static void PlayDecision(MatchEngine& match, const MatchEngine::Slot& slot) {
    if (!match.OnPitch()) return;
    if (slot.bonus == MatchEngine::SlotBonus::None) AddNextDecision(match, slot.minute);
    PendingMoment moment = NextMoment(match, slot);
    // Where the content has nothing to do for his position, the match goes on without him.
    if (moment.options.empty()) return;
    ApplyFoot(match, moment, std::nullopt);
    match.Ask(std::move(moment));
}

static void PlaySlot(MatchEngine& match, const MatchEngine::Slot& slot) {
    using Kind = MatchEngine::SlotKind;
    AnnounceEntry(match, slot.minute);
    if (slot.kind == Kind::Flavor) return TellChronicle(match, slot.minute);
    AccrueIntensityDrain(match, slot.minute);
    match.Minute = slot.minute;
    TryClutch(match, slot.minute);
    CheckCoachSubstitution(match, slot.minute);
    CheckFatigueNotice(match, slot.minute);
    if (slot.kind == Kind::PlayerDecision) return PlayDecision(match, slot);
    PlayChance(match, slot.kind == Kind::TeamChance);
    StartQueuedPenalty(match, slot.minute);
}

// The last minute that can be played before the next break.
static int PeriodLimit(const MatchEngine& match, int untilMinute) {
    if (!match.halfTimeDone) return std::min(untilMinute, match.config.halfTimeMinute);
    if (match.InExtraTime() && !match.extraHalfDone) return std::min(untilMinute, 105);
    return untilMinute;
}

// Nothing is left to play up to the minute: the clock moves on, or a whistle goes.
static void ReachMinute(MatchEngine& match, int untilMinute) {
    if (!match.halfTimeDone && untilMinute > match.config.halfTimeMinute)
        return EnterHalfTime(match);
    if (match.InExtraTime() && !match.extraHalfDone && untilMinute > 105)
        return EnterExtraTimeHalf(match);
    const int end = match.EndMinute();
    AccrueIntensityDrain(match, std::min(untilMinute, end));
    match.Minute = std::clamp(untilMinute, match.Minute, end);
    CheckFatigueNotice(match, match.Minute);
    if (untilMinute >= end) FinalWhistle(match);
}

}  // namespace MatchPlay

// Products wrap, so that every build starts its streams alike.
static int32_t StreamSeed(int32_t seed, uint32_t salt) {
    return static_cast<int32_t>(static_cast<uint32_t>(seed) * 31u + salt);
}

MatchEngine::MatchEngine(MatchSetup given, MatchVoice voice)
    : setup(std::move(given)),
      config(*setup.config),
      silent(voice == MatchVoice::Silent),
      Momentum(MatchMinutes::FullTime, config.momentumDecayMinutes),
      rating(config.ratingStart),
      tasks(setup.tasks),
      rng(setup.seed),
      footRng(StreamSeed(setup.seed, 24320)),
      flavorRng(setup.seed ^ 0x5EED1),
      scorerRng(setup.seed ^ 0x5C0AE),
      setPieceRng(StreamSeed(setup.seed, 24176)),
      lastIntensityMinute(setup.enterMinute),
      nextSubOffCheck(config.subOffFromMinute),
      IsSetPieceTaker(SetPieceTaker::HeroTakes(setup)) {
    if (!silent) told.assign(setup.recentLines.begin(), setup.recentLines.end());
    ResetMomentumBase();
    MatchPlay::BuildTimeline(*this);
}

void MatchEngine::AdvanceTo(int untilMinute) {
    if (Phase == MatchPhase::AwaitingChoice || Phase == MatchPhase::Finished) return;
    Phase = MatchPhase::InPlay;
    Break = MatchBreak::None;
    const int limit = MatchPlay::PeriodLimit(*this, untilMinute);
    while (Phase == MatchPhase::InPlay && slotIndex < timeline.size() &&
           timeline[slotIndex].minute <= limit) {
        const Slot slot = timeline[slotIndex++];
        MatchPlay::PlaySlot(*this, slot);
    }
    if (Phase == MatchPhase::InPlay) {
        MatchPlay::AnnounceEntry(*this, limit);
        MatchPlay::ReachMinute(*this, untilMinute);
    }
    if (!silent) Momentum.FillTo(Minute);
}

void MatchEngine::SetTempo(MatchTempo tempo) {
    if (tempo == Tempo || Phase == MatchPhase::Finished) return;
    Tempo = tempo;
    const auto tell = [&](std::string_view russian) { Say(MatchEventType::Info, Minute, russian); };
    if (tempo == MatchTempo::Attack) tell("Вы идёте вперёд — больше моментов в атаке.");
    if (tempo == MatchTempo::Defend) tell("Вы садитесь назад — больше моментов в обороне.");
    if (tempo == MatchTempo::Balanced) tell("Команда играет сбалансированно.");
    ResetMomentumBase();
}
