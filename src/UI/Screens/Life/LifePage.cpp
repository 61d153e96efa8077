#include "UI/Screens/Life/LifePage.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/LifeWeek.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Match/MatchFormula.h"
#include "Platform/Lists.h"
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Life/DeedTexts.h"

using namespace Parts;

namespace {

constexpr float kDistant = 0.6f;

// How he lives, in a word.
std::string Standing(const PlayerState& hero) {
    constexpr struct {
        int64_t money;
        int reputation;
        const char* word;
    } kSteps[] = {{5'000'000, 85, "звезда"}, {500'000, 60, "профи"}, {50'000, 35, "основа"}};
    for (const auto& step : kSteps)
        if (hero.money >= step.money || hero.reputation >= step.reputation) return L::T(step.word);
    return L::T("старт");
}

std::string HowLong(int64_t money, int64_t deficit) {
    const int64_t weeks = std::max<int64_t>(0, money) / deficit;
    if (weeks == 0)
        return L::T(
            "На следующую неделю запаса не хватает. Без новых поступлений возможны продажа "
            "имущества или уход тренера.");
    if (weeks >= 52) return L::T("При таких тратах денег хватит на год или больше.");
    return L::F("При тех же доходах и расходах запаса хватит на {0}.", Plural::Weeks(weeks));
}

// The one thing that he should know today; empty on good days.
std::string Situation(const Career& career) {
    const PlayerState& hero = career.hero;
    const int64_t rest = GameFlow::WeeklySurplus(career);
    if (rest < 0)
        return L::T("Расходы обгоняют доход") + ". " +
               L::F("Минус {0} в неделю.", Money::Format(-rest)) + " " + HowLong(hero.money, -rest);
    if (hero.injuryWeeksLeft > 0)
        return L::T("Время восстановиться") + ". " +
               L::F("До возвращения: {0}.", Plural::Weeks(hero.injuryWeeksLeft));
    if (MatchFormula::TirednessOf(hero.energy, career.content.balance) >= Tiredness::Tired)
        return L::T("Нужна передышка") + ". " +
               L::F("Энергия {0:P0}. Можно провести тихий вечер.", hero.energy);
    const float close = RelationsService::Average(hero.relations);
    if (RelationsService::Has(close) && close < kDistant)
        return L::T("Найди время для близких") + ". " + L::T("Отношениям не хватает внимания.");
    return {};
}

std::string PercentOf(float share) {
    return L::Num(share, "P0");
}

void AddThing(Element& scenes, const LifestyleItemDef& item, std::string_view kind,
              std::string_view name) {
    Element& scene = Scene(scenes, kind, name, false, {});
    if (Element* picture = LifestyleIllustrations::Preview(scene, item))
        picture->AddClass("scene__art");
}

// Until he has a home of his own, a rented room is his.
const LifestyleItemDef& RentedRoom() {
    static const LifestyleItemDef room = [] {
        LifestyleItemDef item;
        item.category = LifestyleCategory::Housing;
        item.illustrationCell = 0;
        return item;
    }();
    return room;
}

}  // namespace

void LifePage::Fill(Element& page) {
    Career& career = OpenCareer();
    if (LifeStoryDirector::Sync(career.hero, career.state, career.content.tales)) career.SaveSoon();
    LifeDeedService::Refresh(GameFlow::LifeOf(career));
    Element& head = PageHead(page, L::T("Жизнь"),
                             {.aside = SeasonDate::Of(GameFlow::CalendarDate(career)).ToString()});
    AddHelp(*head.FindClass("page-head__title"), "life.today");
    Element& body = Body(page, "life");
    AddHome(body);
    AddState(body);
    if (const std::string situation = Situation(career); !situation.empty())
        NoticeLine(body, situation, Tone::Warn);
    AddNews(body);
    AddMoment(body);
    AddStory(body);
    AddFreeTime(body);
    AddPlan(body);
}

void LifePage::AddHome(Element& body) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const PersonRow row = Person(body, hero.firstName + " " + hero.lastName,
                                 {.state = L::T("Вне поля") + " · " + Standing(hero), .you = true});
    Portraits::RenderHero(row.face, hero,
                          ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));

    const LifestyleService::Pool& pool = career.content.lifestyle;
    Element& scenes = Scenes(body);
    const auto* home = LifestyleService::Active(hero, pool, LifestyleCategory::Housing);
    AddThing(scenes, home ? *home : RentedRoom(), L::T("Жильё"),
             home ? L::T(home->displayName) : L::T("Своего пока нет"));
    if (const auto* car = LifestyleService::Active(hero, pool, LifestyleCategory::Car))
        AddThing(scenes, *car, L::T("Транспорт"), L::T(car->displayName));
}

