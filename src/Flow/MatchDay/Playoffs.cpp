#include "Flow/MatchDay/Playoffs.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/Money.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Hero/MeetingMemory.h"
#include "Match/GreatDay.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/KnockoutService.h"
#include "Season/PlayoffService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

namespace {

using CupService::PlayedMatch;
using PlayoffService::Pair;
using Ids = PlayoffService::Ids;

// One boundary between two divisions of the hero's country, with their tables as they stand.
struct Boundary {
    const CountryDef* country = nullptr;
    int number = 0;
    bool real = false;  // the country's own format
    PlayoffService::Table upper, lower;

    std::vector<Pair> Round(int round, const Ids& winners) const {
        return PlayoffService::RoundPairs(country, number, real, round, winners, upper, lower);
    }
    int Rounds() const {
        return PlayoffService::RoundCount(country, number, real, Round(0, {}).size());
    }
};

PlayoffService::Table TableOf(const Career& career, const CountryDef& country, int tier) {
    const WorldState& world = career.data.world;
    return LeagueService::CombinedTable(career.World(),
                                        SeasonService::TierStates(world, country.Division(tier)));
}

Boundary BoundaryAt(const Career& career, const CountryDef& country, int number) {
    const bool real = career.state.season >= career.data.world.realPlayoffsFromSeason;
    return {&country, number, real, TableOf(career, country, number),
            TableOf(career, country, number + 1)};
}
Boundary CurrentBoundary(const Career& career) {
    return BoundaryAt(career, *career.World().CountryOfClub(career.state.clubId),
                      career.state.playoff.boundary);
}

std::string WinnerOf(Career& career, const Pair& pair) {
    return PlayoffService::WinnerOf(pair, career.World(), career.content.balance, career.random);
}

int PairOf(const std::vector<Pair>& pairs, const std::string& clubId) {
    const auto found = std::find_if(pairs.begin(), pairs.end(), [&](const Pair& pair) {
        return pair.homeId == clubId || pair.awayId == clubId;
    });
    return found == pairs.end() ? -1 : static_cast<int>(found - pairs.begin());
}

// ---- The next match ----

// The lower club hosts the first of two legs.
void SetPlayoffMatch(Career& career, const Pair& pair, bool decider) {
    PlayoffRun& playoff = career.state.playoff;
    playoff.seeded = pair.homeId == career.state.clubId;
    playoff.active = true;
    playoff.opponentId = playoff.seeded ? pair.awayId : pair.homeId;
    playoff.stage = pair.stage;
    playoff.decider = decider;
    playoff.twoLegs = pair.twoLegs;
    playoff.neutral = pair.neutral;
    playoff.leg = pair.twoLegs ? 0 : 1;
    playoff.firstLegFor = playoff.firstLegAgainst = 0;
    playoff.home = playoff.seeded != pair.twoLegs;
}

Pair CurrentPlayoffPair(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    const std::string& own = career.state.clubId;
    return {playoff.seeded ? own : playoff.opponentId, playoff.seeded ? playoff.opponentId : own,
            playoff.stage, playoff.twoLegs, playoff.neutral};
}

// The other pairs of the round are played at once.
void EnterPlayoffRound(Career& career, int round, int rounds, const std::vector<Pair>& pairs,
                       int own, const Ids& previous) {
    PlayoffRun& playoff = career.state.playoff;
    playoff.round = round;
    playoff.rounds = true;
    playoff.pairIndex = own;
    playoff.tie = static_cast<int>(pairs[static_cast<size_t>(own)].tie);
    playoff.prevWinners = previous;
    playoff.roundWinners.clear();
    for (int pair = 0; pair < static_cast<int>(pairs.size()); ++pair)
        playoff.roundWinners.push_back(
            pair == own ? "" : WinnerOf(career, pairs[static_cast<size_t>(pair)]));
    SetPlayoffMatch(career, pairs[static_cast<size_t>(own)], round == rounds - 1);
}

bool BeginPlayoffRounds(Career& career, const Boundary& boundary) {
    const int rounds = boundary.Rounds();
    Ids winners;
    for (int round = 0; round < rounds; ++round) {
        const std::vector<Pair> pairs = boundary.Round(round, winners);
        const int own = PairOf(pairs, career.state.clubId);
        if (own >= 0) {
            career.state.playoff.boundary = boundary.number;
            EnterPlayoffRound(career, round, rounds, pairs, own, winners);
            return true;
        }
        winners.clear();
        for (const Pair& pair : pairs)
            winners.push_back(WinnerOf(career, pair));
    }
    return false;
}

// Two semi-finals and a final, or a single match.
bool BeginClassic(Career& career, const Boundary& boundary) {
    const auto pairs = PlayoffService::FirstRound(boundary.country, boundary.number, boundary.real,
                                                  boundary.upper, boundary.lower);
    const int own = PairOf(pairs, career.state.clubId);
    if (own < 0) return false;
    PlayoffRun& playoff = career.state.playoff;
    playoff.boundary = boundary.number;
    playoff.otherWinnerId.clear();
    if (pairs.size() >= 2)
        playoff.otherWinnerId = WinnerOf(career, pairs[static_cast<size_t>(1 - own)]);
    SetPlayoffMatch(career, pairs[static_cast<size_t>(own)], pairs.size() == 1);
    return true;
}

bool BeginAt(Career& career, const CountryDef& country, int number) {
    if (number < 0 || number + 1 >= country.Count()) return false;
    if (number > 0 && career.state.season < career.data.world.lowerPlayoffsFromSeason) return false;
    const Boundary boundary = BoundaryAt(career, country, number);
    if (!PlayoffService::HappensAt(&country, number, boundary.real)) return false;
    if (PlayoffService::BracketOf(&country, number, boundary.real) ==
        PlayoffService::Bracket::Classic)
        return BeginClassic(career, boundary);
    const Ids participants = PlayoffService::Participants(&country, number, boundary.real,
                                                          boundary.upper, boundary.lower);
    return Contains(participants, career.state.clubId) && BeginPlayoffRounds(career, boundary);
}

}  // namespace

