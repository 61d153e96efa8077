#include "UI/Screens/Hub/PreseasonVerdict.h"

#include "Core/L.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/News/NextMatch.h"
#include "Hero/CalendarFeed.h"
#include "Hero/CareerProgression.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/PreseasonService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Hub/RolePlate.h"

using namespace Parts;

// Nobody puts up for the first round who can't play in it. It may come weeks after the camp.
static bool MissesFirstRound(Career& career) {
    const auto season =
        CalendarFeed::OfClub(career.World(), career.data, GameFlow::SeasonWeeks(career));
    const auto* first = FirstOf(season, [](const CalendarFeed::Entry& match) {
        return match.competition == CalendarFeed::Competition::League;
    });
    const int days = first ? DaysBetween(GameFlow::CalendarDate(career), first->date) : 0;
    return GameFlow::IsHurtIn(career, days) ||
           CareerProgression::SuspensionFor(career.hero, MatchCompetition::League) > 0;
}

void PreseasonVerdict::OpenOnce(CareerScreen& screen) {
    Career& career = *screen.career;
    if (!PreseasonService::VerdictDue(career.state) || MissesFirstRound(career) ||
        GameFlow::HasPendingInterrupt(career) || !career.state.offers.pending.empty())
        return;
    screen.Open<PreseasonVerdict>();
}

bool PreseasonVerdict::StepBack() {
    OpenCareer().state.preseasonVerdictShown = true;
    OpenCareer().SaveSoon();
    return false;
}

static std::string Impression(float value) {
    return L::Num(value, "+0.0;−0.0;0.0");
}

static void AddImpression(Element& row, std::string_view who, float value, bool leads) {
    constexpr float kFelt = 0.05f;
    Element& figure = Figure(row, Impression(value), who, FigureSize::Big,
                             value > kFelt    ? Tone::Good
                             : value < -kFelt ? Tone::Bad
                                              : Tone::Plain);
    figure.ToggleClass("is-quiet", !leads);
}

void PreseasonVerdict::Fill(Element& sheet) {
    const CareerState& state = OpenCareer().state;
    const float own = PreseasonService::Bonus(state);
    const bool hasRival = state.rival.Exists();
    const std::string rival = hasRival ? Text::Surname(state.rival.name) : "";
    const bool benched = hasRival && state.squadRole != SquadRole::Starter;

    sheet.NewLabel("sheet__title", L::T("РЕШЕНИЕ ПЕРЕД СЕЗОНОМ"));
    Element& body = sheet.New<ScrollView>();
    Element& copy = Inset(body);
    Badge(copy, L::T("СБОРЫ"), benched ? BadgeKind::Plain : BadgeKind::Good);
    Label(copy, Type::Head,
          !hasRival ? std::string(L::T("Спорить за место не с кем — на первый тур в основе ты."))
          : benched ? L::F("Пока на первый тур в основе — {0}.", rival)
                    : std::string(L::T("На первый тур в основе — ты.")))
        .RemoveClass("fit");
    if (hasRival) RolePlate::AddDuel(copy, OpenCareer());  // the camp alone decides nothing
    Element& figures = Figures(body);
    AddImpression(figures, L::T("Ты"), own, !hasRival || own >= state.rival.preseason);
    if (hasRival) AddImpression(figures, rival, state.rival.preseason, state.rival.preseason > own);
    Label(Inset(body), Type::Note,
          hasRival ? L::F("Впечатление со сборов: ты {0}, {1} {2}. Оно тает за первые туры — "
                          "дальше решает игра.",
                          Impression(own), rival, Impression(state.rival.preseason))
                   : L::F("Впечатление со сборов: {0}.", Impression(own)));
    Move(Ticket(sheet), L::T("Понятно"), [this] { Screen().Back(); }, {.done = true}).name =
        "verdict-ok";
}
