#include "Flow/Week/EnergyOffer.h"

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/News/NextMatch.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/SquadService.h"

namespace GameFlow {

// In a friendly everybody is tried, however tired; and whom somebody better keeps on the bench no
// drink brings onto the pitch.
static bool IsWorthIt(const Career& career, const NextMatch& next, float gain) {
    if (next.National() || next.kind == NextMatch::Kind::Friendly) return next.National();
    PlayerState hero = career.hero;
    EnergyService::Add(hero, gain);
    return SquadService::Decide(hero, career.state, PlayerPosition(career), career.content.balance,
                                PlayerOrigin(career)) != SquadRole::Bench;
}

bool ShouldOfferEnergy(Career& career) {
    const PlayerState& hero = career.hero;
    if (!CalendarCanPlay(career) || CalendarRunning(career) || InjuryService::IsInjured(hero) ||
        !SquadService::BelowStarterFloor(hero, career.content.balance) ||
        career.state.energyOfferDay == GameCalendar::TodayOf(&career.state))
        return false;
    const NextMatch next = NextClubMatch(career);
    const EnergyDrinkDef* drink = OfferDrink(career);
    return !IsBanned(hero, next) &&
           ((CanAdEnergy(career) && IsWorthIt(career, next, AdEnergyNow(career))) ||
            (drink && IsWorthIt(career, next, EnergyService::GainNow(*drink, hero, career.state))));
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