void LifePage::AddState(Element& body) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    Element& state = body.New("today");

    const int64_t rest = GameFlow::WeeklySurplus(career);
    Element& money = state.New("today__cell");
    Element& line = Line(money);
    Label(line, Type::Label, L::T("На счёте"));
    Label(line, Type::Name, Money::Format(hero.money));
    Label(money, Type::Note, (rest < 0 ? "" : "+") + Money::PerWeek(rest),
          rest < 0 ? Tone::Bad : Tone::Good);

    Meter(state.New("today__cell"), L::T("Энергия"), PercentOf(hero.energy), hero.energy,
          {.tone = EnergyTone::Of(hero.energy, config),
           .note = MatchFormula::EnergyStateName(hero.energy, config)});

    const float close = RelationsService::Average(hero.relations);
    const bool known = RelationsService::Has(close);
    Meter(state.New("today__cell"), L::T("Близкие"), known ? PercentOf(close) : "—",
          known ? close : 0,
          {.tone = !known || close >= (config.relationsLow + 1) / 2 ? Tone::Plain
                   : close < config.relationsLow                    ? Tone::Bad
                                                                    : Tone::Warn,
           .note = known ? L::T("Отношения и семья") : L::T("Пока никого нет")});
    Meter(state.New("today__cell"), L::T("Настрой"), PercentOf(hero.morale), hero.morale);
}

// ---- What has happened to him, and what waits for his answer ----

void LifePage::AddNews(Element& body) {
    const Career& career = OpenCareer();
    for (const LifeDeedState* deed : LifeDeedService::Open(career.state))
        if (LifeDeedService::IsNews(*deed))
            NoticeLine(body, DeedTitle(career, *deed) + ". " + DeedReason(*deed));
}

namespace {

// Two answers; the chosen one is confirmed below.
struct Decision {
    std::string kind, title, text;
    PickLook answers[2];
    std::string names[2];
    std::string blocked;  // why he can't answer now
};

Element& AddDecision(Element& body, const Decision& decision, int chosen,
                     const std::function<void(int)>& choose, Tap answer) {
    Element& card = Card(body);
    Element& facts = CardFacts(card);
    Label(facts, Type::Mini, decision.kind, Tone::Quiet);
    Label(facts, Type::Head, decision.title);
    Label(facts, Type::Body, decision.text);
    if (!decision.blocked.empty()) {
        Label(facts, Type::Note, decision.blocked);
        return card;
    }
    for (const int choice : {0, 1}) {
        PickLook look = decision.answers[choice];
        look.on = choice == chosen;
        Pick(
            facts, decision.names[choice], [choose, choice] { choose(choice); }, look);
    }
    Move(card, L::T("Выбрать"), std::move(answer), {.enabled = decision.answers[chosen].enabled});
    return card;
}

}  // namespace

void LifePage::AddMoment(Element& body) {
    Career& career = OpenCareer();
    const LifeMomentDef* moment = LifeMomentService::Active(career.state, career.content.tales);
    if (!moment) return;
    Decision decision{
        L::T("Момент"), L::T(moment->title),
        L::F(moment->text, LifeMomentService::Person(career.hero, career.state, *moment))};
    for (const int choice : {0, 1}) {
        const LifeMomentOption& option = moment->options[static_cast<size_t>(choice)];
        const std::string blocked =
            LifeMomentService::BlockReason(career.hero, career.state, option);
        decision.names[choice] = L::T(option.text);
        decision.answers[choice] = {
            .note = blocked.empty() ? LifeMomentService::Effects(career.hero, career.state, option)
                                    : blocked,
            .enabled = blocked.empty()};
    }
    const auto choose = [this](int choice) {
        momentAnswer = choice;
        Refill();
    };
    const auto close = [this, &career] {
        momentAnswer = 0;
        career.SaveSoon();
        Refill();
    };
    Element& card =
        AddDecision(body, decision, momentAnswer, choose, [this, &career, moment, close] {
            career.AddToReport(
                LineKind::Event,
                LifeMomentService::Choose(career.hero, career.state, career.content.balance,
                                          *moment, momentAnswer, GameFlow::HomeNameBank(career)));
            close();
        });
    card.name = "life-moment";
    CardAside(card, L::T("Пропустить"), [&career, close] {
        LifeMomentService::Dismiss(career.state);
        close();
    });
}

void LifePage::AddStory(Element& body) {
    Career& career = OpenCareer();
    const LifeTales& tales = career.content.tales;
    const LifeStoryDef* story = LifeStoryDirector::Visible(career.hero, career.state, tales);
    if (!story) return;
    const LifeStoryState* state = LifeStoryService::State(career.state, story->number);
    const int step = state ? state->step : 0;
    Decision decision{L::F("Личная история · {0} из {1}", step + 1, story->Parts()),
                      L::T(story->title),
                      LifeStoryService::Body(career.hero, career.state, *story)};
    decision.blocked = LifeStoryService::BlockReason(career.hero, career.state, *story);
    const StoryPart& part = story->parts[static_cast<size_t>(step)];
    for (const int choice : {0, 1}) {
        decision.names[choice] = L::T(part.answers[static_cast<size_t>(choice)]);
        std::string note =
            LifeStoryService::Effects(career.hero, *story, career.content.balance, choice);
        if (const std::string opens = LifeStoryService::Opens(tales, *story, step, choice);
            !opens.empty())
            note += ". " + opens;
        decision.answers[choice] = {.note = std::move(note)};
    }
    const auto choose = [this](int choice) {
        storyAnswer = choice;
        Refill();
    };
    const auto close = [this, &career] {
        storyAnswer = 0;
        career.SaveSoon();
        Refill();
    };
    Element& card =
        AddDecision(body, decision, storyAnswer, choose, [this, &career, story, step, close] {
            LifeStoryService::Choose(career.hero, career.state, career.content.balance, *story,
                                     step, storyAnswer);
            close();
        });
    card.name = "life-story";
    if (decision.blocked.empty())  // what only waits for its day can't be missed
        CardAside(card, L::T("Пропустить без продолжения"), [&career, story, close] {
            LifeStoryDirector::Dismiss(career.state, story->number);
            close();
        });
}