bool BeginPlayoffForPlayer(Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    if (career.state.playoff.resolved || !country || country->Count() < 2) return false;
    const LeagueState* division = PlayerDivision(career);
    const int tier =
        division ? country->TierOfLeague(SeasonService::BaseLeagueId(division->leagueId)) : -1;
    return BeginAt(career, *country, tier - 1) || BeginAt(career, *country, tier);
}

PlayoffService::PlayoffTie PlayerPlayoffTie(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    return playoff.rounds ? static_cast<PlayoffService::PlayoffTie>(playoff.tie)
                          : PlayoffService::PlayoffTie::ExtraTimePenalties;
}

void ClearPlayoff(Career& career) {
    career.state.playoff = {};
}

// ---- What the player reads of it ----

static std::string StageLabel(const Career& career) {
    return Text::UpperFirst(PlayoffService::StageLabel(career.state.playoff.stage));
}

static std::string Venue(const PlayoffRun& playoff) {
    return L::T(playoff.neutral ? "нейтральное поле" : playoff.home ? "дома" : "в гостях");
}

static std::string WhatAWinMeans(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    if (!playoff.decider)
        return L::T(playoff.rounds ? "Победитель проходит дальше."
                                   : "Победитель идёт в финал стыков.");
    const Boundary boundary = CurrentBoundary(career);
    const auto format = PlayoffService::FormatAt(*boundary.country, boundary.number, boundary.real);
    const char* const meaning =
        !playoff.seeded || format != PlayoffFormat::CrossDivision ? "Победа — повышение."
        : boundary.number > 0 ? "Победа — место в дивизионе сохранено."
                              : "Победа — место в высшем дивизионе сохранено.";
    return Text::Sentences(
        {playoff.twoLegs ? L::T("Решает сумма двух матчей.") : "", L::T(meaning)});
}

std::string PlayoffLine(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    if (!playoff.active) return {};
    std::string leg;
    if (playoff.twoLegs)
        leg = playoff.leg == 0 ? std::string(L::T("Первый матч."))
                               : L::F("Ответный матч, первый {0}:{1}.", playoff.firstLegFor,
                                      playoff.firstLegAgainst);
    return Text::Sentences({L::F("{0}: «{1}», {2}.", StageLabel(career),
                                 career.World().ClubName(playoff.opponentId), Venue(playoff)),
                            leg, WhatAWinMeans(career)});
}

