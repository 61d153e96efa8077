#include "Hero/NationalRivalService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Records/National.h"
#include "Records/Players.h"

namespace NationalRivalService {

int Shift(int heroOvr, const ScorerState* rival, const BalanceConfig& config) {
    if (!rival) return 0;
    const int shift =
        RoundToInt(config.nationalRivalTrustPerOvr * static_cast<float>(rival->ovr - heroOvr));
    return std::clamp(shift, -config.nationalRivalShiftCap, config.nationalRivalShiftCap);
}

std::string StartChangeLine(NationalState& national, bool started, const std::string& rivalName) {
    const bool known = std::exchange(national.lastStartedKnown, true);
    const bool before = std::exchange(national.lastStarted, started);
    if (!known || before == started || rivalName.empty()) return {};
    return L::F(started ? "{0} уступил тебе место в старте." : "{0} вернул себе место в старте.",
                rivalName);
}

}  // namespace NationalRivalService
