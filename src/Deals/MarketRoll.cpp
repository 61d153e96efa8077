#include "Deals/MarketRoll.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Career.h"

namespace MarketRoll {

std::string NameOf(const StaffMarket& market, std::string_view otherwise) {
    constexpr int kTries = 20;
    if (!market.dealer)
        return market.names.IsUsable() ? market.names.RandomName(market.random)
                                       : std::string(otherwise);
    std::string name = market.dealer->Next();
    for (int tries = 0; tries < kTries && Contains(market.taken, Text::Surname(name)); ++tries)
        name = market.dealer->Next();
    return name;
}

int TierWithTail(Random& random, int reach, int least, int most) {
    const int draw = random.Next(100);
    const int shift = draw < 50 ? 0 : draw < 75 ? -1 : draw < 90 ? 1 : draw < 97 ? -2 : 2;
    return std::clamp(reach + shift, least, most);
}

int64_t StaffFee(int64_t base, const CareerState& career, const BalanceConfig& config) {
    const int64_t unit = std::max<int64_t>(1, config.startWagePerWeek);
    const double scale = std::max(1.0, static_cast<double>(career.wagePerWeek) *
                                           static_cast<double>(config.staffFeeWageShare) /
                                           static_cast<double>(unit));
    return std::max(unit, static_cast<int64_t>(scale * static_cast<double>(base)));
}

double TrainerPriceScale(const CareerState& career, const BalanceConfig& config) {
    if (config.trainerPriceWageStep < 1) return 1;
    return std::max(1.0, static_cast<double>(career.wagePerWeek) /
                             static_cast<double>(config.trainerPriceWageStep));
}

}  // namespace MarketRoll
