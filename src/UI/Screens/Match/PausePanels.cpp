#include "UI/Screens/Match/PausePanels.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Hero/InjuryService.h"
#include "Match/MatchFormula.h"
#include "Match/MatchResult.h"
#include "Match/MatchTaskService.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/Match/HeroPanels.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

using namespace Parts;

// ---- The coach's word ----

static std::string Names(const KnownPlayers& players) {
    std::string text;
    for (const auto& [name, club] : players)
        Text::AddPart(text, name, ", ");
    return text;
}

// What the coach's trust gains and loses, cell by cell.
static void AddStakes(Element& parent, const LiveMatch& match, const Career& career) {
    const int issued = match.Known().tasks.Issued();
    const bool lateSub =
        MatchMinutes::FullTime - match.Setup().enterMinute <= MatchTaskService::LateSubMinutes;
    const auto trust = [&](int done) {
        return GameFlow::TrustForTasks(
            career, !match.Setup().teamCountry.empty(),
            MatchTaskService::TrustFor(issued, done, lateSub, match.Config()));
    };
    const int all = trust(issued), most = trust(issued - 1), none = -trust(0);
    SectionHead(parent, L::T("Доверие тренера"));
    Element& figures = Figures(parent);
    const auto stake = [&](const char* sign, int points, int done, Tone tone) {
        Figure(figures, (points > 0 ? sign : "") + std::to_string(points),
               std::to_string(done) + " / " + std::to_string(issued), FigureSize::Plain,
               points > 0 ? tone : Tone::Plain);
    };
    stake("+", all, issued, Tone::Good);
    if (issued > 2) stake("+", most, issued - 1, Tone::Plain);
    if (issued > 1) stake("−", none, 0, Tone::Bad);
    std::string note;
    if (all > 0) {
        note = L::F("Все задания — доверие тренера +{0}.", all);
        if (issued > 2) note += " " + L::F("{0} из {1} — +{2}.", issued - 1, issued, most);
        if (issued > 1 && none > 0) note += " " + L::F("Ни одного — −{0}.", none);
    } else {
        note = L::T("Задания уже не поднимут доверие выше.");
    }
    Label(Inset(parent), Type::Note, note, Tone::Quiet);
}

// Far from the thumb that has just tapped "Играть матч", or a speed: that would play it out.
static void AddPlayOut(Element& body, LiveMatch& match) {
    Button(Inset(body), L::T("Сыграть автоматически"), [&match] { match.PlayOut(); },
           {.link = true})
        .name = "play-out";
}

void PausePanels::Brief(Element& parent, LiveMatch& match, const Career& career) {
    const int matchesPlayed = career.hero.totals.matches;
    const MatchSetup& setup = match.Setup();
    const int enters = setup.enterMinute;
    auto& body = Body(parent, "brief");
    Element& word = body.New("match-word");
    if (setup.teamCountry.empty() && career.state.coach.Exists())
        Portraits::RenderManagerPortrait(word.New("match-word__face"), career.state.coach.name);
    Element& head = word.New("match-word__copy");
    Label(head, Type::Label,
          enters > 0 ? L::F("ТВОЙ ВЫХОД · {0}′", enters)
                     : std::string(L::T(matchesPlayed > 0 ? "ПЕРЕД МАТЧЕМ" : "ТВОЙ ПЕРВЫЙ МАТЧ")));
    if (setup.greatDay.Exists()) Label(head, Type::Strong, Text::UpperFirst(setup.greatDay.name));
    Label(head, Type::Name, L::T("УСТАНОВКА ТРЕНЕРА")).SetRole("heading");
    Label(head, Type::Body, L::F(match.CoachSays(matchesPlayed), enters));
    AddPlayOut(body, match);
    HeroPanels::Tasks(body, match, HeroPanels::TaskTime::Before);
    AddStakes(body, match, career);
    Element& rest = Inset(body);
    HeroPanels::Condition(rest, match);
    if (MatchFormula::LowEnergy(setup.energy01, match.Config()))
        NoticeLine(body, L::T("Береги силы по ходу матча, а на следующую неделю поставь «Отдых»."),
                   Tone::Warn);
    if (!setup.yellowWarning.empty()) NoticeLine(body, setup.yellowWarning, Tone::Warn);
    if (!setup.nationalPartners.empty())
        NoticeLine(
            body,
            L::F("Партнёры по сборной в составе соперника: {0}.", Names(setup.nationalPartners)),
            Tone::Warn);
    if (!setup.formerTeammates.empty())
        NoticeLine(body, L::F("Вы играли вместе: {0}.", Names(setup.formerTeammates)));

    Move(Ticket(parent), L::T("На поле"), [&match] { match.CloseBrief(); }).name = "brief-ok";
}

