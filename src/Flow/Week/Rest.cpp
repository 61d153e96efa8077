#include "Flow/Week/Rest.h"

#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/Week/Calendar.h"
#include "Hero/EnergyService.h"
#include "Hero/TrainerService.h"
#include "Hero/WeekFocusService.h"
#include "Life/HomeService.h"
#include "Life/LifestyleService.h"

namespace GameFlow {

void RestForWeek(const Career& career, PlayerState& hero, WeekFocus focus, bool nationalTrip) {
    const CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    EnergyService::Add(hero, -TrainerService::WeeklyEnergyCost(state));
    const int days = 7 - state.recoveredDays;
    const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
    const auto recovery = nationalTrip ? EnergyService::CampRecovery : EnergyService::Recovery;
    for (const float gain :
         {recovery(hero, config, comfort, days, PlayerOrigin(career)),
          WeekFocusService::RecoveryBonus(focus, config), HomeService::WeeklyEnergy(hero, state)})
        EnergyService::Add(hero, gain);
}

// What a midweek game takes he has only half made up for by the weekend.
float EnergyNextWeek(Career& career, WeekFocus focus) {
    PlayerState hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    if (CalendarHasMatch(career) && career.state.squadRole == SquadRole::Starter) {
        const float match = EnergyService::MatchCost(config) *
                            EnergyService::DrainMultiplier(hero, config, PlayerOrigin(career));
        const auto midweek = static_cast<float>(MidweekGamesAhead(career));
        EnergyService::Add(hero, -match * (1 + midweek / 2));
    }
    RestForWeek(career, hero, focus, false);
    return hero.energy;
}

}  // namespace GameFlow
