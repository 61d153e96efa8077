#include "UI/Screens/Life/Support.h"

#include <algorithm>
#include <iterator>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Hero/EnergyService.h"
#include "Life/LifeSupportService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/Staff.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

struct Service {
    LifeSupport kind;
    const char *name, *promise, *text, *shelf;
};
constexpr Service kServices[] = {
    {LifeSupport::Meals, "Питание", "Меньше забот о рационе",
     "Готовое меню и помощь с питанием в плотном графике.", "fridge__meal"},
    {LifeSupport::Recovery, "Восстановление", "Восстановиться к новой неделе",
     "Регулярные восстановительные занятия. Срок травмы не сокращают.", "fridge__pack"},
};

int WeeksLeft(const Career& career, LifeSupport kind) {
    const LifeSupportState* state = LifeSupportService::State(career.hero, kind);
    return state ? state->weeksLeft : 0;
}

// A week of help is a box on its shelf; one that has passed is a free place.
void AddFridge(Element& body, const Career& career) {
    Element& fridge = body.New("fridge");
    for (const Service& service : kServices) {
        const int left = WeeksLeft(career, service.kind);
        Element& shelf = fridge.New("fridge__shelf");
        shelf.SetRole("img");
        shelf.SetSpokenName(L::T(service.name) + ": " + std::to_string(left) + " / " +
                            std::to_string(LifeSupportService::Duration));
        for (int week = 1; week <= LifeSupportService::Duration; ++week) {
            const bool there = week > LifeSupportService::Duration - left;
            Element& place = shelf.New(service.shelf);
            place.ToggleClass("fridge--gone", !there);
            if (there) place.NewLabel("fridge__week", std::to_string(week));
        }
    }
}

std::string EnergyText(float perWeek) {
    return L::F("Энергия до +{0:0.#}% в конце недели", 100 * perWeek);
}

void AddRunning(Element& body, const LifeDesk& desk, const Service& service,
                const LifeSupportState& state) {
    Element& copy = Inset(body);
    copy.name = "life-support-card-" + std::to_string(static_cast<int>(service.kind));
    Label(copy, Type::Head, L::T(service.name));
    Label(copy, Type::Note, EnergyText(state.energyPerWeek), Tone::Good);
    if (!state.lastResult.empty()) Label(copy, Type::Note, state.lastResult);
    const std::string refund = Money::Format(LifeSupportService::Refund(state));
    Row(body, L::F("Отключить · вернуть {0}", refund),
        [desk, kind = service.kind, refund] {
            Ask(desk, LifeSupportService::Title(kind),
                L::F("Оставшиеся недели отменятся. На счёт вернётся {0}.", refund),
                L::T("Отключить"), [desk, kind] {
                    LifeSupportService::Cancel(desk.career.hero, desk.career.state, kind);
                    desk.Done();
                });
        },
        {.state = L::F("Оплачено · ещё {0}", Plural::WeeksAlone(state.weeksLeft))});
}

void AddOffer(Element& body, const LifeDesk& desk, const Service& service) {
    const Career& career = desk.career;
    const BalanceConfig& config = career.content.balance;
    const int64_t price = LifeSupportService::Price(service.kind, config);
    const std::string blocked = LifeSupportService::BlockReason(career.hero, service.kind, config);
    Element& card = Card(body);
    card.name = "life-support-card-" + std::to_string(static_cast<int>(service.kind));
    Element& facts = CardFacts(card);
    Label(facts, Type::Head, L::T(service.name));
    Label(facts, Type::Note, EnergyText(LifeSupportService::Energy(service.kind, config)),
          Tone::Good);
    Label(facts, Type::Strong, L::T(service.promise));
    Label(facts, Type::Note, L::T(service.text));
    if (const LifeSupportState* state = LifeSupportService::State(career.hero, service.kind);
        state && !state->lastResult.empty())
        Label(facts, Type::Note, state->lastResult);
    if (!blocked.empty()) Label(facts, Type::Note, blocked, Tone::Bad);
    Move(card, L::F("Подключить на 4 недели · {0}", Money::Format(price)),
         [desk, kind = service.kind, price] {
             Ask(desk, LifeSupportService::Title(kind),
                 L::F("Сейчас спишется {0}. Останется {1}.", Money::Format(price),
                      Money::Format(desk.career.hero.money - price)),
                 L::T("Подключить"), [desk, kind] {
                     LifeSupportService::Buy(desk.career.hero, desk.career.state, kind,
                                             desk.career.content.balance);
                     desk.Done();
                 });
         },
         {.enabled = blocked.empty()});
}

void AddService(Element& body, const LifeDesk& desk, const Service& service) {
    const Career& career = desk.career;
    const LifeSupportState* state = LifeSupportService::State(career.hero, service.kind);
    if (!state || state->weeksLeft < 1) return AddOffer(body, desk, service);
    AddRunning(body, desk, service, *state);
    const bool renews = state->autoRenew;
    const int64_t price = LifeSupportService::Price(service.kind, career.content.balance);
    Toggle(body, L::T("Автопродление"), renews,
           [desk, kind = service.kind](bool on) {
               LifeSupportService::SetAutoRenew(desk.career.hero, kind, on);
               desk.Done();
           },
           {.state = renews ? L::F("В конце срока спишется {0}, если хватает денег. Долга не "
                                   "будет.",
                                   Money::Format(price))
                            : ""});
}

void AddPsychologist(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    const BalanceConfig& config = career.content.balance;
    const std::string blocked =
        LifeSupportService::PsychologyBlock(career.hero, career.state, config);
    const std::string price = Money::Format(config.lifePsychologyPrice);
    Element& row = Row(
        body, L::T("Поговорить с психологом"),
        [desk, price] {
            Ask(desk, L::T("Поговорить с психологом"),
                L::F("Стоимость {0}. Другое занятие будет доступно на следующей неделе.", price),
                L::T("Записаться на консультацию"), [desk] {
                    Career& now = desk.career;
                    LifeSupportService::Psychology(now.hero, now.state, now.content.balance);
                    desk.Done(now.state.lifeActivityResult);
                });
        },
        {.state = !blocked.empty()
                      ? blocked
                      : L::F("Настрой +{0:P0} · {1}", config.lifePsychologyMorale, price) + ". " +
                            L::T("Разовая консультация. Занимает свободное время "
                                 "этой недели."),
         .enabled = blocked.empty()});
    row.name = "life-psychology";
    row.Insert(0, row.New("talk__art").Hold());
}

}  // namespace

void AddSupport(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    AddFridge(body, career);
    const bool offers =
        std::any_of(std::begin(kServices), std::end(kServices),
                    [&](const Service& service) { return WeeksLeft(career, service.kind) < 1; });
    if (offers && EnergyService::IsFull(career.hero))
        Label(Inset(body), Type::Note, EnergyService::FullEnergyReason(), Tone::Warn);
    for (const Service& service : kServices)
        AddService(body, desk, service);
    AddPsychologist(body, desk);
    Row(body, L::T("Лечение и межсезонье"), [desk] {
        desk.go({LifeTab::Comfort, ComfortView::Recovery});
    });
    Row(body, L::T("Рекламные контракты и маркетолог"), [desk] {
        OpenPerson(desk.screen, PeopleRole::Marketer);
    }).name = "life-support-marketer";
    AddStaff(body, desk);
}
