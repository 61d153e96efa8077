#include "UI/Screens/Hub/EnergyOffer.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Flow/Money.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/EnergyService.h"
#include "Hero/SquadService.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void EnergyOffer::Fill(Element& sheet) {
    Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    sheet.NewLabel("sheet__title", L::T("Мало энергии"));
    Element& body = Inset(sheet);
    Meter(body, L::T("Энергия"), L::F("{0:P0}", hero.energy), hero.energy, {.tone = Tone::Bad});
    Label(body, Type::Body,
          L::F("Энергия {0:P0} — тренер не ставит в старт ниже {1:P0}, а уставший играет слабее.",
               hero.energy, career.content.balance.squadStarterEnergyFloor));
    if (GameFlow::CanAdEnergy(career)) {
        Button(body, L::F("Передышка: +{0:P0}", GameFlow::AdEnergyNow(career)),
               [this, &career] {
                   GameFlow::AdRestoreEnergy(career);
                   // It may not be enough for the start, and a drink still be.
                   if (SquadService::BelowStarterFloor(career.hero, career.content.balance) &&
                       GameFlow::OfferDrink(career))
                       Refill();
                   else
                       GoOn();
               },
               {.wide = true})
            .name = "energy-rest";
        Label(body, Type::Note, GameFlow::AdEnergyTerms(career.content.balance), Tone::Quiet);
    }
    Element& ticket = Ticket(sheet);
    const EnergyDrinkDef* drink = GameFlow::OfferDrink(career);
    if (!drink) {
        Move(ticket, L::T("Играть так"), [this] { GoOn(); });
        return;
    }
    CardAside(ticket, L::T("Играть так"), [this] { GoOn(); }).name = "energy-play";
    const int64_t price = EnergyService::Price(*drink, career.state, GameFlow::BrandWeekly(career));
    Move(ticket,
         L::F("{0}: +{1:P0} за {2}", L::T(drink->displayName),
              EnergyService::GainNow(*drink, hero, career.state), Money::Format(price)),
         [this, &career, drink] {
             const std::string news = GameFlow::BuyDrink(career, *drink);
             career.AddToReport(LineKind::Event, news);
             GoOn();
         })
        .name = "energy-drink";
}

void EnergyOffer::GoOn() {
    const auto next = play;
    Close();
    next();
}
