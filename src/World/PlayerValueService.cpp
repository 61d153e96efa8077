#include "World/PlayerValueService.h"

#include <cmath>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Hero/OriginService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace PlayerValueService {

int64_t Base(float ovr, const BalanceConfig& config) {
    const auto& anchors = config.valueAnchorOvr;
    const auto& millions = config.valueAnchorMillions;
    const auto money = [](double inMillions) { return RoundToInt64(inMillions * 1'000'000); };
    if (anchors.empty()) return 0;
    if (ovr <= static_cast<float>(anchors.front()))
        return money(static_cast<double>(millions.front()));
    for (size_t i = 1; i < anchors.size(); ++i) {
        if (ovr > static_cast<float>(anchors[i])) continue;
        const double from = std::log(static_cast<double>(millions[i - 1]));
        const double to = std::log(static_cast<double>(millions[i]));
        const double way =
            (static_cast<double>(ovr) - anchors[i - 1]) / (anchors[i] - anchors[i - 1]);
        return money(std::exp(from + way * (to - from)));
    }
    return money(static_cast<double>(millions.back()));
}

float AgeFactor(int age, const BalanceConfig& config) {
    for (size_t i = 0; i < config.valueAgeUpTo.size(); ++i)
        if (age <= config.valueAgeUpTo[i]) return config.valueAgeFactor[i];
    return config.valueAgeOld;
}

float PositionFactor(std::string_view positionId, const BalanceConfig& config) {
    for (size_t i = 0; i < config.valuePositionIds.size(); ++i)
        if (config.valuePositionIds[i] == positionId) return config.valuePositionFactor[i];
    return 1;
}

int64_t Round2(double amount) {
    if (amount <= 0) return 0;
    const double raised = amount * 1.000001;
    const double step = std::pow(10.0, std::floor(std::log10(raised)) - 1);
    return static_cast<int64_t>(step * std::floor(raised / step + 0.5));
}

int64_t ValueOf(int ovr, int age, std::string_view positionId, const BalanceConfig& config) {
    const double base = static_cast<double>(Base(static_cast<float>(ovr), config));
    return Round2(base * static_cast<double>(AgeFactor(age, config)) *
                  static_cast<double>(PositionFactor(positionId, config)));
}

int64_t Value(const PlayerState& player, const PositionDef* position, const BalanceConfig& config,
              const OriginDef* origin) {
    const int ovr = position ? position->ComputeOvr(player.attributes) : 0;
    const int64_t value =
        ValueOf(ovr, player.ageYears, position ? position->id : std::string_view(), config);
    const float factor = OriginService::ValueMultiplier(origin);
    return factor == 1 ? value : Round2(static_cast<double>(value) * static_cast<double>(factor));
}

}  // namespace PlayerValueService
