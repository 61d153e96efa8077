// What money buys: homes, cars, staff, family paths, businesses, services, drinks; and who pays it:
// sponsors.
#pragma once

#include <cstdint>
#include <string>

#include "Platform/Record.h"

enum class LifestyleCategory { Housing, Car, Personal, Health, Media, Family, Business };
ENUM_NAMES(LifestyleCategory, Housing, Car, Personal, Health, Media, Family, Business)

enum class LifestyleKind { Possession, Path, Portfolio, Staff };

namespace LifestyleKinds {
LifestyleKind Of(LifestyleCategory category);
inline bool IsPath(LifestyleCategory category) {
    return Of(category) == LifestyleKind::Path;
}
inline bool IsStaff(LifestyleCategory category) {
    return Of(category) == LifestyleKind::Staff;
}
inline bool IsPortfolio(LifestyleCategory category) {
    return Of(category) == LifestyleKind::Portfolio;
}
inline bool IsPossession(LifestyleCategory category) {
    return Of(category) == LifestyleKind::Possession;
}
}  // namespace LifestyleKinds

struct LifestyleItemDef {
    std::string id;
    LifestyleCategory category = LifestyleCategory::Housing;
    int illustrationCell = -1;
    std::string displayName, description, trait;
    int64_t price = 0, weeklyUpkeep = 0;
    int priceBand = 1, minReputation = 0, minAge = 0;
    std::string branch, branchName;  // a path or a ladder of staff, and the item's step on it
    int step = 0;
    float pricePerSeason = 0;  // how its price changes
    float weeklyEnergyBonus = 0, weeklyMoraleBonus = 0;
    int reputationOnPurchase = 0, weeklyReputation = 0;
    int weeksToOpen = 0, riskBand = 0;  // of an investment
    float expectedReturn = 0;
    float injuryRiskCut = 0, injuryHealBoost = 0, xpBonus = 0, scandalShield = 0;
    RECORD(LifestyleItemDef, id, category, illustrationCell, displayName, description, trait, price,
           weeklyUpkeep, priceBand, minReputation, minAge, branch, branchName, step, pricePerSeason,
           weeklyEnergyBonus, weeklyMoraleBonus, reputationOnPurchase, weeklyReputation,
           weeksToOpen, riskBand, expectedReturn, injuryRiskCut, injuryHealBoost, xpBonus,
           scandalShield)
};

enum class ConsumableKind { Vacation, Camp, Rehab };
ENUM_NAMES(ConsumableKind, Vacation, Camp, Rehab)

struct ConsumableDef {
    std::string id;
    ConsumableKind kind = ConsumableKind::Vacation;
    std::string displayName, description;
    int64_t price = 0;
    int minReputation = 0;
    float energyRestore = 0, moraleRestore = 0, energyCost = 0, moraleCost = 0;
    int xpGain = 0, reputationGain = 0, injuryWeeksCut = 0;
    RECORD(ConsumableDef, id, kind, displayName, description, price, minReputation, energyRestore,
           moraleRestore, energyCost, moraleCost, xpGain, reputationGain, injuryWeeksCut)
};

struct EnergyDrinkDef {
    std::string id, displayName, description;
    int64_t price = 0;    // the least, or the whole price when it does not follow income
    float wageWeeks = 0;  // the price in weeks of income
    float energyRestore = 0.15f;
    int tier = 1;
    float strain = 0.06f;
    int minReputation = 0;
    RECORD(EnergyDrinkDef, id, displayName, description, price, wageWeeks, energyRestore, tier,
           strain, minReputation)
};

enum class SponsorCategory { Kit, Drink, Tech, Money };
ENUM_NAMES(SponsorCategory, Kit, Drink, Tech, Money)

enum class SponsorFit { Everyone, Scorers, Defenders, Playmakers };
ENUM_NAMES(SponsorFit, Everyone, Scorers, Defenders, Playmakers)

enum class SponsorDemand { None, Goals, Matches, Rating, Contributions, Assists, Tackles };
ENUM_NAMES(SponsorDemand, None, Goals, Matches, Rating, Contributions, Assists, Tackles)

struct SponsorDef {
    std::string id, brandName, description;
    SponsorCategory category = SponsorCategory::Kit;
    int tier = 1, minReputation = 0;
    SponsorFit fit = SponsorFit::Everyone;
    int64_t weeklyFee = 0, signingBonus = 0, goalBonus = 0, trophyBonus = 0;
    int seasons = 2;
    SponsorDemand demand = SponsorDemand::None;
    int demandTarget = 0;
    int64_t demandBonus = 0;
    float shootChancePerWeek = 0, shootEnergyCost = 0.08f;
    bool scandalous = false;
    int reputationOnSign = 0;
    float weeklyMorale = 0;
    int fanTrustOnSign = 0;
    RECORD(SponsorDef, id, brandName, description, category, tier, minReputation, fit, weeklyFee,
           signingBonus, goalBonus, trophyBonus, seasons, demand, demandTarget, demandBonus,
           shootChancePerWeek, shootEnergyCost, scandalous, reputationOnSign, weeklyMorale,
           fanTrustOnSign)

    int64_t BreakFee() const { return 20 * weeklyFee; }
};
