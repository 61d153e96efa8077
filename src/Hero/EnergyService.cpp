#include "Hero/EnergyService.h"

#include <algorithm>
#include <cmath>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace EnergyService {

using EnergyTrackService::Step;

static float Steps(const PlayerState& player, Step step) {
    return static_cast<float>(EnergyTrackService::Count(EnergyTrackService::Level(player), step));
}

void Add(PlayerState& player, float by) {
    player.energy = std::clamp(player.energy + by, 0.0f, 1.0f);
}

// ---- Matches ----

void AfterMatch(PlayerState& player, float left) {
    player.energy = left;
}

float MatchCost(const BalanceConfig& config) {
    constexpr float kMoment = 0.03f;
    return config.matchBaseEnergyDrain +
           static_cast<float>(config.decisionMomentsPerMatch) * kMoment;
}

float DrainMultiplier(const PlayerState& player, const BalanceConfig& config,
                      const OriginDef* origin) {
    const float drain = config.energyStartDrainMultiplier -
                        config.energyLevelDrainStep * Steps(player, Step::Drain);
    return std::clamp(drain, 0.6f, 1.4f) * OriginService::EnergyDrainMultiplier(origin, player);
}

float SecondWindFloor(const PlayerState& player, const BalanceConfig& config) {
    const int all = EnergyTrackService::Count(EnergyTrackService::MaxLevel, Step::SecondWind);
    return config.energyFloorMultiplier +
           Steps(player, Step::SecondWind) / static_cast<float>(all) * config.secondWindLift;
}

float StrainInjuryMultiplier(const CareerState& career) {
    return 1 + career.stimulantStrain;
}

// ---- Rest ----

static float WeekBase(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                      const OriginDef* origin) {
    const float bonus = config.energyStartRecoveryBonus +
                        config.energyLevelRecoveryStep * Steps(player, Step::Recovery);
    return OriginService::EnergyRecoveryMultiplier(origin) *
           (config.weeklyEnergyRecovery + bonus + config.lifestyleRecoveryWeight * lifestyleBonus);
}

// A part of it is the same for everybody; another closes a share of the gap to full energy.
static float RecoveryBy(const PlayerState& player, const BalanceConfig& config,
                        float lifestyleBonus, int days, float weeklyShare,
                        const OriginDef* origin) {
    const float part = static_cast<float>(std::clamp(days, 0, 7)) / 7;
    const float share = std::clamp(weeklyShare, 0.0f, 1.0f);
    return part * WeekBase(player, config, lifestyleBonus, origin) +
           (1 - std::pow(1 - share, part)) * (1 - player.energy);
}

float Recovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
               int days, const OriginDef* origin) {
    return RecoveryBy(player, config, lifestyleBonus, days, config.weeklyRecoveryShare, origin);
}
float CampRecovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                   int days, const OriginDef* origin) {
    return RecoveryBy(player, config, lifestyleBonus, days,
                      std::max(config.weeklyRecoveryShare, config.nationalCampRecoveryShare),
                      origin);
}
float ContinentalRecovery(const PlayerState& player, const BalanceConfig& config,
                          float lifestyleBonus, int days, const OriginDef* origin) {
    return RecoveryBy(player, config, lifestyleBonus, days,
                      std::max(config.weeklyRecoveryShare, config.continentalMidweekRecoveryShare),
                      origin);
}
float WeeklyRecovery(const PlayerState& player, const BalanceConfig& config, float lifestyleBonus,
                     const OriginDef* origin) {
    return WeekBase(player, config, lifestyleBonus, origin) +
           config.weeklyRecoveryShare * (1 - player.energy);
}

void EndWeek(CareerState& career, const BalanceConfig& config) {
    career.drinksThisWeek = 0;
    career.stimulantStrain = std::max(0.0f, career.stimulantStrain - config.stimulantStrainDecay);
}

// ---- Drinks ----

// Each one that he has already had this week halves the next.
float RestoreNow(const EnergyDrinkDef& drink, const CareerState& career) {
    return drink.energyRestore * std::exp2(-static_cast<float>(std::max(0, career.drinksThisWeek)));
}
float GainNow(const EnergyDrinkDef& drink, const PlayerState& player, const CareerState& career) {
    return std::min(RestoreNow(drink, career), std::max(0.0f, 1 - player.energy));
}

static int64_t RoundPrice(int64_t amount) {
    const int64_t step = amount < 10'000      ? 100
                         : amount < 100'000   ? 500
                         : amount < 1'000'000 ? 5'000
                                              : 50'000;
    return Money::InSteps(amount, step);
}

int64_t Price(const EnergyDrinkDef& drink, const CareerState& career, int64_t sponsorWeekly) {
    if (drink.wageWeeks <= 0) return drink.price;
    const int64_t income = career.wagePerWeek + std::max<int64_t>(0, sponsorWeekly);
    const int64_t price =
        RoundPrice(static_cast<int64_t>(static_cast<double>(income) * drink.wageWeeks));
    return career.wagePerWeek > 0 ? price : std::max<int64_t>(drink.price, price);
}

bool IsFull(const PlayerState& player) {
    return player.energy >= 0.995f;
}
std::string FullEnergyReason() {
    return L::T("Энергия и так полная");
}
std::string WeeklyLimitReason() {
    return L::T("Лимит на неделю исчерпан");
}

std::string BlockReason(const EnergyDrinkDef& drink, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config,
                        int64_t sponsorWeekly) {
    if (IsFull(player)) return FullEnergyReason();
    if (player.reputation < drink.minReputation)
        return Gate::Reputation(drink.minReputation, player.reputation);
    if (career.drinksThisWeek >= config.drinksPerWeek) return WeeklyLimitReason();
    return Gate::Money(Price(drink, career, sponsorWeekly), player.money);
}

std::string Use(const EnergyDrinkDef& drink, PlayerState& player, CareerState& career,
                const BalanceConfig& config, int64_t sponsorWeekly) {
    if (!BlockReason(drink, player, career, config, sponsorWeekly).empty()) return {};
    const float before = player.energy;
    player.money -= Price(drink, career, sponsorWeekly);
    Add(player, RestoreNow(drink, career));
    ++career.drinksThisWeek;
    std::string line =
        L::F("{0}: энергия +{1:P0}.", L::T(drink.displayName), player.energy - before);
    if (career.drinksThisWeek >= 2) {
        MoraleService::Apply(player, -config.drinkMoralePenalty, config);
        line += " " + L::T("Организм уже не радуется такому режиму.");
    }
    career.stimulantStrain =
        std::clamp(career.stimulantStrain + drink.strain, 0.0f, config.stimulantStrainCap);
    return line;
}

}  // namespace EnergyService
