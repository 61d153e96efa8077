#include "Deals/NegotiationService.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/DemandService.h"
#include "Hero/SquadService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"

namespace NegotiationService {

int Budget(float margin, int reputation, bool isRenewal, const CareerState& career,
           const BalanceConfig& config) {
    const float points = config.negotiationPerMargin * margin +
                         config.negotiationPerReputation * static_cast<float>(reputation) +
                         static_cast<float>(isRenewal ? config.negotiationRenewalBonus : 0);
    return AgentService::NegotiationBonus(career) +
           std::clamp(RoundToInt(points), 0, config.negotiationBudgetCap);
}

bool GuaranteeAvailable(const PlayerState& player, const CareerState& career,
                        const PositionDef* position, float clubStrength, bool isRenewal,
                        const BalanceConfig& config) {
    const float rival = isRenewal ? static_cast<float>(career.rival.ovr)
                                  : clubStrength - config.rivalStrengthOffset;
    return rival <= SquadService::PlayerScore(player, &career, position, config);
}

void Apply(ContractOffer& offer) {
    offer.guaranteeWeeks = offer.negotiatedExtras = 0;
    offer.demandRaised = offer.releaseClause = false;
    offer.releaseFee = offer.isLoan ? 0 : offer.releaseOpening;
    if (offer.isLoan) offer.signingBonus = 0;
}

int64_t BaseWage(const ContractOffer& offer) {
    return offer.baseWage >= 1 ? offer.baseWage : offer.wagePerWeek;
}

int64_t SigningBonus(const ContractOffer& offer, float agentShare, const BalanceConfig& config) {
    return static_cast<int64_t>(static_cast<double>(offer.wagePerWeek) * config.signingBonusWeeks *
                                static_cast<double>(1 + agentShare));
}

int64_t MatchBonus(const ContractOffer& offer, const BalanceConfig& config) {
    return std::max<int64_t>(1, RoundToInt64(static_cast<double>(config.matchBonusShare) *
                                             static_cast<double>(offer.wagePerWeek)));
}
int64_t TrophyBonus(const ContractOffer& offer, const BalanceConfig& config) {
    return offer.wagePerWeek * config.trophyBonusWeeks;
}
int GuaranteeWeeks(const CareerState& career, const BalanceConfig& config) {
    return config.starterGuaranteeWeeks + AgentService::GuaranteeWeeksBonus(career);
}

int AskedPercent(int percent, const BalanceConfig& config) {
    const int step = std::max(1, config.wageAskStepPercent);
    const int most = std::max(step, config.wageAskMaxPercent);
    return std::clamp(step * RoundToInt(static_cast<float>(percent) / static_cast<float>(step)), 0,
                      most);
}
int64_t AskedWage(const ContractOffer& offer, int percent, const BalanceConfig& config) {
    const int64_t base = BaseWage(offer);
    return base + RoundToInt64(static_cast<double>(base) * AskedPercent(percent, config) / 100);
}

DemandLevel Lowered(DemandLevel level) {
    return level <= DemandLevel::Squad ? DemandLevel::Rotation
                                       : static_cast<DemandLevel>(static_cast<int>(level) - 1);
}
DemandLevel Raised(DemandLevel level) {
    if (level == DemandLevel::None) return DemandLevel::Starter;
    return level >= DemandLevel::Starter ? DemandLevel::Leader
                                         : static_cast<DemandLevel>(static_cast<int>(level) + 1);
}

int64_t TaskPremium(const ContractOffer& offer, const BalanceConfig& config) {
    return offer.wagePerWeek * config.demandPremiumWeeks;
}

// ---- What he has won ----

static int WageGainPercent(const ContractOffer& offer) {
    if (offer.baseWage < 1 || offer.wagePerWeek <= offer.baseWage) return 0;
    return RoundToInt(static_cast<double>(offer.wagePerWeek - offer.baseWage) * 100 /
                      static_cast<double>(offer.baseWage));
}

static std::string DemandWon(const ContractOffer& offer) {
    const TalkTerm* demand = offer.talk.Find(TalkItem::Demand);
    if (!demand || demand->status != TalkStatus::Agreed || demand->asked == 0) return {};
    return L::F(demand->asked < 0 ? "ожидания ниже — «{0}»"
                                  : "ожидания выше — «{0}», с премией за каждую часть сезона",
                DemandService::LevelTitle(offer.demandLevel));
}

// What the club came with by itself is nobody's gain.
std::string Summary(const ContractOffer& offer) {
    const ContractTalkState& talk = offer.talk;
    if (!talk.Started()) return {};
    std::vector<std::string> won;
    const auto add = [&](bool is, std::string text) {
        if (is && !text.empty()) won.push_back(std::move(text));
    };
    const auto money = [&](const char* text, int64_t amount, int64_t opening) {
        add(amount > opening, L::F(text, Money::Format(amount)));
    };
    const int more = WageGainPercent(offer);
    add(more > 0, L::F("оплата выше на {0}%", more));
    money("бонус за подпись {0}", offer.signingBonus, talk.openingSigningBonus);
    money("{0} за матч", offer.matchBonus, talk.openingMatchBonus);
    money("{0} за трофей", offer.trophyBonus, talk.openingTrophyBonus);
    if (offer.releaseOpening < 1 || offer.releaseFee < offer.releaseOpening)
        money("выкуп {0}", offer.releaseFee, 0);
    add(offer.guaranteeWeeks > 0,
        L::F("место в основе на {0}", Plural::Weeks(offer.guaranteeWeeks)));
    if (talk.openingGoalBonus > 0) money("{0} за гол", offer.goalBonus, talk.openingGoalBonus);
    add(talk.openingSeasons > 0 && !offer.isLoan && talk.openingSeasons != offer.seasons,
        L::F("срок {0} вместо {1}", Plural::Seasons(offer.seasons), talk.openingSeasons));
    add(true, DemandWon(offer));
    return won.empty() ? "" : L::F("Выторговано: {0}.", Text::Join(won, ", "));
}

}  // namespace NegotiationService
