#include "Match/MatchEngine.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Match/Timeline.h"
#include "Platform/Rounding.h"
#include "Season/KnockoutService.h"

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

MatchEngine::~MatchEngine() = default;

int MatchEngine::TieDiff() const {
    return ScoreDiff() + setup.firstLegTeamGoals - setup.firstLegOpponentGoals;
}

std::optional<bool> MatchEngine::TieWon() const {
    if (!setup.knockout || !Result) return std::nullopt;
    if (!LevelOnAggregate()) return TieDiff() > 0;
    return Result->penalties ? std::optional(Result->WonOnPenalties()) : std::nullopt;
}

std::string MatchEngine::Opponent() const {
    return setup.opponentName.empty() ? std::string(L::T("соперник")) : setup.opponentName;
}

const KnockoutService::Shootout* MatchEngine::Penalties() const {
    return shootout && shootout->Finished() ? &shootout->Result() : nullptr;
}

bool MatchEngine::OnPitch() const {
    return Entered() && Exit == MatchExit::Full && Phase != MatchPhase::Finished;
}

float MatchEngine::PlayedFraction() const {
    return std::clamp(static_cast<float>(ExitMinute() - setup.enterMinute) / 90, 0.0f, 1.0f);
}

float MatchEngine::RatingLift() const {
    constexpr int kGoals = 2;
    constexpr float kLeast = 7;
    return PlayerGoals + PlayerAssists < kGoals ? 0 : std::max(0.0f, kLeast - rating);
}

float MatchEngine::CurrentRating() const {
    return RoundToTenth(std::clamp(rating + RatingLift(), 1.0f, 10.0f));
}

MatchFormula::Stance MatchEngine::CurrentStance() const {
    return MatchFormula::StanceAt(CurrentMoment ? CurrentMoment->minute : Minute, TieDiff(),
                                  config);
}

// The rival plays whenever the hero does not, but nobody comes on for a man sent off.
bool MatchEngine::RivalOnPitch() const {
    if (setup.rivalName.empty()) return false;
    if (setup.enterMinute > 0) return Minute < setup.enterMinute;
    return Exit != MatchExit::Full && Exit != MatchExit::SentOff;
}

std::string_view MatchEngine::OffPitchName() const {
    return RivalOnPitch() ? std::string_view() : std::string_view(setup.rivalName);
}

void MatchEngine::Ask(PendingMoment moment) {
    moment.number = ++momentsAsked;
    CurrentMoment = std::move(moment);
    Phase = MatchPhase::AwaitingChoice;
    if (silent) return;
    CurrentMoment->stance = CurrentStance();
    for (MomentOption& option : CurrentMoment->options)
        option.perks = SkillSupportFor(option.moment);
}

// Two goals never share a minute, but in the last one.
void MatchEngine::AddEvent(MatchEventType type, int minute, std::string text,
                           std::optional<MatchChance> chance) {
    const bool own = type == MatchEventType::TeamGoal;
    if (own || type == MatchEventType::OpponentGoal) {
        if (lastGoalMinute >= minute && lastGoalMinute < EndMinute()) minute = lastGoalMinute + 1;
        lastGoalMinute = minute;
        if (!goalMarks.empty()) goalMarks.back().minute = minute;
        AddMomentum(minute, own ? config.momentumGoal : -config.momentumGoal);
        if (!chance) chance.emplace();
        chance->own = own;
        chance->end = ChanceEnd::Goal;
    }
    if (!silent) Events.push_back({minute, type, std::move(text), chance});
}

void MatchEngine::AddRating(std::string_view label, float delta) {
    rating += delta;
    if (silent) return;
    const auto same = std::find_if(ratingLog.begin(), ratingLog.end(),
                                   [&](const RatingEntry& entry) { return entry.label == label; });
    if (same != ratingLog.end())
        same->delta += delta;
    else
        ratingLog.push_back({std::string(label), delta});
}

void MatchEngine::AddMomentum(int minute, float weight) {
    if (!silent) Momentum.Add(minute, weight);
}

void MatchEngine::ResetMomentumBase() {
    float lean = (setup.teamStrength - setup.opponentStrength) / 200;
    if (Tempo == MatchTempo::Attack) lean += 0.1f;
    if (Tempo == MatchTempo::Defend) lean -= 0.1f;
    if (SentOff()) lean -= 0.2f;
    Momentum.SetBase(2 * lean);
}
