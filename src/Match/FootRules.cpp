#include "Match/FootRules.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"

namespace FootRules {

int Side(std::string_view positionId) {
    if (positionId == "lw" || positionId == "lb") return -1;
    return positionId == "rw" || positionId == "rb" ? 1 : 0;
}

float WeakShare(FootUse use, std::string_view positionId, Foot preferred,
                const BalanceConfig& config) {
    if (use == FootUse::None) return 0;
    float share = config.weakFootBaseShare;
    const int side = Side(positionId);
    if (use != FootUse::Foot && side != 0) {
        // On the flank opposite his foot he cuts inside onto it, and crosses with the other.
        const bool inverted = (side < 0) != (preferred == Foot::Left);
        if (use == FootUse::Delivery)
            share += inverted ? config.weakFootFlankShift : -config.weakFootFlankShift;
        else if (inverted)
            share -= config.weakFootFlankShift;
    }
    return std::clamp(share, 0.0f, 1.0f);
}

float Adjust(float chance, float ceiling, bool weak, int stars, const BalanceConfig& config) {
    const float plain = std::min(chance, ceiling);
    const float strong = std::min(ceiling, plain * config.StrongFootMultiplier());
    if (!weak || stars > 4) return strong;
    const float share = config.weakFootBaseShare;
    float other = share > 0 ? (plain - strong * (1 - share)) / share : plain;
    const float usual = config.WeakFootMultiplier(2);
    if (usual > 0) other *= config.WeakFootMultiplier(stars) / usual;
    return std::clamp(other, 0.0f, std::max(0.0f, strong));
}

std::string Note(Foot preferred, int stars) {
    const std::string_view foot = preferred == Foot::Left ? L::T("правой") : L::T("левой");
    std::string drawn;
    for (int i = 0; i < 5; ++i)
        drawn += i < std::clamp(stars, 1, 5) ? "★" : "☆";
    return L::F("{0} · слабая {1}", foot, drawn);
}

}  // namespace FootRules