// ---- The free evening of the week ----

void LifePage::AddFreeTime(Element& body) {
    const Career& career = OpenCareer();
    const BalanceConfig& config = career.content.balance;
    Element& card = Card(body);
    card.name = "free-time";
    Element& facts = CardFacts(card);
    Label(facts, Type::Head, L::T("Свободное время"));
    if (FreeTimeService::Used(career.state)) {
        evening.reset();
        Label(facts, Type::Body, career.state.lifeActivityResult, Tone::Good);
        Label(facts, Type::Note, L::T("Следующее занятие — на новой неделе."));
        return;
    }
    bool possible = false;
    const std::vector<FreeTimeActivity> offer =
        FreeTimeService::Offer(career.hero, career.state, config);
    if (!evening || !Contains(offer, *evening)) evening = offer.front();  // rest
    for (const FreeTimeActivity activity : offer) {
        const std::string blocked =
            FreeTimeService::BlockReason(activity, career.hero, career.state, config);
        const bool chosen = evening == activity;
        possible |= chosen && blocked.empty();
        Pick(facts, FreeTimeService::Title(activity),
             [this, activity] {
                 evening = activity;
                 Refill();
             },
             {.note = blocked.empty()
                          ? FreeTimeService::Effects(activity, career.hero, career.state, config)
                          : blocked,
              .on = chosen});
    }
    Move(card, L::T("Провести время"), [this] { Spend(*evening); }, {.enabled = possible});
}

void LifePage::Spend(FreeTimeActivity activity) {
    Career& career = OpenCareer();
    if (FreeTimeService::Take(activity, career.hero, career.state, career.content.balance)) {
        career.AddToReport(LineKind::Event, career.state.lifeActivityResult);
        evening.reset();
        career.SaveSoon();
    }
    Refill();
}

// ---- What repeats every week ----

void LifePage::AddPlan(Element& body) {
    Career& career = OpenCareer();
    const CareerState& state = career.state;
    if (!state.lifePlanActive) {
        Foldout& plan = Fold(body, L::T("Поставить на план"));
        plan.SetOpen(planOpen);
        plan.OnToggle([this](bool now) { planOpen = now; });
        AddPlanChoice(plan.Content());
        return;
    }
    const std::string title =
        FreeTimeService::Title(static_cast<FreeTimeActivity>(state.lifePlanKind));
    Element& band = Band(body);
    Label(band, Type::Body,
          LifePlanService::IsEndless(state)
              ? L::F("По плану: {0} · пока не отменишь", title)
              : L::F("По плану: {0} · ещё {1}", title, Plural::Weeks(state.lifePlanWeeksLeft)));
    if (!state.lifePlanSkipReason.empty())
        Label(band, Type::Note, L::F("Последний пропуск: {0}", state.lifePlanSkipReason));
    Button(band, L::T("Отменить план"), [this, &career] {
        LifePlanService::Cancel(career.state);
        career.SaveSoon();
        Refill();
    });
}

void LifePage::AddPlanChoice(Element& body) {
    Career& career = OpenCareer();
    Label(Inset(body), Type::Note,
          L::T("Занятие повторяется каждую неделю само. Если на неделю выбрать занятие вручную, "
               "план её пропустит."));
    for (const FreeTimeActivity kind : LifePlanService::Kinds) {
        if (!LifePlanService::StartBlock(career.hero, career.state, kind,
                                         LifePlanService::Lengths[0])
                 .empty())
            continue;
        Pick(body, FreeTimeService::Title(kind),
             [this, kind] {
                 weekly = kind;
                 Refill();
             },
             {.note =
                  FreeTimeService::Effects(kind, career.hero, career.state, career.content.balance),
              .on = weekly == kind});
    }
    if (!weekly) return;
    Element& lengths = Inset(body).New("today__lengths");
    for (const int weeks : LifePlanService::Lengths)
        Button(lengths,
               weeks == LifePlanService::Endless ? std::string(L::T("Пока не отменю"))
                                                 : L::F("На {0}", Plural::Weeks(weeks)),
               [this, &career, weeks] {
                   if (LifePlanService::Start(career.hero, career.state, *weekly, weeks)) {
                       weekly.reset();
                       planOpen = false;
                       career.SaveSoon();
                   }
                   Refill();
               });
}
