#include "Hero/NationalTrustService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/MatchSummary.h"
#include "Hero/NationalCoachService.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace NationalTrustService {

// ---- The bars ----

int Required(float nationalStrength, const BalanceConfig& config) {
    const float above = nationalStrength - config.nationalStrengthPivot;
    return std::clamp(RoundToInt(above * config.nationalTrustPerStrength +
                                 static_cast<float>(config.nationalTrustBase)),
                      15, 92);
}

int DropLevel(float nationalStrength, const BalanceConfig& config) {
    return std::max(0, Required(nationalStrength, config) - config.nationalTrustDropGap);
}

int StartBar(float nationalStrength, const BalanceConfig& config, int shift) {
    return std::min(Required(nationalStrength, config) + config.nationalStarterMargin + shift,
                    config.nationalStartBarCap);
}

bool StartsMatch(const NationalState& national, float nationalStrength, const BalanceConfig& config,
                 const PlayerState& player, int rivalShift) {
    const int shift = rivalShift + NationalCoachService::StartBarShift(national);
    return !SquadService::BelowStarterFloor(player, config) &&
           national.trust >= StartBar(nationalStrength, config, shift);
}

// ---- What changes it ----

int Baseline(const PlayerState& player, const BalanceConfig& config) {
    return std::clamp(
        RoundToInt(config.nationalTrustPerReputation * static_cast<float>(player.reputation)), 0,
        config.nationalTrustNameCap);
}

int Add(NationalState& national, int delta) {
    const int before = national.trust;
    national.trust = TrustService::Damped(before, delta);
    return national.trust - before;
}

void EnsureSeeded(NationalState& national, const PlayerState& player, float nationalStrength,
                  const BalanceConfig& config) {
    if (std::exchange(national.trustSeeded, true)) return;
    national.trust = Baseline(player, config);
    if (national.calledUp)
        national.trust = std::max(national.trust, Required(nationalStrength, config) + 2);
    national.trust = std::clamp(national.trust, 0, 100);
}

void MeetNewCoach(NationalState& national, const PlayerState& player, const BalanceConfig& config) {
    const int byName = Baseline(player, config);
    national.trust = std::clamp(national.trust + (byName - national.trust) / 4, 0, 100);
}

// How much better he was than anybody expected, in trust.
static float Merit(const NationalState& national, const MatchSummary& match,
                   const BalanceConfig& config) {
    const float expected = TrustService::ExpectedRating(match.ovr, config, match.position);
    const float shift = TrustService::StrengthShift(match.strengthGap, config);
    // Five minutes say little: else nobody would ever come back from the bench.
    const float seen = std::min(1.0f, static_cast<float>(match.minutes) / 45);
    return seen * (match.rating - expected + shift) * config.nationalTrustPerRating *
           NationalCoachService::RatingFactor(national, match.position);
}

static int RedCard(const MatchSummary& match, const BalanceConfig& config) {
    return match.sentOff ? config.nationalTrustRedCard : 0;
}

// What he does in a great club counts for more.
static float ClubFactor(float clubStrength, const BalanceConfig& config) {
    return std::clamp((clubStrength - config.nationalClubPivot) / 40 + 1, 0.6f, 1.5f);
}

int AfterClubMatch(NationalState& national, const MatchSummary& match, float clubStrength,
                   const BalanceConfig& config) {
    const float goals = NationalCoachService::GoalFactor(national) *
                        static_cast<float>(match.goals * config.nationalTrustPerGoal);
    const auto assists = static_cast<float>(match.assists * config.nationalTrustPerAssist);
    const float change =
        (Merit(national, match, config) + goals + assists) * ClubFactor(clubStrength, config);
    return Add(national, RoundToInt(change) - RedCard(match, config));
}

int AfterNationalMatch(NationalState& national, const MatchSummary& match,
                       const BalanceConfig& config) {
    const float goals = NationalCoachService::GoalFactor(national) *
                        static_cast<float>(match.goals * config.nationalTrustPerGoal * 2);
    return Add(national, RoundToInt(Merit(national, match, config) * 1.5f) + RoundToInt(goals) +
                             match.assists * config.nationalTrustPerAssist * 2 +
                             NationalCoachService::TeamResult(national, match.won, match.lost) -
                             RedCard(match, config));
}

