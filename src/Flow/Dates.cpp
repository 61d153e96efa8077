#include "Flow/Dates.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/InjuryService.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalFinals.h"
#include "Season/NationalPlaces.h"
#include "Season/NationsService.h"
#include "Season/PreseasonService.h"

namespace GameFlow {

WorldSeason WorldRun(Career& career) {
    const CareerState& state = career.state;
    return {career.World(), career.content.balance, career.content.nameBank,
            career.random,  state.season,           state.matchWeek,
            state.clubId};
}

// ---- The date ----

Date TodaySaturday(const Career& career) {
    return GameCalendar::FromDay(GameCalendar::TodayOf(&career.state));
}

SeasonDate Today(const Career& career) {
    return SeasonDate::Of(TodaySaturday(career));
}

// A career that has no day yet begins on the week's stop.
Date CalendarDate(Career& career) {
    int& day = career.state.calendarDay;
    if (day < 1) day = GameCalendar::ToDay(StopDate(career));
    return GameCalendar::FromDay(day);
}

int SeasonWeeks(const Career& career) {
    return CalendarService::SeasonWeeks(&career.data.world, career.content.balance.seasonWeeks);
}

bool IsOffseason(const Career& career) {
    return career.state.offseasonWeeksLeft > 0;
}
bool IsVacation(const Career& career) {
    return GameCalendar::IsVacationWeek(career.state.offseasonWeeksLeft);
}
int VacationWeeksLeft(const Career& career) {
    return std::max(0, career.state.offseasonWeeksLeft - GameCalendar::PreseasonWeeks);
}
bool IsFifaWeekNow(const Career& career) {
    return !IsOffseason(career) && GameCalendar::IsFifaWeek(career.state.season, career.state.week);
}

std::optional<Date> LastMatchDate(const Career& career) {
    if (career.state.lastMatchDay < 1) return {};
    return GameCalendar::FromDay(career.state.lastMatchDay);
}

SeasonDate DateOfMatchWeek(const Career& career, int matchWeek) {
    const int season = career.state.season;
    return SeasonDate::Of(
        GameCalendar::Saturday(season, GameCalendar::CalendarWeekOf(season, matchWeek)));
}

SeasonDate DateOfRound(const Career& career, const LeagueState& division, int round) {
    const auto& rounds = TimetableOf(career, division).rounds;
    const bool known = round >= 0 && round < static_cast<int>(rounds.size());
    return DateOfMatchWeek(career, known ? rounds[static_cast<size_t>(round)].week : 1);
}

// ---- Where a week stops ----

static GameCalendar::StopKind MidweekStop(Career& career) {
    using enum GameCalendar::StopKind;
    const int games = MidweekGamesAhead(career);
    if (games >= 2) return MidweekFirst;
    if (games == 0) return Weekend;
    return MidweekGamesDone(career.state) > 0 ? MidweekSecond : Midweek;
}

static GameCalendar::StopKind StopOf(Career& career) {
    using enum GameCalendar::StopKind;
    if (IsFifaWeekNow(career)) {
        const NationalState& national = career.data.national;
        if (!national.pendingMatch) return Weekend;
        return national.windowMatchesPlayed > 0 ? NationalSecond : National;
    }
    return MidweekOpen(career) ? MidweekStop(career) : Weekend;
}

Date StopDate(Career& career) {
    if (IsOffseason(career)) return SummerNationalDate(career).value_or(TodaySaturday(career));
    return GameCalendar::StopDate(career.state.season, career.state.week, StopOf(career));
}

// ---- The match of the week ----

bool CalendarHasMatch(Career& career) {
    if (career.state.playoff.active) return true;
    if (InjuryService::IsInjured(career.hero)) return false;
    if (career.data.national.MatchPending()) return true;
    if (IsOffseason(career)) return FriendlyDueNow(career);
    if (IsFifaWeekNow(career)) return false;
    if (MidweekGamesAhead(career) > 0) return true;
    return PlayerLeagueThisWeek(career);
}

std::optional<Date> CalendarFixtureDate(Career& career) {
    if (!CalendarHasMatch(career)) return {};
    const bool watchesPlayoff =
        career.state.playoff.active && InjuryService::IsInjured(career.hero);
    return watchesPlayoff ? TodaySaturday(career) : StopDate(career);
}

// ---- The hero's club ----

const LeagueTimetable& TimetableOf(const Career& career, const LeagueState& division) {
    return LeagueTimetable::Of(career.World(), division, career.state.season, SeasonWeeks(career));
}

static bool HasRound(const Career& career, bool midweek) {
    LeagueState* division = PlayerDivision(career);
    return division && !LeagueService::SeasonOver(*division) &&
           TimetableOf(career, *division).HasRound(career.state.matchWeek, midweek) &&
           LeagueService::PlayerFixture(*division, career.state.clubId);
}
bool PlayerLeagueThisWeek(const Career& career) {
    return HasRound(career, false);
}
bool PlayerLeagueMidweek(const Career& career) {
    return HasRound(career, true);
}

// ---- Preseason friendlies ----

bool FriendlyDueNow(const Career& career) {
    return PreseasonService::FriendlyDue(career.state, InjuryService::IsInjured(career.hero),
                                         SummerNationalDate(career).has_value()) &&
           !FriendlyOpponentId(career).empty();
}

std::string FriendlyOpponentId(const Career& career) {
    const int index = PreseasonService::FriendlyIndex(career.state.offseasonWeeksLeft);
    if (index < 0) return {};
    return PreseasonService::PickOpponent(career.World(), career.state.clubId, index,
                                          PreseasonService::Rng(career.state, index));
}

// ---- The midweek ----

bool MidweekOpen(const Career& career) {
    return !IsFifaWeekNow(career) && career.state.midweekPlayed != career.state.matchWeek;
}

int MidweekGamesDone(const CareerState& state) {
    return state.midweekDoneWeek == state.matchWeek ? static_cast<int>(state.midweekDoneCups.size())
                                                    : 0;
}
static bool IsMidweekDone(const CareerState& state, std::string_view id) {
    return MidweekGamesDone(state) > 0 && Contains(state.midweekDoneCups, id);
}

std::vector<CupState*> PendingCups(Career& career) {
    const CareerState& state = career.state;
    const WorldSeason run = WorldRun(career);
    std::vector<CupState*> cups;
    for (CupState& cup : career.data.world.cups) {
        if (cup.finished || IsMidweekDone(state, cup.cupId)) continue;
        if (CupService::MatchOf(cup, state.clubId) && SeasonCups::PlaysThisWeek(run, cup))
            cups.push_back(&cup);
    }
    std::stable_sort(cups.begin(), cups.end(), [](const CupState* a, const CupState* b) {
        return CupService::KindOf(*a) < CupService::KindOf(*b);
    });
    const int left = std::max(0, MostMidweekGames - MidweekGamesDone(state));
    if (cups.size() > static_cast<size_t>(left)) cups.resize(static_cast<size_t>(left));
    return cups;
}

// His club's league round is his only while he has fewer than two games: else the world plays it.
static bool LeagueRoundIsHis(Career& career, int cups) {
    const CareerState& state = career.state;
    return !IsMidweekDone(state, LeagueMidweekId) &&
           cups + MidweekGamesDone(state) < MostMidweekGames && PlayerLeagueMidweek(career);
}

bool LeagueMidweekPending(Career& career) {
    return LeagueRoundIsHis(career, static_cast<int>(PendingCups(career).size()));
}

int MidweekGamesAhead(Career& career) {
    if (!MidweekOpen(career)) return 0;
    const int cups = static_cast<int>(PendingCups(career).size());
    return cups + LeagueRoundIsHis(career, cups);
}

// ---- His country ----

std::optional<Date> SummerNationalDate(const Career& career) {
    const NationalState& national = career.data.national;
    const CareerState& state = career.state;
    const int played = national.windowMatchesPlayed;
    if (national.pendingMatch &&
        NationalCampaigns::IsJuneWindow(state.season, state.offseasonWeeksLeft))
        return NationalCampaigns::SlotDate(state.season,
                                           NationalCampaigns::CurrentSlot(state, played));
    if (!national.pendingTournamentMatch) return {};
    const int day = NationalFinals::DayAt(state.season, state.offseasonWeeksLeft, played);
    if (day < 0) return {};
    return NationalFinals::DayDate(state.season, day);
}

bool TournamentAhead(const Career& career) {
    const int season = career.state.season;
    const CountryDef* home = HomeCountry(career);
    const auto finals = NationalCampaigns::TournamentsOfSeason(season);
    return std::any_of(finals.begin(), finals.end(), [&](const auto* one) {
        if (!NationsService::InScope(*one, home)) return false;
        if (!one->hasQualifying)
            return Contains(NationsService::CopaParticipants(career.World(), *one), home->id);
        return !NationalPlaces::IsOut(
            NationalCampaigns::TablesOf(career.data.world, *one, season, season), career.World(),
            *one, *home);
    });
}

}  // namespace GameFlow
