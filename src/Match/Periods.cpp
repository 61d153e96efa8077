#include "Match/Periods.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/HeroOnPitch.h"
#include "Match/MatchChronicle.h"
#include "Match/MatchTask.h"
#include "Match/MatchTaskService.h"
#include "Match/Penalties.h"
#include "Match/Timeline.h"
#include "Platform/Rounding.h"
#include "Season/KnockoutService.h"

namespace MatchPlay {

constexpr int kExtraTimeHalf = 105;

static void TakeBreak(MatchEngine& match, MatchBreak kind, int minute) {
    AccrueIntensityDrain(match, minute);
    match.Minute = minute;
    match.Phase = MatchPhase::HalfTime;
    match.Break = kind;
}

template <class... More>
static void TellScore(MatchEngine& match, std::string_view russian, const More&... more) {
    match.Say(MatchEventType::Info, match.Minute, russian, match.BoardLeftScore(),
              match.BoardRightScore(), more...);
}

void EnterHalfTime(MatchEngine& match) {
    const int half = match.config.halfTimeMinute;
    match.halfTimeDone = true;
    TakeBreak(match, MatchBreak::HalfTime, half);
    const bool played = match.OnPitch() && match.setup.enterMinute <= half;
    if (played) match.energyRegained += match.config.halfTimeEnergyRecovery;
    TellScore(match, "Свисток на перерыв. {0}:{1}.");
    if (played) MatchTaskService::ReplaceTaskAtHalfTime(match);
}

std::string BeforeExtraTime(const MatchEngine& match) {
    const int left = match.BoardLeftScore(), right = match.BoardRightScore();
    const int before = match.setup.firstLegTeamGoals;
    if (before + match.setup.firstLegOpponentGoals == 0)
        return match.Line(
            "Основное время позади: {0}:{1}. Впереди дополнительное время — два тайма по 15 минут.",
            left, right);
    const int each = match.TeamScore + before;  // the tie is level
    return match.Line(
        "Основное время позади: {0}:{1}, по сумме двух матчей {2}:{3}. Впереди дополнительное "
        "время — два тайма по 15 минут.",
        left, right, each, each);
}

static void EnterExtraTimeBreak(MatchEngine& match) {
    TakeBreak(match, MatchBreak::BeforeExtraTime, MatchMinutes::FullTime);
    match.energyAt90 = match.CurrentEnergy();
    match.extraTime = true;
    match.Momentum.Extend(match.EndMinute());
    if (match.OnPitch()) match.energyRegained += match.config.halfTimeEnergyRecovery / 3;
    BuildExtraTimeline(match);
    match.AddEvent(MatchEventType::Info, match.Minute, BeforeExtraTime(match));
}

void EnterExtraTimeHalf(MatchEngine& match) {
    match.extraHalfDone = true;
    TakeBreak(match, MatchBreak::ExtraTimeHalf, kExtraTimeHalf);
    TellScore(match, "Первый дополнительный тайм позади: {0}:{1}. Команды меняются воротами.");
}

void FinalWhistle(MatchEngine& match) {
    const MatchSetup& setup = match.setup;
    if (!setup.knockout || !match.LevelOnAggregate()) return FinishMatch(match);
    if (!match.InExtraTime() && !setup.noExtraTime) return EnterExtraTimeBreak(match);
    if (!match.InExtraTime()) {
        TellScore(match,
                  "Свисток — {0}:{1}. Дополнительного времени в этом кубке нет: сразу серия "
                  "пенальти.");
    } else if (setup.noPenalties) {
        TellScore(match,
                  "Свисток после дополнительного времени — {0}:{1}. Серии пенальти нет: дальше "
                  "проходит тот, кто выше в таблице.");
        return FinishMatch(match);
    } else {
        TellScore(match,
                  "Свисток после дополнительного времени — {0}:{1}. Всё решит серия пенальти.");
    }
    RunPenalties(match);
    if (match.Penalties()) FinishMatch(match);
}

static void RateCleanSheet(MatchEngine& match) {
    const PositionDef* position = match.setup.position;
    const float played = match.PlayedFraction();
    if (match.OpponentScore > 0 || !position || played <= 0) return;
    const float defends = std::clamp(position->defenseShare / 0.7f, 0.0f, 1.0f);
    match.AddRating("Сухой матч", defends * match.config.ratingCleanSheetBonus * played);
}

static int TaskXp(const MatchEngine& match) {
    if (!match.tasks) return 0;
    int sum = 0;
    for (const MatchTask* task : match.tasks->Active())
        if (task->state == MatchTaskState::Done) sum += MatchTaskSet::Xp(task->tier, match.config);
    return RoundToInt(std::max(match.setup.xpMultiplier, 0.0f) * static_cast<float>(sum));
}

// Somebody who comes on late still learns as much as in half a match.
static int MatchXp(const MatchEngine& match) {
    const BalanceConfig& config = match.config;
    const PositionDef* position = match.setup.position;
    const float share = std::max(match.PlayedFraction(), 0.5f);
    const float lowered = position ? position->outputRatingShift * config.xpOutputShiftFactor +
                                         position->xpRatingRuleLift
                                   : 0;
    const float above = std::max(0.0f, match.CurrentRating() - (config.xpRatingPivot - lowered));
    const int sum = RoundToInt(share * static_cast<float>(config.xpPerMatchBase)) +
                    RoundToInt(share * static_cast<float>(config.xpPerRatingAbove) * above) +
                    (match.ScoreDiff() > 0 ? config.xpWinBonus : 0) +
                    match.PlayerGoals * config.xpPerGoal + match.PlayerAssists * config.xpPerAssist;
    return RoundToInt(std::max(match.setup.xpMultiplier, 0.0f) * static_cast<float>(sum));
}

static MatchOutcome OutcomeOf(int scoreDiff) {
    if (scoreDiff > 0) return MatchOutcome::Win;
    return scoreDiff < 0 ? MatchOutcome::Loss : MatchOutcome::Draw;
}

// Shots that have cost him more than they brought are not called dangerous.
static std::vector<RatingEntry> RatingLog(const MatchEngine& match) {
    std::vector<RatingEntry> log = match.ratingLog;
    for (RatingEntry& entry : log)
        if (entry.delta < 0 && entry.label == RatingEntry::DangerousShots)
            entry.label = "Удары без гола";
    if (const float lift = match.RatingLift(); lift > 0)
        log.push_back({"Голы важнее ошибок", lift});
    return log;
}

static MatchResult MakeResult(MatchEngine& match) {
    MatchResult result;
    result.teamScore = match.TeamScore;
    result.opponentScore = match.OpponentScore;
    result.outcome = OutcomeOf(match.ScoreDiff());
    result.teamGoals = match.teamGoals;
    result.opponentGoals = match.opponentGoals;
    result.goalMarks = match.goalMarks;

    result.playerGoals = match.PlayerGoals;
    result.playerAssists = match.PlayerAssists;
    result.penaltyGoals = match.penaltyGoals;
    result.rating = match.CurrentRating();
    result.ratingLog = RatingLog(match);
    result.taskXp = TaskXp(match);
    result.xp = result.taskXp + MatchXp(match);
    result.energyAfter = match.CurrentEnergy();
    result.decisions = match.Decisions;
    result.decisionsWon = match.DecisionsWon;
    result.scenes.assign(match.usedSituations.begin(), match.usedSituations.end());
    result.told = match.told;
    result.axis = match.axis;
    result.tasks = match.tasks;

    result.fouls = match.Fouls;
    result.yellowCards = match.YellowCards;
    result.sendOff = match.sendOff;
    result.redForDenial = match.redForDenial;
    result.exit = match.Exit;
    result.leftMinute = match.leftMinute;
    result.subbedForFatigue = match.subbedForFatigue;
    result.minutes = MatchMinutes::Of(match.setup.enterMinute, match.leftMinute, match.EndMinute());
    result.injuryWeeks = match.injuryWeeks;
    result.injuryName = match.injuryName;

    result.extraTime = match.InExtraTime();
    if (match.Penalties()) {
        result.penalties = true;
        result.penaltiesFor = ShootoutGoals(match, true);
        result.penaltiesAgainst = ShootoutGoals(match, false);
        result.kicks = ShootoutKicks(match);
    }
    result.playerPenalty = match.playerPenalty;
    result.penaltyHistory = match.PenaltyHistoryNow;
    return result;
}

static void TellResult(MatchEngine& match) {
    const float rating = match.CurrentRating();
    if (match.Penalties())
        return TellScore(match, "Матч окончен: {0}:{1}, пенальти {2}:{3}. Твой рейтинг: {4:F1}.",
                         ShootoutGoals(match, match.setup.OwnOnBoardLeft()),
                         ShootoutGoals(match, !match.setup.OwnOnBoardLeft()), rating);
    TellScore(
        match,
        match.InExtraTime()
            ? "Финальный свисток после дополнительного времени: {0}:{1}. Твой рейтинг: {2:F1}."
            : "Финальный свисток: {0}:{1}. Твой рейтинг: {2:F1}.",
        rating);
}

// The goal without which his side would not have won, and gone through.
static bool HeroDecidedIt(const MatchEngine& match) {
    if (match.ScoreDiff() < 1 || match.TieDiff() != 1) return false;
    const auto last = std::find_if(match.goalMarks.rbegin(), match.goalMarks.rend(),
                                   [](const GoalMark& goal) { return goal.own; });
    return last->byPlayer;
}

static const char* LastWord(MatchEngine& match) {
    static constexpr const char* kDecided[] = {
        "Тренер жмёт тебе руку: «Один мяч разницы, и он твой».",
        "Матч решил твой гол. Мяч ты уносишь под майкой.",
        "Тренер показывает на тебя пальцем: «Вот она, разница».",
    };
    if (match.silent) return "";
    const bool decided = HeroDecidedIt(match);
    if (match.setup.firstGoal && match.PlayerGoals > 0)
        return decided ? "Твой первый гол, и он решил матч. Мяч лежит у тебя в сумке, и никто не "
                         "просит его назад."
                       : "Твой первый гол. Мяч лежит у тебя в сумке, и никто не просит его назад.";
    return decided ? MatchChronicle::LeastRead(kDecided, match.told) : "";
}

void FinishMatch(MatchEngine& match) {
    match.Phase = MatchPhase::Finished;
    match.Break = MatchBreak::None;
    RateCleanSheet(match);
    UpdateTasks(match, match.Minute);
    const std::string lastWord = LastWord(match);
    match.Result = MakeResult(match);
    match.Result->lastWord = lastWord;
    TellResult(match);
    if (!lastWord.empty()) match.Say(MatchEventType::Info, match.Minute, lastWord);
}

}  // namespace MatchPlay
