// News of the hero's club, of its next opponent, and of their division and country.
#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/WorldDef.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandCatalogue.h"
#include "Hero/CoachService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/ClubOccasions.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "Season/CupService.h"
#include "Season/SuperCupService.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"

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

bool InLastRound(const LeagueState& division, const Fixture* match) {
    return match && match->round == division.round - 1;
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
                 L::F("{0} получил обещанное: {1}.", week.world.ClubName(week.clubId),
                      DemandCatalogue::Title(task)),
                 L::T("Твой клуб"))
            .tag = L::T("ЗАДАЧИ КЛУБА");
    }
}

void AddCoach(NewsWeek& week) {
    const CoachState& coach = week.career.coach;
    if (!CoachService::ArrivedLastWeek(week.career)) return;
    week.Add(Near, -1,
             L::F("{0} принял {1} — {2}.", week.world.ClubName(week.clubId), coach.name,
                  CoachService::BiasTitle(coach.bias)),
             L::T("Твой клуб"))
        .tag = L::T("СМЕНА ТРЕНЕРА");
}

void AddOwnResult(NewsWeek& week) {
    const ClubRuns& runs = week.runs->Of(week.clubId);
    if (!InLastRound(*week.division, runs.latest)) return;
    NewsItem& item =
        week.Add(Near, 0,
                 Text::Sentences({NewsService::ResultLine(week.world, *runs.latest, week.clubId),
                                  StreakNote(runs)}),
                 L::F("Твой клуб · тур {0}", week.division->round));
    item.outcome = runs.latest->Of(week.clubId).Outcome();
    item.clubOccasion = OccasionOf(week.world, runs, week.clubId);
}

void AddOwnMove(NewsWeek& week) {
    const TableMove move = TableMoveOf(week, week.clubId);
    if (!move) return;
    NewsItem& item =
        week.Add(Near, 1,
                 L::F(move.up ? "{0} поднялся на {1}-е место." : "{0} опустился на {1}-е место.",
                      week.world.ClubName(week.clubId), move.place),
                 L::T("Твой клуб"));
    item.tag = L::T("СМЕНА МЕСТА");
    item.outcome = move.up ? 1 : -1;
    item.clubOccasion = move.up ? ClubOccasion::TableUp : ClubOccasion::TableDown;
}

}  // namespace

void AddOwnClub(NewsWeek& week) {
    AddTasks(week);
    AddCoach(week);
    AddOwnResult(week);
    AddOwnMove(week);
}

// ---- The next opponent ----

void AddOpponent(NewsWeek& week) {
    const std::string& opponent = week.opponentId;
    const LeagueState* division = opponent.empty() ? nullptr : week.world.DivisionOfClub(opponent);
    if (!division) return;
    const bool sameLeague = division == week.division;
    const ClubRuns runs = sameLeague ? week.runs->Of(opponent) : LeagueRuns(*division).Of(opponent);
    const std::string where = L::T("Следующий соперник");
    if (InLastRound(*division, runs.latest))
        week.Add(Near, 2,
                 Text::Sentences({NewsService::ResultLine(week.world, *runs.latest, opponent),
                                  StreakNote(runs)}),
                 where);
    const TableMove move = sameLeague ? TableMoveOf(week, opponent) : TableMove();
    if (!move) return;
    week.Add(Near, 3,
             L::F(move.up ? "{0} поднялся на {1}-е — идёт вверх перед матчем с клубом {2}."
                          : "{0} опустился на {1}-е перед матчем с клубом {2}.",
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
                 L::F("{0} возглавил дивизион, обойдя клуб {1}.",
                      week.world.ClubName(week.table[0].clubId),
                      week.world.ClubName(week.before->order[0])),
                 where)
            .tag = L::T("СМЕНА ЛИДЕРА");
    int rank = 2;
    for (const Fixture& match : division.fixtures) {
        const int margin = match.homeGoals - match.awayGoals;
        if (rank > 4 || !match.played || !InLastRound(division, &match) ||
            std::abs(margin) < kRout || match.Involves(week.clubId) ||
            (!week.opponentId.empty() && match.Involves(week.opponentId)))
            continue;
        week.Add(
            Division, rank++,
            NewsService::ResultLine(week.world, match, margin > 0 ? match.homeId : match.awayId),
            where);
    }
}

// ---- The country's cups and its national team ----

namespace {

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

std::string TieLine(const NewsWeek& week, const CupState& cup, const CupTie& tie) {
    const std::string winner = tie.WinnerId();
    const Goals goals = CupService::Aggregate(tie);
    const bool home = winner == tie.homeId;
    std::string line = L::F(cup.finished ? "{0} берёт трофей: {1}:{2} против клуба {3}."
                                         : "{0} прошёл дальше: {1}:{2} против клуба {3}.",
                            week.world.ClubName(winner), home ? goals.home : goals.away,
                            home ? goals.away : goals.home, week.world.ClubName(tie.LoserId()));
    std::string decided = CupService::DecidedSuffix(&tie, winner);
    decided.erase(0, decided.find_first_not_of(", "));
    if (decided.empty()) return line;
    line.erase(line.find_last_not_of('.') + 1);
    return line + " (" + decided + ").";
}

std::string NextTieLine(const NewsWeek& week, const CupState& cup, const CupTie& tie) {
    const std::string opponent = week.world.ClubName(tie.OpponentOf(week.clubId));
    if (SuperCupService::IsSuperCup(&cup))
        return L::F("Суперкубок: впереди {0}, на нейтральном поле.", opponent);
    if (!tie.twoLegs && CupService::IsFinal(&cup))
        return L::F("Кубок: впереди {0}, на нейтральном поле.", opponent);
    return L::F("Кубок: {0} играет в гостях, соперник — {1}.", week.world.ClubName(tie.LegAwayId()),
                week.world.ClubName(tie.LegHomeId()));
}

void AddNationalTeam(NewsWeek& week, int rank) {
    const NationalState& national = week.room.data.national;
    if (!national.pendingMatch && !national.pendingTournamentMatch) return;
    const CountryDef* nation = week.room.content.world.FindCountry(week.career.countryId);
    week.Add(Country, rank,
             L::F(national.calledUp ? "{0} собирается — {1} в списке." : "{0} собирается без {1}.",
                  WorldContext::NationalTeamName(nation ? nation : week.country),
                  SocialService::HeroName(week.room.data.player)),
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
        if (const CupTie* last = LastPlayedTie(cup, week.clubId))
            week.Add(Country, rank++, TieLine(week, cup, *last), name);
        if (const CupTie* next = FirstOf(cup.ties, [&](const CupTie& tie) {
                return !tie.played && tie.Involves(week.clubId);
            }))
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
           ContractClauseService::Tier(division->leagueId) == 1;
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
        const std::string line = ClubFinanceService::ChangeLine(
            change, week.world.ClubName(club), SocialService::HeroName(week.room.data.player));
        if (line.empty()) continue;
        week.Add(own ? Near : Country, rank++, line,
                 own ? std::string(L::T("Твой клуб")) : week.world.CountryName(club))
            .tag = L::T("ФИНАНСЫ");
    }
}

}  // namespace NewsSections
