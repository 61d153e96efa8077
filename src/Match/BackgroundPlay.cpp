#include "Match/BackgroundPlay.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Match/Penalties.h"
#include "Match/Timeline.h"
#include "Platform/Rounding.h"

namespace MatchPlay {

// Missed chances, and how each ends.
struct Miss {
    const char* line;
    ChanceEnd end;
    ChanceStart start = ChanceStart::OpenPlay;
};
constexpr int kMissLines = 12;  // of each side, so that both draw the same numbers
static constexpr Miss kOwnMisses[kMissLines] = {
    {"Ваша атака вязнет в чужой штрафной.", ChanceEnd::NoShot},
    {"Удар из-за штрафной — выше ворот.", ChanceEnd::Miss, ChanceStart::FarOut},
    {"Навес с фланга снимает вратарь соперника.", ChanceEnd::NoShot},
    {"Момент! Но защитник успевает подставить ногу.", ChanceEnd::Block},
    {"Угловой в вашу пользу — ничего не выходит.", ChanceEnd::NoShot},
    {"Партнёр бьёт с разворота, вратарь тащит.", ChanceEnd::Save},
    {"Выход к воротам обрывает офсайд.", ChanceEnd::Offside},
    {"Штрафной с угла штрафной — стенка на месте.", ChanceEnd::Block, ChanceStart::FreeKick},
    {"Партнёр обыгрывает одного, второго — и теряет мяч.", ChanceEnd::NoShot},
    {"Мяч мечется в штрафной соперника, добить некому.", ChanceEnd::NoShot},
    {"Дальний удар — в перекладину!", ChanceEnd::Bar, ChanceStart::FarOut},
    {"Быстрая атака захлебнулась в последней передаче.", ChanceEnd::NoShot},
};
static constexpr Miss kOpponentMisses[kMissLines] = {
    {"Соперник давит, но бьёт мимо.", ChanceEnd::Miss},
    {"Опасный момент у ваших ворот — вратарь на месте.", ChanceEnd::Save},
    {"Штанга! Повезло.", ChanceEnd::Post},
    {"Соперник выходит на удар, защита успевает накрыть.", ChanceEnd::Block},
    {"Угловой у ваших ворот — обошлось.", ChanceEnd::NoShot},
    {"Прострел вдоль ворот, никто не замкнул.", ChanceEnd::NoShot},
    {"Защитник выбивает мяч с линии.", ChanceEnd::OffTheLine},
    {"Соперник бьёт в упор — вратарь вытаскивает.", ChanceEnd::Save, ChanceStart::CloseIn},
    {"Соперник убегает к воротам, но флаг поднят — офсайд.", ChanceEnd::Offside},
    {"Штрафной у ваших ворот — над перекладиной.", ChanceEnd::Miss, ChanceStart::FreeKick},
    {"Соперник разыгрывает лишнее и упускает момент.", ChanceEnd::NoShot},
    {"Контратака соперника, но мы успеваем вернуться.", ChanceEnd::NoShot},
};

// No line comes again before all have been told.
static const Miss& NextMiss(MatchEngine& match, bool own) {
    std::vector<int>& bag = own ? match.ownMissBag : match.opponentMissBag;
    if (bag.empty()) {
        for (int i = 0; i < kMissLines; ++i)
            bag.push_back(i);
        match.rng.Shuffle(bag);
    }
    const auto index = static_cast<size_t>(bag.back());
    bag.pop_back();
    return (own ? kOwnMisses : kOpponentMisses)[index];
}

std::string PickName(MatchEngine& match, const std::vector<MatchScorer>& pool, bool assist,
                     std::string_view exclude) {
    // Beside the weights of all: a goal without an assist, or one of somebody who rarely scores.
    constexpr float kNoAssist = 0.22f, kRareScorer = 0.1f;
    const std::string_view waiting =
        &pool == &match.setup.teamScorers ? match.OffPitchName() : std::string_view();
    const auto weight = [&](const MatchScorer& player) {
        if (!waiting.empty() && player.name == waiting) return 0;
        return assist ? player.assistShare : player.share;
    };
    int total = 0, players = 0;
    for (const MatchScorer& player : pool) {
        total += weight(player);
        players += weight(player) > 0;
    }
    if (total < 1) return {};

    const float beside = static_cast<float>(total) * (assist ? kNoAssist : kRareScorer);
    const int others = std::max(1, RoundToInt(beside));
    Random& names = match.setup.independentScorerRandom ? match.scorerRng : match.rng;
    const MatchScorer* drawn = names.ByWeight(pool, weight, total + others);
    if (drawn) return drawn->name == exclude ? std::string() : drawn->name;
    if (assist) return {};
    std::vector<const MatchScorer*> rare;
    for (const MatchScorer& player : pool)
        if (weight(player) > 0 && weight(player) * players <= total) rare.push_back(&player);
    return match.scorerRng.OneOf(rare)->name;
}

void ScoreGoal(MatchEngine& match, bool own, int minute, GoalCredit credit) {
    ++(own ? match.TeamScore : match.OpponentScore);
    match.goalMarks.push_back({minute, own, false, credit.scorer});
    (own ? match.teamGoals : match.opponentGoals).push_back(std::move(credit));
}

void NoteFormerTeammate(MatchEngine& match, const std::string& scorer, int minute) {
    if (match.silent || scorer.empty()) return;
    const std::pair<const KnownPlayers&, std::string_view> lines[] = {
        {match.setup.formerRivals, "Это был {0} — твой бывший конкурент за место в «{1}»."},
        {match.setup.formerTeammates, "Это был {0} — вы вместе играли в «{1}»."},
        {match.setup.nationalPartners, "Это был {0} — твой партнёр по сборной."}};
    for (const auto& [known, russian] : lines)
        for (const auto& [player, club] : known)
            if (player == scorer)
                return match.Say(MatchEventType::Info, minute, russian, scorer, club);
}

static std::string GoalLine(const MatchEngine& match, const GoalCredit& goal, bool own) {
    if (match.silent) return {};
    const auto& [scorer, assist] = goal;
    if (scorer.empty())
        return own ? L::F("Команда забивает — атака прошла без твоего участия.")
                   : L::F("«{0}» вскрывает вашу оборону и забивает.", match.Opponent());
    if (assist.empty())
        return own ? L::F("{0} забивает.", scorer)
                   : L::F("{0} забивает за «{1}».", scorer, match.Opponent());
    if (own || match.ScoreDiff() != -1) return L::F("{0} забивает с передачи {1}.", scorer, assist);
    return L::F("{0} забивает с передачи {1} — «{2}» впереди.", scorer, assist, match.Opponent());
}

// How much stronger the opponent is: 0 for an equal or weaker one, 1 from the full gap on.
static float UnderdogFactor(const MatchEngine& match) {
    const float gap = match.setup.opponentStrength - match.setup.teamStrength;
    return std::clamp(gap / std::max(1.0f, match.config.tempoGuardFullGap), 0.0f, 1.0f);
}

// An attacking team opens the match up, a defending one closes it; against a stronger opponent most
// of all at the back.
static float TempoOpennessShift(const MatchEngine& match, bool own) {
    if (match.Tempo == MatchTempo::Balanced) return 0;
    const float shift = match.config.tempoOpennessShift +
                        (own ? 0 : match.config.tempoGuardShift * UnderdogFactor(match));
    return match.Tempo == MatchTempo::Attack ? shift : -shift;
}

// A team that sits back gives the ball away, to a weak opponent most of all.
static float DefendCedeChance(const MatchEngine& match) {
    const float full = std::max(1.0f, match.config.tempoGuardFullGap);
    const float gap = match.setup.opponentStrength - match.setup.teamStrength;
    const float stronger = std::clamp((full + gap) / (2 * full), 0.0f, 1.0f);
    return match.config.defendCedeVsWeaker +
           (match.config.defendCedeVsStronger - match.config.defendCedeVsWeaker) * stronger;
}

static float AttackPressChance(const MatchEngine& match) {
    const float full = std::max(1.0f, match.config.tempoGuardFullGap);
    const float gap = match.setup.teamStrength - match.setup.opponentStrength;
    return std::clamp(gap / full, 0.0f, 1.0f) * match.config.attackPressVsWeaker;
}

static float GoalChance(const MatchEngine& match, bool own) {
    const BalanceConfig& config = match.config;
    const float team = match.setup.teamStrength - (match.SentOff() ? config.sendOffTeamPenalty : 0);
    const float gap = (team - match.setup.opponentStrength) * (own ? 1 : -1);
    const float base = config.backgroundGoalBase, shift = TempoOpennessShift(match, own);
    if (config.backgroundGoalExpScale <= 0)
        return std::clamp(shift + base + gap / config.backgroundGoalStrengthScale, 0.02f, 0.5f);
    const float share = own ? config.backgroundOwnGoalShare : 1;
    const float chance =
        std::clamp(std::exp(gap / config.backgroundGoalExpScale) * base * share, 0.02f, 0.5f);
    return std::clamp((1 + shift / std::max(base, 0.01f)) * chance, 0.02f, 0.6f);
}

static void MissChance(MatchEngine& match, bool own) {
    if (own && match.footRng.Happens(match.config.teamPenaltyChance))
        return AwardPenalty(match, match.Minute, false);
    const Miss& miss = NextMiss(match, own);
    match.Say(MatchEventType::Chance, match.Minute,
              MatchChance{.own = own, .end = miss.end, .start = miss.start}, miss.line);
    match.AddMomentum(match.Minute,
                      own ? match.config.momentumChance : -match.config.momentumChance);
}

// An attack that the hero's defending has made impossible. It is told while everybody remembers
// what he did; later nobody misses it.
static void StoppedChance(MatchEngine& match) {
    constexpr int kRemembered = 4;
    --match.suppressedOpponentChances;
    if (match.Minute - match.defendedMinute <= kRemembered)
        match.Say(MatchEventType::Chance, match.Minute, MatchChance{},
                  "Соперник разгонял атаку, но ты вовремя закрыл зону.");
}

static void ResolveBackgroundChance(MatchEngine& match, bool own) {
    if (!own && match.OnPitch() && match.suppressedOpponentChances > 0) return StoppedChance(match);
    if (!match.rng.Happens(GoalChance(match, own))) return MissChance(match, own);

    const std::vector<MatchScorer>& pool =
        own ? match.setup.teamScorers : match.setup.opponentScorers;
    GoalCredit goal;
    goal.scorer = PickName(match, pool, false);
    goal.assist = PickName(match, pool, true, goal.scorer);
    ScoreGoal(match, own, match.Minute, goal);
    if (!own) NoteFormerTeammate(match, goal.scorer, match.Minute);
    match.AddEvent(own ? MatchEventType::TeamGoal : MatchEventType::OpponentGoal, match.Minute,
                   GoalLine(match, goal, own));
}

void PlayChance(MatchEngine& match, bool own) {
    if (own && match.Tempo == MatchTempo::Defend && match.rng.Happens(DefendCedeChance(match))) {
        match.Say(MatchEventType::Info, match.Minute,
                  "Команда сидит у своих ворот — мяч снова у соперника.");
        own = false;
    } else if (!own && match.Tempo == MatchTempo::Attack &&
               match.rng.Happens(AttackPressChance(match))) {
        match.Say(MatchEventType::Info, match.Minute,
                  "Соперник прижат к своим воротам — мяч снова у нас.");
        own = true;
    }
    ResolveBackgroundChance(match, own);
}

}  // namespace MatchPlay
