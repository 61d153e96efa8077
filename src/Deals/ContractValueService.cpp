#include "Deals/ContractValueService.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Deals/DemandService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Hero/SquadService.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Contracts.h"

namespace ContractValueService {

using SquadService::Outlook;

// ---- What he will do there ----

static float LevelOver(const Signing& signing) {
    return DemandService::LevelOverClub(signing.ovr, signing.clubStrength);
}
static float OutputPerMatch(const Signing& signing, const BalanceConfig& config) {
    return DemandService::PersonalFactor(signing.ovr, signing.clubStrength, config) *
           config.demandOutputPerMatch;
}

float MatchShare(const Signing& signing, const BalanceConfig& config) {
    return std::clamp(
        config.contractMatchShareBase + LevelOver(signing) * config.contractMatchShareSlope,
        config.contractMatchShareMin, config.contractMatchShareMax);
}

ContractExpectations Expect(const Signing& signing, int clubLeagueMatches, int strengthRank,
                            const BalanceConfig& config) {
    const auto& trophies = config.contractTrophyChanceByRank;
    const bool amongBest = strengthRank >= 1 && strengthRank <= static_cast<int>(trophies.size());
    ContractExpectations expected;
    expected.playShare = std::clamp(
        config.contractPlayShareBase + LevelOver(signing) * config.contractPlayShareSlope,
        config.contractPlayShareMin, config.contractPlayShareMax);
    expected.matchShare = MatchShare(signing, config);
    expected.matches = expected.matchShare * static_cast<float>(std::max(0, clubLeagueMatches));
    expected.goals = OutputPerMatch(signing, config) * expected.matches *
                     (signing.position ? signing.position->goalsOutput : 1);
    expected.trophies = amongBest ? trophies[static_cast<size_t>(strengthRank - 1)]
                                  : config.contractTrophyChanceRest;
    return expected;
}

void ExpectStage2(ContractOffer& offer, const Signing& signing, const BalanceConfig& config) {
    const float overCaps = static_cast<float>(signing.ovr - config.contractCapsOvr) / 10;
    offer.expAssists = OutputPerMatch(signing, config) * offer.expMatches *
                       (signing.position ? signing.position->assistsOutput : 0.3f);
    offer.expCaps = std::clamp(overCaps, 0.0f, 1.0f) * config.contractCapsPerSeason;
    offer.expAwardUnits =
        std::clamp(LevelOver(signing) / 20, 0.0f, 1.0f) * config.contractAwardUnitsTop;
}

void ClauseChances(ContractOffer& offer, const League& league, const BalanceConfig& config) {
    const auto chance = [&](int fromEdge) {
        return fromEdge <= 2   ? config.contractClauseChanceEdge
               : fromEdge <= 4 ? config.contractClauseChanceNear
                               : config.contractClauseChanceRest;
    };
    const bool ranked = league.rank >= 1, mayDrop = ranked && league.clubs > 0;
    offer.expPromotion = ranked && league.tier >= 2 ? chance(league.rank) : 0;
    offer.expRelegation =
        mayDrop && league.hasLowerTier ? chance(league.clubs - league.rank + 1) : 0;
}

// ---- How the club pays ----

// Strong and rich clubs lean to wages, weak and poor ones to bonuses.
ClubPayStyle StyleFor(float clubStrength, float wealth, int32_t seed) {
    const float strong = std::clamp((clubStrength - 65) / 20, -1.0f, 1.0f);
    const float rich = std::clamp((wealth - 1) * 2, -1.0f, 1.0f);
    const float lean = 0.5f * strong + 0.5f * rich;
    const double leaning = static_cast<double>(std::abs(lean) * 0.55f + 0.2f);
    const double roll =
        Random(static_cast<int32_t>(static_cast<uint32_t>(seed) * 486187739u + 11u)).NextDouble();
    if (roll >= leaning && roll < leaning + (1 - leaning) * 0.6) return ClubPayStyle::Balanced;
    return (roll < leaning) == (lean >= 0) ? ClubPayStyle::WageHeavy : ClubPayStyle::BonusHeavy;
}

static double BonusValue(const ContractOffer& offer, const BalanceConfig& config) {
    return ItemValue(TalkItem::GoalBonus, offer.goalBonus, offer, config) +
           ItemValue(TalkItem::MatchBonus, offer.matchBonus, offer, config) +
           ItemValue(TalkItem::TrophyBonus, offer.trophyBonus, offer, config) +
           ItemValue(TalkItem::SigningBonus, offer.signingBonus, offer, config);
}

void ApplyStyle(ContractOffer& offer, ClubPayStyle style, const BalanceConfig& config) {
    offer.payStyle = style;
    if (style == ClubPayStyle::Balanced) return;
    const bool wages = style == ClubPayStyle::WageHeavy;
    const double before = BonusValue(offer, config);
    const float scale = wages ? config.payStyleWageBonusScale : config.payStyleBonusScale;
    offer.goalBonus = std::max<int64_t>(
        1, RoundToInt64(static_cast<double>(offer.goalBonus) * static_cast<double>(scale)));
    if (!wages) offer.matchBonus = NegotiationService::MatchBonus(offer, config);
    const double saved = before - BonusValue(offer, config);
    const double perWage = std::max(1.0, ItemValue(TalkItem::Wage, 1, offer, config));
    offer.wagePerWeek = offer.baseWage =
        std::max(WageFloor(offer.wagePerWeek, config),
                 RoundToInt64(static_cast<double>(offer.wagePerWeek) + saved / perWage));
}

// ---- What it promises, and what it secures itself against ----

float RoleShare(RolePromise role, const BalanceConfig& config) {
    switch (role) {
        case RolePromise::Rotation:
            return config.rolePromiseShareRotation;
        case RolePromise::Regular:
            return config.rolePromiseShareRegular;
        case RolePromise::Key:
            return config.rolePromiseShareKey;
        case RolePromise::None:
            break;
    }
    return 0;
}

RolePromise DefaultRole(float playShare, Outlook outlook, const BalanceConfig& config) {
    if (outlook == Outlook::Bench) return RolePromise::None;
    const RolePromise most = outlook == Outlook::Starter ? RolePromise::Key : RolePromise::Rotation;
    for (RolePromise role : {RolePromise::Key, RolePromise::Regular, RolePromise::Rotation})
        if (role <= most && playShare >= RoleShare(role, config)) return role;
    return RolePromise::None;
}

void ApplyClubClauses(ContractOffer& offer, Outlook outlook, const BalanceConfig& config) {
    offer.usesRole = !offer.isLoan;
    offer.role = offer.isLoan ? RolePromise::None
                              : DefaultRole(offer.expPlayShare - config.contractRolePromiseMargin,
                                            outlook, config);
    offer.relegationCut =
        !offer.isLoan && offer.expRelegation >= config.contractRelegationCutChance;
}

// ---- Terms in money ----

static double SeasonsOf(const ContractOffer& offer) {
    return std::max(1, offer.seasons);
}

// A raise or cut holds from the second season on.
static double ClauseYears(float chance, int percent, const ContractOffer& offer,
                          const BalanceConfig& config) {
    return percent / 100.0 * static_cast<double>(chance) * static_cast<double>(offer.wagePerWeek) *
           config.seasonWeeks * (SeasonsOf(offer) - 1);
}

static double RiseValue(int64_t percent, const ContractOffer& offer, const BalanceConfig& config) {
    const double growth = 1 + static_cast<double>(std::max<int64_t>(0, percent)) / 100;
    double sum = 0, factor = growth;
    for (int season = 1; season < offer.seasons; ++season, factor *= growth)
        sum += factor - 1;
    return sum * static_cast<double>(offer.wagePerWeek) * config.seasonWeeks;
}

static double RoleValue(RolePromise role, const ContractOffer& offer, const BalanceConfig& config) {
    const float above = RoleShare(role, config) - offer.expPlayShare;
    if (above <= 0) return 0;
    return static_cast<double>(above) * static_cast<double>(config.rolePromiseValueWeeks) *
           static_cast<double>(NegotiationService::BaseWage(offer)) * SeasonsOf(offer) *
           (1 - offer.talk.roleDiscountPercent / 100.0);
}

static double GuaranteeValue(const ContractOffer& offer, const BalanceConfig& config) {
    return static_cast<double>(1 - offer.expPlayShare) * config.starterGuaranteeWeeks *
           static_cast<double>(NegotiationService::BaseWage(offer)) *
           static_cast<double>(config.contractGuaranteeWageShare);
}

double Expected(const BonusClause& clause, const ContractOffer& offer,
                const BalanceConfig& config) {
    constexpr double kShareOfContractAfterRaise = 0.4;
    const double aTime =
        static_cast<double>(clause.amount) * static_cast<double>(clause.rate) * SeasonsOf(offer);
    if (RoleBonusCatalog::IsSeason(clause.kind)) return aTime;
    if (RoleBonusCatalog::IsRaise(clause.kind))
        return aTime * config.seasonWeeks * kShareOfContractAfterRaise;
    const double matches = aTime * static_cast<double>(offer.expMatches);
    return RoleBonusCatalog::IsTeam(clause.kind)
               ? matches
               : matches * (1 + static_cast<double>(config.contractCupMatchShare));
}

static double ClauseValue(TalkItem item, int64_t amount, const ContractOffer& offer,
                          const BalanceConfig& config) {
    const BonusClause* clause = ContractTalkService::ClauseAt(offer, item);
    if (!clause) return 0;
    BonusClause asked = *clause;
    asked.amount = amount;
    return Expected(asked, offer, config);
}

double ItemValue(TalkItem item, int64_t amount, const ContractOffer& offer,
                 const BalanceConfig& config) {
    const auto money = static_cast<double>(amount);
    const auto perSeason = [&](float times, float cups = 0) {
        return money * static_cast<double>(times) * SeasonsOf(offer) *
               (1 + static_cast<double>(cups));
    };
    switch (item) {
        case TalkItem::Wage:
            return money * config.seasonWeeks * SeasonsOf(offer);
        case TalkItem::GoalBonus:
            return perSeason(offer.expGoals, config.contractCupOutputShare);
        case TalkItem::AssistBonus:
            return perSeason(offer.expAssists, config.contractCupOutputShare);
        case TalkItem::MatchBonus:
            return perSeason(offer.expMatches, config.contractCupMatchShare);
        case TalkItem::TrophyBonus:
            return perSeason(offer.expTrophies);
        case TalkItem::CapBonus:
            return perSeason(offer.expCaps);
        case TalkItem::AwardBonus:
            return perSeason(offer.expAwardUnits);
        case TalkItem::SigningBonus:
            return money * static_cast<double>(config.signingPreference);
        case TalkItem::LoyaltyBonus:
            return money * static_cast<double>(config.contractLoyaltyChance);
        case TalkItem::Guarantee:
            return amount > 0 ? GuaranteeValue(offer, config) : 0;
        case TalkItem::Role:
            return RoleValue(static_cast<RolePromise>(amount), offer, config);
        case TalkItem::WageRise:
            return RiseValue(amount, offer, config);
        case TalkItem::PromotionRaise:
            return amount < 1 ? 0
                              : ClauseYears(offer.expPromotion, config.promotionRaisePercent, offer,
                                            config);
        case TalkItem::RelegationCut:
            return amount < 1 ? 0
                              : -ClauseYears(offer.expRelegation, config.relegationCutPercent,
                                             offer, config);
        case TalkItem::Seasons:
        case TalkItem::Release:
        case TalkItem::Demand:
            return 0;  // they have no price of their own, only one for a change
        default:
            return ClauseValue(item, amount, offer, config);
    }
}

// ---- What an ask costs ----

int64_t PointWage(const ContractOffer& offer) {
    const int64_t offered = offer.talk.wageBeforeCashOut > 0 ? offer.talk.wageBeforeCashOut
                                                             : NegotiationService::BaseWage(offer);
    return offered - offer.keptWage;
}
double PointMoney(const ContractOffer& offer, const BalanceConfig& config) {
    return static_cast<double>(PointWage(offer)) * static_cast<double>(config.talkPointWeeks);
}

// The young want short contracts and their clubs long ones; later it is the other way round.
static double SeasonsDelta(int64_t asked, int64_t opening, const ContractOffer& offer,
                           const BalanceConfig& config) {
    const bool wantsLonger = offer.playerAge >= config.contractLongFavorAge;
    const double cost = static_cast<double>(std::abs(asked - opening)) *
                        static_cast<double>(NegotiationService::BaseWage(offer)) *
                        static_cast<double>(config.contractSeasonValueWeeks);
    return (asked > opening) == wantsLonger ? cost : -cost;
}

static double DemandDelta(int64_t asked, const ContractOffer& offer, const BalanceConfig& config) {
    const int points = asked > 0   ? -config.negotiationDemandUpGain
                       : asked < 0 ? config.negotiationPriceDemandDown
                                   : 0;
    return points * PointMoney(offer, config);
}

double Delta(TalkItem item, int64_t asked, const ContractOffer& offer,
             const BalanceConfig& config) {
    const int64_t opening = ContractTalkService::Opening(item, offer);
    if (item == TalkItem::Demand) return DemandDelta(asked, offer, config);
    if (item == TalkItem::Release)
        return ReleaseCost(asked, opening, offer.releaseValueRef, config);
    const double delta = item == TalkItem::Seasons ? SeasonsDelta(asked, opening, offer, config)
                                                   : ItemValue(item, asked, offer, config) -
                                                         ItemValue(item, opening, offer, config);
    // The club credits what it gains at less than it is worth.
    return delta < 0 ? delta * static_cast<double>(config.tradeCredit) : delta;
}

// What a lower fee costs, as a share of his value: all of it at the floor.
static double Discount(int64_t asked, int64_t opening, int64_t valueRef,
                       const BalanceConfig& config) {
    const int64_t floor = ReleaseFeeService::FloorFor(valueRef, opening, config);
    if (floor >= opening) return 0;
    const double cut = static_cast<double>(opening - std::max(asked, floor)) /
                       static_cast<double>(opening - floor);
    return std::clamp(cut, 0.0, 1.0) * static_cast<double>(config.releaseCostShare);
}

double ReleaseCost(int64_t asked, int64_t opening, int64_t valueRef, const BalanceConfig& config) {
    if (asked == opening) return 0;
    if (valueRef < 1)
        valueRef =
            opening < 1
                ? 0
                : RoundToInt64(static_cast<double>(opening) /
                               std::max(0.01, static_cast<double>(config.releaseOpenMultiple)));
    if (valueRef < 1) return 0;
    const auto value = static_cast<double>(valueRef);
    if (opening < 1) {  // a clause that the club did not offer
        const int64_t usual = ReleaseFeeService::Opening(valueRef, config);
        return value * (Discount(asked, usual, valueRef, config) +
                        static_cast<double>(config.releaseAddShare));
    }
    if (asked == 0) return value * static_cast<double>(config.releaseRemoveShare);
    if (asked < opening) return value * Discount(asked, opening, valueRef, config);
    const int64_t range = opening - ReleaseFeeService::FloorFor(valueRef, opening, config);
    return -value * static_cast<double>(config.releaseCostShare) *
           static_cast<double>(asked - opening) / static_cast<double>(std::max<int64_t>(1, range)) *
           static_cast<double>(config.tradeCredit);
}

int64_t WageFloor(int64_t wage, const BalanceConfig& config) {
    // In thousandths: 60 % of 1,000 is 600, not a hair above.
    const int64_t share = std::lround(config.wageFloorShare * 1000);
    return std::max<int64_t>(1, (wage * share + 999) / 1000);
}

}  // namespace ContractValueService
