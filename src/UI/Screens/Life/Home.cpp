#include "UI/Screens/Life/Home.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Honours/MementoService.h"
#include "Life/HomeService.h"
#include "Life/LifeContext.h"
#include "Life/SavingsGoalService.h"
#include "UI/Art/HeirArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/Keepsakes.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

static const char* PictureOf(HomeUpgrade room) {
    static constexpr const char* kNames[] = {"recovery", "gym",     "guest",
                                             "family",   "leisure", "showcase"};
    return kNames[static_cast<size_t>(room) - 1];
}

static void AddKeepsakes(Element& body, const PlayerState& hero) {
    SectionHead(body, L::T("Памятные вещи"));
    if (hero.mementos.empty()) {
        Label(Inset(body), Type::Note,
              L::T("Появятся за настоящие достижения: дебют за сборную, первый трофей, хет-трик."));
        return;
    }
    Element& shelf = Shelf(body);
    shelf.name = "life-mementos";
    for (const MementoState& kept : hero.mementos) {
        const auto id = static_cast<Memento>(kept.id);
        const MementoDef* memento = MementoService::Find(id);
        if (!memento) continue;
        const std::string when = kept.season > 0 ? SeasonService::SeasonLabel(kept.season) : "";
        AddKeepsake(ShelfItem(shelf, when, L::T(memento->title)), id);
    }
    if (!HomeService::Has(hero, HomeUpgrade::Showcase))
        Label(Inset(body), Type::Note, L::T("Витрина наград даст им место в доме."));
}

void Home::Fill(Element& body, const LifeDesk& desk) {
    SectionHead(body, L::T("Обустройство")).name = "life-home-upgrades";
    AddRooms(body, desk);
    if (picked && !HomeService::Has(desk.career.hero, *picked)) AddOffer(body, desk, *picked);
    Label(Inset(body), Type::Note,
          L::T("Переезжает вместе с тобой: смена жилья и продажа дома его не отнимают."));
    AddKeepsakes(body, desk.career.hero);
}

// Light burns where he has made something of a room; the others are drawn in chalk.
void Home::AddRooms(Element& body, const LifeDesk& desk) {
    const PlayerState& hero = desk.career.hero;
    Element& rooms = body.New("rooms");
    for (const HomeUpgradeDef& room : HomeService::All()) {
        const bool lit = HomeService::Has(hero, room.id), on = picked == room.id;
        Element& button = rooms.NewButton(std::string("room room--") + PictureOf(room.id) +
                                          (lit ? " room--lit" : "") + (on ? " room--on" : ""));
        button.name = std::string("room-") + PictureOf(room.id);
        button.SetChosen(on);
        const std::string price =
            Money::Format(HomeService::Price(room, GameFlow::PlayerOrigin(desk.career)));
        button.SetSpokenName(L::T(room.title) + ": " + (lit ? L::T("Обустроено") : price));
        if (lit && room.id == HomeUpgrade::Recovery) AddBather(button, hero.portraitId);
        if (!lit) Price(button, price, on);
        Label(button, Type::Mini, L::T(room.title));
        button.OnClick([this, desk, id = room.id] {
            picked = picked == id ? std::nullopt : std::optional(id);
            desk.go({LifeTab::Comfort, ComfortView::Things, "life-home-detail", true});
        });
    }
    if (picked && HomeService::Has(hero, *picked)) {
        const HomeUpgradeDef& room = *HomeService::Find(static_cast<int>(*picked));
        Element& band = Band(body);
        Label(band, Type::Strong, L::T(room.title) + " · " + L::T("Обустроено"));
        Label(band, Type::Note, L::T(room.effect));
    }
}

void Home::AddOffer(Element& body, const LifeDesk& desk, HomeUpgrade id) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const HomeUpgradeDef& room = *HomeService::Find(static_cast<int>(id));
    const int64_t price = HomeService::Price(room, life.origin);
    const std::string blocked = HomeService::BlockReason(life, id);
    Element& card = Card(body);
    card.name = "life-home-detail";
    Element& facts = CardFacts(card);
    Label(facts, Type::Name, L::T(room.title));
    Label(facts, Type::Body, L::T(room.effect));
    Label(facts, Type::Note,
          L::F("Цена {0} · содержание {1} в неделю · после покупки на счёте {2}",
               Money::Format(price), Money::Format(room.upkeep),
               Money::Format(life.player.money - price)));
    if (!blocked.empty()) Label(facts, Type::Note, blocked, Tone::Bad);
    if (life.player.money < price)
        CardAside(card, L::T("Копить на это") + " ›", [this, desk, id, &room] {
            SavingsGoalService::SetUpgrade(desk.career.state, id,
                                           GameFlow::PlayerOrigin(desk.career));
            Close();
            desk.Done(L::F("Цель: {0}", L::T(room.title)));
        });
    // As with a thing: the card may come up under his finger, and a room is never sold.
    Move(card, L::F("Обустроить · {0}", Money::Format(price)),
         [this, desk, id, &room, price] {
             Ask(desk, L::T(room.title),
                 L::F("Сейчас спишется {0}. На счёте останется {1}.", Money::Format(price),
                      Money::Format(desk.career.hero.money - price)),
                 L::F("Обустроить · {0}", Money::Format(price)), [this, desk, id, &room] {
                     if (!HomeService::Buy(GameFlow::LifeOf(desk.career), id)) return desk.Refill();
                     const std::string told = L::F("{0} — готово.", L::T(room.title));
                     desk.career.AddToReport(LineKind::Event, told);
                     Close();
                     desk.Done(told);
                 });
         },
         {.enabled = blocked.empty()});
}
