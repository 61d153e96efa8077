#include "UI/Screens/Life/Recovery.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Money.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Consumables.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Life/ConsumableService.h"
#include "Match/MatchFormula.h"
#include "Platform/Text.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

namespace {

// ---- Drinks ----

// How much less the next one gives, after so many in a week.
std::string HalvingWord(int drinks) {
    constexpr int kMost = 20;
    if (drinks < 2) return L::T("вдвое");
    if (drinks == 2) return L::T("вчетверо");
    return L::F("в {0} раз", 1 << std::min(drinks, kMost));
}

std::string LimitNote(const CareerState& career, const BalanceConfig& config) {
    if (career.drinksThisWeek >= config.drinksPerWeek)
        return L::T("Напиток на этой неделе уже был — следующий через неделю.");
    if (config.drinksPerWeek == 1) return L::T("Напиток — один в неделю.");
    if (career.drinksThisWeek == 0)
        return L::F(
            "Первый за неделю вернёт всё обещанное, второй — вдвое меньше. Не больше {0} "
            "в неделю.",
            config.drinksPerWeek);
    return L::F("Выпито за неделю: {0} — отдача уже {1} меньше, следующий срежет ещё вдвое.",
                career.drinksThisWeek, HalvingWord(career.drinksThisWeek));
}

std::string DrinkNote(const Career& career) {
    constexpr float kStrained = 0.01f;
    const BalanceConfig& config = career.content.balance;
    const float penalty = MatchFormula::EnergyPenalty(career.hero.energy, config);
    const float strain = career.state.stimulantStrain;
    return Text::Sentences(
        {InjuryService::IsInjured(career.hero) ? ""  // he doesn't play at all
         : penalty < MatchFormula::Noticeable ? std::string(L::T("Играешь в полную силу."))
                                              : L::F("Шансы в моментах ниже на {0:P0}.", penalty),
         LimitNote(career.state, config),
         strain > kStrained ? L::F("Организм перегружен: травмы вероятнее на {0:P0}.", strain)
                            : ""});
}

void AddDrink(Element& body, const LifeDesk& desk, const EnergyDrinkDef& drink) {
    constexpr float kNoticed = 0.001f;
    const Career& career = desk.career;
    const int64_t brands = GameFlow::BrandWeekly(career);
    const std::string blocked = EnergyService::BlockReason(drink, career.hero, career.state,
                                                           career.content.balance, brands);
    const float gain = EnergyService::GainNow(drink, career.hero, career.state);
    const float restores = EnergyService::RestoreNow(drink, career.state);
    const std::string note = !blocked.empty()             ? blocked
                             : gain < restores - kNoticed ? L::T("выше полной не поднимет")
                             : restores < drink.energyRestore - kNoticed
                                 ? L::F("вместо {0:P0}", drink.energyRestore)
                                 : std::string(L::T(drink.description));
    Element& row = body.New("row drink");
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name fit", L::T(drink.displayName));
    copy.NewLabel("row__state", note);
    Label(row, Type::Value, L::F("+{0:P0}", gain), blocked.empty() ? Tone::Good : Tone::Quiet)
        .AddClass("rolls");
    const std::string price = Money::Format(EnergyService::Price(drink, career.state, brands));
    Element& buy = Stub(row, price,
                        [desk, &drink] {
                            const std::string told = GameFlow::BuyDrink(desk.career, drink);
                            desk.career.AddToReport(LineKind::Event, told);
                            desk.Done(told);
                        },
                        {.enabled = blocked.empty()});
    buy.name = "drink-" + drink.id;
    buy.SetSpokenName(L::T(drink.displayName) + ": " + price);
}

void AddDrinks(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    Element& band = Band(body);
    Meter(band, L::T("Энергия"), L::F("{0:P0}", hero.energy), hero.energy,
          {.tone = EnergyTone::Of(hero.energy, config),
           .note = MatchFormula::EnergyStateName(hero.energy, config)});
    Label(band, Type::Note, DrinkNote(career));
    const int64_t brands = GameFlow::BrandWeekly(career);
    bool needed = false;
    for (const EnergyDrinkDef& drink : career.content.drinks)
        needed |= EnergyService::BlockReason(drink, hero, career.state, config, brands) !=
                  EnergyService::FullEnergyReason();
    if (!needed) {
        Label(band, Type::Strong, L::T("Напитки пока не нужны"), Tone::Quiet);
        Label(band, Type::Note, L::T("Энергия и так полная"), Tone::Quiet);
        return;
    }
    if (GameFlow::OffersAdEnergy(career)) {
        Button(band, L::F("Передышка: +{0:P0}", GameFlow::AdEnergyNow(career)),
               [desk] {
                   GameFlow::AdRestoreEnergy(desk.career);
                   desk.Done();
               },
               {.wide = true})
            .name = "life-ad-energy";
        Label(band, Type::Note, GameFlow::AdEnergyTerms(config), Tone::Quiet);
    }
    for (const EnergyDrinkDef& drink : career.content.drinks)
        AddDrink(body, desk, drink);
}

// ---- Holidays, camps and treatment ----

// For a hero who can buy it now: no more than he would get.
std::string EffectsOf(const ConsumableDef& service, const PlayerState* buyer) {
    std::vector<std::string> effects;
    const auto add = [&effects](float share, const char* text, float most = 1) {
        if (share > 0) effects.push_back(L::F(text, std::min(share, most)));
    };
    add(service.energyRestore, "энергия +{0:P0}", buyer ? 1 - buyer->energy : 1);
    add(service.energyCost, "энергия −{0:P0}");
    add(service.moraleRestore, "настрой +{0:P0}", buyer ? 1 - buyer->morale : 1);
    add(service.moraleCost, "настрой −{0:P0}");
    if (service.xpGain > 0) effects.push_back("XP +" + std::to_string(service.xpGain));
    if (service.reputationGain > 0)
        effects.push_back(L::F("репутация +{0}", service.reputationGain));
    if (service.injuryWeeksCut > 0) {
        const int most = buyer ? buyer->injuryWeeksLeft - 1 : service.injuryWeeksCut;
        effects.push_back(
            L::F("минус {0} травмы", Plural::WeeksAlone(std::min(service.injuryWeeksCut, most))));
    }
    return Text::Join(effects, " · ");
}

void Buy(const LifeDesk& desk, const ConsumableDef& service) {
    const int64_t price = ConsumableService::PriceOf(service, desk.career.state);
    const bool rehab = service.kind == ConsumableKind::Rehab;
    std::string effects = EffectsOf(service, &desk.career.hero);
    if (!rehab) Text::AddPart(effects, L::T("займёт отдых межсезонья"), " · ");
    Ask(desk, L::T(service.displayName),
        effects + ". " +
            L::F("Сейчас спишется {0}. Останется {1}.", Money::Format(price),
                 Money::Format(desk.career.hero.money - price)),
        rehab ? L::T("Лечиться") : L::T("Поехать"),
        [desk, &service] { desk.Done(GameFlow::BuyConsumable(desk.career, service)); });
}

// A reason that the head of the list has told isn't told again.
void AddService(Element& body, const LifeDesk& desk, const ConsumableDef& service,
                std::string_view told) {
    const Career& career = desk.career;
    const std::string blocked = GameFlow::ConsumableBlocker(career, service);
    Element& row = body.New("row service");
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name fit", L::T(service.displayName));
    copy.NewLabel("row__state", L::T(service.description));
    const PlayerState* buyer = blocked.empty() ? &career.hero : nullptr;
    Dress(copy.NewLabel("row__state", EffectsOf(service, buyer)), buyer ? Tone::Good : Tone::Plain);
    if (!blocked.empty() && blocked != told) copy.NewLabel("row__state", blocked);
    const std::string price = Money::Format(ConsumableService::PriceOf(service, career.state));
    Element& buy =
        Stub(row, price, [desk, &service] { Buy(desk, service); }, {.enabled = blocked.empty()});
    buy.name = "service-" + service.id;
    buy.SetSpokenName(L::T(service.displayName) + ": " + price);
}

// Why he can have nothing of a kind now.
std::string SharedReason(const Career& career, ConsumableKind kind) {
    std::string shared;
    for (const ConsumableDef& service : career.content.consumables) {
        if (service.kind != kind) continue;
        const std::string reason = GameFlow::ConsumableBlocker(career, service);
        if (reason.empty() || (!shared.empty() && reason != shared)) return {};
        shared = reason;
    }
    return shared;
}

void AddServices(Element& body, const LifeDesk& desk) {
    using enum ConsumableKind;
    const Career& career = desk.career;
    const bool hurt = InjuryService::IsInjured(career.hero);
    const ConsumableKind order[] = {hurt ? Rehab : Vacation, hurt ? Vacation : Camp,
                                    hurt ? Camp : Rehab};
    for (const ConsumableKind kind : order) {
        const std::string reason = SharedReason(career, kind);
        SectionHead(body, ConsumableService::KindName(kind), {.note = reason}).name = "services";
        for (const ConsumableDef& service : career.content.consumables)
            if (service.kind == kind) AddService(body, desk, service, reason);
    }
}

}  // namespace

void AddRecovery(Element& body, const LifeDesk& desk) {
    AddDrinks(body, desk);
    AddServices(body, desk);
}
