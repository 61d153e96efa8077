#include "Match/Scenes.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Match/MatchMark.h"
#include "Match/Moments.h"
#include "Match/Timeline.h"
#include "Platform/Rounding.h"

namespace MatchPlay {

// How many decisions of the match are there because of perks that give moments of their own
// actions.
static int ScopedExtraMoments(const MatchEngine& match) {
    const MatchSetup& setup = match.setup;
    const int usual =
        setup.decisionMoments > 0 ? setup.decisionMoments : match.config.decisionMomentsPerMatch;
    const int withoutPerks =
        std::clamp(setup.extraDecisions + usual, 1, std::max(1, match.config.matchEpisodesCap));
    return DecisionCount(match) - setup.perks.ordinaryExtraMoments - withoutPerks;
}

// The perk whose turn it is when so many of these moments were tried.
static const ScopedPerkEffect* PerkOfAttempt(const MatchEngine& match, int attempt) {
    int given = 0;
    for (const ScopedPerkEffect& action : match.setup.perks.Actions()) {
        if (action.effect.kind != PerkEffectKind::ExtraMoment) continue;
        given += std::max(0, RoundToInt(action.effect.value));
        if (given > attempt) return &action;
    }
    return nullptr;
}

// Why the hero has this moment, by what the perk lets him do.
static std::string CallOf(const MatchEngine& match, const ScopedPerkEffect& perk) {
    switch (perk.effect.category) {
        case MomentCategory::Defense:
            return match.Line("{0}: выбери, как вернуть мяч команде.", perk.name);
        case MomentCategory::Attack:
            return match.Line("{0}: ещё одна атака твоя — выбери, как в неё включиться.",
                              perk.name);
        default:
            return match.Line("{0}: мяч снова у тебя — выбери, как им распорядиться.", perk.name);
    }
}

static bool Playable(const MatchEngine& match, const SituationDef& scene) {
    return scene.FitsPosition(PositionId(match)) && scene.IsUsable() &&
           (!scene.fromBench || match.setup.enterMinute > 0) &&
           !match.usedSituations.contains(scene.id);
}

// A scene that speaks of the score comes when today's and that of the tie are of one kind.
static bool FitsNow(const MatchEngine& match, const SituationDef& scene, int minute) {
    return !scene.substituteChasing && Playable(match, scene) &&
           scene.FitsContext(minute, match.ScoreDiff()) &&
           scene.FitsContext(minute, match.TieDiff());
}

template <class Test>
static std::vector<const SituationDef*> ScenesWhere(const MatchEngine& match, Test test) {
    std::vector<const SituationDef*> scenes;
    for (const SituationDef& scene : match.setup.situationPool)
        if (test(scene)) scenes.push_back(&scene);
    return scenes;
}

// Any that his last matches did not bring; when they brought all, the one that came longest ago.
static const SituationDef* AnyOf(const MatchEngine& match, std::vector<const SituationDef*> scenes,
                                 Random& random) {
    if (scenes.empty()) return nullptr;
    const std::vector<std::string>& recent = match.setup.recentScenes;
    for (auto seen = recent.rbegin(); seen != recent.rend() && scenes.size() > 1; ++seen)
        std::erase_if(scenes, [&](const SituationDef* scene) { return scene->id == *seen; });
    return random.OneOf(scenes);
}

std::optional<PendingMoment> ScopedExtraMoment(MatchEngine& match, int minute) {
    if (match.setup.perks.Actions().empty()) return std::nullopt;
    if (match.scopedExtraAttempts >= ScopedExtraMoments(match)) return std::nullopt;
    const ScopedPerkEffect* perk = PerkOfAttempt(match, match.scopedExtraAttempts);
    if (!perk) return std::nullopt;
    ++match.scopedExtraAttempts;
    std::optional<PendingMoment> moment = MomentAmong(match, perk->momentIds, minute);
    if (moment) moment->situation = CallOf(match, *perk);
    return moment;
}

bool HasSituationalScene(const MatchEngine& match, int minute) {
    const auto& pool = match.setup.situationPool;
    return std::any_of(pool.begin(), pool.end(), [&](const SituationDef& scene) {
        return scene.category == MomentCategory::Situational && FitsNow(match, scene, minute);
    });
}

// At most one set piece for each side of the game, and only roles that the hero has.
static const SituationDef* PickSetPiece(MatchEngine& match, MomentCategory category, int minute) {
    if (minute > MatchMinutes::FullTime) return nullptr;
    const std::vector<const SituationDef*> scenes =
        ScenesWhere(match, [&](const SituationDef& scene) {
            if (scene.setPiece == SetPieceRole::None || scene.category != category) return false;
            if (scene.IsOwnSetPiece() ? match.ownSetPieceUsed : match.defSetPieceUsed) return false;
            if (scene.setPiece == SetPieceRole::Taker && !match.IsSetPieceTaker) return false;
            if (scene.setPiece == SetPieceRole::Receiver && match.IsSetPieceTaker) return false;
            return FitsNow(match, scene, minute);
        });
    if (scenes.empty()) return nullptr;
    return match.setPieceRng.Happens(match.config.setPieceSceneChance)
               ? AnyOf(match, scenes, match.setPieceRng)
               : nullptr;
}

const SituationDef* PickSituation(MatchEngine& match, MomentCategory category, int minute) {
    if (match.setup.enterMinute > 0 && match.IsBehind()) {
        const auto chasing = ScenesWhere(match, [&](const SituationDef& scene) {
            return scene.substituteChasing && Playable(match, scene);
        });
        if (!chasing.empty()) return AnyOf(match, chasing, match.rng);
    }
    if (const SituationDef* setPiece = PickSetPiece(match, category, minute)) return setPiece;
    const auto fitting = ScenesWhere(match, [&](const SituationDef& scene) {
        return scene.category == category && scene.setPiece == SetPieceRole::None &&
               FitsNow(match, scene, minute);
    });
    return AnyOf(match, fitting, match.rng);
}

PendingMoment MomentOfScene(const SituationDef& scene, int minute) {
    PendingMoment moment;
    moment.minute = minute;
    moment.category = scene.category;
    moment.fromScene = true;
    moment.sceneId = scene.id;
    moment.picture = scene.picture;
    moment.area = scene.area;
    moment.sceneInOwnBox = scene.inOwnBox;
    moment.setPiece = scene.setPiece;
    moment.men = &scene.men;
    for (const SituationOption& written : scene.options)
        if (written.actions.moment)
            moment.options.push_back({.moment = written.actions.moment,
                                      .label = written.label,
                                      .next = written.actions.next,
                                      .pass = written.pass,
                                      .run = written.run,
                                      .off = written.off});
    return moment;
}

PendingMoment BuildSituationMoment(MatchEngine& match, const SituationDef& scene, int minute) {
    match.usedSituations.insert(scene.id);
    if (scene.setPiece != SetPieceRole::None) {
        (scene.IsOwnSetPiece() ? match.ownSetPieceUsed : match.defSetPieceUsed) = true;
        ++match.SetPieceScenesPlayed;
    }
    PendingMoment moment = MomentOfScene(scene, minute);
    moment.situation = match.Line(scene.sceneText);
    for (MomentOption& option : moment.options)
        Rate(match, option, minute);
    return moment;
}

static std::string_view PhaseName(const BalanceConfig& config, int minute) {
    if (minute >= 115) return L::T("Последние минуты дополнительного времени");
    if (minute > MatchMinutes::FullTime) return L::T("Дополнительное время");
    if (minute >= 85) return L::T("Последние минуты");
    if (minute >= config.situationalFromMinute) return L::T("Концовка");
    return minute > config.halfTimeMinute ? L::T("Второй тайм") : L::T("Первый тайм");
}

static std::string_view VenueName(const MatchSetup& setup) {
    if (setup.neutral) return L::T("на нейтральном поле");
    return setup.isHome ? L::T("дома") : L::T("в гостях");
}

std::string BuildSituation(const MatchEngine& match, int minute) {
    if (match.silent) return {};
    const char* const standing = match.ScoreDiff() > 0   ? "ведём {0}:{1}"
                                 : match.ScoreDiff() < 0 ? "проигрываем {0}:{1}"
                                                         : "счёт {0}:{1}";
    return L::F("{0}{1}, {2}-я минута, {3} против «{4}» — {5}.",
                MatchMarkText::Prefix(match.setup.mark), PhaseName(match.config, minute), minute,
                VenueName(match.setup), match.Opponent(),
                L::F(standing, match.TeamScore, match.OpponentScore));
}

}  // namespace MatchPlay
