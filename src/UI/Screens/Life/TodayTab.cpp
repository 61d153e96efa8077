#include "UI/Screens/Life/TodayTab.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Flow/Career.h"
#include "Flow/Money.h"
#include "Flow/Names.h"
#include "Flow/National/Status.h"
#include "Flow/Week/Consumables.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Hero/ReputationService.h"
#include "Honours/MementoService.h"
#include "Life/FreeEvening.h"
#include "Life/HomeService.h"
#include "Life/LifeMomentService.h"
#include "Life/Things.h"
#include "Match/MatchFormula.h"
#include "Platform/Lists.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/Family.h"
#include "UI/Screens/Life/Keepsakes.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/SavingsGoal.h"
#include "UI/Screens/Life/Tale.h"

using namespace Parts;

namespace {

const LifePlace kRecovery{LifeTab::Comfort, ComfortView::Recovery, {}};

// ---- The one thing that he should know today ----

struct Situation {
    std::string title, note;
    LifePlace place;  // where he can do something about it
};

// One treatment a week, none for the last one, and none that he can't pay for.
bool CanBeTreated(const Career& career) {
    return FirstOf(career.content.consumables, [&](const ConsumableDef& one) {
        return one.kind == ConsumableKind::Rehab &&
               GameFlow::ConsumableBlocker(career, one).empty();
    });
}

std::optional<Situation> SituationOf(const Career& career) {
    constexpr float kDistant = 0.6f;
    const PlayerState& hero = career.hero;
    const int64_t rest = GameFlow::WeeklySurplus(career);
    if (rest < 0)
        return Situation{
            L::T("Расходы обгоняют доход"), DeficitNote(hero.money, rest), {LifeTab::Money}};
    if (InjuryService::IsInjured(hero))
        return Situation{
            L::T("Время восстановиться"),
            L::F(CanBeTreated(career) ? "До возвращения: {0}. Посмотри доступное лечение."
                                      : "До возвращения: {0}.",
                 Plural::WeeksAlone(hero.injuryWeeksLeft)),
            kRecovery};
    if (MatchFormula::LowEnergy(hero.energy, career.content.balance))
        return Situation{
            L::T("Нужна передышка"),
            L::F(FreeTimeService::Used(career.state)
                     ? "Энергия {0:P0} · восстановление"
                     : "Энергия {0:P0}. Можно провести тихий вечер или выбрать восстановление.",
                 hero.energy),
            kRecovery};
    if (RelationsService::Average(hero.relations) < kDistant && Family::CanMeetSomebody(career))
        return Situation{
            L::T("Найди время для близких"),
            L::T("Отношениям не хватает внимания. Посмотри, кто сейчас готов к общению."),
            {LifeTab::People, {}, "life-relations"}};
    return {};
}

void AddSituation(Element& body, const LifeDesk& desk) {
    const auto situation = SituationOf(desk.career);
    if (!situation) return;
    Element& row = Row(body, situation->title, [desk, place = situation->place] { desk.go(place); },
                       {.state = situation->note});
    row.name = "life-situation";
    row.AddClass("situation");
}

// ---- How he lives ----

// In a word: by his money or by his name, whichever has brought him further.
std::string Standing(const PlayerState& hero) {
    constexpr int64_t kMoney[] = {50'000, 500'000, 5'000'000};
    constexpr const char* kWords[] = {"новичок", "вышел в люди", "профи", "звезда"};
    const auto rich = std::count_if(std::begin(kMoney), std::end(kMoney),
                                    [&](int64_t step) { return hero.money >= step; });
    return L::T(
        kWords[std::max(static_cast<int>(rich), ReputationService::FameStep(hero.reputation))]);
}

// Without an item it is the room that he rents.
void AddThing(Element& scenes, const LifestyleItemDef* item, std::string_view kind) {
    Element& scene =
        Scene(scenes, kind, item ? L::T(item->displayName) : L::T("Съёмное"), false, {});
    Element* picture = item ? LifestyleIllustrations::Preview(scene, *item)
                            : &LifestyleIllustrations::RentedRoom(scene);
    if (picture) picture->AddClass("scene__art");
}

// The latest, once there is a place for it.
void AddLatestKeepsake(Element& body, const LifeDesk& desk) {
    const PlayerState& hero = desk.career.hero;
    if (!HomeService::Has(hero, HomeUpgrade::Showcase)) return;
    for (size_t i = hero.mementos.size(); i-- > 0;) {
        const auto id = static_cast<Memento>(hero.mementos[i].id);
        const MementoDef* memento = MementoService::Find(id);
        if (!memento) continue;
        Element& row = body.NewButton("row deed");
        row.name = "life-home-collection";
        AddKeepsake(row.New("deed__art deed__art--won"), id);
        Element& copy = row.New("row__copy");
        copy.NewLabel("row__name fit", L::T(memento->title) + " ›");
        copy.NewLabel("row__state", L::T("Памятные вещи"));
        row.OnClick([desk] { desk.go({LifeTab::Comfort, ComfortView::Things, "life-mementos"}); });
        return;
    }
}

void AddHome(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    const PlayerState& hero = career.hero;
    const PersonRow row = Person(body, hero.lastName,
                                 {.state = L::T("Вне поля") + " · " + Standing(hero),
                                  .end = L::T("Обустроиться") + " ›",
                                  .you = true,
                                  .tap = [desk] { desk.go({LifeTab::Comfort}); }});
    row.element.name = "life-home-open";
    Portraits::RenderHero(row.face, hero,
                          ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    const LifestyleService::Pool& pool = career.content.lifestyle;
    Element& scenes = Scenes(body);
    AddThing(scenes, LifestyleService::Active(hero, pool, LifestyleCategory::Housing),
             L::T("Жильё"));
    if (const auto* car = LifestyleService::Active(hero, pool, LifestyleCategory::Car))
        AddThing(scenes, car, L::T("Транспорт"));
    AddLatestKeepsake(body, desk);
}

// ---- How he is: each cell leads to where it can be changed ----

Element& Cell(Element& grid, const LifeDesk& desk, LifePlace place) {
    Element& cell = grid.NewButton("today__cell");
    cell.OnClick([desk, place = std::move(place)] { desk.go(place); });
    return cell;
}

void AddState(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    Element& state = body.New("today");

    const int64_t rest = GameFlow::WeeklySurplus(career);
    Element& money = Cell(state, desk, {LifeTab::Money});
    Element& line = Line(money);
    Label(line, Type::Label, L::T("На счёте"));
    Label(line, Type::Name, Money::Format(hero.money));
    Label(money, Type::Note, (rest < 0 ? "" : "+") + Money::PerWeek(rest),
          rest < 0 ? Tone::Bad : Tone::Good);

    const auto percent = [](float share) { return L::Num(static_cast<double>(share), "P0"); };
    Meter(Cell(state, desk, kRecovery), L::T("Энергия"), percent(hero.energy), hero.energy,
          {.tone = EnergyTone::Of(hero.energy, config),
           .note = MatchFormula::EnergyStateName(hero.energy, config)});

    const float close = RelationsService::Average(hero.relations);
    const bool known = RelationsService::Has(close);
    using enum RelationsService::Closeness;
    const auto closeness = known ? RelationsService::ClosenessOf(close, config) : Near;
    Meter(Cell(state, desk, {LifeTab::People, {}, "life-relations"}), L::T("Близкие"),
          known ? percent(close) : "—", known ? close : 0,
          {.tone = closeness == Near  ? Tone::Plain
                   : closeness == Far ? Tone::Bad
                                      : Tone::Warn,
           .note = known ? L::T("Отношения и семья") : L::T("Пока никого нет")});

    if (const auto goal = SavingsGoal::Of(career))
        Meter(Cell(state, desk, {LifeTab::Money, {}, "life-goal"}), goal->Name(), goal->Percent(),
              goal->Share(), {.note = goal->title});
    else
        Meter(Cell(state, desk, {LifeTab::Comfort}), L::T("Комфорт"), "", 1,
              {.note = L::T("Жильё, авто, дом")});
}

// ---- In summer ----

void AddTrip(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    if (career.state.offseasonWeeksLeft < 1) return;
    const std::string blocked = GameFlow::IsAtFinals(career)
                                    ? std::string(L::T("Турнир сборной"))
                                    : HomeService::TripBlock(career.hero, career.state);
    Element& card = Card(body);
    card.name = "life-trip";
    Element& facts = CardFacts(card);
    Label(facts, Type::Label, L::T("Впечатления"));
    Label(facts, Type::Head, L::T("Поездка с близкими"));
    Label(facts, Type::Note,
          blocked.empty() ? HomeService::TripEffects(career.hero, career.state) : blocked);
    if (!blocked.empty()) return;
    AddCosts(facts, career, HomeService::TripCost(career.state), 0);
    Move(card, L::T("Поехать"), [desk] {
        const std::string told = HomeService::Trip(desk.career.hero, desk.career.state);
        desk.career.AddToReport(LineKind::Event, told);
        desk.Done(told);
    });
}

}  // namespace

// ---- A moment that waits for his answer ----

void TodayTab::AddMoment(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const LifeMomentDef* moment = LifeMomentService::Active(career.state, career.content.tales);
    if (!moment) return AddAnswered(body, career);
    const std::string text =
        L::F(moment->text, LifeMomentService::Person(career.hero, career.state, *moment));
    Element& tale =
        AddTale(body, {L::T("Момент"), L::T(moment->title), text}, {moment->id, moment->picture});
    tale.name = "life-moment";
    Element& answers = Answers(tale);
    for (int choice = 0; choice < static_cast<int>(moment->options.size()); ++choice) {
        const LifeMomentOption& option = moment->options[static_cast<size_t>(choice)];
        const std::string blocked =
            LifeMomentService::BlockReason(career.hero, career.state, option);
        Answer(answers, L::T(option.text),
               [this, desk, moment, choice] {
                   Career& now = desk.career;
                   const MomentOutcome outcome =
                       LifeMomentService::Choose(now.hero, now.state, now.content.balance, *moment,
                                                 choice, GameFlow::HomeNameBank(now));
                   if (outcome.told.empty()) return;
                   now.AddToReport(LineKind::Event, outcome.line);
                   answered = {moment->number, now.state.weeksLived, outcome.told,
                               Localization::Current()};
                   desk.Done();
               },
               {.note = blocked.empty() ? LifeMomentService::Effects(career.hero, career.state,
                                                                     career.content.balance, option)
                                        : blocked,
                .enabled = blocked.empty()});
    }
    Button(Inset(tale), L::T("Пропустить"),
           [desk] {
               LifeMomentService::Dismiss(desk.career.state);
               desk.Done();
           },
           {.wide = true, .link = true});
}

void TodayTab::AddAnswered(Element& body, const Career& career) {
    const LifeMomentDef* moment = career.content.tales.FindMoment(answered.moment);
    if (!moment || answered.told.empty() || answered.week != career.state.weeksLived ||
        answered.language != Localization::Current())
        return;
    Element& tale = AddTale(body, {L::T("Момент"), L::T(moment->title), "✓ " + answered.told},
                            {moment->id, moment->picture});
    tale.name = "life-moment-over";
}

void TodayTab::Fill(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker) {
    attention.Fill(body, desk, onlooker);
    AddSituation(body, desk);
    AddMoment(body, desk);
    AddHome(body, desk);
    AddState(body, desk);
    evenings.Fill(body, desk);
    AddTrip(body, desk);
    Row(body, L::F("Энергия {0:P0} · восстановление", desk.career.hero.energy), [desk] {
        desk.go(kRecovery);
    }).name = "life-recovery";
    Row(body, L::T("Хроника"), [desk] { desk.screen.Open<ChroniclePage>(); }).name = "life-history";
}