// His club plays for the place that it has.
static bool Defends(const Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    const std::string leagueId = SeasonService::BaseLeagueId(PlayerDivision(career)->leagueId);
    return country && country->TierOfLeague(leagueId) == career.state.playoff.boundary;
}

GreatDay PlayoffDay(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    GreatDay day{Defends(career) ? GreatDay::Kind::Survival : GreatDay::Kind::Promotion,
                 StageLabel(career),
                 {}};
    Text::AddPart(day.name, PlayoffService::LegLabel(playoff), ", ");
    if (!playoff.twoLegs || playoff.leg > 0) day.meaning = WhatAWinMeans(career);
    day.last = playoff.decider;
    return day;
}

std::pair<std::string, std::string> PlayoffResult(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    const std::string& own = career.state.clubId;
    if (!playoff.resolved || playoff.played.empty()) return {};
    const PlayoffMatchRecord& last = playoff.played.back();
    Goals tie;  // of both legs
    for (const PlayoffMatchRecord& leg : playoff.played)
        if (leg.opponentId == last.opponentId) tie.Add({leg.goalsFor, leg.goalsAgainst});
    const char* end = playoff.promotedId == own    ? "повышение"
                      : playoff.relegatedId == own ? "вылет дивизионом ниже"
                      : Defends(career)            ? "место сохранено"
                                                   : "без повышения";
    return {L::F("{0}, соперник — {1}",
                 Text::UpperFirst(PlayoffService::StageLabel(last.stage)) + " " +
                     L::F("{0}:{1}", tie.home, tie.away),
                 career.World().ClubName(last.opponentId)),
            L::T(end)};
}

// ---- The end of a tie ----

static void Resolve(PlayoffRun& playoff, const std::string& promotedId,
                    const std::string& relegatedId) {
    playoff.resolved = true;
    playoff.promotedId = promotedId;
    playoff.relegatedId = relegatedId;
    playoff.otherWinnerId.clear();
    playoff.opponentId.clear();
    playoff.stage.clear();
}

static void FinishPlayoff(Career& career, const Boundary& boundary, const Pair& decider,
                          const std::string& winnerId) {
    Resolve(career.state.playoff,
            PlayoffService::PromotedFrom(*boundary.country, boundary.number, boundary.real, decider,
                                         winnerId),
            PlayoffService::RelegatedFrom(*boundary.country, boundary.number, boundary.real,
                                          decider, winnerId));
}

static std::string WentTo(const Career& career, const std::string& clubId) {
    return L::F("Путёвка ушла клубу «{0}».", career.World().ClubName(clubId));
}

static std::string GoOnWithoutUs(const Career& career, const std::string& promotedId) {
    if (promotedId.empty()) return L::T("Стыки продолжатся без нас.");
    return L::F("Стыки продолжатся без нас: путёвку взял клуб «{0}».",
                career.World().ClubName(promotedId));
}

// The rest of the bracket is played without the hero's club.
static std::string LeaveRounds(Career& career, const Boundary& boundary, const Ids& known) {
    PlayoffRun& playoff = career.state.playoff;
    const PlayoffService::Outcome outcome = PlayoffService::ResolveRounds(
        *boundary.country, boundary.number, boundary.real, boundary.upper, boundary.lower,
        career.World(), career.content.balance, career.random,
        {playoff.round, known, playoff.prevWinners});
    Resolve(playoff, outcome.promotedId, outcome.relegatedId);
    return GoOnWithoutUs(career, outcome.promotedId);
}

