#include "UI/Screens/Life/Things.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Life/LifeContext.h"
#include "Life/LifeNewsService.h"
#include "Life/LifestyleService.h"
#include "Life/SavingsGoalService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

namespace {

constexpr const char* kChosen = "thing-chosen";  // the picture of what he uses

bool IsHome(LifestyleCategory category) {
    return category == LifestyleCategory::Housing;
}

// ---- What he owns ----

void Sell(const LifeDesk& desk, const LifestyleItemDef& item) {
    const int64_t money = LifestyleService::CurrentPrice(GameFlow::LifeOf(desk.career), item);
    Ask(desk, L::F("Продать за {0}", Money::Format(money)) + "?",
        L::F("{0}: на счёте станет {1}, содержание {2} закончится.", L::T(item.displayName),
             Money::Format(desk.career.hero.money + money), Money::PerWeek(item.weeklyUpkeep)),
        L::T("Продать"), [desk, &item] {
            LifestyleService::Sell(GameFlow::LifeOf(desk.career), item);
            desk.Done(L::T("Продано") + " · " + L::T(item.displayName));
        });
}

// What it cost and what it is worth, and the ways to part with it or to use it again.
void AddOwned(Element& facts, const LifeDesk& desk, const LifestyleItemDef& item) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const OwnedItem& owned = *LifestyleService::Record(life.player, item.id);
    const int64_t price = LifestyleService::BuyPrice(item, life.origin);
    const int64_t worth = LifestyleService::CurrentPrice(life, item);
    Label(facts, Type::Note, LifestyleService::OriginText(owned));
    if (price != worth)
        Label(facts, Type::Note,
              L::F(price < worth ? "Цена была {0}, сегодня {1} — дорожает"
                                 : "Цена была {0}, сегодня {1}",
                   Money::Format(price), Money::Format(worth)));
    Element& ways = Buttons(facts);
    if (!owned.active)
        Button(ways, IsHome(item.category) ? L::T("Переехать") : L::T("Пересесть"), [desk, &item] {
            LifestyleService::SetActive(desk.career.hero, desk.career.content.lifestyle, item);
            desk.Done();
        });
    Button(ways, L::F("Продать за {0}", Money::Format(worth)), [desk, &item] { Sell(desk, item); });
}

void AddActive(Element& body, const LifeDesk& desk, LifestyleCategory category) {
    const Career& career = desk.career;
    const LifestyleItemDef* item =
        LifestyleService::Active(career.hero, career.content.lifestyle, category);
    Element& band = Band(body);
    if (!item) {
        Label(band, Type::Note,
              IsHome(category)
                  ? L::T("Первый свой дом помогает восстанавливаться между матчами.")
                  : L::T("Машина — не про скорость: она про то, как тебя видят и с кем ты "
                         "ездишь."));
        return;
    }
    if (!item->trait.empty()) Label(band, Type::Body, L::T(item->trait));
    Label(band, Type::Note, EffectsOf(career, *item, {.withUpkeep = true}));
    AddOwned(band, desk, *item);
}

// ---- What he could have ----

struct Offer {
    std::vector<const LifestyleItemDef*> buyable, tooDear, locked, owned;
};

Offer OfferOf(const LifeContext& life, LifestyleCategory category) {
    std::vector<const LifestyleItemDef*> items;
    for (const LifestyleItemDef& item : life.pool)
        if (item.category == category) items.push_back(&item);
    std::stable_sort(items.begin(), items.end(),
                     [](const auto* one, const auto* other) { return one->price < other->price; });
    const LifestyleItemDef* active = LifestyleService::Active(life.player, life.pool, category);
    Offer offer;
    for (const LifestyleItemDef* item : items) {
        if (item == active) continue;
        auto& group = LifestyleService::IsOwned(life.player, *item)        ? offer.owned
                      : life.player.reputation < item->minReputation       ? offer.locked
                      : LifestyleService::BlockReason(life, *item).empty() ? offer.buyable
                                                                           : offer.tooDear;
        group.push_back(item);
    }
    return offer;
}

