#include "UI/Screens/Hub/Situations.h"

#include <algorithm>

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/ClubTalkService.h"
#include "Deals/ContractValueService.h"
#include "Deals/SquadPromiseService.h"
#include "Deals/Suitors.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/News/News.h"
#include "Flow/News/NextMatch.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Life/DepositService.h"
#include "Life/EventService.h"
#include "Life/Things.h"
#include "Platform/Text.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/EventCategoryArt.h"
#include "UI/Kit/ChoiceRead.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

namespace {

std::string CategoryName(EventCategory category) {
    switch (category) {
        case EventCategory::Injury:
            return L::T("Травма");
        case EventCategory::Press:
            return L::T("Пресса");
        case EventCategory::Personal:
            return L::T("Личное");
        case EventCategory::Dilemma:
            return L::T("Дилемма");
        case EventCategory::Team:
            break;
    }
    return L::T("Команда");
}

bool CostsPlayingTime(const EventDef& event) {
    return event.rollsInjury ||
           std::any_of(event.options.begin(), event.options.end(),
                       [](const EventOption& one) { return one.effect.injuryWeeks > 0; });
}

std::string WhatIsAtStake(const Career& career, const EventDef& event) {
    const bool before = event.timing == EventTiming::BeforeMatch;
    if (CostsPlayingTime(event))
        return L::T(before ? "Можешь пропустить матч" : "Может стоить нескольких туров");
    if (before) return L::T("Решить до свистка");
    // Whoever is injured already misses them anyway.
    const bool healthy = !InjuryService::IsInjured(career.hero);
    return L::T(event.category == EventCategory::Injury && healthy ? "без пропуска туров"
                                                                   : "Решение вне поля");
}

// The scene, with its place in the season over it.
void AddScene(Element& body, const Career& career, const EventDef& event, const std::string& when,
              const std::string& where = {}) {
    Element& scene = body.New("situation__scene");
    if (event.requiresNationalCall)
        ClubTheme::Apply(scene, career.World().ClubCrest(career.state.countryId));
    auto& art = scene.New<EventCategoryArt>();
    art.SetEvent(event.category, event.id, {}, career.hero.shirtNumber);
    if (event.picture != EventArtScene::None) art.SetScene(event.picture);
    Element& head = Line(scene);
    head.AddClass("situation__head");
    Label(head, Type::Label, when);
    Label(
        head, Type::Label,
        where.empty() ? L::F("сезон {0}", SeasonService::SeasonLabel(career.state.season)) : where);
}

// The round that comes, or the one that was played last; nothing beside the league.
std::string RoundLabel(Career& career, bool beforeMatch) {
    const LeagueState* division = GameFlow::PlayerDivision(career);
    const bool besideIt =
        beforeMatch && (GameFlow::IsCupWeek(career) || career.state.playoff.active);
    if (!division || GameFlow::IsOffseason(career) || besideIt) return "";
    const int round = division->round + (beforeMatch ? 1 : 0);
    return round < 1
               ? ""
               : L::F("{0}-Й ТУР", std::min(round, LeagueService::RoundsPerSeason(*division)));
}

// A cup's match belongs to no round.
bool WasLeagueMatch(const Career& career) {
    const PlayerPostFacts* match = GameFlow::PlayerPostFactsNow(career);
    const LeagueState* division = GameFlow::PlayerDivision(career);
    if (!match || !division) return true;
    return std::any_of(
        division->fixtures.begin(), division->fixtures.end(), [&](const Fixture& played) {
            return played.round == division->round - 1 && played.Involves(career.state.clubId) &&
                   played.Involves(match->opponentId);
        });
}

std::string WhenOf(Career& career, bool beforeMatch) {
    const Date date = beforeMatch ? GameFlow::StopDate(career) : GameFlow::CalendarDate(career);
    const std::string day = SeasonDate::Of(date).ToString();
    if (GameFlow::IsOffseason(career)) return L::F("МЕЖСЕЗОНЬЕ · {0}", day);
    const auto tell = [&day](std::string line, std::string_view round = {}) {
        Text::AddPart(line, round, " · ");
        return line + " · " + day;
    };
    constexpr int kAfterDays = 3;
    const std::string round = RoundLabel(career, beforeMatch);
    if (beforeMatch) return tell(L::T("ДО МАТЧА"), round);
    if (round.empty()) return tell(L::T("ДО ПЕРВОГО ТУРА"));
    const auto played = GameFlow::LastMatchDate(career);
    if (!played || DaysBetween(*played, date) > kAfterDays) return tell(L::T("МЕЖДУ МАТЧАМИ"));
    return tell(L::T("ПОСЛЕ МАТЧА"), WasLeagueMatch(career) ? round : "");
}

// An answer that can't be taken any more leaves the question open: it is put anew.
void Answer(Career& career, int option) {
    const std::string asked = career.state.pendingEventId;
    GameFlow::ChooseEventOption(career, option);
    if (career.state.pendingEventId == asked) GameFlow::ShowCareer(career);
}

// Nobody pays with a closeness that is gone.
EventEffect FeltBy(const Career& career, EventEffect effect) {
    const auto gone = [&](RelationsLine line) {
        return !RelationsService::Speaks(career.hero, career.state, line) ||
               RelationsService::LineValue(career.hero.relations, line) == 0;
    };
    if (gone(RelationsLine::Parents))
        effect.relationsParents = std::max(0.0f, effect.relationsParents);
    if (gone(RelationsLine::Home)) effect.relationsHome = std::max(0.0f, effect.relationsHome);
    return effect;
}

const LifestyleItemDef* VentureOf(const EventOption& option, const Career& career) {
    return LifestyleService::Find(career.content.lifestyle, option.offersDepositId);
}

// As its card on the page "Money" has it: for how long, and how likely nothing comes back.
OptionLook LookOf(const LifestyleItemDef& venture) {
    const DepositService::Chances odds = DepositService::Odds(venture.riskBand);
    const std::string lost = L::F("{0:P0}", 1 - odds.hit - odds.meh);
    return {.hint = L::ToUpperGame(Plural::WeeksAlone(venture.weeksToOpen) + " · " +
                                   L::T("Шанс потерять всё") + ": " + lost),
            .tone = venture.riskBand == 1   ? ChoiceTone::Safe
                    : venture.riskBand == 3 ? ChoiceTone::Risky
                                            : ChoiceTone::Diplomatic,
            .strength = venture.riskBand};
}

// What kind of choice it is, and what it takes most of. Risky is what chance may spoil: a sequel
// that may come or not is a bad one. A high price that is sure is just high.
OptionLook LookOf(const EventOption& option, const Career& career, bool rollsInjury = false) {
    if (const LifestyleItemDef* venture = VentureOf(option, career)) return LookOf(*venture);
    const EventEffect effect = FeltBy(career, option.effect);
    const int64_t wage = career.state.wagePerWeek;
    const bool chancy = !option.followUpId.empty() && option.followUpChance < 1;
    const bool parts = option.endsHome || option.estrangesParents;
    const ChoiceTone tone =
        chancy || parts ? ChoiceTone::Risky : ChoiceRead::Classify(effect, wage);
    std::string hint = !option.toneWord.empty()               ? std::string(L::T(option.toneWord))
                       : tone == ChoiceTone::Risky && !chancy ? std::string(L::T("СЕБЕ В УБЫТОК"))
                                                              : ChoiceRead::ToneWord(tone);
    std::string price = tone == ChoiceTone::Safe ? "" : ChoiceRead::Price(effect);
    // How many weeks a drawn injury takes is known only afterwards.
    if (rollsInjury && effect.injuryWeeks > 0) price = L::T("Травма");
    if (!price.empty()) hint += ": " + L::ToUpperGame(price);
    return {.hint = std::move(hint), .tone = tone, .strength = ChoiceRead::Pips(effect, wage)};
}

}  // namespace

