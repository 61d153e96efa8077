#include "Flow/News/NextMatch.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Stakes.h"
#include "Hero/AgingService.h"
#include "Hero/CalendarFeed.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/ContinentalCups.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"
#include "Season/SeasonService.h"
#include "Season/SeasonStakes.h"
#include "Season/StandingsService.h"
#include "Season/SuperCupFormat.h"
#include "Season/WeekAheadService.h"

namespace GameFlow {

namespace {

using Kind = NextMatch::Kind;

// Stage, leg and date, as far as there are any.
std::string Headline(std::initializer_list<std::string> parts) {
    std::vector<std::string> shown;
    for (const std::string& part : parts)
        if (!part.empty()) shown.push_back(L::ToUpperGame(part));
    return Text::Join(shown, " · ");
}

std::string DateOfStop(Career& career) {
    return SeasonDate::Of(StopDate(career)).ToString();
}

NextMatch Idle(std::string title, std::string note) {
    NextMatch card;
    card.idleTitle = std::move(title);
    card.idleNote = std::move(note);
    return card;
}

NextMatch Against(Kind kind, std::string opponentId, bool home) {
    NextMatch card;
    card.exists = true;
    card.kind = kind;
    card.opponentId = std::move(opponentId);
    card.playerIsHome = home;
    return card;
}

// ---- The summer, and the weeks of the national teams ----

NextMatch FriendlyCard(Career& career) {
    NextMatch card = Against(Kind::Friendly, FriendlyOpponentId(career), false);
    card.neutral = true;
    card.competition = L::T("ТОВАРИЩЕСКИЙ МАТЧ");
    card.when = L::F("СБОРЫ · {0}", L::ToUpperGame(DateOfStop(career)));
    card.aside = L::T("на сборах · тренер смотрит всех");
    return card;
}

// Leagues begin at their own time, not with the season.
std::string FirstMatchLine(const Career& career) {
    const auto season = CalendarFeed::OfClub(career.World(), career.data, SeasonWeeks(career));
    if (season.empty()) return {};
    return L::F("Первый матч: {0}.", SeasonDate::Of(season.front().date).DayMonth()) + " ";
}

NextMatch SummerCard(Career& career) {
    if (FriendlyDueNow(career)) return FriendlyCard(career);
    return Idle(L::T("Межсезонье — клубного футбола нет"),
                L::F("Новый сезон через {0}. ", Plural::Weeks(career.state.offseasonWeeksLeft)) +
                    FirstMatchLine(career) +
                    (IsVacation(career)
                         ? L::F("Отпуск: команда не тренируется, сборы через {0}.",
                                Plural::Weeks(VacationWeeksLeft(career)))
                         : std::string(L::T("Сборы: тренировки, товарищеские и последние недели "
                                            "рынка."))));
}

NextMatch InternationalPause(const Career& career) {
    const std::string_view note = career.data.national.calledUp ? "Ты в списке сборной."
                                  : InjuryService::IsInjured(career.hero)
                                      ? ""  // what he does this week is told below
                                  : career.state.weekFocus == WeekFocus::Training
                                      ? "Ты не в списке сборной — неделя уходит на тренировки."
                                      : "Ты не в списке сборной — неделя свободна.";
    return Idle(L::T("Пауза на матчи сборных — клубы не играют"), L::T(note));
}

// ---- Cups ----

CupState* PendingCup(Career& career) {
    if (!MidweekOpen(career)) return nullptr;
    const auto cups = PendingCups(career);
    return cups.empty() ? nullptr : cups.front();
}

NextMatch CupCard(Career& career, CupState& cup) {
    const std::string& own = career.state.clubId;
    const bool continental = cup.countryId.empty();
    const auto* qualified = QualificationService::FindCup(cup.cupId);
    const bool european = qualified && qualified->confederation == Confederation::Uefa;
    NextMatch card = Against(continental ? Kind::Continental : Kind::Cup, "", false);
    card.competition = L::T(SuperCupService::IsSuperCup(&cup) ? "СУПЕРКУБОК"
                            : european                        ? "ЕВРОКУБОК"
                                                              : "КУБОК");
    card.eyebrow = L::ToUpperGame(WorldContext::CupName(&cup));
    card.cupId = cup.cupId;
    card.cupKind = CupService::KindOf(cup);
    card.isFinal = CupService::IsFinal(&cup);
    card.neutral = card.isFinal || SuperCupService::IsSuperCup(&cup);
    const LeagueState* division = PlayerDivision(career);
    if (division && !LeagueService::SeasonOver(*division)) card.aside = L::T("раньше тура");
    const CupService::Match match = CupService::MatchOf(cup, own);
    card.when = Headline(
        {CupService::StageName(&cup), CupService::LegLabel(match.tie), DateOfStop(career)});
    if (!match) return card;  // this week's is played
    card.playerIsHome = match.HomeId() == own;
    card.opponentId = card.playerIsHome ? match.AwayId() : match.HomeId();
    if (match.tie && match.tie->twoLegs && match.tie->leg > 0) {
        const Goals first = CupService::FirstLegFor(*match.tie, own);
        card.aside = L::F("первый матч {0}:{1}", first.home, first.away);
    }
    return card;
}

NextMatch PlayoffCard(Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    const bool second = playoff.twoLegs && playoff.leg > 0;
    NextMatch card = Against(Kind::Playoff, playoff.opponentId, playoff.home);
    card.neutral = playoff.neutral;
    card.competition = L::T("СТЫКИ");
    card.when = Headline({PlayoffService::StageLabel(playoff.stage),
                          PlayoffService::LegLabel(playoff), DateOfStop(career)});
    if (playoff.neutral)
        card.aside = L::T("нейтральное поле");
    else if (second)
        card.aside = L::F("первый {0}:{1}", playoff.firstLegFor, playoff.firstLegAgainst);
    return card;
}

// ---- The league ----

bool IsThisWeek(Career& career, const LeagueState& division, const Fixture& fixture) {
    return PlayerLeagueThisWeek(career) && fixture.round == division.round;
}

std::string DateOfFixture(Career& career, const LeagueState& division, const Fixture& fixture,
                          const std::string& opponentId) {
    if (IsThisWeek(career, division, fixture)) return DateOfStop(career);
    for (const auto& entry : CalendarFeed::OfClub(career.World(), career.data, SeasonWeeks(career)))
        if (entry.competition == CalendarFeed::Competition::League && !entry.played &&
            entry.opponentId == opponentId)
            return SeasonDate::Of(entry.date).ToString();
    return DateOfRound(career, division, fixture.round).ToString();
}

NextMatch LeagueCard(Career& career, const LeagueState& division, const Fixture& fixture) {
    const Fixture::Side side = fixture.Of(career.state.clubId);
    NextMatch card = Against(Kind::League, side.opponentId, side.home);
    card.eyebrow = L::ToUpperGame(career.World().DivisionName(division.leagueId));
    card.when = L::F("ТУР {0} · {1}", fixture.round + 1,
                     L::ToUpperGame(DateOfFixture(career, division, fixture, card.opponentId)));
    card.aside = SeasonStakes::Title(StakesFor(career, card.opponentId));
    return card;
}

// Beyond the week's own matches: the league's next round, or a cup before it.
std::optional<NextMatch> ComingCard(Career& career, const LeagueState* division) {
    using CalendarFeed::Competition;
    const Date today = CalendarDate(career);
    const auto season = CalendarFeed::OfClub(career.World(), career.data, SeasonWeeks(career));
    const auto* next = FirstOf(season, [today](const CalendarFeed::Entry& entry) {
        return !entry.played && entry.date >= today &&
               entry.competition != Competition::WinterBreak;
    });
    if (!next || next->opponentId.empty()) return {};
    if (CupState* cup = career.data.world.FindCup(next->cupId)) {
        NextMatch card = CupCard(career, *cup);
        card.opponentId = next->opponentId;
        card.playerIsHome = next->home;
        card.when = Headline({next->roundName, SeasonDate::Of(next->date).ToString()});
        card.daysAhead = DaysBetween(today, next->date);
        return card;
    }
    if (!division) return {};
    const std::string &own = career.state.clubId, &homeId = next->home ? own : next->opponentId,
                      &awayId = next->home ? next->opponentId : own;
    const Fixture* fixture = FirstOf(division->fixtures, [&](const Fixture& one) {
        return !one.played && one.homeId == homeId && one.awayId == awayId;
    });
    if (!fixture) return {};
    NextMatch card = LeagueCard(career, *division, *fixture);
    card.daysAhead = DaysBetween(today, next->date);
    return card;
}

NextMatch NoMatchLeft(const Career& career) {
    const NationalState& national = career.data.national;
    if (national.MatchPending())
        return Idle(L::T("На этой неделе клуб не играет"),
                    L::T(national.calledUp
                             ? "Международная пауза — ты в списке сборной."
                             : "Международная пауза. Ты не в списке сборной — неделя свободна."));
    const bool wasLast = AgingService::InLastSeason(career.hero, career.content.balance);
    return Idle(L::T("Сезон в лиге окончен"),
                L::T(wasLast ? "Туров больше нет: свой последний матч ты уже сыграл."
                     : SeasonService::SeasonOver(career.data.world)
                         ? "Туров больше нет. Впереди межсезонье."
                         : "Туров больше нет — сезон у всех закончится в конце мая."));
}

}  // namespace

NextMatch NextClubMatch(Career& career) {
    if (auto national = NextNationalMatch(career)) return *std::move(national);
    if (IsOffseason(career)) return SummerCard(career);
    if (IsFifaWeekNow(career)) return InternationalPause(career);
    // While he is hurt, the days of his club's matches go by before the week counts them.
    const bool gone = StopDate(career) < CalendarDate(career);
    CupState* cup = gone ? nullptr : PendingCup(career);
    if (cup) return CupCard(career, *cup);
    if (career.state.playoff.active) return PlayoffCard(career);
    const LeagueState* division = PlayerDivision(career);
    const Fixture* fixture =
        division ? LeagueService::NextClubFixture(*division, career.state.clubId) : nullptr;
    if (gone || !fixture || !IsThisWeek(career, *division, *fixture))
        if (auto coming = ComingCard(career, division)) return *std::move(coming);
    return fixture ? LeagueCard(career, *division, *fixture) : NoMatchLeft(career);
}

bool IsDerby(const Career& career, const NextMatch& next) {
    return next.kind != NextMatch::Kind::Friendly &&
           career.World().IsDerby(career.state.clubId, next.opponentId);
}

bool IsBanned(const PlayerState& hero, const NextMatch& next) {
    if (!next.exists || next.kind == Kind::Friendly) return false;
    if (next.National()) return next.nationalSuspensionCounts && hero.nationalSuspension > 0;
    const MatchCompetition competition =
        next.cupKind ? CompetitionOf(*next.cupKind) : MatchCompetition::League;
    return CareerProgression::SuspensionFor(hero, competition) > 0;
}

bool IsHurtIn(const Career& career, int days) {
    // Injuries are counted in weeks, which end on Sundays.
    const int sunday = GameCalendar::TodayOf(&career.state) + 1;
    const int then = GameCalendar::CalendarDayOf(career.state) + days;
    return career.hero.injuryWeeksLeft > std::max(0, then - sunday + 6) / 7;
}

// ---- The midweek ----

bool IsCupWeek(Career& career) {
    return PendingCup(career);
}

::MidweekAhead MidweekAhead(Career& career) {
    const bool open = MidweekOpen(career);
    return WeekAheadService::Midweek(open, open ? static_cast<int>(PendingCups(career).size()) : 0,
                                     open && LeagueMidweekPending(career));
}

bool PlaysAtWeekend(const Career& career) {
    return career.state.playoff.active || PlayerLeagueThisWeek(career);
}

std::string MidweekLine(Career& career) {
    CupState* cup = PendingCup(career);
    if (!cup) return {};
    std::string stage = CupService::StageName(cup);
    const std::string leg = CupService::LegLabel(CupService::FindTie(cup, career.state.clubId));
    if (!leg.empty()) stage += ", " + leg;
    return L::F("Середина недели: {0}, {1}", WorldContext::CupName(cup), stage);
}

// ---- How a club stands ----

std::vector<StandingsService::Result> FormOf(const Career& career, const std::string& clubId) {
    return StandingsService::Form(career.World().DivisionOfClub(clubId), clubId,
                                  StandingsService::FormLength);
}

std::string PlaceLineOf(const Career& career, const std::string& clubId) {
    const WorldContext ctx = career.World();
    const LeagueState* division = ctx.DivisionOfClub(clubId);
    const int place = LeagueService::PlaceOf(ctx, division, clubId);
    if (place < 1) return ctx.CountryName(clubId);
    const LeagueState* own = PlayerDivision(career);
    if (own && own->leagueId == division->leagueId) return L::F("{0}-е", place);
    return L::F("{0} · {1}-е", ctx.DivisionName(division->leagueId), place);
}

}  // namespace GameFlow
