#include "Deals/OfferWage.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Deals/Suitors.h"
#include "Deals/WageService.h"
#include "Hero/OriginService.h"
#include "Hero/SquadService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "World/ClubFinanceService.h"

namespace TransferService {

// A richer country than his own pays him more, a poorer one less.
static float WageMultiplier(const HeroMarket& hero, const CountryDef* country) {
    const CountryDef* home = hero.world.def->FindCountry(hero.career.countryId);
    if (!country || !home || country == home) return 1;
    const auto richer = static_cast<float>(country->prestige - home->prestige);
    return std::max(0.75f, 1 + hero.config.foreignWagePerPrestige * richer);
}

float RoleWageShare(SquadService::Outlook outlook, const BalanceConfig& config) {
    using SquadService::Outlook;
    return outlook == Outlook::Starter     ? 1
           : outlook == Outlook::Contested ? config.wageContestedShare
                                           : config.wageBenchShare;
}

int64_t OfferWage(const HeroMarket& hero, const std::string& clubId, float appeal,
                  float financeMul) {
    const BalanceConfig& config = hero.config;
    const PlayerState& player = hero.player;
    const CountryDef* country = hero.world.CountryOfClub(clubId);
    const float strength = hero.world.Strength(clubId);
    const int64_t usual =
        WageService::Weekly(strength,
                            {appeal, WageService::Prime(player.ageYears, player.reputation, config),
                             WageService::Wealth(country, config)},
                            config);
    const float factor =
        WageMultiplier(hero, country) * financeMul * RoleWageShare(OutlookAt(hero, clubId), config);
    const int64_t wage =
        std::max(RoundToInt64(static_cast<double>(usual) * static_cast<double>(factor)),
                 RoundToInt64(WageService::Floor(strength, config)));
    return WageService::Round(OriginService::EarlyWage(hero.origin, hero.career.contractsSigned,
                                                       wage, config.startWagePerWeek));
}

int64_t WageEstimate(const HeroMarket& hero, const std::string& clubId) {
    const auto level = ClubFinanceService::Level(*hero.world.world, clubId);
    return OfferWage(hero, clubId, Appeal(hero.player, hero.position, hero.config),
                     ClubFinanceService::OfferMul(level));
}

}  // namespace TransferService