static std::string ResolvePlayoffRound(Career& career, const std::string& winnerId) {
    PlayoffRun& playoff = career.state.playoff;
    const Boundary boundary = CurrentBoundary(career);
    const std::string& own = career.state.clubId;
    playoff.active = false;
    Ids known = playoff.roundWinners;
    known.resize(std::max(known.size(), static_cast<size_t>(playoff.pairIndex) + 1));
    known[static_cast<size_t>(playoff.pairIndex)] = winnerId;
    const int rounds = boundary.Rounds();
    if (!playoff.decider && playoff.round + 1 < rounds) {
        if (winnerId != own) return LeaveRounds(career, boundary, known);
        const std::vector<Pair> pairs = boundary.Round(playoff.round + 1, known);
        const int next = PairOf(pairs, own);
        if (next < 0) return LeaveRounds(career, boundary, known);
        EnterPlayoffRound(career, playoff.round + 1, rounds, pairs, next, known);
        return L::F("Дальше — {0}.", PlayoffService::StageLabel(playoff.stage));
    }
    FinishPlayoff(career, boundary, CurrentPlayoffPair(career), winnerId);
    if (playoff.promotedId == own) return L::T("Стыки выиграны — повышение!");
    if (winnerId == own) return L::T("Стыки выиграны — место в дивизионе сохранено.");
    return WentTo(career, winnerId);
}

static std::string ResolvePlayoffMatch(Career& career, const std::string& winnerId) {
    PlayoffRun& playoff = career.state.playoff;
    if (playoff.rounds) return ResolvePlayoffRound(career, winnerId);
    const bool won = winnerId == career.state.clubId;
    const Boundary boundary = CurrentBoundary(career);
    playoff.active = false;
    if (playoff.decider) {
        FinishPlayoff(career, boundary, CurrentPlayoffPair(career), winnerId);
        return won ? std::string(L::T("Стыки выиграны.")) : WentTo(career, winnerId);
    }
    const Pair final = PlayoffService::Final(winnerId, playoff.otherWinnerId);
    if (won) {
        SetPlayoffMatch(career, final, true);
        return L::T("Финал стыков впереди.");
    }
    const std::string promoted = WinnerOf(career, final);
    FinishPlayoff(career, boundary, final, promoted);
    return GoOnWithoutUs(career, promoted);
}

// ---- The end of a leg ----

namespace {

// Who goes through, and how a level tie was decided.
struct Decision {
    std::string winnerId, line;
};

Decision DecideLevel(Career& career, PlayedMatch leg) {
    const PlayoffRun& playoff = career.state.playoff;
    const std::string& own = career.state.clubId;
    using PlayoffService::PlayoffTie;
    const PlayoffTie tie = PlayerPlayoffTie(career);
    if (tie == PlayoffTie::Seed || tie == PlayoffTie::ExtraTimeThenSeed)
        return {playoff.seeded ? own : playoff.opponentId,
                L::T(playoff.seeded ? "Ничья — дальше проходим мы: выше в таблице."
                                    : "Ничья — дальше проходит соперник: он выше в таблице.")};
    if (leg.clubPenalties < 0 || leg.clubPenalties == leg.opponentPenalties) {
        const KnockoutService::Shootout kicks = KnockoutService::Penalties(career.random);
        leg.clubPenalties = kicks.home;
        leg.opponentPenalties = kicks.away;
    }
    const bool won = leg.clubPenalties > leg.opponentPenalties;
    return {won ? own : playoff.opponentId,
            L::F(won ? "Серия пенальти наша — {0}:{1}." : "Серия пенальти проиграна — {0}:{1}.",
                 leg.clubPenalties, leg.opponentPenalties)};
}

Decision Decide(Career& career, const PlayedMatch& leg, Goals total) {
    if (total.home == total.away) return DecideLevel(career, leg);
    const PlayoffRun& playoff = career.state.playoff;
    return {total.home > total.away ? career.state.clubId : playoff.opponentId, {}};
}

void BookFirstLeg(Career& career, const PlayedMatch& leg, const std::string& head) {
    PlayoffRun& playoff = career.state.playoff;
    playoff.firstLegFor = leg.clubGoals;
    playoff.firstLegAgainst = leg.opponentGoals;
    playoff.leg = 1;
    playoff.home = playoff.seeded;
    career.Tell(LineKind::Match, L::F("{0}, первый матч: {1}", StageLabel(career), head));
    career.Tell(LineKind::Match,
                L::F("Ответный — через неделю {0}.", L::T(playoff.home ? "дома" : "в гостях")));
}

}  // namespace