void AddGain(Element& facts, const char* title, float now, float then) {
    constexpr float kNoticed = 0.0005f;
    if (now < kNoticed && then < kNoticed) return;
    Fact(facts, L::T(title), L::F("{0:P1}", then),
         {.tone = then > now   ? Tone::Good
                  : then < now ? Tone::Bad
                               : Tone::Plain,
          .was = L::F("{0:P1}", now)});
}

// The same for less, if there is something like it.
void AddAlternative(Element& facts, const Career& career, const LifestyleItemDef& item) {
    const auto* other = LifestyleService::ComfortAlternative(career.content.lifestyle, item);
    if (!other) return;
    const BalanceConfig& config = career.content.balance;
    const std::pair<bool, const char*> kStronger[] = {
        {LifestyleService::ItemImage(item, config) > LifestyleService::ItemImage(*other, config),
         "репутация"},
        {item.scandalShield > other->scandalShield, "защита от скандалов"},
        {item.injuryRiskCut > other->injuryRiskCut, "травмы реже"},
        {item.injuryHealBoost > other->injuryHealBoost, "лечение быстрее"},
        {item.xpBonus > other->xpBonus, "XP за матч"}};
    std::string stronger;
    for (const auto& [is, what] : kStronger)
        if (is) Text::AddPart(stronger, L::T(what), ", ");
    Label(facts, Type::Note,
          stronger.empty()
              ? L::F("Есть выгоднее: {0}", L::T(other->displayName))
              : L::F("По отдыху не хуже и дешевле в содержании: {0}. Эта вещь сильнее: {1}.",
                     L::T(other->displayName), stronger));
}

// What would change against what he uses now.
void AddComparison(Element& facts, const Career& career, const LifestyleItemDef& item) {
    static const LifestyleItemDef kNothing;
    const auto* active =
        LifestyleService::Active(career.hero, career.content.lifestyle, item.category);
    const LifestyleItemDef& now = active ? *active : kNothing;
    Label(facts, Type::Note,
          active ? L::F("Сравнение с: {0}", L::T(now.displayName))
                 : std::string(L::T("Первая вещь в этой категории")));
    AddGain(facts, "Энергия в неделю", now.weeklyEnergyBonus, item.weeklyEnergyBonus);
    AddGain(facts, "Настрой в неделю", now.weeklyMoraleBonus, item.weeklyMoraleBonus);
    AddGain(facts, "Снижение риска травмы", now.injuryRiskCut, item.injuryRiskCut);
    AddGain(facts, "Ускорение лечения", now.injuryHealBoost, item.injuryHealBoost);
    AddGain(facts, "Бонус XP за матч", now.xpBonus, item.xpBonus);
    AddGain(facts, "Защита от скандалов", now.scandalShield, item.scandalShield);
    const auto image = [&](const LifestyleItemDef& one) {
        return RoundToInt64(
            static_cast<double>(LifestyleService::ItemImage(one, career.content.balance)));
    };
    const int64_t before = active ? image(now) : 0, then = image(item);
    if (before > 0 || then > 0)
        Fact(facts, L::T("Репутация, пока вещь твоя"), "+" + std::to_string(then),
             {.tone = then > before ? Tone::Good : Tone::Plain,
              .was = "+" + std::to_string(before)});
    AddCosts(facts, career, LifestyleService::BuyPrice(item, GameFlow::PlayerOrigin(career)),
             item.weeklyUpkeep);
    Label(facts, Type::Note,
          active ? L::T("Без премий и разовых поступлений.") + " " +
                       L::T("Прежняя вещь остаётся у тебя, её содержание сохраняется.")
                 : std::string(L::T("Без премий и разовых поступлений.")));
}

}  // namespace

// ---- The page ----

static const LifestyleItemDef& Cheapest(const LifestyleService::Pool& pool,
                                        LifestyleCategory category) {
    return *std::min_element(pool.begin(), pool.end(), [category](const auto& a, const auto& b) {
        return std::pair(a.category != category, a.price) <
               std::pair(b.category != category, b.price);
    });
}

