#include "Life/HomeService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Hero/Closeness.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginService.h"
#include "Life/EffectLine.h"
#include "Life/IncomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeContext.h"
#include "Life/LifeSupportService.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace HomeService {

constexpr float kRecoveryEnergy = 0.01f, kGymEnergy = 0.01f, kLeisureMorale = 0.01f;
constexpr float kTripJoy = 0.05f, kTripCloseness = 0.06f;

using enum HomeUpgrade;

static constexpr HomeUpgradeDef kAll[] = {
    {Recovery, "Место восстановления",
     "Энергия +1% каждую неделю. С «Планом восстановления» не складывается: действует большая "
     "прибавка.",
     2500, 12, false},
    {Gym, "Спортивный уголок",
     "Энергия +1% в недели без тренировок с командой: травма и межсезонье. Тренировку не "
     "заменяет.",
     4000, 20, false},
    {Leisure, "Зона досуга", "Тихий вечер даёт настрой ещё +1%.", 3000, 15, false},
    {Showcase, "Витрина наград", "Место для памятных вещей карьеры. Бонусов не даёт.", 1500, 0,
     false},
    {Guest, "Гостевая зона", "Открывает занятие «Позвать друзей»: доверие команды и настрой.", 8000,
     40, true},
    {FamilyRoom, "Комната для близких",
     "Открывает занятие «Родные в гостях»: близость вдвое больше звонка, без поездки.", 15000, 75,
     true}};

std::span<const HomeUpgradeDef> All() {
    return kAll;
}

const HomeUpgradeDef* Find(int id) {
    return FirstOf(kAll, [id](const auto& one) { return static_cast<int>(one.id) == id; });
}

int64_t Price(const HomeUpgradeDef& upgrade, const OriginDef* origin) {
    return RoundToInt64(static_cast<double>(upgrade.price) *
                        static_cast<double>(OriginService::LifeCostMultiplier(origin)));
}

bool Has(const PlayerState& player, HomeUpgrade upgrade) {
    return Contains(player.homeUpgrades, static_cast<int>(upgrade));
}

std::string BlockReason(const LifeContext& life, HomeUpgrade upgrade) {
    const HomeUpgradeDef* def = Find(static_cast<int>(upgrade));
    if (!def) return L::T("Занятие недоступно");
    if (Has(life.player, upgrade)) return L::T("Уже есть");
    if (def->needsOwnHome &&
        !LifestyleService::Active(life.player, life.pool, LifestyleCategory::Housing))
        return L::T("Нужно своё жильё");
    return Gate::Money(Price(*def, life.origin), life.player.money);
}

bool Buy(const LifeContext& life, HomeUpgrade upgrade) {
    if (!BlockReason(life, upgrade).empty()) return false;
    PlayerState& player = life.player;
    const HomeUpgradeDef& def = *Find(static_cast<int>(upgrade));
    const int64_t price = Price(def, life.origin);
    player.money -= price;
    player.homeUpgrades.push_back(static_cast<int>(upgrade));
    LifeChronicle::Add(player, LifeChronicle::Now(life.career), LifeRecordKind::Personal, def.title,
                       -price);
    return true;
}

// ---- Every week ----

int64_t WeeklyUpkeep(const PlayerState& player) {
    int64_t upkeep = 0;
    for (const int id : player.homeUpgrades)
        if (const HomeUpgradeDef* upgrade = Find(id)) upkeep += upgrade->upkeep;
    return upkeep;
}

// His own corner and the paid plan do the same: the better of the two counts.
static float RecoveryEnergy(const PlayerState& player) {
    const LifeSupportState* plan = LifeSupportService::State(player, LifeSupport::Recovery);
    const float paid = plan && plan->weeksLeft > 0 ? plan->energyPerWeek : 0;
    return std::max(0.0f, kRecoveryEnergy - paid);
}

float WeeklyEnergy(const PlayerState& player, const CareerState& career) {
    const bool alone = InjuryService::IsInjured(player) || career.offseasonWeeksLeft > 0;
    return (Has(player, HomeUpgrade::Recovery) ? RecoveryEnergy(player) : 0) +
           (Has(player, HomeUpgrade::Gym) && alone ? kGymEnergy : 0);
}

float RestMoraleBonus(const PlayerState& player) {
    return Has(player, HomeUpgrade::Leisure) ? kLeisureMorale : 0;
}

// ---- The trip ----

// Whom he goes with: his partner, or else his parents. Nobody travels with him after a quarrel.
static std::optional<RelationsLine> Company(const PlayerState& player, const CareerState& career) {
    for (const RelationsLine line : {RelationsLine::Home, RelationsLine::Parents})
        if (RelationsService::Speaks(player, career, line)) return line;
    return {};
}

int64_t TripCost(const CareerState& career) {
    return IncomeService::PriceInWages(career, 1.5f, 500);
}

std::string TripBlock(const PlayerState& player, const CareerState& career) {
    if (!GameCalendar::IsVacationWeek(career.offseasonWeeksLeft))
        return L::T("Только в отпуске межсезонья");
    if (career.offseasonServiceSeason == career.season)
        return L::T("В это межсезонье ты уже выбрал, чем заняться");
    if (!Company(player, career)) return L::T("Пока не с кем провести время");
    return Gate::Money(TripCost(career), player.money);
}

std::string TripEffects(const PlayerState& player, const CareerState& career) {
    EffectLine effects;
    effects.AddShare("Настрой {0}", RoomFor(kTripJoy, player.morale));
    effects.AddShare("Энергия {0}", RoomFor(kTripJoy, player.energy));
    if (const auto line = Company(player, career))
        effects.AddShare(
            *line == RelationsLine::Home ? "Близость {0}" : "Близость с родными {0}",
            RoomFor(kTripCloseness, RelationsService::LineValue(player.relations, *line)), "");
    effects.Add(L::F("Стоит {0}", Money::Format(TripCost(career))));
    effects.Add(L::T("займёт отдых межсезонья"));
    return effects.Text();
}

std::string Trip(PlayerState& player, CareerState& career) {
    static constexpr const char* kTitle = "Поездка с близкими";
    if (!TripBlock(player, career).empty()) return {};
    const std::string result = L::T(kTitle) + ". " + TripEffects(player, career);
    const bool home = Company(player, career) == RelationsLine::Home;
    const int64_t cost = TripCost(career);
    player.money -= cost;
    MoraleService::Shift(player, kTripJoy);
    EnergyService::Add(player, kTripJoy);
    RelationsService::Shift(player.relations, GameCalendar::TodayOf(&career),
                            home ? 0 : kTripCloseness, home ? kTripCloseness : 0);
    career.offseasonServiceSeason = career.season;
    LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Family, kTitle, -cost);
    return result;
}

}  // namespace HomeService
