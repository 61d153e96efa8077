// The world plays on, trades its players, and is written about.
#include "Flow/Week/PassingWeek.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/LeagueRound.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/News.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/CareerProgression.h"
#include "Press/HeroPast.h"
#include "Press/PressColumnService.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalSchedule.h"
#include "Season/SeasonService.h"
#include "Season/TournamentNews.h"
#include "World/WorldWindowService.h"

namespace GameFlow {

void MovePlayers(Career& career, PassingWeek& week) {
    WorldWindowService::Advance(career.World(), &career.state, career.hero.lastName,
                                week.today - 1);
}

// What his country plays without him, hurt as he is or not called up, counts for his ban.
static void MissNationalMatches(Career& career) {
    constexpr int kMatches = 2;
    for (int& match = career.data.national.windowMatchesPlayed; match < kMatches; ++match)
        if (const auto missed = CurrentNationalMatch(career); missed && missed->Competitive())
            CareerProgression::ServeSuspension(career.hero, MatchCompetition::National, 1);
}

// Whoever was hurt in the first match of a window has read his country's place after that one.
static void TellSecondMatch(Career& career, int slot) {
    const std::string& home = career.state.countryId;
    const auto match = NationalSchedule::At(career.data.national, career.data.world, home,
                                            career.state.season, slot);
    if (match && match->played)
        career.Tell(
            LineKind::National,
            ScoreWithoutHim(career, match->opponentId, {match->goalsFor, match->goalsAgainst},
                            CupService::LegSummary(match->tie, home, match->neutral)));
}

void PlayNationalTeams(Career& career, PassingWeek& week) {
    const NationalState& national = career.data.national;
    const bool leaves = national.calledUp && national.windowMatchesPlayed == 1;
    const int second = leaves ? CurrentNationalSlot(career) : -1;
    MissNationalMatches(career);
    PlayQualifying(career, week.today);
    PlayFriendlies(career, week.today);
    const std::string title = NationsLeagueCatchUp(career, week.today);
    if (second >= 0) TellSecondMatch(career, second);
    career.Tell(LineKind::National, title);
    CatchUpNationFinals(career, week.today);
    career.data.national.windowMatchesPlayed = 0;
    career.data.national.pendingMatch = false;
}

void PlayMidweekGames(Career& career, PassingWeek& week) {
    if (week.club) CloseMidweek(career);
}

static void BeginPlayoffs(Career& career) {
    if (BeginPlayoffForPlayer(career))
        career.Tell(LineKind::Match,
                    L::F("Сезон в лиге окончен — впереди стыки. {0}", PlayoffLine(career)));
    else
        career.Tell(LineKind::Week, L::T("Сезон в лиге окончен: туров больше нет, сезон у всех "
                                         "закончится в конце мая."));
}

void PlayLeagues(Career& career, PassingWeek& week) {
    if (!week.club) return;
    const auto over = [&] {
        const LeagueState* division = PlayerDivision(career);
        return !division || LeagueService::SeasonOver(*division);
    };
    const bool wasOver = over();
    // What his club plays without him is what its players talk of, not his match in the midweek.
    if (PlayerLeagueThisWeek(career)) career.data.world.heroPress.lastMatch.outcome = 0;
    PlayLeagueRound(career, SeasonRounds::PlayWeekend, GameCalendar::FromDay(week.today - 1));
    if (!wasOver && over() && !SeasonService::SeasonOver(career.data.world) &&
        !career.state.playoff.active && !career.state.playoff.resolved)
        BeginPlayoffs(career);
}

void ReportTournaments(Career& career, PassingWeek& week) {
    TournamentNews::Scan(career.data, career.World(), week.today - 1);
}

void WriteColumns(Career& career, PassingWeek& week) {
    PressColumnService::WeekEnd(NewsroomOf(career), week.today - 1, HeroOvr(career));
}

void ConfirmRumours(Career& career) {
    HeroPast::WeeklyConfirm(NewsroomOf(career));
}

void PlanWinterWindow(Career& career) {
    SeasonWindow::OpenInWinter(WorldRun(career), {&career.state, career.hero.lastName},
                               TodaySaturday(career));
}

}  // namespace GameFlow