// ---- Breaks ----

namespace {

std::string TitleOf(const LiveMatch& match) {
    if (!match.Known().entered) return L::T("ТВОЙ ВЫХОД ВПЕРЕДИ");
    if (!match.Known().onPitch) return L::T("ТВОЯ ИГРА ЗАВЕРШЕНА");
    switch (match.Break()) {
        case MatchBreak::BeforeExtraTime:
            return L::T("ДОПОЛНИТЕЛЬНОЕ ВРЕМЯ");
        case MatchBreak::ExtraTimeHalf:
            return L::T("ОСТАЛОСЬ 15 МИНУТ");
        default:
            return L::T("ТВОЙ ПЕРВЫЙ ТАЙМ");
    }
}

// What comes now, and what decides when nobody scores.
std::string WayOn(const LiveMatch& match) {
    const bool table = match.Setup().noPenalties;
    const bool draw = match.Known().team == match.Known().opponent;  // else only the tie is level
    if (match.Break() == MatchBreak::BeforeExtraTime && !draw) return match.BeforeExtraTime();
    if (match.Break() == MatchBreak::BeforeExtraTime)
        return table ? L::T(
                           "Ничья — впереди дополнительное время: два тайма по 15 минут. Серии "
                           "пенальти нет: при ничьей дальше пройдёт команда выше в таблице.")
                     : L::T(
                           "Ничья — победителя определит дополнительное время: два тайма по 15 "
                           "минут. Не выявит — серия пенальти.");
    if (!match.LevelOnAggregate()) return L::T("Команды меняются воротами. Ещё 15 минут.");
    return table ? L::T(
                       "Команды меняются воротами. Ещё 15 минут — если ничья устоит, дальше "
                       "пройдёт команда выше в таблице.")
                 : L::T(
                       "Команды меняются воротами. Ещё 15 минут — потом, если ничья устоит, серия "
                       "пенальти.");
}

void AddHalf(Element& body, const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    Element& half = body.New("match-half");
    if (known.entered) {
        Element& rating = half.New("match-half__rating");
        Element& figure = rating.NewLabel("t-poster", L::Num(known.rating, "F1"));
        RatingTone::Apply(figure, static_cast<int>(known.rating * 10));
        rating.NewLabel("t-note is-quiet", L::T("Рейтинг"));
    }
    Element& copy = half.New("match-half__copy");
    copy.NewLabel("t-name fit", TitleOf(match)).SetRole("heading");
    if (!known.entered) {
        Label(copy, Type::Body,
              L::T("Первый тайм ты провёл на скамейке. Тренер решит, когда выпустить тебя."));
        if (!match.Setup().replacingName.empty())
            Label(copy, Type::Note,
                  L::F("Готовишься к выходу: место тебе уступит {0}.", match.Setup().replacingName),
                  Tone::Quiet);
        return;
    }
    Element& figures = Figures(copy);
    Figure(figures, L::F("{0} из {1}", known.counts.decisionsWon, known.decisions),
           L::T("Удачных моментов"));
    Figure(figures,
           std::to_string(known.counts.goals) + " + " + std::to_string(known.counts.assists),
           L::T("Голы + передачи"));
}

std::string PlanTitle(const LiveMatch& match) {
    if (!match.Known().entered) return L::T("ПЛАН НА ВЫХОД");
    const MatchBreak now = match.Break();
    return now == MatchBreak::BeforeExtraTime ? L::T("ДОПОЛНИТЕЛЬНОЕ ВРЕМЯ")
           : now == MatchBreak::ExtraTimeHalf ? L::T("ВТОРОЙ ДОПОЛНИТЕЛЬНЫЙ ТАЙМ")
                                              : L::T("ВТОРОЙ ТАЙМ");
}

std::string VerbOf(const LiveMatch& match) {
    if (!match.Known().onPitch) return L::T("ПРОДОЛЖИТЬ МАТЧ");
    const MatchBreak now = match.Break();
    return now == MatchBreak::BeforeExtraTime ? L::T("НАЧАТЬ ДОПОЛНИТЕЛЬНОЕ ВРЕМЯ")
           : now == MatchBreak::ExtraTimeHalf ? L::T("НАЧАТЬ ВТОРОЙ ДОП. ТАЙМ")
                                              : L::T("НАЧАТЬ ВТОРОЙ ТАЙМ");
}

void AddPlan(Element& body, LiveMatch& match, int heroNumber, const PausePanels::Taps& taps) {
    Element& plan = Band(body);
    SectionHead(plan, PlanTitle(match), {.note = L::T("Акцент")});
    HeroPanels::Plan(plan, match, heroNumber, taps.refill);
    // His team plays otherwise at once; how hard he works begins with him.
    Element& work = Band(body);
    HeroPanels::Intensity(work, match, taps.refill);
    if (!match.Known().entered)
        Label(work, Type::Note, L::T("Установка начнёт действовать, когда выйдешь на поле."));
}

}  // namespace

