#include "Hero/OriginService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OriginService {

bool IsHomeClub(const PlayerState& player, std::string_view clubId) {
    return !clubId.empty() && clubId == player.homeClubId;
}

// ---- Factors ----

// Of the hero's own origin: the field, never below the least, or the neutral value.
static float FactorOf(const OriginDef* origin, float OriginDef::*factor, float least = 0) {
    return origin ? std::max(least, origin->*factor) : 1;
}
static float WhileYoung(const PlayerState& player, int untilAge, float factor) {
    return untilAge > 0 && player.ageYears < untilAge ? std::max(1.0f, factor) : 1;
}

float MatchXpMultiplier(const OriginDef* origin, const PlayerState& player,
                        const CareerState& career) {
    if (!origin) return 1;
    const bool hungry = origin->hungerSeasons >= 1 && career.season <= origin->hungerSeasons;
    return WhileYoung(player, origin->youthGrowthUntilAge, origin->youthGrowthMultiplier) *
           (hungry ? std::max(1.0f, origin->hungerXpMultiplier) : 1);
}
float TrainingXpMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::trainingXpMultiplier);
}

float InjuryMultiplier(const OriginDef* origin, const PlayerState& player) {
    if (!origin) return 1;
    return WhileYoung(player, origin->youthInjuryUntilAge, origin->youthInjuryMultiplier) *
           std::max(0.0f, origin->injuryMultiplier);
}
float YellowCardMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::yellowCardMultiplier);
}
float EnergyRecoveryMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::energyRecoveryMultiplier);
}
float EnergyDrainMultiplier(const OriginDef* origin, const PlayerState& player) {
    return origin
               ? WhileYoung(player, origin->energyDrainUntilAge, origin->energyDrainYouthMultiplier)
               : 1;
}
int DeclineAgeOffset(const OriginDef* origin) {
    return origin ? origin->declineAgeOffset : 0;
}

float LossMoraleMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::lossMoraleMultiplier, 1);
}

float MoraleFloor(const PlayerState& player, const CareerState& career, const OriginDef* origin) {
    if (!origin) return 0;
    return IsHomeClub(player, career.clubId)
               ? std::max(origin->moraleFloor, origin->homeClubMoraleFloor)
               : origin->moraleFloor;
}
float LeaveHomeMorale(const OriginDef* origin, const PlayerState& player,
                      std::string_view fromClubId) {
    return origin && IsHomeClub(player, fromClubId) ? std::max(0.0f, origin->leaveHomeClubMorale)
                                                    : 0;
}

int ScaleFans(const OriginDef* origin, int fans) {
    if (!origin || fans == 0) return fans;
    const float factor = fans > 0 ? origin->fanTrustGainMultiplier : origin->fanTrustLossMultiplier;
    return RoundToInt(static_cast<float>(fans) * std::max(0.0f, factor));
}

int LoanRefusalTrust(const OriginDef* origin, const CareerState& career) {
    const auto& declined = career.offers.pending;
    const bool loan = std::any_of(declined.begin(), declined.end(),
                                  [](const ContractOffer& offer) { return offer.isLoan; });
    if (!origin || !loan || career.season > origin->loanRefusalSeasons) return 0;
    return std::max(0, origin->loanRefusalTrust);
}

DemandLevel EaseDemand(const OriginDef* origin, DemandLevel level, bool moved) {
    if (!origin || !origin->firstSeasonDemandEase || !moved || level <= DemandLevel::Rotation)
        return level;
    return static_cast<DemandLevel>(static_cast<int>(level) - 1);
}

float InterestGainMultiplier(const OriginDef* origin, const CareerState& career) {
    return origin && career.season <= origin->interestSeasons
               ? std::max(0.0f, origin->interestGainMultiplier)
               : 1;
}
float HomeReleaseMultiplier(const OriginDef* origin, const PlayerState& player,
                            std::string_view clubId) {
    return IsHomeClub(player, clubId) ? FactorOf(origin, &OriginDef::homeClubReleaseMultiplier, 1)
                                      : 1;
}
float ValueMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::valueMultiplier);
}
int64_t EarlyWage(const OriginDef* origin, int contractsSigned, int64_t wage, int64_t floor) {
    if (!origin || contractsSigned >= origin->earlyContractsCount) return wage;
    const int64_t early =
        RoundToInt64(static_cast<double>(origin->earlyContractsWage * static_cast<float>(wage)));
    return std::min(wage, std::max(floor, early));
}
float LifeCostMultiplier(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::lifeCostMultiplier);
}

int SponsorReputation(const OriginDef* origin, const PlayerState& player) {
    const float scale = origin ? std::clamp(origin->sponsorReputationScale, 0.3f, 1.5f) : 1;
    return RoundToInt(static_cast<float>(player.reputation) / scale);
}
int64_t SponsorIncome(const OriginDef* origin, int64_t gross) {
    if (!origin) return gross;
    return RoundToInt64(static_cast<double>(static_cast<float>(gross) *
                                            std::max(0.0f, origin->sponsorIncomeMultiplier)));
}

float ParentsDecay(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::parentsDecayMultiplier);
}
float AbroadMovePenalty(const OriginDef* origin) {
    return FactorOf(origin, &OriginDef::abroadMovePenaltyMultiplier);
}

}  // namespace OriginService

std::vector<std::string> OriginIntro::Frames(const OriginDef* origin, std::string_view playerName,
                                             std::string_view countryName) {
    std::vector<std::string> frames;
    if (!origin) return frames;
    for (const std::string& line : origin->backstoryIntro)
        if (!Text::Trim(line).empty()) frames.push_back(L::F(line, playerName, countryName));
    return frames;
}
