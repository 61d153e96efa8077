#include "Match/BackgroundPlay.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Data/MatchCommentary.h"
#include "Match/Goals.h"
#include "Match/MatchChronicle.h"
#include "Match/Penalties.h"

namespace MatchPlay {

using enum ChanceEnd;
using enum ChanceStart;

// Missed chances: how each ends, and what can be told of it.
struct MissedChance {
    ChanceEnd end;
    ChanceStart start;
    const char* lines[3];  // one at least
    FeedBall ball = FeedBall::Anything;
};
constexpr int kMisses = 12;  // of each side, so that both draw the same numbers
static constexpr MissedChance kOwnMisses[kMisses] = {
    {NoShot,
     OpenPlay,
     {"Ваша атака вязнет в чужой штрафной.", "У чужих ворот тесно: мяч отобрали раньше удара."}},
    {Over,
     FarOut,
     {"Удар из-за штрафной — выше ворот.", "Дальний удар партнёра проходит над перекладиной.",
      "Партнёр бьёт издали, мяч ищут на трибуне."}},
    {NoShot,
     OpenPlay,
     {"Навес с фланга снимает вратарь соперника.",
      "Вратарь соперника ловит навес над всеми головами."},
     FeedBall::Cross},
    {Block,
     OpenPlay,
     {"Момент! Но защитник успевает подставить ногу.",
      "Партнёр бьёт, мяч застревает в ногах у защиты.",
      "Защитник соперника принимает удар на себя и долго встаёт."}},
    {NoShot,
     OpenPlay,
     {"Угловой в вашу пользу — ничего не выходит.", "Ваш угловой: подача на ближнюю, вынос."},
     FeedBall::Corner},
    {Save,
     OpenPlay,
     {"Партнёр бьёт с разворота, вратарь тащит.",
      "Партнёр бьёт без подготовки, вратарь успевает упасть.",
      "Вратарь соперника отбивает удар двумя кулаками."}},
    {Offside,
     OpenPlay,
     {"Выход к воротам обрывает офсайд.", "Партнёр убегает один, но флажок уже поднят."}},
    {Block,
     FreeKick,
     {"Штрафной с угла штрафной — стенка на месте.",
      "Ваш штрафной: стенка подпрыгивает, мяч попадает в неё."}},
    {NoShot,
     OpenPlay,
     {"Партнёр обыгрывает одного, второго — и теряет мяч.",
      "Партнёр тянет с пасом, и мяч у соперника."}},
    {NoShot,
     OpenPlay,
     {"Мяч мечется в штрафной соперника, добить некому.",
      "Мяч прыгает у чужих ворот, ударить никто не решается."}},
    {Bar, FarOut, {"Дальний удар — в перекладину!", "Партнёр бьёт издали, и перекладина гудит."}},
    {NoShot,
     OpenPlay,
     {"Быстрая атака захлебнулась в последней передаче.",
      "Вы убегаете втроём, но последний пас уходит в аут."}},
};
static constexpr MissedChance kOpponentMisses[kMisses] = {
    {Miss,
     OpenPlay,
     {"Соперник давит, но бьёт мимо.", "Соперник бьёт с хода, мяч пролетает рядом со штангой.",
      "Соперник долго выбирает угол и не попадает в ворота."}},
    {Save,
     OpenPlay,
     {"Опасный момент у ваших ворот — вратарь на месте.",
      "Ваш вратарь отбивает удар и кричит на защитников.",
      "Соперник бьёт в угол, ваш вратарь дотягивается."}},
    {Post,
     OpenPlay,
     {"Штанга! Повезло.", "Мяч бьёт в вашу штангу и отскакивает в поле.",
      "Вашего вратаря выручает штанга."}},
    {Block,
     OpenPlay,
     {"Соперник выходит на удар, защита успевает накрыть.",
      "Ваш защитник подставляет под удар спину.",
      "Удар соперника попадает в ногу вашему защитнику."}},
    {NoShot,
     OpenPlay,
     {"Угловой у ваших ворот — обошлось.", "Угловой соперника: ваши выносят мяч головой."},
     FeedBall::Corner},
    {NoShot,
     OpenPlay,
     {"Прострел вдоль ворот, никто не замкнул.",
      "Мяч проходит вдоль ваших ворот, и никто его не касается."},
     FeedBall::Cross},
    {OffTheLine,
     OpenPlay,
     {"Защитник выбивает мяч с линии.", "Вратарь пропустил, защитник нет: мяч выбит с линии.",
      "Мяч катился в ворота, пока не прибежал защитник."}},
    {Save,
     CloseIn,
     {"Соперник бьёт в упор — вратарь вытаскивает.",
      "Соперник бьёт почти в упор, ваш вратарь отбивает ногой."}},
    {Offside,
     OpenPlay,
     {"Соперник убегает к воротам, но флаг поднят — офсайд.",
      "Соперник забегает вам за спину раньше паса: офсайд."}},
    {Over,
     FreeKick,
     {"Штрафной у ваших ворот — над перекладиной.", "Соперник бьёт со штрафного выше ворот.",
      "Штрафной соперника улетает к болельщикам."}},
    {NoShot,
     OpenPlay,
     {"Соперник разыгрывает лишнее и упускает момент.",
      "Соперник делает лишний пас, и мяч уже у ваших."}},
    {NoShot,
     OpenPlay,
     {"Контратака соперника, но мы успеваем вернуться.",
      "Соперник убегает в контратаку, ваши догоняют у штрафной."}},
};

// No line comes again before all have been told.
static const MissedChance& NextMiss(MatchEngine& match, bool own) {
    std::vector<int>& bag = own ? match.ownMissBag : match.opponentMissBag;
    if (bag.empty()) {
        for (int i = 0; i < kMisses; ++i)
            bag.push_back(i);
        match.rng.Shuffle(bag);
    }
    const auto index = static_cast<size_t>(bag.back());
    bag.pop_back();
    return (own ? kOwnMisses : kOpponentMisses)[index];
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
    if (own || match.ScoreDiff() != -1)
        return L::F("{0} забивает, ассистирует {1}.", scorer, assist);
    return L::F("{0} забивает, ассистирует {1} — «{2}» впереди.", scorer, assist, match.Opponent());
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

static const char* LineOf(MatchEngine& match, const MissedChance& miss) {
    if (match.silent) return miss.lines[0];
    const auto* const end = std::find(std::begin(miss.lines), std::end(miss.lines), nullptr);
    return MatchChronicle::LeastRead({std::begin(miss.lines), end}, match.told);
}

// Where nobody shoots, ordinary play shows what is told.
static void TellChance(MatchEngine& match, const MatchChance& chance, const char* line,
                       FeedBall ball = FeedBall::Anything) {
    match.Say(MatchEventType::Chance, match.Minute, chance, line);
    if (match.silent || chance.end != NoShot) return;
    match.Events.back().half = chance.own ? 1 : -1;
    match.Events.back().ball = ball;
}

static void MissChance(MatchEngine& match, bool own) {
    if (own && match.footRng.Happens(match.config.teamPenaltyChance))
        return AwardPenalty(match, match.Minute, false);
    const MissedChance& miss = NextMiss(match, own);
    TellChance(match, {.own = own, .end = miss.end, .start = miss.start}, LineOf(match, miss),
               miss.ball);
    match.AddMomentum(match.Minute,
                      own ? match.config.momentumChance : -match.config.momentumChance);
}

// An attack that the hero's defending has made impossible, even when he has left since.
static void StoppedChance(MatchEngine& match) {
    static constexpr const char* kStopped[] = {
        "Соперник разгонял атаку, но ты вовремя закрыл зону.",
        "Соперник ищет пас вперёд, а там стоишь ты.",
        "Атака соперника доходит до тебя и поворачивает назад.",
        "Соперник вспоминает прошлый раз и в твою сторону не идёт.",
        "Ты делаешь два шага вбок, и соперник остаётся без паса.",
        "Соперник обходит тебя стороной и упирается в бровку.",
        "Их нападающий просит мяч у тебя за спиной. Туда не отдают.",
        "Соперник ждёт, пока ты отойдёшь. Ты не отходишь.",
        "Ты показываешь партнёру, кого взять, и атака соперника глохнет.",
        "Соперник пробует пройти там, где тебя нет. Ты уже там.",
        "Соперник опять хочет пройти через тебя и передумывает.",
        "Соперник ищет дорогу мимо тебя и теряет мяч.",
    };
    --match.suppressedOpponentChances;
    if (!match.OnPitch()) return;
    TellChance(match, {},
               match.silent ? kStopped[0] : MatchChronicle::LeastRead(kStopped, match.told));
}

static void ResolveBackgroundChance(MatchEngine& match, bool own) {
    if (!own && match.suppressedOpponentChances > 0) return StoppedChance(match);
    if (!match.rng.Happens(GoalChance(match, own))) return MissChance(match, own);

    const std::vector<MatchScorer>& pool =
        own ? match.setup.teamScorers : match.setup.opponentScorers;
    GoalCredit goal;
    goal.scorer = PickName(match, pool, false);
    goal.assist = PickName(match, pool, true, goal.scorer);
    ScoreGoal(match, own, match.Minute, goal);
    match.AddEvent(own ? MatchEventType::TeamGoal : MatchEventType::OpponentGoal, match.Minute,
                   GoalLine(match, goal, own),
                   MatchChance{.start = goal.assist.empty() ? OpenPlay : Assisted});
    if (!own) NoteFormerTeammate(match, goal.scorer);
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
