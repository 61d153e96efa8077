#include "Hero/TrustService.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/OriginDef.h"
#include "Data/PositionDef.h"
#include "Hero/CaptainService.h"
#include "Hero/Coaches.h"
#include "Hero/InjuryFormService.h"
#include "Hero/MatchSummary.h"
#include "Hero/OriginService.h"
#include "Hero/PriceProbationService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace TrustService {

// ---- Changes ----

// How much of a change is left of it: all of it in the middle, nothing at the end.
static float Room(float current, bool up) {
    return std::clamp((up ? 100 - current : current) / 50, 0.0f, 1.0f);
}

float Damped(float current, float delta) {
    return std::clamp(current + delta * Room(current, delta > 0), 0.0f, 100.0f);
}
int Damped(int current, int delta) {
    if (delta == 0) return current;
    const float share = Room(static_cast<float>(current), delta > 0);
    int step = RoundToInt(share * static_cast<float>(delta));
    if (step == 0 && share > 0.15f) step = delta > 0 ? 1 : -1;
    return std::clamp(current + step, 0, 100);
}

static void RememberLastWeek(CareerState& career) {
    if (career.trustSnapshotWeek == career.week) return;
    career.coachTrustLastWeek = career.coachTrust;
    career.teamTrustLastWeek = career.teamTrust;
    career.fanTrustLastWeek = career.fanTrust;
    career.trustSnapshotWeek = career.week;
}

Delta WouldChange(const CareerState& career, Delta wished, const BalanceConfig& config) {
    const int team = career.teamTrust;
    return {
        Damped(career.coachTrust, wished.coach) - career.coachTrust,
        CaptainService::TeamFloor(career, config, team, Damped(team, wished.team)) - team,
        Damped(career.fanTrust, wished.fans) - career.fanTrust,
    };
}

Delta Add(CareerState& career, Delta wished, const BalanceConfig& config) {
    RememberLastWeek(career);
    const Delta change = WouldChange(career, wished, config);
    career.coachTrust += change.coach;
    career.teamTrust += change.team;
    career.fanTrust += change.fans;
    return change;
}

void Shift(CareerState& career, Delta by) {
    const auto move = [](int& trust, int points) { trust = std::clamp(trust + points, 0, 100); };
    RememberLastWeek(career);
    move(career.coachTrust, by.coach);
    move(career.teamTrust, by.team);
    move(career.fanTrust, by.fans);
}

Delta AfterBenchWeek(CareerState& career, const BalanceConfig& config) {
    return Add(career, {-1, 0, -1}, config);
}
Delta AfterInjuryWeek(CareerState& career, const PlayerState& player, const BalanceConfig& config) {
    if (!InjuryFormService::LongInjury(player, config)) return {};
    return Add(career, {-config.injuryTrustPerWeek, 0, 0}, config);
}
Delta AfterSuspension(CareerState& career, const BalanceConfig& config) {
    return Add(career, {-3, -1, -2}, config);
}
void AfterDemand(CareerState& career, int coach, const BalanceConfig& config) {
    if (coach != 0) Add(career, {coach, 0, 0}, config);
}
void AfterTrophy(CareerState& career, const BalanceConfig& config) {
    Add(career, {6, 6, 10}, config);
}

int TrustFromName(const PlayerState& player) {
    constexpr int kStranger = 42;  // has never heard of him
    return std::clamp(kStranger + player.reputation / 30, kStranger, 65);
}
void ForgetLastWeek(CareerState& career) {
    career.trustSnapshotWeek = -1;
}
void ResetForNewClub(CareerState& career, const PlayerState& player) {
    career.coachTrust = career.fanTrust = TrustFromName(player);
    career.teamTrust = Neutral;
    ForgetLastWeek(career);
}
void ResetForNewCoach(CareerState& career, const PlayerState& player) {
    career.coachTrust = TrustFromName(player);
    career.coachTrustLastWeek = -1;
}

// ---- A match ----

float RatingShift(const PositionDef* position) {
    return position ? position->outputRatingShift : 0;
}

float ExpectedRating(int ovr, const BalanceConfig& config, const PositionDef* position) {
    const float offset = position ? position->trustRatingOffset : 0;
    return std::clamp(config.trustRatingBase +
                          config.trustRatingPerOvr * static_cast<float>(ovr - 40) + offset -
                          RatingShift(position),
                      5.5f, 8.5f);
}

float StrengthShift(float strengthGap, const BalanceConfig& config) {
    const float cap = std::max(0.0f, config.trustRatingGapCap);
    return std::clamp(config.trustRatingPerStrengthGap * strengthGap, -cap, cap);
}

float ExtrasShift(int extras, const BalanceConfig& config) {
    return config.trustExpectationPerExtra * static_cast<float>(extras);
}

static float RatingGap(const CareerState& career, const MatchSummary& match,
                       const BalanceConfig& config) {
    return match.rating - ExpectedRating(match.ovr, config, match.position) +
           StrengthShift(match.strengthGap, config) - ExtrasShift(career.negotiatedExtras, config);
}

