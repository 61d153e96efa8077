#include "Life/ConsumableService.h"

#include <algorithm>
#include <cmath>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/LifeDefs.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/XpLedger.h"
#include "Life/LifeChronicle.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace ConsumableService {

std::string KindName(ConsumableKind kind) {
    static constexpr const char* kNames[] = {"Отпуск", "Сборы", "Лечение"};
    return L::T(kNames[static_cast<size_t>(kind)]);
}

// The quickest treatment is within everybody's reach.
int64_t PriceOf(const ConsumableDef& service, const CareerState& career) {
    constexpr int64_t kWageWeeks = 4, kLeast = 1000;
    if (service.id != "rehab_fast") return service.price;
    return std::min(service.price, std::max(kLeast, kWageWeeks * career.wagePerWeek));
}

// One a week: a torn knee isn't healed in an evening. The chronicle knows when the last one was.
static constexpr const char* kTreatment = "treatment";
static bool TreatedThisWeek(const PlayerState& player, const CareerState& career) {
    const LifeChronicle::When now = LifeChronicle::Now(career);
    return FirstOf(player.chronicle, [&](const LifeRecord& record) {
        return record.id == kTreatment && record.season == now.season && record.week == now.week;
    });
}

static std::string WrongTime(const ConsumableDef& service, const PlayerState& player,
                             const CareerState& career) {
    if (service.kind == ConsumableKind::Rehab)
        return !InjuryService::IsInjured(player) ? L::T("Ты здоров — лечить нечего")
               : player.injuryWeeksLeft == 1 ? L::T("Осталась последняя неделя — её не выкупить")
               : TreatedThisWeek(player, career) ? EnergyService::WeeklyLimitReason()
                                                 : "";
    if (career.offseasonWeeksLeft < 1) return L::T("Только в межсезонье");
    if (service.kind == ConsumableKind::Camp && InjuryService::IsInjured(player))
        return L::T("Травма");
    return career.offseasonServiceSeason == career.season
               ? L::T("В это межсезонье ты уже выбрал, чем заняться")
               : "";
}

std::string BlockReason(const ConsumableDef& service, const PlayerState& player,
                        const CareerState& career) {
    if (std::string reason = WrongTime(service, player, career); !reason.empty()) return reason;
    if (player.reputation < service.minReputation)
        return Gate::Reputation(service.minReputation, player.reputation);
    return Gate::Money(PriceOf(service, career), player.money);
}

static std::string Change(const char* text, float change) {
    constexpr float kNoticed = 0.001f;
    if (std::fabs(change) <= kNoticed) return {};
    return " " + L::F(text, (change > 0 ? "+" : "") + L::Num(static_cast<double>(change), "P0"));
}

std::string Buy(const ConsumableDef& service, PlayerState& player, CareerState& career,
                const BalanceConfig& config) {
    if (!BlockReason(service, player, career).empty()) return {};
    const int64_t price = PriceOf(service, career);
    player.money -= price;
    std::string told = L::T(service.displayName) + " — " + Money::Format(price) + ".";

    const float energy = player.energy, morale = player.morale;
    EnergyService::Add(player, service.energyRestore - service.energyCost);
    MoraleService::Apply(player, service.moraleRestore - service.moraleCost, config);
    told += Change("Энергия {0}.", player.energy - energy);
    told += Change("Настрой {0}.", player.morale - morale);
    if (service.xpGain > 0) {
        player.xp += service.xpGain;
        XpLedger::Note("покупка", service.xpGain);
        told += " XP +" + std::to_string(service.xpGain) + ".";
    }
    if (service.reputationGain > 0) {
        ReputationService::Add(player, service.reputationGain);
        told += " " + L::F("Репутация +{0}.", service.reputationGain);
    }
    if (service.injuryWeeksCut > 0 && player.injuryWeeksLeft > 1) {
        const int left = std::max(1, player.injuryWeeksLeft - service.injuryWeeksCut);
        told += " " + L::F("Восстановление короче на {0}: ещё {1}.",
                           Plural::Weeks(player.injuryWeeksLeft - left), Plural::Weeks(left));
        player.injuryWeeksLeft = left;
    }
    if (service.kind != ConsumableKind::Rehab)
        career.offseasonServiceSeason = career.season;
    else
        LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Staff,
                           service.displayName, -price, kTreatment);
    return told;
}

}  // namespace ConsumableService