// ---- An event ----

void EventPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const EventDef* pending = GameFlow::PendingEvent(career);
    if (!pending) return;
    const EventDef event = *pending;
    const bool urgent = event.timing == EventTiming::BeforeMatch || CostsPlayingTime(event);

    Element& body = Body(page);
    AddScene(body, career, event, WhenOf(career, event.timing == EventTiming::BeforeMatch));
    Element& copy = Inset(body);
    copy.AddClass("situation__copy");
    Element& kind = copy.New("situation__kind");
    Badge(kind, CategoryName(event.category), urgent ? BadgeKind::Warn : BadgeKind::Club);
    Label(kind, Type::Label, WhatIsAtStake(career, event));
    if (event.followUpOnly) Label(copy, Type::Label, L::T("Продолжение истории"), Tone::Gold);
    Label(copy, Type::Title, L::T(event.title)).SetRole("heading");
    Label(copy, Type::Body, L::T(event.text));
    if (urgent && !event.riskWarning.empty()) NoticeLine(copy, L::T(event.riskWarning), Tone::Warn);
    AddOptions(copy, event);
}

void EventPage::AddOptions(Element& body, const EventDef& event) {
    Career& career = OpenCareer();
    const EventService::Chooser chooser{career.hero, career.content.lifestyle};
    const bool urgent = event.timing == EventTiming::BeforeMatch || CostsPlayingTime(event);
    Element& ask = Label(body, Type::Head, "");
    Element& options = Options(body);
    bool costs = false;
    for (int i = 0; i < static_cast<int>(event.options.size()); ++i) {
        const EventOption& option = event.options[static_cast<size_t>(i)];
        if (!EventService::IsOptionVisible(option, chooser)) continue;
        const LifestyleItemDef* venture = VentureOf(option, career);
        const int64_t cost = EventService::OptionCost(option) + (venture ? venture->price : 0);
        costs = costs || cost > 0;
        std::string name = L::T(option.text);
        if (cost > 0) name += " — " + Money::Format(cost);
        if (const LifestyleItemDef* hired =
                LifestyleService::Find(chooser.lifestyle, option.grantsLifestyleId);
            hired && hired->weeklyUpkeep > 0)
            name += " — " + Money::PerWeek(hired->weeklyUpkeep);
        OptionLook look = LookOf(option, career, event.rollsInjury);
        look.enabled = EventService::IsOptionAvailable(event, i, chooser);
        if (!look.enabled)
            look.hint =
                L::F("Не хватает {0}", Money::Format(EventService::Shortfall(option, career.hero)));
        const int child = static_cast<int>(options.Children().size());
        Option(
            options, name,
            [&career, &options, child, i] {
                Take(options, child, [&career, i] { Answer(career, i); });
            },
            look)
            .name = "option-" + std::to_string(i);
    }
    std::string question = L::T(urgent ? "Решай сейчас" : "Что сделаешь");
    if (costs)
        question +=
            " · " + std::string(L::C("деньги", "Баланс")) + ": " + Money::Format(career.hero.money);
    ask.SetText(question);
    Label(body, Type::Note, L::T("Полоски — сила последствий. Итог появится после выбора."));
}