// Each coach looks at something else.
static int CoachChange(const CareerState& career, const MatchSummary& match, float gap,
                       const BalanceConfig& config) {
    const CoachState& coach = career.coach;
    if (coach.name.empty()) return RoundToInt(gap * config.trustCoachPerRating);
    float change =
        (gap - CoachService::ExpectationShift(coach.bias, config)) * config.trustCoachPerRating +
        CoachService::TrustDelta(coach, match, config);
    if (const float share = CoachService::TeamResultShare(coach.bias); share > 0) {
        const float swing = config.coachTeamResultSwing;
        change = change * (1 - share) + share * (match.won ? swing : match.lost ? -swing : 0);
    }
    change += CoachService::RestPull(coach.bias, career.coachTrust, config);
    return RoundToInt(CoachService::Paced(coach.bias, change, config));
}

static int HarshStart(int change, const MatchSummary& match, const OriginDef* origin) {
    if (!origin || change >= 0 || origin->poorRatingTrustDrop <= 1 ||
        match.rating + RatingShift(match.position) >= origin->poorRatingBelow)
        return change;
    return RoundToInt(origin->poorRatingTrustDrop * static_cast<float>(change));
}

static Delta ChangeOf(const CareerState& career, const MatchSummary& match, float gap,
                      const BalanceConfig& config, const OriginDef* origin) {
    Delta change;
    change.coach = HarshStart(CoachChange(career, match, gap, config), match, origin);
    change.team =
        RoundToInt(gap * config.trustTeamPerRating) + match.assists * config.trustTeamPerAssist;
    change.fans =
        RoundToInt(gap * config.trustFansPerRating) + match.goals * config.trustFansPerGoal;
    const int win = match.won, red = match.sentOff ? config.trustRedCardPenalty : 0;
    change.coach += win - red;
    change.team += win - red;
    change.fans += win - red - static_cast<int>(match.lost);
    change.fans = PriceProbationService::ScaleFans(
        career, OriginService::ScaleFans(origin, change.fans), config);
    return change;
}

// A captain answers for failures.
static void Burden(Delta& change, float multiplier) {
    if (multiplier <= 1) return;
    for (int* one : {&change.coach, &change.team, &change.fans})
        if (*one < 0) *one = static_cast<int>(std::floor(multiplier * static_cast<float>(*one)));
}

// The opponent is a reason only where he has weighed more than the hero's own play, and the same
// way as the rest.
static std::string StrengthNote(float strengthGap, float ratingGap, const Delta& change,
                                const BalanceConfig& config) {
    const float shift = StrengthShift(strengthGap, config);
    const int all = change.coach + change.team + change.fans;
    if (std::fabs(shift) < config.trustGapNoteThreshold ||
        std::fabs(shift) < std::fabs(ratingGap - shift) || shift * static_cast<float>(all) <= 0)
        return {};
    return L::T(shift > 0 ? "Против сильного соперника от тебя ждали меньше."
                          : "От фаворита ждут большего.");
}

// What the coach wanted to see, where his rating alone has cost the hero some trust.
static std::string RatingNote(const CareerState& career, const MatchSummary& match, float gap,
                              const BalanceConfig& config) {
    const float missing =
        (career.coach.Exists() ? CoachService::ExpectationShift(career.coach.bias, config) : 0) -
        gap;
    if (match.sentOff || RoundToInt(missing * config.trustCoachPerRating) < 1) return {};
    return L::F("Рейтинг: {0:F1} при нужных {1:F1}", match.rating, match.rating + missing) + ".";
}

ReportLines AfterMatch(CareerState& career, const MatchSummary& match, const BalanceConfig& config,
                       const OriginDef* origin) {
    const float gap = RatingGap(career, match, config);
    Delta change = ChangeOf(career, match, gap, config, origin);
    Burden(change, CaptainService::FailureMultiplier(career, config));
    change = Add(career, change, config);
    ReportLines news;
    Tell(news, LineKind::Trust, Describe(change));
    if (change.coach < 0) Tell(news, LineKind::Trust, RatingNote(career, match, gap, config));
    Tell(news, LineKind::Trust, StrengthNote(match.strengthGap, gap, change, config));
    const auto price = PriceProbationService::AfterMatch(career, gap, config);
    if (price.fans != 0) Add(career, {.fans = price.fans}, config);
    Tell(news, LineKind::Trust, price.line);
    return news;
}

// ---- What trust does ----

static float FromMiddle(int trust) {
    return static_cast<float>(trust - Neutral) / Neutral;
}

float CoachSquadBonus(const CareerState& career, const BalanceConfig& config) {
    return config.trustSquadWeight * static_cast<float>(career.coachTrust - Neutral);
}

float TeamMomentExpected(const CareerState& career, int moments, const BalanceConfig& config) {
    const float most =
        career.teamTrust >= Neutral ? config.trustMomentBonusMax : config.trustMomentPenaltyMax;
    return FromMiddle(career.teamTrust) * most * static_cast<float>(std::max(0, moments)) /
           static_cast<float>(std::max(1, config.decisionMomentsPerMatch));
}
float EpisodeMean(const CareerState& career, const BalanceConfig& config) {
    const int moments = std::max(1, config.decisionMomentsPerMatch);
    return static_cast<float>(moments) + TeamMomentExpected(career, moments, config);
}
float TeamAssistMultiplier(const CareerState& career) {
    return 0.8f + 0.4f * std::clamp(static_cast<float>(career.teamTrust) / 100, 0.0f, 1.0f);
}
float FanMoraleWeekly(const CareerState& career, const BalanceConfig& config) {
    return config.trustFanMoraleWeekly * FromMiddle(career.fanTrust);
}

}  // namespace TrustService
