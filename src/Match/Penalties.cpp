#include "Match/Penalties.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Match/Goals.h"
#include "Match/HeroOnPitch.h"
#include "Platform/Lists.h"
#include "Season/KnockoutService.h"

namespace MatchPlay {

constexpr float kPenaltyMissRating = -0.5f;

static void PartnerPenalty(MatchEngine& match, int minute) {
    const std::string taker = PickName(match, match.setup.teamScorers, false);
    if (!match.rng.Happens(match.config.penaltyConversion))
        return match.Say(MatchEventType::Info, minute, FromTheSpot(true, ChanceEnd::Save),
                         "Вратарь тащит пенальти!");
    ScoreGoal(match, true, minute, {taker, {}});
    match.Say(MatchEventType::TeamGoal, minute, FromTheSpot(true, ChanceEnd::Goal),
              taker.empty() ? "Пенальти реализован." : "{0} реализует пенальти.", taker);
}

static PenaltyInput InputNow(const MatchEngine& match) {
    const std::span<const int> attributes = match.setup.AttributeValues();
    PenaltyInput input;
    input.skill = PenaltyTaker::HeroSkill(match.setup);
    if (!attributes.empty())
        input.composure = attributes[static_cast<size_t>(AttributeType::Composure)];
    input.energy01 = match.CurrentEnergy();
    input.foot = match.setup.preferredFoot;
    input.perkBonus = match.setup.penaltyPerkBonus;
    return input;
}

std::string PenaltySkills(const MatchEngine& match) {
    const PenaltyInput input = InputNow(match);
    return L::F("Пенальти {0} · Самообладание {1}", input.skill, input.composure);
}

static MomentOption Option(const MatchEngine& match, std::string_view russian, float chance) {
    MomentOption option;
    option.label = match.silent ? "" : russian;
    option.chance = chance;
    return option;
}

static PendingMoment PenaltyMoment(int minute, PenaltyState state) {
    PendingMoment moment;
    moment.minute = minute;
    moment.category = MomentCategory::Situational;
    moment.footRoll = 0;
    moment.penalty = state;
    return moment;
}

static std::string PenaltySituation(const MatchEngine& match, bool inShootout) {
    if (match.silent) return {};
    std::string text =
        inShootout ? L::F("Твой удар в серии. Мяч на точке, вратарь качается на линии. Куда бьёшь?")
                   : L::F("Пенальти! Мяч на точке, вратарь качается на линии. Куда бьёшь?");
    const PenaltyHistory& habits = *match.PenaltyHistoryNow;
    if (habits.left + habits.centre + habits.right > 0)
        text += " " + L::F("Ты бил: влево {0} · по центру {1} · вправо {2}.", habits.left,
                           habits.centre, habits.right);
    return text;
}

static PenaltyHistory HabitsNow(const MatchEngine& match) {
    return match.PenaltyHistoryNow.value_or(match.setup.penaltyHistory.value_or(PenaltyHistory{}));
}

static void BeginPenalty(MatchEngine& match, int minute, bool inShootout) {
    match.PenaltyHistoryNow = HabitsNow(match);
    const PenaltyInput input = InputNow(match);
    const auto corner = [&](std::string_view russian, PenCorner where) {
        return Option(match, russian,
                      PenaltyService::ExpectedConversion(where, input, *match.PenaltyHistoryNow));
    };
    PendingMoment moment = PenaltyMoment(minute, {0, PenCorner::Left, inShootout});
    moment.situation = PenaltySituation(match, inShootout);
    moment.options = {corner("В левый угол", PenCorner::Left),
                      corner("По центру", PenCorner::Centre),
                      corner("В правый угол", PenCorner::Right)};
    match.Ask(std::move(moment));
}

void AwardPenalty(MatchEngine& match, int minute, bool onHero) {
    ++match.PenaltiesAwarded;
    const bool takes = match.OnPitch() && PenaltyTaker::HeroTakes(match.setup);
    std::string told = match.Line(onHero ? "На тебе фол в штрафной — пенальти!"
                                         : "Фол в штрафной соперника — пенальти!");
    if (match.OnPitch() && !takes)
        told += " " + match.Line("Пробьёт партнёр: с точки он сильнее тебя.");
    match.AddEvent(MatchEventType::Info, minute, std::move(told),
                   FromTheSpot(true, ChanceEnd::NoShot));
    if (takes)
        match.heroPenaltyQueued = true;
    else
        PartnerPenalty(match, minute);
}

// The hero may have left since the whistle.
void StartQueuedPenalty(MatchEngine& match, int minute) {
    if (!match.heroPenaltyQueued) return;
    match.heroPenaltyQueued = false;
    if (match.OnPitch())
        BeginPenalty(match, minute, false);
    else
        PartnerPenalty(match, minute);
}

static MomentResult ChooseCorner(MatchEngine& match, PenCorner corner) {
    const PendingMoment asked = *std::move(match.CurrentMoment);
    const bool inShootout = asked.penalty->shootout;
    if (!inShootout) ++match.Decisions;

    const PenaltyInput input = InputNow(match);
    const auto style = [&](std::string_view russian, PenStyle how) {
        MomentOption option = Option(
            match, russian,
            PenaltyService::ExpectedConversion(corner, how, input, *match.PenaltyHistoryNow));
        if (match.silent) return option;
        option.skill = PenaltySkills(match);
        return option;
    };
    PendingMoment next = PenaltyMoment(asked.minute, {1, corner, inShootout});
    next.isChainStep = true;
    next.situation =
        match.Line(corner == PenCorner::Centre ? "По центру" : "Угол выбран. Как бьёшь?");
    next.options = {style("Низом и точно", PenStyle::Low), style("Сильно верхом", PenStyle::High)};
    match.Ask(std::move(next));

    MomentResult result;
    result.minute = asked.minute;
    result.success = true;
    result.text = asked.options[static_cast<size_t>(corner)].Title();
    result.headline = match.Line("ПЕНАЛЬТИ");
    return result;
}

static void Record(PenaltyHistory& history, PenCorner corner, PenStyle style, PenOutcome outcome) {
    ++(corner == PenCorner::Left    ? history.left
       : corner == PenCorner::Right ? history.right
                                    : history.centre);
    ++(style == PenStyle::High ? history.high : history.low);
    ++(outcome == PenOutcome::Goal    ? history.scored
       : outcome == PenOutcome::Saved ? history.saved
                                      : history.missed);
}

// How a kick of the hero is told and shown.
struct KickEnd {
    const char *line, *headline;
    ChanceEnd end;

