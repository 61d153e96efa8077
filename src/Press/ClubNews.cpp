// News of the hero's club, of its next opponent, and of their division and country.
#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/WorldDef.h"
#include "Deals/DemandCatalogue.h"
#include "Hero/CalendarFeed.h"
#include "Hero/Coaches.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/ClubOccasions.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "Season/CupService.h"
#include "Season/NationalFinals.h"
#include "Season/PlayoffService.h"
#include "Season/SuperCupFormat.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"
#include "World/CoachService.h"

ClubOccasion OccasionOf(const WorldContext& world, const ClubRuns& runs,
                        const std::string& clubId) {
    using enum ClubOccasion;
    constexpr int kRun = 3, kBigMargin = 3;
    const Fixture& match = *runs.latest;
    const Fixture::Side side = match.Of(clubId);
    const int outcome = side.Outcome();
    const bool derby = world.IsDerby(clubId, side.opponentId);
    const bool big = std::abs(match.homeGoals - match.awayGoals) >= kBigMargin;
    const bool run = runs.alike >= kRun;
    if (outcome > 0) return derby ? WinDerby : run ? WinStreak : big ? WinBig : Win;
    if (outcome < 0) return derby ? LossDerby : run ? LossStreak : big ? LossBig : Loss;
    return derby ? DrawDerby : Draw;
}

std::string StreakNote(const ClubRuns& runs) {
    constexpr int kRun = 3;
    if (runs.wins >= kRun)
        return L::F("Победная серия в чемпионате — {0}.", Plural::Matches(runs.wins));
    if (runs.winless >= kRun)
        return L::F("Без побед в чемпионате уже {0}.", Plural::Matches(runs.winless));
    return {};
}

