#include "Match/Discipline.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/Goals.h"
#include "Match/HeroOnPitch.h"
#include "Match/Injuries.h"
#include "Match/MatchChronicle.h"
#include "Match/Penalties.h"

namespace MatchPlay {

// What is left of a chance that a perk guards against.
static float Unguarded(float guard) {
    return 1 - std::clamp(guard, 0.0f, 1.0f);
}

bool RollFoul(MatchEngine& match, const MomentTypeDef& action) {
    if (action.foulChanceOnFail <= 0) return false;
    return match.rng.Happens(action.foulChanceOnFail * Unguarded(match.setup.perks.discipline));
}

static void PenaltyAgainst(MatchEngine& match, int minute) {
    match.Say(MatchEventType::PlayerAction, minute, FromTheSpot(false, ChanceEnd::NoShot),
              "Фол в своей штрафной — пенальти.");
    if (!match.rng.Happens(match.config.penaltyConversion))
        return match.Say(MatchEventType::Info, minute, FromTheSpot(false, ChanceEnd::Save),
                         "Вратарь тащит пенальти!");
    const std::string scorer = PickName(match, match.setup.opponentScorers, false);
    ScoreGoal(match, false, minute, {scorer, {}});
    match.Say(MatchEventType::OpponentGoal, minute, FromTheSpot(false, ChanceEnd::Goal),
              scorer.empty() ? "Пенальти реализован." : "{0} реализует пенальти.", scorer);
    NoteFormerTeammate(match, scorer);
}

static void SendOff(MatchEngine& match, CardKind card, int minute, std::string_view line) {
    match.sendOff = card;
    match.AddMomentum(minute, -match.config.momentumRedCard);
    match.ResetMomentumBase();
    match.AddRating("Удаление", match.config.ratingRedCardPenalty);
    match.Say(MatchEventType::Card, minute, line);
    LeavePitch(match, MatchExit::SentOff, minute, match.Line("Ты уходишь в раздевалку."));
}

static void ShowStraightRed(MatchEngine& match, int minute, bool lastMan) {
    const PositionDef* position = match.setup.position;
    const float denial = position ? 0.2f + 0.4f * position->defenseShare : 0.332f;
    match.redForDenial = match.rng.Happens(lastMan ? denial : 0);
    SendOff(match, CardKind::StraightRed, minute,
            match.redForDenial ? "КРАСНАЯ за срыв явной голевой атаки. Ты удалён с поля."
                               : "КРАСНАЯ за грубую игру. Ты удалён с поля.");
}

static void ShowYellow(MatchEngine& match, int minute) {
    ++match.YellowCards;
    if (match.YellowCards > 1)
        return SendOff(match, CardKind::SecondYellow, minute,
                       "Вторая жёлтая — красная. Ты удалён.");
    match.AddRating("Жёлтая карточка", match.config.ratingYellowCardPenalty);
    match.Say(MatchEventType::Card, minute, "Жёлтая карточка.");
}

constexpr const char* kWarnings[] = {
    "Нарушение. Судья ограничивается разговором.",
    "Нарушение. Судья поднимает палец: это последний раз.",
    "Свисток. Карточка остаётся в кармане.",
    "Фол. Судья просит тебя быть аккуратнее.",
    "Фол. Ты поднимаешь соперника, судья делает вид, что верит.",
};

void ApplyFoul(MatchEngine& match, const MomentTypeDef& action, int minute, bool penalty,
               bool lastMan) {
    ++match.Fouls;
    match.AddRating("Нарушения", match.config.ratingFoulPenalty);
    if (penalty) PenaltyAgainst(match, minute);
    if (match.rng.Happens(action.straightRedShare)) return ShowStraightRed(match, minute, lastMan);
    const float yellow = match.config.yellowCardChance *
                         std::max(0.0f, match.setup.yellowCardMultiplier) *
                         Unguarded(match.setup.perks.discipline);
    if (match.rng.Happens(yellow)) return ShowYellow(match, minute);
    match.Say(MatchEventType::PlayerAction, minute,
              match.silent ? kWarnings[0] : MatchChronicle::LeastRead(kWarnings, match.told));
}

void ResolveInjury(MatchEngine& match, int minute) {
    const MatchSetup& setup = match.setup;
    const float chance =
        std::clamp(setup.injuryRiskMultiplier, 0.5f, 1.0f) * Unguarded(setup.perks.injuryGuard) *
        InjuryService::FatigueFactor(match.CurrentEnergy(), match.config) *
        match.config.injuryChancePerEpisode * std::max(0.0f, setup.originInjuryMultiplier);
    if (!match.rng.Happens(chance)) return;
    const InjuryService::InjuryKind& kind =
        InjuryService::Roll(match.rng, setup.energy01, match.config);
    match.injuryWeeks = InjuryService::Weeks(kind, match.rng);
    match.injuryName = kind.name;
    match.Say(MatchEventType::Card, minute, kind.momentText);
    LeavePitch(match, MatchExit::Injured, minute,
               match.Line("Дальше играть ты не можешь. Тебе помогают уйти."));
}

}  // namespace MatchPlay
