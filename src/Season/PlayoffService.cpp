#include "Season/PlayoffService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "Season/CountryCalendar.h"
#include "Season/KnockoutService.h"

namespace PlayoffService {

constexpr int ItalyDirectGap = 14;
constexpr size_t FourClubEntrants = 4;
constexpr int FourClubWeeks = 3;
constexpr int CrossDivisionWeeks = 2;

constexpr const char* kFinal = "финал стыков";
constexpr const char* kSemiFinal = "полуфинал стыков";
constexpr const char* kCrossDivision = "стыковой матч";
constexpr const char* kPreliminary = "предварительный раунд стыков";
constexpr const char* kSecondRound = "второй раунд стыков";

// ---- Formats ----

Bracket BracketOf(const CountryDef* country, int boundary, bool real) {
    if (!country || !real || boundary != 0) return Bracket::Classic;
    const Bracket own = country->playoffBracket;
    return country->playoffFormat == FormatOf(own) ? own : Bracket::Classic;
}

PlayoffFormat FormatAt(const CountryDef& country, int boundary, bool real) {
    if (boundary == 0) return country.playoffFormat;
    // Under the older rules only four clubs play for the second division.
    const bool known = real || country.lowerPlayoffFormat == PlayoffFormat::FourClub;
    return boundary == 1 && known ? country.lowerPlayoffFormat : PlayoffFormat::None;
}

bool HappensAt(const CountryDef* country, int boundary, bool real) {
    if (!country || country->Count() < boundary + 2) return false;
    const PlayoffFormat format = FormatAt(*country, boundary, real);
    return format != PlayoffFormat::None &&
           country->swapSlots >= (format == PlayoffFormat::FourClub ? 2 : 1);
}

int AutomaticPromotions(const CountryDef* country, int boundary, bool real) {
    if (!country) return 0;
    const bool fillsLastPlace = HappensAt(country, boundary, real) &&
                                FormatAt(*country, boundary, real) == PlayoffFormat::FourClub;
    return country->swapSlots - (fillsLastPlace ? 1 : 0);
}

int LowerEntrants(const CountryDef& country, int boundary, bool real) {
    switch (BracketOf(&country, boundary, real)) {
        case Bracket::ItalySix:
            return 6;
        case Bracket::FranceChain:
            return 3;
        default:
            return FormatAt(country, boundary, real) == PlayoffFormat::FourClub
                       ? static_cast<int>(FourClubEntrants)
                       : 1;
    }
}

// The index of the first club after the direct places.
static size_t FirstEntrant(const CountryDef& country, int boundary, bool real) {
    return static_cast<size_t>(std::max(0, AutomaticPromotions(&country, boundary, real)));
}

std::string DirectPromotion(const CountryDef* country, int boundary, bool real,
                            const Table& lower) {
    if (BracketOf(country, boundary, real) != Bracket::ItalySix) return {};
    const size_t first = FirstEntrant(*country, boundary, real);
    if (lower.size() < first + 2) return {};
    const bool clear = lower[first].points - lower[first + 1].points >= ItalyDirectGap;
    return clear ? lower[first].clubId : std::string();
}

// ---- Pairs ----

static Pair Single(const std::string& home, const std::string& away, const char* stage,
                   PlayoffTie tie) {
    return {home, away, stage, false, false, tie};
}
static Pair TwoLegs(const std::string& home, const std::string& away, const char* stage,
                    PlayoffTie tie) {
    return {home, away, stage, true, false, tie};
}

Pair Final(const std::string& firstWinnerId, const std::string& secondWinnerId) {
    return {firstWinnerId, secondWinnerId, kFinal, false, true, PlayoffTie::ExtraTimePenalties};
}

// A tie over two legs in which the better-placed club is seeded.
static Pair Ranked(const std::string& a, const std::string& b, const Table& table,
                   const char* stage, PlayoffTie tie) {
    for (const ClubStanding& row : table) {
        if (row.clubId == b) break;
        if (row.clubId == a) return TwoLegs(a, b, stage, tie);
    }
    return TwoLegs(b, a, stage, tie);
}

// The upper division's club right above the relegation places; none in a short table.
static const ClubStanding* LastSafe(const CountryDef& country, const Table& upper) {
    const auto index = static_cast<int>(upper.size()) - country.swapSlots - 1;
    return index >= 0 && !upper.empty() ? &upper[static_cast<size_t>(index)] : nullptr;
}

std::vector<Pair> FirstRound(const CountryDef* country, int boundary, bool real, const Table& upper,
                             const Table& lower) {
    if (lower.empty() || !HappensAt(country, boundary, real)) return {};
    const size_t first = FirstEntrant(*country, boundary, real);
    if (FormatAt(*country, boundary, real) != PlayoffFormat::FourClub) {
        const ClubStanding* upperClub = LastSafe(*country, upper);
        if (!upperClub || first >= lower.size()) return {};
        return {TwoLegs(upperClub->clubId, lower[first].clubId, kCrossDivision,
                        PlayoffTie::ExtraTimePenalties)};
    }
    const size_t entrants =
        lower.size() > first ? std::min(FourClubEntrants, lower.size() - first) : 0;
    const auto club = [&](size_t i) { return lower[first + i].clubId; };
    if (entrants < 2) return {};
    // With three clubs the best two meet: a table this short has no better pairing.
    if (entrants < FourClubEntrants) return {Final(club(0), club(1))};
    return {TwoLegs(club(0), club(3), kSemiFinal, PlayoffTie::ExtraTimePenalties),
            TwoLegs(club(1), club(2), kSemiFinal, PlayoffTie::ExtraTimePenalties)};
}

static std::vector<Pair> SpainRound(const CountryDef* country, bool real, int round,
                                    const Ids& winners, const Table& upper, const Table& lower) {
    if (round > 0) {
        if (winners.size() < 2) return {};
        return {Ranked(winners[0], winners[1], lower, kFinal, PlayoffTie::ExtraTimeThenSeed)};
    }
    std::vector<Pair> pairs = FirstRound(country, 0, real, upper, lower);
    for (Pair& pair : pairs)
        pair.tie = PlayoffTie::ExtraTimeThenSeed;
    return pairs;
}

static std::vector<Pair> ItalyRound(const CountryDef* country, bool real, int round,
                                    const Ids& winners, const Table& lower) {
    const size_t first = FirstEntrant(*country, 0, real);
    if (lower.size() < first + 6 || !DirectPromotion(country, 0, real, lower).empty()) return {};
    const auto club = [&](size_t i) { return lower[first + i].clubId; };
    if (round == 0)
        return {Single(club(2), club(5), kPreliminary, PlayoffTie::ExtraTimeThenSeed),
                Single(club(3), club(4), kPreliminary, PlayoffTie::ExtraTimeThenSeed)};
    if (winners.size() < 2) return {};
    if (round == 1)
        return {TwoLegs(club(0), winners[1], kSemiFinal, PlayoffTie::Seed),
                TwoLegs(club(1), winners[0], kSemiFinal, PlayoffTie::Seed)};
    return {Ranked(winners[0], winners[1], lower, kFinal, PlayoffTie::Seed)};
}

static std::vector<Pair> FranceRound(const CountryDef* country, bool real, int round,
                                     const Ids& winners, const Table& upper, const Table& lower) {
    const size_t first = FirstEntrant(*country, 0, real);
    if (lower.size() < first + 3) return {};
    const auto club = [&](size_t i) { return lower[first + i].clubId; };
    if (round == 0) return {Single(club(1), club(2), kPreliminary, PlayoffTie::PenaltiesOnly)};
    if (winners.empty()) return {};
    if (round == 1) return {Single(club(0), winners[0], kSecondRound, PlayoffTie::PenaltiesOnly)};
    const ClubStanding* upperClub = LastSafe(*country, upper);
    if (!upperClub) return {};
    return {TwoLegs(upperClub->clubId, winners[0], kCrossDivision, PlayoffTie::ExtraTimePenalties)};
}

std::vector<Pair> RoundPairs(const CountryDef* country, int boundary, bool real, int round,
                             const Ids& winners, const Table& upper, const Table& lower) {
    switch (BracketOf(country, boundary, real)) {
        case Bracket::SpainTwoLegFinal:
            return SpainRound(country, real, round, winners, upper, lower);
        case Bracket::ItalySix:
            return ItalyRound(country, real, round, winners, lower);
        case Bracket::FranceChain:
            return FranceRound(country, real, round, winners, upper, lower);
        default:
            break;
    }
    if (round == 0) return FirstRound(country, boundary, real, upper, lower);
    if (round > 1 || winners.size() < 2) return {};
    return {Final(winners[0], winners[1])};
}

int RoundCount(const CountryDef* country, int boundary, bool real, size_t firstRoundPairs) {
    const Bracket bracket = BracketOf(country, boundary, real);
    if (bracket == Bracket::ItalySix || bracket == Bracket::FranceChain) return 3;
    return firstRoundPairs >= 2 ? 2 : 1;
}

Ids Participants(const CountryDef* country, int boundary, bool real, const Table& upper,
                 const Table& lower) {
    Ids clubs;
    const std::vector<Pair> pairs = RoundPairs(country, boundary, real, 0, {}, upper, lower);
    if (pairs.empty()) return clubs;
    const Bracket bracket = BracketOf(country, boundary, real);
    if (bracket == Bracket::Classic || bracket == Bracket::SpainTwoLegFinal) {
        for (const Pair& pair : pairs)
            clubs.insert(clubs.end(), {pair.homeId, pair.awayId});
        return clubs;
    }
    const size_t first = FirstEntrant(*country, boundary, real);
    const auto entrants = static_cast<size_t>(LowerEntrants(*country, boundary, real));
    for (size_t i = first; i < std::min(lower.size(), first + entrants); ++i)
        clubs.push_back(lower[i].clubId);
    if (const ClubStanding* upperClub = LastSafe(*country, upper);
        upperClub && bracket == Bracket::FranceChain)
        clubs.push_back(upperClub->clubId);
    return clubs;
}

// ---- Ties without a viewer ----

Goals LegScore(const Pair& pair, int leg, const WorldContext& ctx, const BalanceConfig& config,
               Random& random) {
    float seeded = ctx.Strength(pair.homeId), other = ctx.Strength(pair.awayId);
    if (!pair.neutral) (pair.twoLegs && leg != 1 ? other : seeded) += config.homeStrengthBonus;
    return LeagueService::SampleMatch(seeded, other, config, random);
}

float SeededShootoutChance(const Pair& pair) {
    return pair.neutral ? 0.5f : 0.55f;
}

std::string TieWinner(const Pair& pair, int seededTotal, int otherTotal, Random& random) {
    if (seededTotal != otherTotal) return seededTotal > otherTotal ? pair.homeId : pair.awayId;
    return random.NextDouble() < static_cast<double>(SeededShootoutChance(pair)) ? pair.homeId
                                                                                 : pair.awayId;
}

std::string WinnerOf(const Pair& pair, const WorldContext& ctx, const BalanceConfig& config,
                     Random& random) {
    if (!pair.IsValid()) return {};
    Goals total = LegScore(pair, 1, ctx, config, random);
    if (pair.twoLegs) total.Add(LegScore(pair, 0, ctx, config, random));
    if (total.home == total.away && pair.tie == PlayoffTie::ExtraTimeThenSeed) {
        const float home =
            ctx.Strength(pair.homeId) + (pair.neutral ? 0 : config.homeStrengthBonus);
        total.Add(KnockoutService::ExtraTime(home, ctx.Strength(pair.awayId), config, random));
    }
    const bool seedDecides =
        pair.tie == PlayoffTie::ExtraTimeThenSeed || pair.tie == PlayoffTie::Seed;
    if (total.home == total.away && seedDecides) return pair.homeId;
    return TieWinner(pair, total.home, total.away, random);
}

// ---- Who goes up and down ----

std::string PromotedFrom(const CountryDef& country, int boundary, bool real, const Pair& decider,
                         const std::string& winnerId) {
    if (!HappensAt(&country, boundary, real)) return {};
    const bool fourClub = FormatAt(country, boundary, real) == PlayoffFormat::FourClub;
    return fourClub || winnerId == decider.awayId ? winnerId : std::string();
}

std::string RelegatedFrom(const CountryDef& country, int boundary, bool real, const Pair& decider,
                          const std::string& winnerId) {
    const bool lost = !winnerId.empty() && winnerId == decider.awayId &&
                      HappensAt(&country, boundary, real) &&
                      FormatAt(country, boundary, real) == PlayoffFormat::CrossDivision;
    return lost ? decider.homeId : std::string();
}

static void Settle(Outcome& outcome, const CountryDef& country, bool real, const Pair& decider,
                   const std::string& winnerId) {
    outcome.decider = decider;
    outcome.promotedId = PromotedFrom(country, outcome.boundary, real, decider, winnerId);
    outcome.relegatedId = RelegatedFrom(country, outcome.boundary, real, decider, winnerId);
}

Outcome Resolve(const CountryDef& country, int boundary, bool real, const Table& upper,
                const Table& lower, const WorldContext& ctx, const BalanceConfig& config,
                Random& random) {
    return ResolveRounds(country, boundary, real, upper, lower, ctx, config, random);
}

Outcome ResolveRounds(const CountryDef& country, int boundary, bool real, const Table& upper,
                      const Table& lower, const WorldContext& ctx, const BalanceConfig& config,
                      Random& random, const Progress& progress) {
    Outcome outcome;
    outcome.boundary = boundary;
    outcome.promotedId = DirectPromotion(&country, boundary, real, lower);
    if (!outcome.promotedId.empty()) return outcome;

    const std::vector<Pair> first = RoundPairs(&country, boundary, real, 0, {}, upper, lower);
    if (first.empty()) return outcome;
    const int rounds = RoundCount(&country, boundary, real, first.size());
    Ids winners = progress.previousWinners;
    std::vector<Pair> pairs;
    const int from = std::max(0, progress.fromRound);
    for (int round = from; round < rounds; ++round) {
        pairs =
            round == 0 ? first : RoundPairs(&country, boundary, real, round, winners, upper, lower);
        if (pairs.empty()) return outcome;
        winners.clear();
        for (size_t i = 0; i < pairs.size(); ++i) {
            const bool known = round == from && i < progress.knownWinners.size() &&
                               !progress.knownWinners[i].empty();
            winners.push_back(known ? progress.knownWinners[i]
                                    : WinnerOf(pairs[i], ctx, config, random));
        }
    }
    if (!pairs.empty()) Settle(outcome, country, real, pairs[0], winners[0]);
    return outcome;
}

// ---- Weeks ----

int PlayoffWeeks(const CountryDef* country, bool real, int boundary) {
    if (!HappensAt(country, boundary, real)) return 0;
    switch (BracketOf(country, boundary, real)) {
        case Bracket::SpainTwoLegFinal:
        case Bracket::FranceChain:
            return 4;
        case Bracket::ItalySix:
            return 5;
        default:
            return FormatAt(*country, boundary, real) == PlayoffFormat::FourClub
                       ? FourClubWeeks
                       : CrossDivisionWeeks;
    }
}

bool TierIsShortened(const CountryDef* country, int tier, bool real) {
    return HappensAt(country, tier - 1, real) ||
           (HappensAt(country, tier, real) &&
            FormatAt(*country, tier, real) == PlayoffFormat::CrossDivision);
}

int LastLeagueWeek(const CountryDef* country, int tier, int seasonWeeks, int season,
                   const WorldState& world) {
    if (season < world.mayPlayoffsFromSeason) return seasonWeeks;
    const bool real = season >= world.realPlayoffsFromSeason;
    if (!TierIsShortened(country, tier, real)) return seasonWeeks;
    if (tier > 1 && season < world.lowerPlayoffsFromSeason) return seasonWeeks;
    const int weeks = PlayoffWeeks(country, real);
    // Who may meet a club of the division above ends with it.
    return seasonWeeks - (tier > 1 ? std::max(weeks, PlayoffWeeks(country, real, 1)) : weeks);
}

CalendarService::LeagueSpan SpanOf(const CountryDef* country, int tier, int seasonWeeks, int season,
                                   const WorldState& world) {
    const CalendarService::LeagueSpan span(
        seasonWeeks, LastLeagueWeek(country, tier, seasonWeeks, season, world));
    if (!country || !CountryCalendar::Active(&world, season)) return span;
    return span.WithProfile(CountryCalendar::For(country), season);
}

CalendarService::LeagueSpan SpanOf(const CountryDef* country, const LeagueState* division,
                                   int seasonWeeks, int season, const WorldState& world) {
    const int tier = country && division ? country->TierOfLeague(division->leagueId) : -1;
    CalendarService::LeagueSpan span = SpanOf(country, tier, seasonWeeks, season, world);
    if (span.real && division && division->stageSplitRound >= 1 &&
        season >= world.stagesAtBreakFromSeason)
        span.stageSplit = division->stageSplitRound;
    return span;
}

std::string StageLabel(std::string_view stage) {
    for (const char* known : {kFinal, kSemiFinal, kCrossDivision, kPreliminary, kSecondRound})
        if (stage == known) return L::T(known);
    return std::string(stage);
}
std::string LegLabel(const PlayoffRun& playoff) {
    return playoff.twoLegs ? L::T(playoff.leg == 0 ? "1-й матч" : "ответный") : std::string();
}

}  // namespace PlayoffService
