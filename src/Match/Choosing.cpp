// The hero's answer to a decision, and everything that comes of it.
#include "Match/Choosing.h"

#include <algorithm>
#include <span>

#include "Data/BalanceConfig.h"
#include "Match/Discipline.h"
#include "Match/Goals.h"
#include "Match/HeroOnPitch.h"
#include "Match/MatchChronicle.h"
#include "Match/Moments.h"
#include "Match/OthersShots.h"
#include "Match/OutcomeWords.h"
#include "Match/Penalties.h"
#include "Match/Periods.h"
#include "Match/Timeline.h"

namespace MatchPlay {

using MatchFormula::SuccessOutcome;

// An answer while it is played out.
struct Attempt {
    const PendingMoment& asked;
    const MomentOption& option;
    const MomentTypeDef& action;
    MatchPerkEffects perks;  // in this action
    bool success = false;
    bool continues = false;  // a won step that another one follows: nothing is decided yet
    bool foul = false, penaltyAgainst = false;
    bool penaltyWon = false;  // they fouled him in their box

    int Minute() const { return asked.minute; }
};

static void ScheduleCounterPress(MatchEngine& match, int minute) {
    const int last = match.InExtraTime() ? 117 : 87;
    if (match.counterPressDone || match.setup.perks.counterPress < 1) return;
    if (!match.OnPitch() || minute > last) return;
    match.counterPressDone = true;
    match.momentEnergyCosts += match.config.perkCounterPressEnergy;
    InsertSlot(match, {minute + 1, MatchEngine::SlotKind::PlayerDecision,
                       MatchEngine::SlotBonus::CounterPress});
}

static void CountDecision(MatchEngine& match, const Attempt& attempt) {
    if (!attempt.asked.isChainStep) ++match.Decisions;
    if (attempt.continues) return;
    if (attempt.success) ++match.DecisionsWon;
    match.axis.Count(attempt.action, attempt.success);
    match.AddMomentum(attempt.Minute(), attempt.success || attempt.penaltyWon
                                            ? match.config.momentumEpisodeWon
                                            : -match.config.momentumEpisodeLost);
}

// Late in a match the score asks for risk or for calm.
static void RateContext(MatchEngine& match, const Attempt& attempt) {
    const MatchFormula::Stance stance =
        MatchFormula::StanceAt(attempt.Minute(), match.TieDiff(), match.config);
    const float delta = MatchFormula::ContextRating(attempt.action, stance, match.config);
    if (delta < 0) match.AddRating("Тянул время при отставании", delta);
    if (delta <= 0) return;
    match.AddRating("Грамотно держал счёт", delta);
    if (attempt.success && match.rng.Happens(match.config.defenseSuppressChance))
        ++match.suppressedOpponentChances;
}

static void StopAnAttack(MatchEngine& match) {
    ++match.suppressedOpponentChances;
    match.AddRating("Сорванные атаки соперника", match.config.ratingSuppressBonus);
}

static void RateAttempt(MatchEngine& match, const Attempt& attempt) {
    const MomentTypeDef& action = attempt.action;
    if (!attempt.success) {
        match.AddRating(action.isGoalAttempt ? RatingEntry::DangerousShots : "Сорванные моменты",
                        MatchFormula::FailRating(action, attempt.option.chance, match.config));
        return RateContext(match, attempt);
    }
    match.AddRating("Удавшиеся моменты", action.ratingOnSuccess);
    RateContext(match, attempt);
    if (action.category == MomentCategory::Defense &&
        match.rng.Happens(match.config.defenseSuppressChance))
        StopAnAttack(match);
    if (attempt.perks.extraSuppress > 0 && match.rng.Happens(attempt.perks.extraSuppress))
        StopAnAttack(match);
}

// Whatever is drawn, he reads no sentence again before he has read the others. The pitch shows what
// it tells.
static std::string_view LeastRead(MatchEngine& match, const Attempt& attempt,
                                  const std::string& drawn) {
    const MomentTypeDef& action = attempt.action;
    const std::vector<std::string>& texts = attempt.success ? action.successTexts
                                            : attempt.foul  ? action.foulTexts
                                                            : action.failTexts;
    if (texts.empty()) return drawn;  // it has no variants
    std::vector<const char*> lines;
    const auto place = std::find(texts.begin(), texts.end(), drawn) - texts.begin();
    for (size_t i = 0; i < texts.size(); ++i) {
        const std::string& text = texts[(static_cast<size_t>(place) + i) % texts.size()];
        if (CanBeTold(attempt.asked, attempt.option, text)) lines.push_back(text.c_str());
    }
    if (lines.empty()) return drawn;
    return MatchChronicle::LeastRead(lines, match.told);
}

// He has lost the ball to a foul: nothing may tell of a fair tackle.
static MomentResult DescribePenalty(MatchEngine& match, const Attempt& attempt) {
    static constexpr std::string_view kFouls[] = {
        "Защитник опаздывает и бьёт тебя по ноге. Судья показывает на точку.",
        "Тебя валят в штрафной. Защитник уже поднял руки, судья уже свистнул.",
        "Подножка. Ты лежишь в штрафной, мяч никому не нужен.",
    };
    MomentResult result;
    result.moment = &attempt.action;
    result.minute = attempt.Minute();
    result.chance = attempt.option.chance;
    result.penaltyWon = true;
    result.headline = match.Line("ПЕНАЛЬТИ!");
    if (!match.silent)
        result.text = match.Line(kFouls[static_cast<size_t>(match.flavorRng.Next(3))]);
    return result;
}

// What the hero reads, and what the pitch shows of a failure.
static MomentResult Describe(MatchEngine& match, const Attempt& attempt) {
    const MomentTypeDef& action = attempt.action;
    if (attempt.penaltyWon) return DescribePenalty(match, attempt);
    const std::string& drawn =
        attempt.foul ? action.FoulKey(match.rng) : action.OutcomeKey(attempt.success, match.rng);
    const std::string_view text = match.silent ? drawn : LeastRead(match, attempt, drawn);
    MomentResult result;
    result.moment = &action;
    result.minute = attempt.Minute();
    result.chance = attempt.option.chance;
    result.success = attempt.success;
    result.text = match.Line(text);
    result.foul = attempt.foul;
    result.penaltyAgainst = attempt.penaltyAgainst;
    if (attempt.foul || match.silent) return result;
    ReadOutcome(result, text);
    return result;
}

static void TellSituation(MatchEngine& match, const Attempt& attempt) {
    const std::string situation =
        attempt.asked.fromScene ? attempt.asked.situation : match.Line(attempt.action.promptText);
    if (!situation.empty())
        match.AddEvent(MatchEventType::PlayerAction, attempt.Minute(), situation);
}

static ChanceEnd EndOf(const MomentResult& result) {
    switch (result.failKind) {
        case MomentFailKind::KeeperSave:
            return ChanceEnd::Save;
        case MomentFailKind::Woodwork:
            return result.hitBar ? ChanceEnd::Bar : ChanceEnd::Post;
        case MomentFailKind::DefenderBlock:
            return ChanceEnd::Block;
        case MomentFailKind::GoalLineClearance:
            return ChanceEnd::OffTheLine;
        case MomentFailKind::MissWide:
            return ChanceEnd::Miss;
        case MomentFailKind::Offside:
            return ChanceEnd::Offside;
        default:
            return ChanceEnd::NoShot;
    }
}

// There is no goal.
static void TellMateShot(MatchEngine& match, const Attempt& attempt, MomentResult& result) {
    if (attempt.continues) return;
    const std::optional<OthersShot> shot = MissedMateShot(match, attempt.asked, attempt.option);
    if (!shot) return;
    result.mateShot = shot->end;
    result.held = TellsThatHeHoldsIt(shot->line);
    result.fromHisPass = shot->tellsOfHisPass;
    result.shotText = match.Line(shot->line);
    match.AddEvent(MatchEventType::Chance, attempt.Minute(), result.shotText,
                   MatchChance{.own = true, .end = shot->end});
}

// No goal came of it.
static void TellOutcome(MatchEngine& match, const Attempt& attempt, MomentResult& result) {
    if (attempt.penaltyWon) return;  // the referee tells it
    if (attempt.success) {
        match.AddEvent(MatchEventType::PlayerAction, attempt.Minute(), result.text);
        return TellMateShot(match, attempt, result);
    }
    const bool withBall =
        attempt.action.category != MomentCategory::Defense && !Defends(attempt.asked);
    match.AddEvent(MatchEventType::Chance, attempt.Minute(), result.text,
                   MatchChance{.own = withBall, .byHero = withBall, .end = EndOf(result)});
}

static void ScoreHeroGoal(MatchEngine& match, const Attempt& attempt, const std::string& text) {
    ++match.TeamScore;
    ++match.PlayerGoals;
    match.goalMarks.push_back({attempt.Minute(), true, true, {}});
    match.AddRating("Голы", match.config.ratingGoalBonus);
    match.Say(MatchEventType::TeamGoal, attempt.Minute(), MatchChance{.byHero = true}, "ГОЛ! {0}",
              text);
}

// A team-mate finishes what the hero began.
static void ScoreTeamGoal(MatchEngine& match, int minute, ChanceStart start, std::string_view named,
                          std::string_view unnamed) {
    const std::string scorer = PickName(match, match.setup.teamScorers, false);
    ScoreGoal(match, true, minute, {scorer, {}});
    match.Say(MatchEventType::TeamGoal, minute, MatchChance{.start = start},
              scorer.empty() ? unnamed : named, scorer);
}

static bool CompletesAssist(MatchEngine& match, const Attempt& attempt) {
    const MatchSetup& setup = match.setup;
    const float conversion = MatchFormula::AssistConversion(attempt.action, setup.position,
                                                            setup.AttributeValues(), match.config);
    return match.rng.Happens(conversion * setup.assistConversionMultiplier *
                             (1 + std::max(0.0f, attempt.perks.assistConversion)));
}

static void PunishMistake(MatchEngine& match, int minute) {
    const std::string scorer = PickName(match, match.setup.opponentScorers, false);
    ScoreGoal(match, false, minute, {scorer, {}});
    match.Say(MatchEventType::OpponentGoal, minute, MatchChance{.start = ChanceStart::Counter},
              scorer.empty() ? "Соперник наказывает за ошибку — гол в ваши ворота."
                             : "Соперник наказывает за ошибку: {0} забивает.",
              scorer);
    NoteFormerTeammate(match, scorer);
}

// The goal that the answer leads to. False when there is none.
static bool ResolveGoal(MatchEngine& match, const Attempt& attempt, MomentResult& result) {
    const int minute = attempt.Minute();
    const BalanceConfig& config = match.config;
    if (attempt.continues || attempt.foul) return false;
    if (!attempt.success) {
        if (attempt.action.category != MomentCategory::Defense) return false;
        if (!match.rng.Happens(config.defenseFailGoalChance)) return false;
        PunishMistake(match, minute);
        return true;
    }
    switch (MatchFormula::Outcome(&attempt.action)) {
        case SuccessOutcome::Goal:
            result.goal = true;
            ScoreHeroGoal(match, attempt, result.text);
            return true;
        case SuccessOutcome::Assist:
            if (!CompletesAssist(match, attempt)) return false;
            result.assist = true;
            ++match.PlayerAssists;
            match.AddRating("Голевые передачи", config.ratingAssistBonus);
            if (attempt.action.move == HeroMove::ScreenKeeper)  // the cross was another's
                ScoreTeamGoal(match, minute, ChanceStart::OpenPlay, "{0} забивает.", "ГОЛ!");
            else
                ScoreTeamGoal(match, minute, ChanceStart::OpenPlay,
                              "{0} замыкает твою передачу — ГОЛ и ассист!",
                              "Партнёр замыкает твою передачу — ГОЛ и ассист!");
            return true;
        case SuccessOutcome::Defensive:
            if (!attempt.action.createsChance) return false;
            if (!match.rng.Happens(config.counterAttackGoalChance)) return false;
            match.AddRating("Голевые контратаки", config.ratingCounterGoalBonus);
            ScoreTeamGoal(match, minute, ChanceStart::Counter,
                          "Ты разгоняешь контратаку, {0} доводит её до гола!",
                          "Ты разгоняешь контратаку — команда доводит её до гола!");
            return true;
        default:
            return false;
    }
}

static void ResolveFoulPlay(MatchEngine& match, const Attempt& attempt) {
    // Before their own goal they had no chance to lose.
    const bool lastMan = !attempt.penaltyAgainst && Defends(attempt.asked) &&
                         attempt.asked.area != SceneArea::TheirBox;
    if (attempt.foul)
        ApplyFoul(match, attempt.action, attempt.Minute(), attempt.penaltyAgainst, lastMan);
    else if (attempt.penaltyWon)
        AwardPenalty(match, attempt.Minute(), true);
}

// The step after a won one: all its actions, and the ball stays on the same foot.
static std::optional<PendingMoment> NextStep(MatchEngine& match, const Attempt& attempt,
                                             const std::string& text) {
    if (!attempt.continues || !match.OnPitch()) return std::nullopt;
    PendingMoment step;
    step.minute = attempt.Minute();
    step.category = attempt.action.category;
    step.situation = text;
    step.isChainStep = true;
    for (const MomentTypeDef* action : attempt.option.next)
        if (action) step.options.push_back(MakeOption(match, *action, step.minute));
    if (step.options.empty()) return std::nullopt;
    ApplyFoot(match, step, attempt.asked.footRoll);
    return step;
}

static Attempt Try(MatchEngine& match, const PendingMoment& asked, const MomentOption& option) {
    const MomentTypeDef& action = *option.moment;
    Attempt attempt{asked, option, action, match.setup.perks.ForMoment(action)};
    attempt.success = MatchFormula::Roll(option.chance, match.rng, match.config,
                                         CeilingOf(match, action, asked.minute));
    match.momentEnergyCosts += match.setup.perks.MomentEnergyCost(action);
    attempt.continues = attempt.success && option.LeadsToNext() && match.OnPitch();
    return attempt;
}

// Whoever gets past him before his goal shoots.
static void TellTheirShot(MatchEngine& match, const Attempt& attempt, bool goal,
                          MomentResult& result) {
    const bool before =
        attempt.asked.sceneInOwnBox || (attempt.asked.setPiece == SetPieceRole::Defending &&
                                        attempt.action.category == MomentCategory::Defense);
    if (!before || attempt.success || attempt.foul || match.silent) return;
    result.theirShot = ChanceEnd::Goal;
    if (goal) return;
    const OthersShot shot = MissedRivalShot(match);
    result.theirShot = shot.end;
    result.held = TellsThatHeHoldsIt(shot.line);
    result.shotText = match.Line(shot.line);
    match.AddEvent(MatchEventType::Chance, attempt.Minute(), result.shotText,
                   MatchChance{.end = shot.end});
}

static MomentResult Resolve(MatchEngine& match, Attempt& attempt) {
    const int minute = attempt.Minute();
    attempt.foul = !attempt.success && RollFoul(match, attempt.action);
    attempt.penaltyAgainst =
        attempt.foul &&
        (attempt.asked.fromScene ? attempt.asked.sceneInOwnBox : attempt.action.inPenaltyBox);
    attempt.penaltyWon = !attempt.success && !attempt.foul && match.OnPitch() &&
                         attempt.action.mayWinPenalty &&
                         match.footRng.Happens(match.config.penaltyWonChance);
    if (!attempt.success && !attempt.penaltyWon &&
        attempt.action.category != MomentCategory::Defense)
        ScheduleCounterPress(match, minute);
    CountDecision(match, attempt);
    if (!attempt.penaltyWon) RateAttempt(match, attempt);
    MomentResult result = Describe(match, attempt);
    TellSituation(match, attempt);
    const bool goal = ResolveGoal(match, attempt, result);
    if (!goal) TellOutcome(match, attempt, result);
    TellTheirShot(match, attempt, goal, result);
    ResolveFoulPlay(match, attempt);
    if (match.OnPitch()) ResolveInjury(match, minute);
    CheckFatigueNotice(match, minute);
    UpdateTasks(match, minute);
    return result;
}

std::optional<PendingMoment> CounterPressMoment(MatchEngine& match, int minute) {
    const std::vector<ScopedPerkEffect>& actions = match.setup.perks.Actions();
    const auto perk = std::find_if(actions.begin(), actions.end(), [](const ScopedPerkEffect& one) {
        return one.effect.kind == PerkEffectKind::CounterPress;
    });
    if (perk == actions.end()) return std::nullopt;
    std::optional<PendingMoment> moment = MomentAmong(match, perk->momentIds, minute);
    if (!moment) return std::nullopt;
    moment->situation = match.Line("{0}: мяч потерян — верни его сразу.", perk->name);
    for (MomentOption& option : moment->options)
        SetChance(match, option, option.chance * match.config.perkCounterPressChanceScale);
    return moment;
}

}  // namespace MatchPlay

