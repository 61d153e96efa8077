#include "Hero/EnergyTrackService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Records/Hero.h"

namespace EnergyTrackService {

static constexpr Step kSteps[MaxLevel] = {
    Step::Drain, Step::Recovery, Step::Drain, Step::Recovery, Step::SecondWind,
    Step::Drain, Step::Recovery, Step::Drain, Step::Recovery, Step::SecondWind};

int Level(const PlayerState& player) {
    return std::clamp(player.energyLevel, 0, MaxLevel);
}
int Count(int level, Step step) {
    return static_cast<int>(std::count(kSteps, kSteps + std::clamp(level, 0, MaxLevel), step));
}
Step StepAt(int level) {
    return kSteps[std::clamp(level, 1, MaxLevel) - 1];
}

std::string Describe(Step step) {
    switch (step) {
        case Step::Drain:
            return L::T("Матч тратит меньше сил");
        case Step::Recovery:
            return L::T("Неделя возвращает больше сил");
        case Step::SecondWind:
            break;
    }
    return L::T("Второе дыхание: усталость меньше режет игру");
}

int Cost(int level, const BalanceConfig& config) {
    const auto& costs = config.energyLevelCosts;
    if (level < 0 || level >= MaxLevel || costs.empty()) return 0;
    return costs[std::min(static_cast<size_t>(level), costs.size() - 1)];
}
bool CanUpgrade(const PlayerState& player, const BalanceConfig& config) {
    return Level(player) < MaxLevel && player.xp >= Cost(Level(player), config);
}
bool TryUpgrade(PlayerState& player, const BalanceConfig& config) {
    if (!CanUpgrade(player, config)) return false;
    player.xp -= Cost(Level(player), config);
    player.energyLevel = Level(player) + 1;
    return true;
}

std::string AgeOneYear(PlayerState& player, const BalanceConfig& config) {
    const int level = Level(player);
    if (player.ageYears < config.energyDeclineAge || level <= config.energyDeclineFloor) return {};
    player.energyLevel = level - 1;
    return L::F("Физическая подготовка теряет уровень: {0} → {1}.", level, level - 1);
}

std::string RefundRetired(PlayerState& player, const BalanceConfig& config) {
    constexpr int kStart = 40, kMotorRefund = 480;
    int refund = 0;
    for (int value : player.conditioning)
        for (int bought = kStart; bought < std::min(value, 99); ++bought)
            refund += config.UpgradeCost(bought);
    player.conditioning.clear();
    if (std::erase(player.unlockedPerkIds, "motor") > 0) refund += kMotorRefund;
    std::erase(player.benchedPerkIds, "motor");
    if (refund < 1) return {};
    player.xp += refund;
    return L::F(
        "Развитие энергии изменено: «Кондиция» стала «Энергией», навык Мотор убран. Вложенный XP "
        "вернулся: +{0} XP.",
        refund);
}

}  // namespace EnergyTrackService