int AfterIdleWeek(NationalState& national, const BalanceConfig& config) {
    return Add(national, -RoundToInt(NationalCoachService::IdleFactor(national) *
                                     static_cast<float>(config.nationalTrustIdleWeek)));
}

void AfterTrophy(NationalState& national, const BalanceConfig& config) {
    Add(national, config.nationalTrustTrophy);
}

void WeeklyDrift(NationalState& national, const PlayerState& player, const BalanceConfig& config) {
    if (national.calledUp) return;
    const int baseline = Baseline(player, config);
    if (national.trust < baseline)
        Add(national, 1);
    else if (national.trust > baseline)
        --national.trust;
}

// ---- What is said of it ----

namespace {

// How far he is from a call-up, as a share of the way.
enum class Nearness { Any, Listed, Watched, Named, Unknown };

Nearness NearnessOf(const NationalState& national, int required) {
    const int gap = required - national.trust;
    const float share = static_cast<float>(gap) / static_cast<float>(std::max(1, required));
    return gap < 1          ? Nearness::Any
           : share <= 0.05f ? Nearness::Listed
           : share <= 0.2f  ? Nearness::Watched
           : share <= 0.45f ? Nearness::Named
                            : Nearness::Unknown;
}

}  // namespace

std::string Standing(const NationalState& national, float nationalStrength,
                     const BalanceConfig& config) {
    if (national.retiredFromNational) return L::T("ты ушёл из сборной сам");
    if (national.farewellAnnounced) return L::T("впереди прощальный матч");
    if (national.calledUp) {
        const int margin = national.trust - DropLevel(nationalStrength, config);
        return L::T(margin < 4 ? "ещё пара тусклых матчей — и отчислят"
                    : margin > 12 ? "в обойме прочно"
                                  : "место шатается");
    }
    static constexpr const char* kTexts[] = {"вызов может прийти в любую неделю",
                                             "ты в списке — ждут повода", "за тобой ездят смотреть",
                                             "твою фамилию называют", "о тебе там не знают"};
    const Nearness nearness = NearnessOf(national, Required(nationalStrength, config));
    if (nearness == Nearness::Unknown && national.caps > 0)
        return L::T("тебя там помнят, но не ждут");
    return L::T(kTexts[static_cast<int>(nearness)]);
}

std::string Advice(const NationalState& national, float nationalStrength,
                   const BalanceConfig& config) {
    if (national.retiredFromNational)
        return L::T("Карьера в сборной завершена — её матчи ты теперь смотришь с трибуны.");
    if (national.farewellAnnounced)
        return L::T("Прощальный матч — твой при любой форме: тренер выпустит тебя в старте.");
    if (national.calledUp)
        return L::T(
            "В составе имя больше не помогает: место держат матчи. Слабые оценки и недели "
            "в запасе тянут вниз.");
    switch (NearnessOf(national, Required(nationalStrength, config))) {
        case Nearness::Any:
        case Nearness::Listed:
            return L::T("Дальше решает один заметный матч — гол, передача, разгром.");
        case Nearness::Watched:
            return L::T("Смотрят на оценки в клубе и на то, в какой лиге ты играешь.");
        case Nearness::Named:
            return L::T("Громкое имя держит тебя на виду, но выше поднимают только матчи.");
        default:
            return L::T(
                "Туда попадают из основы сильных клубов. Начни с того, чтобы играть каждую "
                "неделю.");
    }
}

std::string HubLine(const NationalState& national, const std::string& teamName,
                    float nationalStrength, const BalanceConfig& config) {
    const std::string standing = Standing(national, nationalStrength, config);
    return national.calledUp ? L::F("{0}: в составе · {1}", teamName, standing)
                             : teamName + ": " + standing;
}

}  // namespace NationalTrustService
