#include "Flow/Week/EnergyOffer.h"

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/News/NextMatch.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Place.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/SquadService.h"

namespace GameFlow {

bool ShouldOfferEnergy(Career& career) {
    return CalendarCanPlay(career) && !CalendarRunning(career) &&
           !InjuryService::IsInjured(career.hero) &&
           !IsBanned(career.hero, NextClubMatch(career)) &&
           SquadService::BelowStarterFloor(career.hero, career.content.balance) &&
           career.state.energyOfferDay != GameCalendar::TodayOf(&career.state) &&
           (CanAdEnergy(career) || OfferDrink(career));
}

void MarkEnergyOffered(Career& career) {
    career.state.energyOfferDay = GameCalendar::TodayOf(&career.state);
    career.SaveSoon();
}

// The cheapest that is enough for a start, else the strongest.
const EnergyDrinkDef* OfferDrink(const Career& career) {
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const int64_t brands = BrandWeekly(career);
    const EnergyDrinkDef *enough = nullptr, *strongest = nullptr;
    int64_t cheapest = 0;
    float most = 0;
    for (const EnergyDrinkDef& drink : career.content.drinks) {
        if (!EnergyService::BlockReason(drink, hero, career.state, config, brands).empty())
            continue;
        const float gain = EnergyService::GainNow(drink, hero, career.state);
        const int64_t price = EnergyService::Price(drink, career.state, brands);
        if (hero.energy + gain >= config.squadStarterEnergyFloor && (!enough || price < cheapest)) {
            enough = &drink;
            cheapest = price;
        }
        if (gain > most) {
            strongest = &drink;
            most = gain;
        }
    }
    return enough ? enough : strongest;
}

std::string BuyDrink(Career& career, const EnergyDrinkDef& drink) {
    const std::string result = EnergyService::Use(drink, career.hero, career.state,
                                                  career.content.balance, BrandWeekly(career));
    RefreshSquadRole(career);
    if (!result.empty()) career.Save();
    return result;
}

}  // namespace GameFlow
