#include "Life/LifeSupportService.h"

#include <algorithm>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Hero/EnergyService.h"
#include "Hero/MoraleService.h"
#include "Life/FreeEvening.h"
#include "Life/LifeChronicle.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeSupportService {

static const char* TitleText(LifeSupport kind) {
    return kind == LifeSupport::Meals ? "Помощь с питанием" : "План восстановления";
}
std::string Title(LifeSupport kind) {
    return L::T(TitleText(kind));
}

static LifeSupport KindOf(const LifeSupportState& state) {
    return static_cast<LifeSupport>(state.kind);
}
static LifeSupportState* Find(PlayerState& player, LifeSupport kind) {
    return FirstOf(player.lifeSupport, [kind](const auto& one) { return KindOf(one) == kind; });
}
const LifeSupportState* State(const PlayerState& player, LifeSupport kind) {
    return FirstOf(player.lifeSupport, [kind](const auto& one) { return KindOf(one) == kind; });
}
static LifeSupportState& Ensure(PlayerState& player, LifeSupport kind) {
    if (LifeSupportState* state = Find(player, kind)) return *state;
    player.lifeSupport.push_back({static_cast<int>(kind)});
    return player.lifeSupport.back();
}

int64_t Price(LifeSupport kind, const BalanceConfig& config) {
    return kind == LifeSupport::Meals ? config.lifeMealsPrice : config.lifeRecoveryPrice;
}
float Energy(LifeSupport kind, const BalanceConfig& config) {
    return kind == LifeSupport::Meals ? config.lifeMealsEnergy : config.lifeRecoveryEnergy;
}

static void Chronicle(PlayerState& player, const CareerState& career, std::string text,
                      int64_t money) {
    LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Staff, std::move(text),
                       money);
}

// ---- Four weeks of help ----

std::string BlockReason(const PlayerState& player, LifeSupport kind, const BalanceConfig& config) {
    const LifeSupportState* state = State(player, kind);
    if (state && state->weeksLeft > 0) return L::T("Услуга уже подключена");
    return Gate::Money(Price(kind, config), player.money);
}

static std::string PurchaseText(LifeSupport kind) {
    return LifeChronicle::Compose("{0} · 4 недели", {TitleText(kind)});
}
std::optional<LifeSupport> PaidFor(const LifeRecord& record) {
    for (const LifeSupport kind : {LifeSupport::Meals, LifeSupport::Recovery})
        if (record.text == PurchaseText(kind)) return kind;
    return {};
}

bool Buy(PlayerState& player, const CareerState& career, LifeSupport kind,
         const BalanceConfig& config) {
    if (!BlockReason(player, kind, config).empty()) return false;
    LifeSupportState& state = Ensure(player, kind);
    state.weeksLeft = Duration;
    state.paid = Price(kind, config);
    state.energyPerWeek = Energy(kind, config);
    state.lastResult.clear();
    player.money -= state.paid;
    Chronicle(player, career, PurchaseText(kind), -state.paid);
    return true;
}

void SetAutoRenew(PlayerState& player, LifeSupport kind, bool on) {
    Ensure(player, kind).autoRenew = on;
}

int64_t Refund(const LifeSupportState& state) {
    return state.paid * std::clamp(state.weeksLeft, 0, Duration) / Duration;
}

bool Cancel(PlayerState& player, const CareerState& career, LifeSupport kind) {
    LifeSupportState* state = Find(player, kind);
    if (!state || state->weeksLeft < 1) return false;
    const int64_t refund = Refund(*state);
    state->weeksLeft = 0;
    state->lastResult = L::T("Отключено. Неиспользованные недели возвращены.");
    player.money += refund;
    Chronicle(player, career, LifeChronicle::Compose("{0} · возврат", {TitleText(kind)}), refund);
    return true;
}

ReportLines EndWeek(PlayerState& player) {
    ReportLines news;
    std::string idle;  // all that wasn't needed, in one line
    for (LifeSupportState& state : player.lifeSupport) {
        if (state.weeksLeft < 1) continue;
        const float before = player.energy;
        EnergyService::Add(player, state.energyPerWeek);
        --state.weeksLeft;
        const float percent = (player.energy - before) * 100;
        constexpr float kLeast = 0.05f;  // less would read as nothing
        const bool helped = percent >= kLeast;
        state.lastResult =
            helped ? L::F("За неделю: энергия +{0:0.#}%.", percent)
                   : std::string(L::T("Энергия уже полная — прибавка не понадобилась."));
        const bool ends = state.weeksLeft == 0 && !state.autoRenew;
        if (helped || ends)
            Tell(news, LineKind::Week,
                 Text::Sentences({Title(KindOf(state)) + ".", state.lastResult,
                                  ends ? L::T("Срок закончился; продление только вручную.") : ""}));
        else
            Text::AddPart(idle, Title(KindOf(state)), " · ");
    }
    if (!idle.empty())
        Tell(news, LineKind::Week,
             Text::Sentences({idle + ".", L::T("Энергия уже полная — прибавка не понадобилась.")}));
    return news;
}

ReportLines AutoRenew(PlayerState& player, const CareerState& career,
                      std::vector<LifeSupport>& ending, const BalanceConfig& config) {
    ReportLines news;
    for (const LifeSupport kind : std::vector(ending)) {
        const LifeSupportState* state = State(player, kind);
        if (!state || !state->autoRenew || state->weeksLeft > 0) continue;
        const int64_t price = Price(kind, config);
        if (Buy(player, career, kind, config)) {
            std::erase(ending, kind);
            Tell(news, LineKind::Week,
                 L::F("«{0}»: продлено на 4 недели, {1}.", Title(kind), Money::Format(price)));
        } else {
            Tell(news, LineKind::Week,
                 L::F("«{0}»: не продлено, не хватает {1}.", Title(kind),
                      Money::Format(price - player.money)));
        }
    }
    return news;
}

// ---- The psychologist ----

std::string PsychologyBlock(const PlayerState& player, const CareerState& career,
                            const BalanceConfig& config) {
    constexpr float kFineMorale = 0.6f;
    if (player.morale >= kFineMorale)
        return L::T("Сейчас настрой в порядке. Консультация доступна ниже 60%.");
    if (FreeTimeService::Used(career)) return L::T("Свободное время на этой неделе уже занято");
    return Gate::Money(config.lifePsychologyPrice, player.money);
}

bool Psychology(PlayerState& player, CareerState& career, const BalanceConfig& config) {
    if (!PsychologyBlock(player, career, config).empty()) return false;
    const float before = player.morale;
    player.money -= config.lifePsychologyPrice;
    const float gain = MoraleService::Apply(player, config.lifePsychologyMorale, config) - before;
    FreeTimeService::Spend(career, FreeTimeActivity::Support,
                           L::F("Консультация психолога. Настрой +{0:P0}.", gain));
    Chronicle(player, career, "Консультация психолога", -config.lifePsychologyPrice);
    return true;
}

}  // namespace LifeSupportService
