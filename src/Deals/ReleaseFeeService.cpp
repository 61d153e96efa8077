#include "Deals/ReleaseFeeService.h"

#include <algorithm>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/HeroMarket.h"
#include "Deals/TransferFeeService.h"
#include "Hero/OriginService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "World/PlayerValueService.h"

namespace ReleaseFeeService {

int64_t Value(const HeroMarket& hero, const std::string& clubId) {
    const int64_t value =
        PlayerValueService::Value(hero.player, hero.position, hero.config, hero.origin);
    const float share = OriginService::HomeReleaseMultiplier(hero.origin, hero.player, clubId);
    return RoundToInt64(static_cast<double>(value) * static_cast<double>(share));
}

static int64_t Multiple(int64_t amount, float by) {
    return amount < 1
               ? 0
               : PlayerValueService::Round2(static_cast<double>(amount) * static_cast<double>(by));
}

int64_t Opening(int64_t value, const BalanceConfig& config) {
    return Multiple(value, config.releaseOpenMultiple);
}
int64_t Floor(int64_t opening, const BalanceConfig& config) {
    return Multiple(opening,
                    config.releaseFloorMultiple / std::max(0.01f, config.releaseOpenMultiple));
}
int64_t FloorFor(int64_t valueRef, int64_t opening, const BalanceConfig& config) {
    return valueRef >= 1 ? Multiple(valueRef, config.releaseFloorMultiple) : Floor(opening, config);
}

void EnsureOpening(ContractOffer& offer, int64_t value, const BalanceConfig& config) {
    if (offer.isLoan) return;
    if (offer.releaseValueRef < 1) offer.releaseValueRef = value;
    if (offer.releaseDecided) return;
    if (offer.releaseOpening < 1) offer.releaseOpening = Opening(value, config);
    if (offer.releaseFee < 1) offer.releaseFee = offer.releaseOpening;
}

bool ClubOffersRelease(int ovr, float clubStrength, const BalanceConfig& config) {
    return static_cast<float>(ovr) - clubStrength >= config.releaseFearLevel;
}

void DecideRelease(ContractOffer& offer, int ovr, float clubStrength, int64_t value,
                   const BalanceConfig& config) {
    const bool offers = !offer.isLoan && ClubOffersRelease(ovr, clubStrength, config);
    offer.releaseDecided = true;
    offer.releaseValueRef = value;
    offer.releaseOpening = offer.releaseFee = offers ? Opening(value, config) : 0;
}

// ---- Against the club's will ----

static bool HeldByContract(const CareerState& career) {
    return career.contractSeasonsLeft >= 1 && !career.transferListed;
}

bool HomeRefuses(const ContractOffer& offer, const CareerState& career, float sellChance,
                 const BalanceConfig& config) {
    const bool reachesFee = career.releaseFee >= 1 && offer.transferFee >= career.releaseFee;
    return TransferFeeService::IsPaid(offer) && offer.clubId != career.clubId &&
           HeldByContract(career) && !reachesFee && sellChance < config.releaseVetoThreshold;
}
bool IsForced(const ContractOffer& offer, const CareerState& career) {
    return offer.homeClubRefuses && !offer.isLoan && HeldByContract(career);
}
bool BlocksExit(const ContractOffer& offer, const CareerState& career) {
    return IsForced(offer, career) && career.releaseFee > 0;
}

std::string ApplyForcedExit(PlayerState& player, CareerState& career, const BalanceConfig& config) {
    ReputationService::Add(player, -config.forcedExitReputation);
    const int price = config.forcedExitTrustPenalty;
    TrustService::Add(career, {0, -price, -price}, config);
    return L::T(
        "Ушёл со скандалом: клуб был против. Репутация упала, команда и болельщики нового клуба "
        "смотрят настороженно.");
}

// ---- Older careers ----

static bool MigrateOffer(ContractOffer& offer, int64_t value, const BalanceConfig& config) {
    if (offer.isLoan || offer.releaseOpening > 0) return false;
    EnsureOpening(offer, value, config);
    TalkTerm* term = offer.talk.Find(TalkItem::Release);
    if (!term) return true;
    const int64_t floor = Floor(offer.releaseOpening, config);
    if (term->asked == 0 || term->asked == 1)
        term->asked = term->asked == 1 ? floor : offer.releaseOpening;
    if (term->counter == 1) term->counter = floor;
    return true;
}

bool MigrateLegacy(CareerState& career, int64_t value, const BalanceConfig& config) {
    // Once a contract only said whether it had such a clause.
    const int64_t opening = Opening(value, config), agreed = Floor(opening, config);
    bool changed = false;
    const auto fill = [&](ContractTerms& terms) {
        if (!terms.releaseClause || terms.releaseFee >= 1) return;
        terms.releaseFee = agreed;
        changed = true;
    };
    if (LoanContractService::OnLoan(career))
        fill(career.loanParent);
    else if (career.contractSeasonsLeft >= 1)
        fill(career);
    for (ContractOffer& offer : career.offers.pending)
        changed |= MigrateOffer(offer, value, config);
    ContractOffer& promised = career.preContract;
    if (career.hasPreContract && !promised.isLoan && promised.releaseFee < 1) {
        fill(promised);
        promised.releaseOpening = std::max(promised.releaseOpening, promised.releaseFee);
    }
    return changed;
}

}  // namespace ReleaseFeeService