std::optional<bool> BookPlayoffLeg(Career& career, const PlayedMatch& leg,
                                   const std::string& head) {
    PlayoffRun& playoff = career.state.playoff;
    playoff.played.push_back({career.state.matchWeek, playoff.stage, playoff.leg, playoff.twoLegs,
                              playoff.home, playoff.neutral, playoff.opponentId, leg.clubGoals,
                              leg.opponentGoals});
    if (playoff.twoLegs && playoff.leg == 0) {
        BookFirstLeg(career, leg, head);
        return {};
    }

    career.Tell(LineKind::Match, playoff.twoLegs
                                     ? L::F("{0}, ответный матч: {1}", StageLabel(career), head)
                                     : StageLabel(career) + ": " + head);
    Goals total{leg.clubGoals, leg.opponentGoals};
    if (playoff.twoLegs) {
        total.home += playoff.firstLegFor;
        total.away += playoff.firstLegAgainst;
        career.Tell(LineKind::Match, L::F("По сумме двух матчей {0}:{1}.", total.home, total.away));
    }
    const Decision decision = Decide(career, leg, total);
    career.Tell(LineKind::Match, decision.line);
    career.Tell(LineKind::Match, ResolvePlayoffMatch(career, decision.winnerId));
    return decision.winnerId == career.state.clubId;
}

// In the weeks after the world's last round no league plays.
WeekEnd PlayoffWeek(const Career& career, int64_t matchBonus, int64_t brandBonus) {
    return {matchBonus, brandBonus, !SeasonService::SeasonOver(career.data.world)};
}

// ---- Without the hero ----

static Goals PlayWithoutHero(Career& career, bool& extraTime) {
    const PlayoffRun& playoff = career.state.playoff;
    const BalanceConfig& config = career.content.balance;
    const WorldContext ctx = career.World();
    const Goals leg = PlayoffService::LegScore(CurrentPlayoffPair(career), playoff.leg, ctx, config,
                                               career.random);
    Goals own = playoff.seeded ? leg : Goals{leg.away, leg.home};
    using PlayoffService::PlayoffTie;
    const PlayoffTie tie = PlayerPlayoffTie(career);
    const bool decides = playoff.leg == 1 || !playoff.twoLegs;
    const bool level = own.home + playoff.firstLegFor == own.away + playoff.firstLegAgainst;
    extraTime = decides && level &&
                (tie == PlayoffTie::ExtraTimePenalties || tie == PlayoffTie::ExtraTimeThenSeed);
    if (!extraTime) return own;
    const float bonus = playoff.neutral ? 0 : config.homeStrengthBonus;
    const Goals more = KnockoutService::ExtraTime(
        ctx.Strength(career.state.clubId) + (playoff.home ? bonus : 0),
        ctx.Strength(playoff.opponentId) + (playoff.home ? 0 : bonus), config, career.random);
    return {own.home + more.home, own.away + more.away};
}

WeekEnd WatchPlayoff(Career& career) {
    const bool suspended =
        CareerProgression::SuspensionFor(career.hero, MatchCompetition::League) > 0;
    if (suspended) CareerProgression::ServeSuspension(career.hero, MatchCompetition::League, 1);
    bool extraTime = false;
    const Goals goals = PlayWithoutHero(career, extraTime);
    MeetingMemory::Record(career.state, career.state.playoff.opponentId, goals.home, goals.away);
    const bool injured = InjuryService::IsInjured(career.hero);
    const std::string score = L::F(extraTime ? "{0}:{1} после дополнительного времени" : "{0}:{1}",
                                   goals.home, goals.away);
    const std::string reason = L::T(injured ? "из-за травмы ты не играл"
                                    : suspended ? "из-за дисквалификации ты не играл"
                                                : "ты просидел на скамейке");
    BookPlayoffLeg(career, {goals.home, goals.away}, score + ", " + reason + ".");
    career.data.world.heroPress.lastMatch.outcome = 0;  // the talk of that is over
    return PlayoffWeek(career, injured || suspended ? 0 : TakeBenchMoney(career, false), 0);
}

}  // namespace GameFlow
