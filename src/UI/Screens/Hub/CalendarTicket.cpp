#include "UI/Screens/Hub/CalendarTicket.h"

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/News/NextMatch.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/Calendar.h"
#include "Hero/InjuryService.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"

using namespace Parts;

namespace {

constexpr int kFollowMs = 33;
// Around today; the first stands outside until a day has passed.
constexpr int kFirstDay = -2, kLastDay = 2;

std::string MatchVerb(Career& career) {
    // His club doesn't put off a playoff for him.
    const bool isHurt = InjuryService::IsInjured(career.hero);
    if (isHurt && !career.state.playoff.active) return L::T("Пропустить неделю");
    const bool cup = !GameFlow::MidweekLine(career).empty();
    const std::string_view without =
        L::T(cup ? "Кубковый матч пройдёт без тебя" : "Матч пройдёт без тебя");
    if (isHurt || GameFlow::IsBanned(career.hero, GameFlow::NextClubMatch(career)))
        return std::string(without);
    if (career.data.national.MatchPending()) return L::T("Играть за сборную");
    if (GameFlow::FriendlyDueNow(career)) return L::T("Играть товарищеский матч");
    switch (career.state.squadRole) {
        case SquadRole::Bench:
            return std::string(without);
        case SquadRole::Substitute:
            return L::T(cup ? "Начать кубковый матч со скамейки" : "Начать матч со скамейки");
        default:
            return L::T(cup ? "Играть кубковый матч" : "Играть матч");
    }
}

}  // namespace

std::string CalendarVerb(Career& career) {
    if (GameFlow::CalendarRunning(career)) return L::T("Стоп");
    if (GameFlow::CalendarCanPlay(career)) return MatchVerb(career);
    const bool decides =
        GameFlow::CalendarImmediateDecision(career) ||
        (GameFlow::CalendarDatedDecision(career) && !GameFlow::CalendarDefersDecision(career));
    const bool before = GameFlow::CalendarDate(career) < GameFlow::CalendarTarget(career);
    return L::T(!decides && before ? "Листать дни" : "Продолжить");
}

CalendarTicket::CalendarTicket(Career& career, std::function<void()> play,
                               std::function<void()> changed)
    : Element(ElementKind::Plain, "foot card"),
      career(career),
      play(std::move(play)),
      changed(std::move(changed)),
      shown(Now()) {
    name = "calendar-ticket";
    Build();
    Every(kFollowMs, [this] { Follow(); });
}

CalendarTicket::Moment CalendarTicket::Now() const {
    const auto fixture = GameFlow::CalendarFixtureDate(career);
    return {.season = career.state.season,
            .week = career.state.weeksLived,
            .day = GameCalendar::ToDay(GameFlow::CalendarDate(career)),
            .fixture = fixture ? GameCalendar::ToDay(*fixture) : 0,
            .running = GameFlow::CalendarRunning(career),
            .fast = GameFlow::CalendarFast()};
}

// By another page: what he comes back to is filled anew.
static bool IsCovered(const Element* element) {
    while (element && !element->HasClass("page--behind"))
        element = element->Parent();
    return element != nullptr;
}

void CalendarTicket::Follow() {
    const Moment now = Now();
    if (now == shown || IsCovered(this)) return;
    const Moment before = std::exchange(shown, now);
    const bool stopped = before.running && !now.running;
    if (stopped || now.week != before.week || now.season != before.season) return changed();
    if (now.running != before.running || now.fast != before.fast)
        return Toolkit::Renew(*this, [this] { Build(); });
    AddDays(*days, now.day == before.day + 1);
}

// ---- What it shows ----

void CalendarTicket::Build() {
    ToggleClass("calendar--runs", shown.running);
    Element& facts = CardFacts(*this);
    facts.AddClass("card__facts--flush calendar");
    days = &facts.New("calendar__days");
    AddDays(*days, false);
    if (shown.running)
        Label(facts, Type::Strong, SeasonDate::Of(GameFlow::CalendarDate(career)).WithYear())
            .AddClass("calendar__date");
    AddSpeed(facts);
    Element& move = Move(*this, CalendarVerb(career),
                         [this] {
                             play();
                             if (IsAttached()) Follow();
                         },
                         {.note = GameFlow::CalendarStatus(career)});
    move.name = "play";
    if (shown.running) move.Children().back()->SetClasses("card__arrow calendar__stop");
}

// A row of its own each day: it comes in by one day and stays.
void CalendarTicket::AddDays(Element& strip, bool slides) {
    strip.Clear();
    if (shown.running) strip.New("calendar__way");
    Element& row = strip.New("calendar__row");
    row.ToggleClass("calendar__row--slides", slides && UiMotion::InterfaceEnabled());
    row.ToggleClass("calendar__row--fast", shown.fast);
    for (int offset = kFirstDay - 1; offset <= kLastDay; ++offset) {
        const int day = shown.day + offset;
        const bool match = day == shown.fixture;
        const SeasonDate date = SeasonDate::Of(GameCalendar::FromDay(day));
        Element& cell = StripCell(row, match ? std::string(L::T("МАТЧ")) : date.WeekDayCode(),
                                  std::to_string(date.Day), {.on = match});
        cell.ToggleClass("calendar__today", offset == 0);
        cell.ToggleClass("calendar__past", offset < 0);
    }
    if (shown.running)
        strip.NewLabel("calendar__you t-value", std::to_string(career.hero.shirtNumber));
    if (Element* date = FindClass("calendar__date"))
        date->SetText(SeasonDate::Of(GameCalendar::FromDay(shown.day)).WithYear());
}

void CalendarTicket::AddSpeed(Element& strip) {
    Element& speed = strip.NewButton("strip__cell calendar__speed");
    speed.name = "calendar-speed";
    Glyph(speed, "speed");
    const std::string_view pace = L::T(shown.fast ? "Быстро" : "Обычно");
    speed.NewLabel("", pace);
    speed.SetSpokenName(std::string(L::T("Скорость календаря")) + ": " + std::string(pace));
    speed.OnClick([this] {
        GameFlow::ToggleCalendarSpeed();
        Follow();
    });
}
