#include "Flow/Week/Rest.h"

#include "Data/BalanceConfig.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Hero/EnergyService.h"
#include "Hero/WeekFocusService.h"
#include "Life/HomeService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Match/PerkService.h"

namespace GameFlow {

static void RestForDays(const Career& career, PlayerState& hero, WeekFocus focus, int days,
                        bool nationalTrip) {
    const BalanceConfig& config = career.content.balance;
    EnergyService::Add(hero, -TrainerService::WeeklyEnergyCost(career.state, config));
    const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
    const auto recovery = nationalTrip ? EnergyService::CampRecovery : EnergyService::Recovery;
    for (const float gain : {recovery(hero, config, comfort, days, PlayerOrigin(career)),
                             WeekFocusService::RecoveryBonus(focus, config),
                             HomeService::WeeklyEnergy(hero, career.state)})
        EnergyService::Add(hero, gain);
}

void RestForWeek(const Career& career, PlayerState& hero, WeekFocus focus, bool nationalTrip) {
    RestForDays(career, hero, focus, 7 - career.state.recoveredDays, nationalTrip);
}

// The week's matches take their strength, and the days between them give some back; the days that
// are left after the last one.
static int PlayAhead(Career& career, PlayerState& hero) {
    const BalanceConfig& config = career.content.balance;
    const OriginDef* origin = PlayerOrigin(career);
    const float spared = PerkService::Collect(hero, career.content.perks, config).energyGuard;
    const float match = EnergyService::MatchCost(config) * (1 - spared) *
                        EnergyService::DrainMultiplier(hero, config, origin);
    const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
    const int midweek = MidweekGamesAhead(career);
    const int between =
        midweek > 1 ? EnergyService::MidweekBetweenCupsDays : EnergyService::MidweekToWeekendDays;
    for (int game = 0; game < midweek; ++game) {
        EnergyService::Add(hero, -match);
        EnergyService::Add(hero, EnergyService::Recovery(hero, config, comfort, between, origin));
    }
    if (midweek == 0 || PlaysAtWeekend(career)) EnergyService::Add(hero, -match);
    return 7 - career.state.recoveredDays - midweek * between;
}

// The days that are left to rest.
static int PlayWeek(Career& career, PlayerState& hero) {
    const bool plays = CalendarHasMatch(career) && career.state.squadRole == SquadRole::Starter &&
                       (MidweekGamesAhead(career) > 0 ||  // banned from one of several, he plays on
                        !IsBanned(hero, NextClubMatch(career)));
    return plays ? PlayAhead(career, hero) : 7 - career.state.recoveredDays;
}

float EnergyNextWeek(Career& career, WeekFocus focus) {
    PlayerState hero = career.hero;
    const int days = PlayWeek(career, hero);
    RestForDays(career, hero, focus, days, false);
    LifeSupportService::EndWeek(hero);
    return hero.energy;
}

float EnergyAfterMatches(Career& career) {
    PlayerState hero = career.hero;
    PlayWeek(career, hero);
    return hero.energy;
}

}  // namespace GameFlow