    bool Scored() const { return end == ChanceEnd::Goal; }
    MatchChance Chance() const { return FromTheSpot(true, end, true); }
};
static KickEnd EndOf(PenOutcome outcome, PenCorner corner) {
    switch (outcome) {
        case PenOutcome::Goal:
            return {"ГОЛ! Ты пробил с точки — вратарь не достал.", "ПЕНАЛЬТИ ЗАБИТ!",
                    ChanceEnd::Goal};
        case PenOutcome::Saved:
            return {corner == PenCorner::Centre ? "Вратарь тащит пенальти!"
                                                : "Вратарь угадал угол и отбил твой пенальти.",
                    "ВРАТАРЬ ОТБИЛ", ChanceEnd::Save};
        case PenOutcome::Post:
            return {"Мяч попал в штангу!", "ШТАНГА!", ChanceEnd::Post};
        default:
            return {"Ты пробил мимо ворот.", "МИМО ВОРОТ",
                    outcome == PenOutcome::Over ? ChanceEnd::Over : ChanceEnd::Miss};
    }
}

static void CountPenalty(MatchEngine& match, int minute, const KickEnd& kick) {
    if (kick.Scored()) {
        ++match.DecisionsWon;
        ++match.axis.attackWon;
        ++match.TeamScore;
        ++match.PlayerGoals;
        ++match.penaltyGoals;
        match.goalMarks.push_back({minute, true, true, {}});
        match.AddRating("Голы", match.config.ratingGoalBonus);
    } else {
        match.AddRating("Незабитый пенальти", kPenaltyMissRating);
    }
    match.Say(kick.Scored() ? MatchEventType::TeamGoal : MatchEventType::Chance, minute,
              kick.Chance(), kick.line);
    UpdateTasks(match, minute);
}

static void ContinueShootout(MatchEngine& match);

// As the scoreboard above it has them.
static std::string ShootoutLine(const MatchEngine& match) {
    const bool ownLeft = match.setup.OwnOnBoardLeft();
    return match.Line("Серия {0}:{1}.", ShootoutGoals(match, ownLeft),
                      ShootoutGoals(match, !ownLeft));
}

static void CountShootoutKick(MatchEngine& match, const KickEnd& kick) {
    match.shootout->ApplyPlayer(kick.Scored());
    match.playerPenalty = kick.Scored() ? 1 : 0;
    match.AddEvent(MatchEventType::PlayerAction, match.Minute,
                   match.Line(kick.line) + " " + ShootoutLine(match), kick.Chance());
    ContinueShootout(match);
}

static MomentResult TakeKick(MatchEngine& match, PenStyle style) {
    const int minute = match.CurrentMoment->minute;
    const PenaltyState state = *match.CurrentMoment->penalty;
    const PenaltyInput input = InputNow(match);
    // The keeper knows the hero's habits as they were before this kick.
    const PenCorner dive = PenaltyService::KeeperDive(*match.PenaltyHistoryNow, match.rng);
    const PenOutcome outcome = PenaltyService::Resolve(state.corner, style, dive, input, match.rng);
    Record(*match.PenaltyHistoryNow, state.corner, style, outcome);
    match.LastPenaltyOutcome = outcome;
    match.CurrentMoment.reset();
    match.Phase = MatchPhase::InPlay;

    const KickEnd kick = EndOf(outcome, state.corner);
    MomentResult result;
    result.minute = minute;
    result.success = kick.Scored();
    result.goal = kick.Scored() && !state.shootout;
    result.text = match.Line(kick.line);
    result.headline = match.Line(kick.headline);
    if (state.shootout)
        CountShootoutKick(match, kick);
    else
        CountPenalty(match, minute, kick);
    return result;
}

MomentResult ChoosePenalty(MatchEngine& match, int optionIndex) {
    return match.CurrentMoment->penalty->step == 0
               ? ChooseCorner(match, static_cast<PenCorner>(optionIndex))
               : TakeKick(match, static_cast<PenStyle>(optionIndex));
}

// The best scorers kick first. A rival who sits out does not kick.
static std::vector<std::string> Takers(std::vector<MatchScorer> pool, std::string_view waiting) {
    std::stable_sort(
        pool.begin(), pool.end(),
        [](const MatchScorer& one, const MatchScorer& other) { return one.share > other.share; });
    std::vector<std::string> names;
    for (const MatchScorer& player : pool) {
        const bool listed = Contains(names, player.name);
        if (!player.name.empty() && player.name != waiting && !listed) names.push_back(player.name);
    }
    return names;
}

int ShootoutGoals(const MatchEngine& match, bool own) {
    const KnockoutService::Shootout& score = match.shootout->Result();
    return own == match.PenaltiesTeamFirst ? score.home : score.away;
}

std::vector<ShootoutKick> ShootoutKicks(const MatchEngine& match) {
    std::vector<ShootoutKick> kicks;
    for (const KnockoutService::Kick& kick : match.shootout->Result().kicks)
        kicks.push_back({kick.home == match.PenaltiesTeamFirst, kick.scored, kick.byPlayer});
    return kicks;
}

void RunPenalties(MatchEngine& match) {
    KnockoutService::Takers takers;
    if (match.OnPitch()) takers.playerKick = PenaltyTaker::ShootoutKickIndex(match.setup);
    match.PenaltiesTeamFirst = match.rng.Happens(0.5);
    takers.playerHome = match.PenaltiesTeamFirst;
    takers.playerName = match.Line("Ты");
    takers.home = Takers(match.setup.teamScorers, match.OffPitchName());
    takers.away = Takers(match.setup.opponentScorers, {});
    if (!match.PenaltiesTeamFirst) std::swap(takers.home, takers.away);
    match.shootout = std::make_unique<KnockoutService::ShootoutRun>(std::move(takers));
    if (match.PenaltiesTeamFirst)
        match.Say(MatchEventType::Shootout, match.Minute,
                  "Серия пенальти. Жребий: первыми бьём мы.");
    else
        match.Say(MatchEventType::Shootout, match.Minute,
                  "Серия пенальти. Жребий: первым бьёт «{0}».", match.Opponent());
    ContinueShootout(match);
}

static void TellKick(MatchEngine& match, const KnockoutService::Kick& kick) {
    if (match.silent) return;
    const bool own = kick.home == match.PenaltiesTeamFirst, ownLeft = match.setup.OwnOnBoardLeft();
    const std::string_view nameless = own ? L::T("Партнёр") : L::C("shootout", "Соперник");
    match.Say(own ? MatchEventType::Chance : MatchEventType::Info, match.Minute,
              FromTheSpot(own, kick.scored ? ChanceEnd::Goal : ChanceEnd::Save),
              kick.scored ? "{0} — забивает. Серия {1}:{2}." : "{0} — не забивает. Серия {1}:{2}.",
              kick.taker.empty() ? nameless : std::string_view(kick.taker),
              ShootoutGoals(match, ownLeft), ShootoutGoals(match, !ownLeft));
}

// Kick by kick until the hero's turn or the last one.
static void ContinueShootout(MatchEngine& match) {
    while (!match.shootout->Finished()) {
        if (match.shootout->PlayerTurn()) {
            BeginPenalty(match, match.Minute, true);
            std::string& situation = match.CurrentMoment->situation;
            situation = ShootoutLine(match) + " " + situation;
            return;
        }
        TellKick(match, match.shootout->Step(match.rng));
    }
    const bool won = ShootoutGoals(match, true) > ShootoutGoals(match, false);
    match.Say(MatchEventType::Info, match.Minute,
              won ? "Серия пенальти ваша — {0}:{1}!" : "Серия пенальти проиграна — {0}:{1}.",
              ShootoutGoals(match, true), ShootoutGoals(match, false));
}

}  // namespace MatchPlay
