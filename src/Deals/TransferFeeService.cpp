#include "Deals/TransferFeeService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Platform/Random.h"
#include "Records/Contracts.h"
#include "World/ClubFinanceService.h"
#include "World/PlayerValueService.h"

namespace TransferFeeService {

using PlayerValueService::Round2;

static int64_t Share(int64_t amount, float share) {
    return Round2(static_cast<double>(amount) * static_cast<double>(share));
}

static float FactorOf(int seasonsLeft, const BalanceConfig& config) {
    const auto& factors = config.transferFeeBySeasonsLeft;
    const int index = std::clamp(seasonsLeft - 1, 0, static_cast<int>(factors.size()) - 1);
    return factors[static_cast<size_t>(index)];
}

int64_t PlainFee(int64_t value, int seasonsLeft, const BalanceConfig& config) {
    return Share(value, FactorOf(seasonsLeft, config));
}

int64_t Fee(int64_t value, int seasonsLeft, Random& random, const BalanceConfig& config) {
    const auto spread = static_cast<float>(2 * random.NextDouble() - 1) * config.transferFeeSpread;
    return Share(value, (1 + spread) * FactorOf(seasonsLeft, config));
}

static int64_t CapFee(int64_t fee, int64_t releaseFee) {
    return releaseFee < 1 ? fee : std::min(fee, releaseFee);
}

int64_t MaxFee(float clubStrength, const BalanceConfig& config) {
    const auto offset = static_cast<float>(config.clubFeeOvrOffset);
    return Share(PlayerValueService::Base(clubStrength + offset, config), config.clubFeeMultiple);
}

int64_t LoanBuyoutFee(int64_t value, const BalanceConfig& config) {
    return Share(value, config.loanBuyoutFeeShare);
}

int64_t SeasonJoinFee(int64_t joinFee, bool onLoan) {
    return onLoan ? 0 : joinFee;
}

bool IsPaid(const ContractOffer& offer) {
    return !offer.isLoan && !offer.isRenewal && !offer.isPreContract && !offer.isLoanBuyout;
}

static int64_t Purse(const std::string& clubId, float strength, WorldState& world,
                     const BalanceConfig& config) {
    return Share(MaxFee(strength, config),
                 ClubFinanceService::FeeCapMul(ClubFinanceService::Level(world, clubId)));
}

bool CanPay(const std::string& clubId, float strength, const Sale& sale, WorldState& world,
            const BalanceConfig& config) {
    const int64_t most =
        Share(sale.value, (1 + config.transferFeeSpread) * FactorOf(sale.seasonsLeft, config));
    return Purse(clubId, strength, world, config) >= CapFee(most, sale.releaseFee);
}

std::vector<ContractOffer> Apply(std::vector<ContractOffer>& offers, const Sale& sale,
                                 const std::function<float(const std::string&)>& strength,
                                 WorldState& world, Random& random, const BalanceConfig& config) {
    const bool mustSell =
        ClubFinanceService::RenewalFrozen(ClubFinanceService::Level(world, sale.sellerId));
    std::vector<ContractOffer> withdrawn;
    for (size_t i = offers.size(); i > 0; --i) {
        ContractOffer& offer = offers[i - 1];
        if (!IsPaid(offer)) continue;
        int64_t fee = Fee(sale.value, sale.seasonsLeft, random, config);
        if (mustSell) fee = Share(fee, 0.8f);
        offer.transferFee = CapFee(fee, sale.releaseFee);
        if (Purse(offer.clubId, strength(offer.clubId), world, config) >= offer.transferFee)
            continue;
        withdrawn.insert(withdrawn.begin(), std::move(offer));
        offers.erase(offers.begin() + static_cast<std::ptrdiff_t>(i) - 1);
    }
    return withdrawn;
}

}  // namespace TransferFeeService