void Things::AddCategories(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    Element& scenes = Scenes(body);
    for (const LifestyleCategory one : {LifestyleCategory::Housing, LifestyleCategory::Car}) {
        const auto& pool = career.content.lifestyle;
        const LifestyleItemDef* active = LifestyleService::Active(career.hero, pool, one);
        const auto count = std::count_if(pool.begin(), pool.end(),
                                         [one](const auto& item) { return item.category == one; });
        const std::string name = active        ? std::string(L::T(active->displayName))
                                 : IsHome(one) ? std::string(L::T("Съёмное"))
                                               : std::string(L::T("Машины пока нет"));
        Element& scene =
            Scene(scenes, LifestyleService::CategoryName(one) + " · " + std::to_string(count), name,
                  one == category, [this, desk, one] {
                      category = one;
                      Close();
                      desk.Refill();
                  });
        scene.SetChosen(one == category);
        if (one == category) scene.name = kChosen;
        if (active)
            scene.Insert(1, scene
                                .NewLabel("scene__note", IsHome(one) ? L::T("Живёшь здесь")
                                                                     : L::T("Ездишь на этом"))
                                .Hold());
        if (Element* picture = active ? LifestyleIllustrations::Preview(scene, *active)
                               : IsHome(one)
                                   ? &LifestyleIllustrations::RentedRoom(scene)
                                   : LifestyleIllustrations::Preview(scene, Cheapest(pool, one))) {
            picture->AddClass("scene__art");
            picture->ToggleClass("scene__art--missing", !active && !IsHome(one));
            if (one == category && std::exchange(isNew, false)) UiMotion::Pop(*picture, 1.12f, 300);
        }
    }
}

// He may have looked at homes last, and now it is a car that he can pay for.
void Things::TurnToNews(Career& career) {
    const auto news =
        LifeNewsService::NewlyAffordable(GameFlow::LifeOf(career), LifestyleKind::Possession);
    const auto isHere = [this](const auto* item) { return item->category == category; };
    if (!news.empty() && !FirstOf(news, isHere)) category = news.front()->category;
}

void Things::Fill(Element& body, const LifeDesk& desk) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    AddCategories(body, desk);
    AddActive(body, desk, category);
    const Offer offer = OfferOf(life, category);
    if (!offer.buyable.empty()) {
        const auto fresh = LifeNewsService::NewlyAffordable(life, LifestyleKind::Possession);
        const auto news = std::count_if(fresh.begin(), fresh.end(), [&offer](const auto* item) {
            return Contains(offer.buyable, item);
        });
        Element& head =
            SectionHead(body, L::F("Можно купить · {0}", static_cast<int>(offer.buyable.size())));
        if (news > 0)
            Badge(head, L::F("Впервые по карману · {0}", static_cast<int>(news)), BadgeKind::Hot);
        for (const LifestyleItemDef* item : offer.buyable)
            AddItem(body, desk, *item);
    }
    if (!offer.tooDear.empty()) {
        SectionHead(body, L::F("Пока не по карману · {0}", static_cast<int>(offer.tooDear.size())));
        for (const LifestyleItemDef* item : offer.tooDear)
            AddItem(body, desk, *item);
    }
    int64_t upkeep = 0;
    for (const LifestyleItemDef* item : offer.owned)
        upkeep += item->weeklyUpkeep;
    AddFold(body, desk, L::T("В собственности"), offer.owned, ownedOpen,
            (upkeep > 0 ? "−" + Money::PerWeek(upkeep) + " · " : "") +
                L::T("хранятся все, действует та, которой пользуешься"));
    AddFold(body, desk, L::T("Не хватает репутации"), offer.locked, lockedOpen);

    if (desk.IsSeen() && LifeNewsService::Remember(life, LifestyleKind::Possession))
        desk.career.SaveSoon();
}

