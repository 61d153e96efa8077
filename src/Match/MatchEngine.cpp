#include "Match/MatchEngine.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Season/KnockoutService.h"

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

float MatchEngine::CurrentEnergy() const {
    const int until = std::min(Minute, ExitMinute());
    const float played =
        std::clamp(static_cast<float>(until - setup.enterMinute) / 90, 0.0f, 4.0f / 3);
    const float guard = std::clamp(setup.perks.energyGuard, 0.0f, 1.0f);
    const float run = (config.matchBaseEnergyDrain * played + intensityDrain) * (1 - guard);
    const float spent = setup.energyDrainMultiplier * (run + momentEnergyCosts);
    return std::clamp(setup.energy01 - spent + energyRegained, 0.0f, 1.0f);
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

// Whether an effect of a perk does something for the action now.
static bool Supports(const MatchEngine& match, const PerkEffect& effect,
                     const MomentTypeDef& action, const MatchPerkEffects& all,
                     const MatchPerkEffects& own) {
    switch (effect.kind) {
        case PerkEffectKind::ChanceShare:
            return own.actionShare > 0;
        case PerkEffectKind::Ceiling:
            return own.CeilingIn(action.category) > all.CeilingIn(action.category);
        case PerkEffectKind::AssistConversion:
            return MatchFormula::Outcome(&action) == MatchFormula::SuccessOutcome::Assist &&
                   own.assistConversion > all.assistConversion;
        case PerkEffectKind::EnergyGuard:
            return action.energyCost > 0 && own.energyGuard > all.energyGuard;
        case PerkEffectKind::LateGame:
            return match.Minute >= match.config.perkLateGameMinute && own.lateGame > all.lateGame &&
                   MatchFormula::EnergyPenalty(match.CurrentEnergy(), match.config,
                                               match.setup.energyFloorLift) > 0;
        case PerkEffectKind::Underdog:
            return match.setup.teamStrength < match.setup.opponentStrength &&
                   own.underdog > all.underdog;
        case PerkEffectKind::ExtraSuppress:
            return own.extraSuppress > 0;
        default:
            return false;
    }
}

std::string MatchEngine::SkillSupportFor(const MomentTypeDef* moment) const {
    if (!moment) return {};
    const MatchPerkEffects own = setup.perks.ForMoment(*moment);
    std::vector<std::string> names;
    for (const ScopedPerkEffect& action : setup.perks.Actions()) {
        if (!action.Covers(*moment)) continue;
        if (!Supports(*this, action.effect, *moment, setup.perks, own)) continue;
        if (!Contains(names, action.name)) names.push_back(action.name);
    }
    if (names.empty()) return {};
    if (names.size() == 1) return names[0];
    if (names.size() == 2) return names[0] + " · " + names[1];
    return L::F("{0} · {1} · ещё {2}", names[0], names[1], names.size() - 2);
}

MatchTaskSnapshot MatchEngine::TaskSnapshot() const {
    MatchTaskSnapshot now;
    now.attackWon = axis.attackWon;
    now.playmakingWon = axis.playmakingWon;
    now.defenseWon = axis.defenseWon;
    now.decisionsWon = DecisionsWon;
    now.goals = PlayerGoals;
    now.assists = PlayerAssists;
    now.yellowCards = YellowCards;
    now.rating = CurrentRating();
    now.energy = extraTime ? energyAt90 : CurrentEnergy();
    now.teamScore = TeamScore;
    now.opponentScore = OpponentScore;
    now.finished = Phase == MatchPhase::Finished;
    now.exit = Exit;
    now.sendOff = sendOff;
    if (const KnockoutService::Shootout* decided = Penalties()) {
        now.penaltiesWon = decided->HomeWon() == PenaltiesTeamFirst;
        now.penaltiesLost = !now.penaltiesWon;
    }
    return now;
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
