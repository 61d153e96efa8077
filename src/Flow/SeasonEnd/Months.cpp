#include "Flow/SeasonEnd/Months.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/News/News.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/WeekTimer.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/MeetingMemory.h"
#include "Hero/XpLedger.h"
#include "Honours/AwardCalendar.h"
#include "Match/MatchResult.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"
#include "Season/LeagueService.h"
#include "Season/SeasonStakes.h"

namespace GameFlow {

// ---- The race of a month ----

namespace {

using Snapshots = std::vector<MonthlyAwardService::Snapshot>;

void Count(Career& career, const Snapshots& before, Date day,
           const MonthlyAwardService::HeroMatch* heroMatch = nullptr) {
    const WorldContext world = career.World();
    MonthlyAwardService::Record(
        career.state.monthlyAwards, before, {*PlayerDivision(career), day, career.state.season},
        {world, career.content.balance, career.content.positions}, heroMatch);
}

}  // namespace

// How his league stands as a round begins: before his own match, which may settle it by itself.
struct LeagueRace {
    bool titleOpen = false;
    SeasonStakes::Fate fate = {};
    SeasonStakes::Stake stake = {};  // of his club
};

static LeagueRace RaceNow(const Career& career) {
    return {LeagueChampion(career).empty(), LeagueFate(career), StakesFor(career, {}).stake};
}

// The round that settles it, where his club was in the race.
static void TellChampion(Career& career, const LeagueRace& race) {
    const std::string& own = career.state.clubId;
    const LeagueState& division = *PlayerDivision(career);
    const LeagueService::Table table = LeagueService::SortedTable(division);
    const ClubStanding &first = table[0], &second = table[1];
    const auto ours = std::find_if(table.begin(), table.end(),
                                   [&](const ClubStanding& of) { return of.clubId == own; });
    const bool won = first.clubId == own;
    const bool level = first.points == (won ? second : *ours).points;
    if (won)
        career.Tell(LineKind::Match,
                    L::F(level ? "Титул ваш: {0}, и столько же у клуба «{1}»."
                               : "Титул ваш: {0}, у клуба «{1}» {2}.",
                         Plural::Points(first.points), career.World().ClubName(second.clubId),
                         second.points),
                    LineTone::Good);
    else if (race.stake == SeasonStakes::Stake::Title ||
             (second.clubId == own && SeasonService::Tier(division.leagueId) == 1))
        career.Tell(
            LineKind::Match,
            L::F(level ? "Титул уходит клубу «{0}»: {1}, и столько же у вас."
                       : "Титул уходит клубу «{0}»: {1} против ваших {2}.",
                 career.World().ClubName(first.clubId), Plural::Points(first.points), ours->points),
            LineTone::Bad);
}

// The round that settles where his club plays next season.
static void TellFate(Career& career, const LeagueRace& race) {
    using enum SeasonStakes::Fate;
    const SeasonStakes::Fate fate = LeagueFate(career);
    if (fate == race.fate) return;
    if (fate == Up)
        career.Tell(LineKind::Match, L::T("Клуб поднимается дивизионом выше."), LineTone::Good);
    else if (fate == Down)
        career.Tell(LineKind::Match, L::T("Клуб вылетает дивизионом ниже."), LineTone::Bad);
    else if (fate == Safe && race.stake == SeasonStakes::Stake::Survival)
        career.Tell(LineKind::Match, L::T("Клуб остаётся в дивизионе."), LineTone::Good);
}

// Whom his club has met without him, too.
static void RememberMeeting(CareerState& state, const LeagueState& division) {
    for (const Fixture& match : division.fixtures) {
        if (match.round != division.round - 1 || !match.Involves(state.clubId)) continue;
        const Fixture::Side side = match.Of(state.clubId);
        if (match.played) MeetingMemory::Record(state, side.opponentId, side.scored, side.conceded);
    }
}

void PlayLeagueRound(Career& career, void (*play)(const WorldSeason&), Date day) {
    const LeagueState* division = PlayerDivision(career);
    if (!division) return play(WorldRun(career));
    WeekTimer::Mark("week.league-rounds.capture");
    const Snapshots before = MonthlyAwardService::Capture(career.data.world, *division);
    const int round = division->round;
    const auto begun = std::exchange(career.Kept<std::optional<LeagueRace>>(), {});
    const LeagueRace race = begun ? *begun : RaceNow(career);
    WeekTimer::Mark("week.league-rounds.simulate");
    play(WorldRun(career));
    WeekTimer::Mark("week.league-rounds.record");
    Count(career, before, day);
    if (division->round > round) RememberMeeting(career.state, *division);
    const bool decided = race.titleOpen && !LeagueChampion(career).empty();
    const size_t stages = division->stageChampionIds.size();
    career.Tell(
        SeasonService::CloseFinishedStages(career.World(), career.state.clubId, !race.titleOpen));
    // Where it ends a half-year, that has been told.
    if (decided && division->stageChampionIds.size() == stages) TellChampion(career, race);
    TellFate(career, race);
    WeekTimer::Mark("week.league-rounds");
    if (division->round > round && career.state.thisWeek.seen.benched) HearFromBench(career, day);
}

Snapshots BeforeLeagueMatch(Career& career, const Fixture& fixture) {
    career.Kept<std::optional<LeagueRace>>() = RaceNow(career);
    return MonthlyAwardService::Capture(career.data.world, *PlayerDivision(career), &fixture);
}

void AfterLeagueMatch(Career& career, const Snapshots& before, const MatchResult& result) {
    const bool hadPlace = result.minutes >= 45;
    const MonthlyAwardService::HeroMatch own{
        career.hero,        career.state.clubId,  result.rating,
        result.playerGoals, result.playerAssists, hadPlace ? career.state.rival.playerId : 0};
    Count(career, before, GameCalendar::FromDay(career.state.lastMatchDay), &own);
}

void CloseAwardMonths(Career& career, Date today) {
    const WorldContext world = career.World();
    const auto tell = [&](std::string line) { career.Tell(LineKind::Event, std::move(line)); };
    for (const MonthlyAwardRecord& award : MonthlyAwardService::CloseBefore(
             career.state.monthlyAwards, today,
             {world, career.content.balance, career.content.positions})) {
        const std::string month =
            L::F(L::C("месяц", "{0}.{1}"), L::Num(award.month % 100, "00"), award.month / 100);
        const std::string division = world.DivisionName(award.leagueId);
        if (!award.winner.isPlayer) {
            if (award.leagueId != career.state.leagueId) continue;  // he has left it since
            tell(L::F("Игрок месяца: {0}. {1} · {2}", award.winner.name, month, division));
            continue;
        }
        tell(L::F("Ты — игрок месяца! {0} · {1}", month, division));
        HeroPostService::Offer(career.data, {.kind = HeroPostKind::Award,
                                             .refId = std::string(HeroPostTexts::PlayerOfMonth)});
        tell(PayAwardBonus(career, career.content.balance.awardBonusMonth));
    }
}

std::string PayAwardBonus(Career& career, int units) {
    Note(career, {.kind = CareerFact::Kind::Awards, .units = units});
    const int64_t gross = units * career.state.awardBonus;
    if (units < 1 || gross < 1) return {};
    const int64_t net = PayFootball(career, gross);
    return L::F("Бонус за награду по контракту: {0} на руки.", Money::Format(net));
}

// ---- The golden ball ----

SeasonRecord* PendingBallonDor(Career& career) {
    return AwardCalendar::Pending(career.state, GameCalendar::ToDay(CalendarDate(career)));
}

void CloseBallonDorCeremony(Career& career) {
    SeasonRecord* season = PendingBallonDor(career);
    if (!season) return;
    const int xp = AwardCalendar::CompleteCeremony(*season);
    HeroPostService::Offer(
        career.data, {.kind = HeroPostKind::Award, .refId = std::string(HeroPostTexts::BallonDor)});
    career.hero.xp += xp;
    XpLedger::Note("награда", xp);
    career.Save();
    ShowCareer(career);
}

}  // namespace GameFlow