void PausePanels::Break(Element& parent, LiveMatch& match, int heroNumber,
                        const PausePanels::Taps& taps) {
    const KnownMatch& known = match.Known();
    const bool halfTime = match.Break() == MatchBreak::HalfTime;
    const bool over = known.entered && !known.onPitch;
    auto& body = Body(parent, "halftime");
    AddHalf(body, match);
    if (!known.onPitch) AddPlayOut(body, match);
    if (!halfTime) {
        Steps(body, {"90′", "105′", "120′"}, match.Break() == MatchBreak::BeforeExtraTime ? 0 : 1);
        Label(Inset(body), Type::Body, WayOn(match));
    }
    if (!halfTime && known.onPitch)
        Label(Inset(body), Type::Note,
              L::T("Сил после 90 минут меньше: усталость режет шансы сильнее, чем в основное "
                   "время."),
              Tone::Quiet);
    if (known.exit == MatchExit::Injured)
        NoticeLine(body,
                   L::F("Травма в матче. {0}",
                        InjuryService::Describe(known.injuryName, known.injuryWeeks)),
                   Tone::Bad);
    if (over)
        Label(Inset(body), Type::Note,
              halfTime ? L::T("Ты уже вне игры. Второй тайм продолжится без тебя.")
                       : L::T("Ты уже вне игры. Дополнительное время пройдёт без тебя."),
              Tone::Quiet);
    if (halfTime) HeroPanels::Tasks(body, match, HeroPanels::TaskTime::Running);
    if (!over) HeroPanels::Condition(Inset(body), match);
    if (!halfTime) HeroPanels::Tasks(body, match, HeroPanels::TaskTime::Running);
    if (known.onPitch && known.yellowCards > 0)
        NoticeLine(
            body,
            L::T("ЖЁЛТАЯ КАРТОЧКА") + ". " + L::T("В стыках есть риск остаться в меньшинстве."),
            Tone::Warn);
    if (!over) AddPlan(body, match, heroNumber, taps);
    HeroPanels::WayOff(body, match, taps.askOff);

    Move(Ticket(parent), VerbOf(match), [&match] { match.Continue(); }).name = "halftime-btn";
}