// ---- What came of it ----

OutcomePage::OutcomePage(const EventOutcome& outcome)
    : event(outcome.event), option(outcome.option), told(outcome.told), changes(outcome.changes) {}

void OutcomePage::Fill(Element& page) {
    Career& career = OpenCareer();
    Element& body = Body(page);
    AddScene(body, career, event, WhenOf(career, event.timing == EventTiming::BeforeMatch));
    Element& copy = Inset(body);
    copy.AddClass("situation__copy");
    Element& taken = copy.New("situation__taken");
    Label(taken, Type::Label, L::T("Твой выбор"));
    Label(taken, Type::Head, L::T(event.options.at(static_cast<size_t>(option)).text));
    Label(copy, Type::Label, L::T("Что вышло"));
    Label(copy, Type::Title, L::T(event.title)).SetRole("heading");
    for (const std::string& line : told)
        Label(copy, Type::Body, line);
    if (!changes.empty()) {
        SectionHead(body, L::T("Что изменилось"));
        Element& figures = Figures(body);
        figures.AddClass("situation__changes");
        for (const OutcomeLine& line : changes)
            Figure(figures, line.value, line.label, FigureSize::Big,
                   line.tone == OutcomeTone::Good  ? Tone::Good
                   : line.tone == OutcomeTone::Bad ? Tone::Bad
                                                   : Tone::Plain);
    }
    Move(Ticket(page), L::T("Понятно"), [this] { GoOn(); }, {.done = true}).name = "outcome-done";
}

void OutcomePage::GoOn() {
    Career& career = OpenCareer();
    Close();
    GameFlow::ShowCareer(career);
}
bool OutcomePage::StepBack() {
    GoOn();
    return true;
}

// ---- The reporter ----

void InterviewPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const InterviewDef* pending = GameFlow::PendingInterview(career);
    if (!pending) return;
    const InterviewDef interview = *pending;

    Element& body = Body(page);
    std::string when(L::T("ПОСЛЕ МАТЧА · ИНТЕРВЬЮ"));
    if (const auto played = GameFlow::LastMatchDate(career))
        when += " · " + SeasonDate::Of(*played).ToString();
    AddScene(body, career, {.id = interview.id, .category = EventCategory::Press}, when,
             WasLeagueMatch(career) ? RoundLabel(career, false) : std::string());
    Element& copy = Inset(body);
    copy.AddClass("situation__copy");
    Element& kind = copy.New("situation__kind");
    Badge(kind, L::T("Пресса"), BadgeKind::Club);
    Label(kind, Type::Label, L::T("цитату увидят все"));
    Label(copy, Type::Strong, L::T(interview.reporter));
    Label(copy, Type::Label, L::T("Вопрос"));
    Label(copy, Type::Title, L::T(interview.question)).SetRole("heading");
    Label(copy, Type::Head, L::T("Твой ответ"));
    Element& options = Options(copy);
    for (int i = 0; i < static_cast<int>(interview.options.size()); ++i) {
        const EventOption& option = interview.options[static_cast<size_t>(i)];
        Option(
            options, L::T(option.text),
            [&career, &options, i] {
                Take(options, i, [&career, i] { GameFlow::ChooseInterviewOption(career, i); });
            },
            LookOf(option, career))
            .name = "option-" + std::to_string(i);
    }
    Label(copy, Type::Note,
          L::T("Полоски — сила последствий. Ответ появится в сводке на вкладке "
               "«Матч»."));
}

// ---- A promise that the club broke ----

void PromisePage::Fill(Element& page) {
    Career& career = OpenCareer();
    const CareerState& state = career.state;
    const std::string role = SquadPromiseService::RoleTitle(state.role);

    Element& body = Body(page);
    AddScene(body, career, {.id = "promise_signing", .category = EventCategory::Dilemma},
             L::T("КОНТРАКТ · ОБЕЩАНИЕ РОЛИ"));
    Element& copy = Inset(body);
    copy.AddClass("situation__copy");
    Element& kind = copy.New("situation__kind");
    Badge(kind, L::T("Клуб"), BadgeKind::Warn);
    Label(kind, Type::Label, L::T("решаешь ты"));
    Label(copy, Type::Title, L::T("Клуб не сдержал обещание")).SetRole("heading");
    Label(copy, Type::Body,
          L::F("Тебе обещали роль «{0}». Ты выполнял своё, но в старте выходил реже обещанного.",
               role));
    Label(copy, Type::Label, L::T("ВЫХОДЫ В СТАРТЕ"));
    Fact(copy, L::T("Обещано"),
         L::Percent(100.0 * ContractValueService::RoleShare(state.role, career.content.balance)));
    Fact(copy, L::T("По итогам проверки"), L::Percent(100.0 * state.promise.lastShare),
         {.tone = Tone::Bad});
    Label(copy, Type::Note,
          L::T("Сколько матчей чемпионата ты мог сыграть: без травм и дисквалификаций."));
    AddAnswers(copy);
}

void PromisePage::AddAnswers(Element& body) {
    Career& career = OpenCareer();
    Label(body, Type::Head, L::T("Твой ответ"));
    Element& options = Options(body);
    const auto answer = [&career, &options](bool leave) {
        return [&career, &options, leave] {
            Take(options, leave ? 0 : 1,
                 [&career, leave] { GameFlow::ResolvePromiseBreach(career, leave); });
        };
    };
    Option(options, L::T("Хочу уйти"), answer(true),
           {.hint = L::T("На трансфер · выкуп не помеха") + "\n" +
                    (TransferService::HasMoved(career.state)
                         ? ClubTalkService::ListedLine(career.state, career.hero)
                         : std::string(L::T("Клуб выставит тебя на трансфер. Для перехода нужно "
                                            "предложение другого клуба."))),
            .tone = ChoiceTone::Bold,
            .strength = 3})
        .name = "promise-leave";
    const bool paid = career.state.promise.compensated;
    const int64_t sum = SquadPromiseService::Compensation(career.state, career.content.balance);
    Option(options, L::T(paid ? "Остаться" : "Остаться с компенсацией"), answer(false),
           {.hint = paid ? L::T("Компенсация уже была") + "\n" +
                               L::T("Повторной выплаты не будет. Обещанная роль сохраняется.")
                         : L::F("Разовая выплата: {0}\nЗарплата не меняется.\nСумма до налогов и "
                                "комиссии агента.",
                                Money::Format(sum)),
            .tone = ChoiceTone::Deal,
            .strength = 2})
        .name = "promise-stay";
    Label(body, Type::Note, L::T("Компенсация — одна за контракт. Обещание остаётся в силе."));
}
