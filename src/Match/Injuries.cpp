#include "Match/Injuries.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Platform/Random.h"

namespace InjuryService {

static constexpr InjuryKind kKinds[] = {
    {"Ушиб", 1, 1, 26, "Жёсткий стык — ты хромаешь, но остаёшься на ногах."},
    {"Растяжение паха", 1, 2, 20, "Ты потянулся за мячом и схватился за пах."},
    {"Повреждение задней поверхности бедра", 2, 4, 18,
     "Что-то щёлкнуло в задней поверхности бедра."},
    {"Растяжение голеностопа", 2, 5, 16, "Ты неудачно приземлился и остался лежать."},
    {"Надрыв икроножной мышцы", 3, 6, 8, "Икру свело так, что не наступить."},
    {"Сотрясение", 1, 3, 6, "Столкновение головами, врач машет со скамейки."},
    {"Перелом плюсневой кости", 8, 14, 4, "Кость не выдержала стыка — слышали все."},
    {"Разрыв связок колена", 20, 32, 2, "Колено подвернулось само, без соперника рядом."},
};

std::span<const InjuryKind> Kinds() {
    return kKinds;
}

const InjuryKind* Find(std::string_view name) {
    const auto found = std::find_if(std::begin(kKinds), std::end(kKinds),
                                    [&](const InjuryKind& kind) { return kind.name == name; });
    return found == std::end(kKinds) ? nullptr : &*found;
}

float FatigueFactor(float energy01, const BalanceConfig& config) {
    return 1 + (config.injuryFatigueMultiplier - 1) * std::clamp(1 - energy01, 0.0f, 1.0f);
}

float Exhaustion(float energy01, const BalanceConfig& config) {
    const float below = std::max(0.01f, config.injuryHeavyFatigueBelow);
    return std::clamp((below - std::clamp(energy01, 0.0f, 1.0f)) / below, 0.0f, 1.0f);
}

static bool IsHeavy(const InjuryKind& kind, const BalanceConfig& config) {
    return kind.maxWeeks >= config.injuryHeavyMinWeeks;
}

float Weight(const InjuryKind& kind, float energy01, const BalanceConfig& config) {
    const auto weight = static_cast<float>(kind.weight);
    if (!IsHeavy(kind, config)) return weight;
    return weight * (1 + (config.injuryHeavyFatigueMultiplier - 1) * Exhaustion(energy01, config));
}

const InjuryKind& Roll(Random& random, float energy01, const BalanceConfig& config) {
    const InjuryKind* drawn = random.ByWeight(
        kKinds, [&](const InjuryKind& kind) { return Weight(kind, energy01, config); });
    return drawn ? *drawn : kKinds[0];
}

int Weeks(const InjuryKind& kind, Random& random) {
    return random.Next(kind.minWeeks, kind.maxWeeks + 1);
}

}  // namespace InjuryService