void Things::AddFold(Element& body, const LifeDesk& desk, std::string_view title,
                     const Items& items, bool& isOpen, std::string_view note) {
    if (items.empty()) return;
    Foldout& fold = Fold(body, std::string(title) + " · " + std::to_string(items.size()), note);
    fold.KeepIn(isOpen);
    for (const LifestyleItemDef* item : items)
        AddItem(fold.Content(), desk, *item);
}

void Things::AddItem(Element& body, const LifeDesk& desk, const LifestyleItemDef& item) {
    if (item.id == open) return AddPreview(body, desk, item);
    const Career& career = desk.career;
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const int64_t price = LifestyleService::BuyPrice(item, life.origin);
    Element& row = body.NewButton("row thing");
    row.name = "thing-" + item.id;
    LifestyleIllustrations::Preview(row.New("thing__art"), item);
    Element& copy = row.New("row__copy");
    Element& name = Line(copy);
    name.NewLabel("row__name fit", L::T(item.displayName));
    if (!LifestyleService::IsOwned(life.player, item))
        Price(name, Money::Format(price), price <= life.player.money);
    copy.NewLabel("row__state", EffectsOf(career, item, {.withUpkeep = true}));
    row.OnClick([this, desk, id = item.id] {
        open = id;
        desk.go({LifeTab::Comfort, ComfortView::Things, "purchase-" + id, true});
    });
}

void Things::AddPreview(Element& body, const LifeDesk& desk, const LifestyleItemDef& item) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const int64_t price = LifestyleService::BuyPrice(item, life.origin);
    const bool owned = LifestyleService::IsOwned(life.player, item);
    Element& card = Card(body);
    card.name = "purchase-" + item.id;
    Element& art = card.New("card__art");
    LifestyleIllustrations::Preview(art, item);
    if (!owned) Price(art, Money::Format(price), price <= life.player.money);
    Element& facts = CardFacts(card);
    Label(facts, Type::Name, L::T(item.displayName));
    Label(facts, Type::Body, L::T(item.description));
    const Tap close = [this, desk] {
        Close();
        desk.Refill();
    };
    if (owned) {
        Label(facts, Type::Note, EffectsOf(desk.career, item, {.withUpkeep = true}));
        AddOwned(facts, desk, item);
        Move(card, L::T("Закрыть"), close, {.done = true});
        return;
    }
    AddComparison(facts, desk.career, item);
    AddAlternative(facts, desk.career, item);
    const std::string blocked = LifestyleService::BlockReason(life, item);
    if (!blocked.empty()) Label(facts, Type::Note, blocked, Tone::Bad);
    Element& ways = Buttons(facts);
    if (life.player.money < price)
        Button(ways, L::T("Копить на это"), [this, desk, &item] {
            SavingsGoalService::SetItem(desk.career.state, item,
                                        GameFlow::PlayerOrigin(desk.career));
            Close();
            desk.Done(L::F("Цель: {0}", L::T(item.displayName)));
        });
    Button(ways, L::T("Отмена"), close);
    // The card unfolds under his finger: a second tap there must not cost him a villa.
    Move(card, L::F("Купить за {0}", Money::Format(price)),
         [this, desk, &item, price] {
             Ask(desk, L::T(item.displayName),
                 L::F("Сейчас спишется {0}. На счёте останется {1}.", Money::Format(price),
                      Money::Format(desk.career.hero.money - price)),
                 L::F("Купить за {0}", Money::Format(price)),
                 [this, desk, &item, price] { Buy(desk, item, price); });
         },
         {.enabled = blocked.empty()});
}

void Things::Buy(const LifeDesk& desk, const LifestyleItemDef& item, int64_t price) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    // He pays what he has read, or reads it again.
    const bool bought = LifestyleService::BuyPrice(item, life.origin) == price &&
                        LifestyleService::TryBuy(life, item, true);
    if (!bought) return desk.Refill();
    Close();
    desk.Done(L::T("Куплено") + " · " + L::T(item.displayName));
    isNew = true;
    desk.go({LifeTab::Comfort, ComfortView::Things, kChosen});
}