namespace NewsSections {

using enum NewsScope;

namespace {

constexpr int kRout = 4;

bool InLastRound(const NewsWeek& week, const LeagueState& division, const Fixture* match) {
    return match && match->round == division.round - 1 && week.HasJustPlayed(division);
}

// Places before and now, when the club has moved.
struct TableMove {
    int place = 0;
    bool up = false;
    explicit operator bool() const { return place > 0; }
};
TableMove TableMoveOf(const NewsWeek& week, const std::string& clubId) {
    const int now = week.PlaceOf(clubId);
    const int before = week.before ? week.before->PlaceOf(clubId) : 0;
    if (now < 1 || before < 1 || now == before) return {};
    return {now, now < before};
}

// ---- His club ----

void AddTasks(NewsWeek& week) {
    for (const DemandTask& task : week.career.demand.tasks) {
        const int age = week.career.week - task.closedWeek;
        if (task.status != DemandTaskStatus::Done || age < 0 || age > 1) continue;
        week.Add(Near, 0,
                 L::F("{0}: задача выполнена — {1}.", week.world.ClubName(week.clubId),
                      DemandCatalogue::Title(task)),
                 L::T("Твой клуб"))
            .tag = L::T("ЗАДАЧИ КЛУБА");
    }
}

void AddCoach(NewsWeek& week) {
    const CoachState& coach = week.career.coach;
    if (!CoachService::ArrivedLastWeek(week.career)) return;
    week.Add(Near, -1,
             L::F("{1} возглавил клуб {0}: {2}.", week.world.ClubName(week.clubId), coach.name,
                  CoachService::BiasTitle(coach.bias)),
             L::T("Твой клуб"))
        .tag = L::T("СМЕНА ТРЕНЕРА");
}

NewsItem& TellResult(NewsWeek& week, const std::string& clubId, const ClubRuns& runs,
                     std::string text, std::string where) {
    NewsItem& item = week.Add(Near, 0, std::move(text), std::move(where));
    item.match = NewsService::MatchKey(*runs.latest);
    item.outcome = runs.latest->Of(clubId).Outcome();
    item.clubOccasion = OccasionOf(week.world, runs, clubId);
    return item;
}

// Who is through has won, whatever the last match alone says.
void JudgeTie(NewsItem& item, const std::string& clubId, const CupTie& tie) {
    const int outcome = tie.WinnerId() == clubId ? 1 : -1;
    if (std::exchange(item.outcome, outcome) != outcome) item.clubOccasion = ClubOccasion::None;
}

void TellRound(NewsWeek& week, const std::string& clubId, const ClubRuns& runs, std::string where) {
    TellResult(week, clubId, runs,
               Text::Sentences(
                   {NewsService::ResultLine(week.world, *runs.latest, clubId), StreakNote(runs)}),
               std::move(where));
}

void TellMove(NewsWeek& week, const std::string& clubId, TableMove move, std::string where) {
    if (!move) return;
    NewsItem& item = week.Add(
        Near, 1,
        L::F(move.up ? "Клуб {0} поднялся на {1}-е место." : "Клуб {0} опустился на {1}-е место.",
             week.world.ClubName(clubId), move.place),
        std::move(where));
    item.tag = L::T("СМЕНА МЕСТА");
    item.outcome = move.up ? 1 : -1;
    item.clubOccasion = move.up ? ClubOccasion::TableUp : ClubOccasion::TableDown;
}

// ---- What else it has played: in Europe, and in the middle of the week ----

// The club's tie of the round that was played last.
const CupTie* LastPlayedTie(const CupState& cup, const std::string& clubId) {
    for (const CupTie& tie : cup.ties)
        if (tie.played && tie.Involves(clubId)) return &tie;
    for (size_t i = cup.history.size(); i-- > 0;) {
        const CupTie& tie = cup.history[i];
        if (tie.round != cup.history.back().round) break;
        if (tie.played && tie.Involves(clubId)) return &tie;
    }
    return nullptr;
}

std::string TieLine(const NewsWeek& week, const CupTie& tie, bool isFinal) {
    const std::string winner = tie.WinnerId();
    const Goals goals = CupService::Aggregate(tie);
    const bool home = winner == tie.homeId;
    const std::string line =
        L::F(isFinal ? "{0} берёт трофей: {1}:{2} против клуба {3}"
                     : "Клуб {0} прошёл дальше: {1}:{2} против клуба {3}",
             week.world.ClubName(winner), home ? goals.home : goals.away,
             home ? goals.away : goals.home, week.world.ClubName(tie.LoserId()));
    const std::string decided = CupService::DecidedText(&tie, winner);
    return line + (decided.empty() ? "." : " (" + decided + ").");
}

using CalendarFeed::Competition;

// The tie that a match has decided; none in a group, or with another match to come.
const CupTie* DecidedBy(const NewsWeek& week, const CalendarFeed::Entry& match) {
    const CupState* cup = week.state.FindCup(match.cupId);
    const CupTie* tie = cup ? LastPlayedTie(*cup, week.clubId) : nullptr;
    const bool isIt = tie && !cup->inLeaguePhase && !cup->inGroupStage &&
                      tie->OpponentOf(week.clubId) == match.opponentId &&
                      match.home == (tie->homeId == week.clubId);
    return isIt ? tie : nullptr;
}

void TellMatch(NewsWeek& week, const CalendarFeed::Entry& match) {
    const Fixture played{.homeId = match.home ? week.clubId : match.opponentId,
                         .awayId = match.home ? match.opponentId : week.clubId,
                         .played = true,
                         .homeGoals = match.home ? match.goalsFor : match.goalsAgainst,
                         .awayGoals = match.home ? match.goalsAgainst : match.goalsFor};
    std::vector<std::string> text;
    const CupTie* tie = DecidedBy(week, match);
    if (!tie || tie->twoLegs)
        text.push_back(NewsService::ResultLine(week.world, played, week.clubId));
    const bool last = tie && week.state.FindCup(match.cupId)->finished;
    if (tie) text.push_back(TieLine(week, *tie, last));
    NewsItem& item = TellResult(week, week.clubId, {.latest = &played}, Text::Join(text, " "),
                                match.competitionName + " · " + match.roundName);
    if (tie) JudgeTie(item, week.clubId, *tie);
    if (last && tie->WinnerId() == week.clubId) item.wonCup = match.cupId;
}

// His country's paper tells of its cups: of ties that are decided.
bool IsClubs(const NewsWeek& week, const CalendarFeed::Entry& match) {
    return match.competition == Competition::League ||
           match.competition == Competition::Continental ||
           (match.competition == Competition::DomesticCup && !DecidedBy(week, match));
}

void AddOwnResults(NewsWeek& week) {
    const ClubRuns& runs = week.runs->Of(week.clubId);
    const bool round = InLastRound(week, *week.division, runs.latest);
    if (round)
        TellRound(week, week.clubId, runs, L::F("Твой клуб · тур {0}", runs.latest->round + 1));
    const auto isTold = [&](const CalendarFeed::Entry& match) {
        if (!round || match.competition != Competition::League) return false;
        const auto side = runs.latest->Of(week.clubId);
        return match.opponentId == side.opponentId && match.home == side.home;
    };
    const auto& season = week.Matches();
    for (auto match = season.rbegin(); match != season.rend(); ++match)
        if (match->played && week.IsFresh(match->week) && IsClubs(week, *match) && !isTold(*match))
            TellMatch(week, *match);
}

// Of the same week. Its cup has begun anew, but the tournaments' news still know how it ended.
void TellLastFinal(NewsWeek& week, const std::string& clubId) {
    constexpr int kDays = 7;
    const TourEvent* event = FirstOf(week.state.tournamentNews.events, [&](const TourEvent& one) {
        return one.kind == TourEventKind::Champion && one.day >= week.today - kDays &&
               (one.a == clubId || one.b == clubId);
    });
    if (!event) return;
    const bool shootout = event->x == event->y;
    const CupTie tie{.homeId = event->a,
                     .awayId = event->b,
                     .homeGoals = event->x + shootout,
                     .awayGoals = event->y,
                     .played = true,
                     .homeShootoutGoal = shootout};
    const Fixture played{.homeId = event->a,
                         .awayId = event->b,
                         .played = true,
                         .homeGoals = event->x,
                         .awayGoals = event->y};
    NewsItem& item = TellResult(week, clubId, {.latest = &played}, TieLine(week, tie, true),
                                WorldContext::CupName(week.state.FindCup(event->cupId)));
    JudgeTie(item, clubId, tie);
    if (event->a == clubId) item.wonCup = event->cupId;
}

// A season's last week is told when leagues and cups have turned already, and who was on loan is
// home.
void AddLastRound(NewsWeek& week) {
    const LastRound& last = week.state.heroPress.lastRound;
    if (last.clubId.empty() || last.week != week.career.weeksLived) return;
    const size_t from = week.items.size();
    TellLastFinal(week, last.clubId);
    const std::string division = week.world.DivisionName(last.leagueId);
    const std::string where = last.stage.empty()
                                  ? L::F("{0} · тур {1}", division, last.match.round + 1)
                                  : division + " · " + PlayoffService::StageLabel(last.stage);
    TellRound(week, last.clubId, {&last.match, last.wins, 0, last.winless, last.alike}, where);
    TellMove(week, last.clubId, {last.place, last.place < last.placeBefore}, where);
    SocialAccounts::Stamp(week.items, from, SocialAccounts::Club(last.clubId));
}

}  // namespace

void AddOwnClub(NewsWeek& week) {
    AddTasks(week);
    AddCoach(week);
    AddLastRound(week);
    AddOwnResults(week);
    TellMove(week, week.clubId, TableMoveOf(week, week.clubId), L::T("Твой клуб"));
}

// ---- The next opponent ----

void AddOpponent(NewsWeek& week) {
    const std::string& opponent = week.opponentId;
    const LeagueState* division = opponent.empty() ? nullptr : week.world.DivisionOfClub(opponent);
    if (!division) return;
    const bool sameLeague = division == week.division;
    const ClubRuns runs = sameLeague ? week.runs->Of(opponent) : LeagueRuns(*division).Of(opponent);
    const std::string where = L::T("Следующий соперник");
    if (InLastRound(week, *division, runs.latest))
        week.Add(Near, 2,
                 Text::Sentences({NewsService::ResultLine(week.world, *runs.latest, opponent),
                                  StreakNote(runs)}),
                 where)
            .match = NewsService::MatchKey(*runs.latest);
    const TableMove move = sameLeague ? TableMoveOf(week, opponent) : TableMove();
    if (!move) return;
    week.Add(Near, 3,
             L::F(!move.up ? "Клуб {0} опустился на {1}-е перед матчем с клубом {2}."
                  : runs.wins > 0
                      ? "Клуб {0} поднялся на {1}-е — идёт вверх перед матчем с клубом {2}."
                      : "Клуб {0} поднялся на {1}-е место.",
                  week.world.ClubName(opponent), move.place, week.world.ClubName(week.clubId)),
             where)
        .tag = L::T("СМЕНА МЕСТА");
}

// ---- The division ----

void AddDivision(NewsWeek& week) {
    const LeagueState& division = *week.division;
    const std::string where =
        L::F("{0} · тур {1}", week.world.DivisionName(division.leagueId), division.round);
    if (week.before && !week.table.empty() && week.table[0].clubId != week.before->order[0])
        week.Add(Division, 0,
                 L::F("Клуб {0} возглавил дивизион, обойдя клуб {1}.",
                      week.world.ClubName(week.table[0].clubId),
                      week.world.ClubName(week.before->order[0])),
                 where)
            .tag = L::T("СМЕНА ЛИДЕРА");
    int rank = 2;
    for (const Fixture& match : division.fixtures) {
        const int margin = match.homeGoals - match.awayGoals;
        if (rank > 4 || !match.played || !InLastRound(week, division, &match) ||
            std::abs(margin) < kRout || match.Involves(week.clubId) ||
            (!week.opponentId.empty() && match.Involves(week.opponentId)))
            continue;
        week.Add(Division, rank++,
                 NewsService::ResultLine(week.world, match,
                                         margin > 0 ? match.homeId : match.awayId),
                 where)
            .match = NewsService::MatchKey(match);
    }
}

// ---- The country's cups and its national team ----

namespace {

std::string NextTieLine(const NewsWeek& week, const CupState& cup, const CupTie& tie) {
    const std::string opponent = week.world.ClubName(tie.OpponentOf(week.clubId));
    if (SuperCupService::IsSuperCup(&cup))
        return L::F("Суперкубок: впереди {0}, на нейтральном поле.", opponent);
    if (!tie.twoLegs && CupService::IsFinal(&cup))
        return L::F("Кубок: впереди {0}, на нейтральном поле.", opponent);
    return L::F(tie.LegHomeId() == week.clubId ? "Кубок: {0} играет дома, соперник — {1}."
                                               : "Кубок: {0} играет в гостях, соперник — {1}.",
                week.world.ClubName(week.clubId), opponent);
}

bool PlayedLately(NewsWeek& week, const CupState& cup) {
    return FirstOf(week.Matches(), [&](const CalendarFeed::Entry& match) {
        return match.played && match.cupId == cup.cupId && week.IsFresh(match.week);
    });
}

// Its rounds are months apart.
bool PlaysSoon(NewsWeek& week, const CupState& cup) {
    constexpr int kDays = 14;
    return FirstOf(week.Matches(), [&](const CalendarFeed::Entry& match) {
        return !match.played && match.cupId == cup.cupId &&
               GameCalendar::ToDay(match.date) - week.today <= kDays;
    });
}

void AddNationalTeam(NewsWeek& week, int rank) {
    const NationalState& national = week.room.data.national;
    if (!national.MatchPending()) return;
    const CupState* finals = week.state.FindNationCup(national.tournamentId);
    if (finals && NationalFinals::DaysPlayed(*finals) > 0) return;  // named weeks ago
    const CountryDef* nation = week.room.content.world.FindCountry(week.career.countryId);
    week.Add(Country, rank,
             L::F(national.calledUp ? "{0}: состав объявлен, {1} в списке."
                                    : "{0}: состав объявлен, {1} не в списке.",
                  WorldContext::NationalTeamName(nation ? nation : week.country),
                  week.room.data.player.FullName()),
             L::T("Сборная"))
        .author = SocialAccounts::Outlet(week.career.countryId);
}

}  // namespace

void AddCountry(NewsWeek& week) {
    if (!week.country) return;
    int rank = 0;
    for (const CupState& cup : week.state.cups) {
        if (cup.countryId != week.country->id) continue;
        const std::string name = WorldContext::CupName(&cup);
        const CupTie* last = LastPlayedTie(cup, week.clubId);
        if (last && PlayedLately(week, cup)) {
            NewsItem& item = week.Add(Country, rank++, TieLine(week, *last, cup.finished), name);
            if (cup.finished && last->WinnerId() == week.clubId) item.wonCup = cup.cupId;
        }
        const CupTie* next = FirstOf(
            cup.ties, [&](const CupTie& tie) { return !tie.played && tie.Involves(week.clubId); });
        if (next && PlaysSoon(week, cup))
            week.Add(Country, rank++, NextTieLine(week, cup, *next), name);
    }
    AddNationalTeam(week, rank);
}

// ---- Fortune and money ----

void AddFortunes(NewsWeek& week) {
    if (!week.TellsOfSummer() || !week.country) return;
    int rank = -10;
    for (const ClubFortune& fortune : week.state.clubFortunes) {
        if (fortune.season != week.career.season ||
            week.world.CountryOfClub(fortune.clubId) != week.country)
            continue;
        const std::string line =
            ClubFortuneService::Line(fortune.kind, week.world.ClubName(fortune.clubId));
        if (line.empty()) continue;
        const bool own = fortune.clubId == week.clubId;
        week.Add(own ? Near : Country, rank++, line,
                 own ? std::string(L::T("Твой клуб")) : WorldContext::CountryName(week.country))
            .tag = L::T(ClubFortuneService::IsRise(fortune.kind) ? "УСИЛЕНИЕ" : "КРИЗИС");
    }
}

static bool InTopDivision(const NewsWeek& week, const std::string& clubId) {
    const LeagueState* division = week.world.DivisionOfClub(clubId);
    return week.country && week.world.CountryOfClub(clubId) == week.country && division &&
           SeasonService::Tier(division->leagueId) == 1;
}

void AddFinances(NewsWeek& week) {
    constexpr int kOthers = 2;
    if (!week.TellsOfSummer()) return;
    const int season = week.career.season;
    int rank = 0, others = 0;
    for (const ClubFinance& change : week.state.financeChanges) {
        const std::string& club = change.clubId;
        const bool own = club == week.clubId;
        const bool toldAsFortune =
            FirstOf(week.state.clubFortunes, [&](const ClubFortune& fortune) {
                return fortune.clubId == club && fortune.season == season;
            });
        const bool soldHim = change.reason == ClubFinanceReason::HeroSale;
        if (change.sinceSeason != season || toldAsFortune) continue;
        if (!own && !soldHim) {
            if (others == kOthers || !InTopDivision(week, club)) continue;
            ++others;
        }
        const std::string line =
            ClubFinanceService::ChangeLine(change, week.world, week.room.data.player.FullName());
        if (line.empty()) continue;
        week.Add(own ? Near : Country, rank++, line,
                 own ? std::string(L::T("Твой клуб")) : week.world.CountryName(club))
            .tag = L::T("ФИНАНСЫ");
    }
}

}  // namespace NewsSections