std::optional<MomentResult> MatchEngine::Choose(int optionIndex) {
    if (Phase != MatchPhase::AwaitingChoice || !CurrentMoment || optionIndex < 0 ||
        static_cast<size_t>(optionIndex) >= CurrentMoment->options.size())
        return std::nullopt;
    if (CurrentMoment->penalty) {
        MomentResult kick = MatchPlay::ChoosePenalty(*this, optionIndex);
        if (Penalties()) MatchPlay::FinishMatch(*this);
        return kick;
    }

    const PendingMoment asked = *std::move(CurrentMoment);
    MatchPlay::Attempt attempt =
        MatchPlay::Try(*this, asked, asked.options[static_cast<size_t>(optionIndex)]);
    MomentResult result = MatchPlay::Resolve(*this, attempt);
    CurrentMoment.reset();
    Phase = MatchPhase::InPlay;
    if (std::optional<PendingMoment> next = MatchPlay::NextStep(*this, attempt, result.text))
        Ask(*std::move(next));
    else
        MatchPlay::StartQueuedPenalty(*this, asked.minute);
    return result;
}

// Each time it is said in other words.
static std::span<const char* const> WordsOfTimeout(const PendingMoment& asked) {
    static constexpr const char* kDefending[] = {
        "Ты замешкался, и соперник прошёл мимо.",
        "Пока ты выбирал, соперник выбрал сам и убежал.",
    };
    static constexpr const char* kGoingOn[] = {
        "Ты слишком долго думал с мячом — момент упущен.",
        "Ты думал, а момент кончился.",
    };
    static constexpr const char* kWithBall[] = {
        "Ты замешкался — мяч ушёл к сопернику.",
        "Ты искал вариант получше, и мяч забрали из-под ног.",
    };
    static constexpr const char* kNotYetHis[] = {kWithBall[0], kGoingOn[1]};
    if (MatchPlay::Defends(asked))
        return asked.setPiece == SetPieceRole::None ? std::span(kDefending)
                                                    : std::span(kGoingOn).last(1);
    if (asked.isChainStep) return kGoingOn;
    return MatchPlay::IsAtHisFeet(asked) ? kWithBall : kNotYetHis;
}

std::optional<MomentResult> MatchEngine::Timeout() {
    if (Phase != MatchPhase::AwaitingChoice || !CurrentMoment) return std::nullopt;
    if (CurrentMoment->penalty)
        return Choose(rng.Next(static_cast<int>(CurrentMoment->options.size())));
    const int minute = CurrentMoment->minute;
    const bool defends = MatchPlay::Defends(*CurrentMoment);
    if (!CurrentMoment->isChainStep) ++Decisions;
    AddMomentum(minute, -config.momentumEpisodeLost);
    AddRating(defends ? "Сорванные моменты" : "Потерянные мячи", config.ratingLostBallPenalty);
    MomentResult result;
    result.minute = minute;
    result.text = Line(MatchChronicle::LeastRead(WordsOfTimeout(*CurrentMoment), told));
    AddEvent(MatchEventType::Chance, minute, result.text,
             MatchChance{.own = !defends, .byHero = !defends});
    MatchPlay::UpdateTasks(*this, minute);
    CurrentMoment.reset();
    Phase = MatchPhase::InPlay;
    return result;
}
