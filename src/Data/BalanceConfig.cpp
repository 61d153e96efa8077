#include "Data/BalanceConfig.h"

#include <algorithm>

#include "Platform/Rounding.h"

static float Evaluate(const std::vector<CurveKey>& curve, float time) {
    if (curve.empty()) return 0;
    if (time <= curve.front().time) return curve.front().value;
    for (size_t i = 1; i < curve.size(); ++i) {
        const CurveKey &from = curve[i - 1], &to = curve[i];
        if (time > to.time) continue;
        const float span = to.time - from.time, s = (time - from.time) / span;
        const float s2 = s * s, s3 = s2 * s;
        return (2 * s3 - 3 * s2 + 1) * from.value + (s3 - 2 * s2 + s) * span * from.outTangent +
               (3 * s2 - 2 * s3) * to.value + (s3 - s2) * span * to.inTangent;
    }
    return curve.back().value;
}

int BalanceConfig::UpgradeCost(int attributeValue) const {
    const float time = static_cast<float>(attributeValue) / 100.0f;
    return std::max(
        1, RoundToInt(Evaluate(upgradeCostCurve, time) * static_cast<float>(upgradeCostBase)));
}

float BalanceConfig::StrongFootMultiplier() const {
    const size_t count = weakFootMultipliers.size();
    const float typical = count == 0 ? 1.0f : weakFootMultipliers[std::min<size_t>(count, 2) - 1];
    return (1.0f - weakFootBaseShare * typical) / (1.0f - weakFootBaseShare);
}

float BalanceConfig::WeakFootMultiplierRaw(int stars) const {
    if (weakFootMultipliers.empty()) return 1.0f;
    const int last = static_cast<int>(weakFootMultipliers.size());
    return weakFootMultipliers[static_cast<size_t>(std::clamp(stars, 1, last) - 1)];
}

float BalanceConfig::WeakFootMultiplier(int stars) const {
    return stars < 5 ? WeakFootMultiplierRaw(stars) : StrongFootMultiplier();
}