// Of the play-offs, with which a season ends.
static LastRound LastOf(const PlayoffMatchRecord& leg, const std::string& clubId) {
    return {.clubId = clubId,
            .match = {.homeId = leg.home ? clubId : leg.opponentId,
                      .awayId = leg.home ? leg.opponentId : clubId,
                      .played = true,
                      .homeGoals = leg.home ? leg.goalsFor : leg.goalsAgainst,
                      .awayGoals = leg.home ? leg.goalsAgainst : leg.goalsFor},
            .stage = leg.stage};
}

void NewsService::RememberLastRound(const Newsroom& room) {
    NewsWeek week{room, room.world, room.data.career.clubId};
    week.OpenLeague();
    LastRound& last = room.data.world.heroPress.lastRound;
    last = {};
    const CareerState& career = room.data.career;
    if (!career.playoff.played.empty() && week.division) {
        if (career.playoff.played.back().twoLegs) return;  // one leg doesn't tell how a tie ended
        last = LastOf(career.playoff.played.back(), week.clubId);
        last.week = career.weeksLived;
        last.leagueId = week.division->leagueId;
        return;
    }
    const ClubRuns runs = week.division ? week.runs->Of(week.clubId) : ClubRuns();
    if (!runs.latest) return;
    last = {.week = career.weeksLived,
            .clubId = week.clubId,
            .leagueId = week.division->leagueId,
            .match = *runs.latest,
            .wins = runs.wins,
            .winless = runs.winless,
            .alike = runs.alike};
    if (const NewsSections::TableMove move = NewsSections::TableMoveOf(week, week.clubId)) {
        last.place = move.place;
        last.placeBefore = week.before->PlaceOf(week.clubId);
    }
}
