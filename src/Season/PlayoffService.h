// Promotion and relegation play-offs between neighbouring divisions.
//
// A boundary is numbered by the upper of its two tiers. `real` switches on the countries' own
// brackets; careers that began under the older rules keep the classic one. Tables are in final
// order.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/WorldDef.h"
#include "Season/CalendarService.h"
#include "Season/LeagueService.h"

struct LeagueState;
struct PlayoffRun;

namespace PlayoffService {

using Table = LeagueService::Table;
using Ids = std::vector<std::string>;

// How a tie that is level after its regular time is decided.
enum class PlayoffTie { ExtraTimePenalties, PenaltiesOnly, ExtraTimeThenSeed, Seed };

struct Pair {
    std::string homeId;  // the seeded club: it hosts the single match or the second leg
    std::string awayId;
    std::string stage;  // a Russian text; StageLabel translates it
    bool twoLegs = false;
    bool neutral = false;
    PlayoffTie tie = PlayoffTie::ExtraTimePenalties;

    bool IsValid() const { return !homeId.empty() && !awayId.empty(); }
};

struct Outcome {
    std::string promotedId, relegatedId;  // empty when nobody
    Pair decider;
    int boundary = 0;

    bool Happened() const { return decider.IsValid(); }
};

bool HappensAt(const CountryDef* country, int boundary, bool real = false);
PlayoffFormat FormatAt(const CountryDef& country, int boundary, bool real = false);
Bracket BracketOf(const CountryDef* country, int boundary, bool real);
// The direct places; the play-off starts right after them.
int AutomaticPromotions(const CountryDef* country, int boundary = 0, bool real = false);
int LowerEntrants(const CountryDef& country, int boundary, bool real);
// Italy's first club after the direct places goes up without a play-off when it is far ahead.
std::string DirectPromotion(const CountryDef* country, int boundary, bool real, const Table& lower);

std::vector<Pair> FirstRound(const CountryDef* country, int boundary, bool real, const Table& upper,
                             const Table& lower);
std::vector<Pair> RoundPairs(const CountryDef* country, int boundary, bool real, int round,
                             const Ids& winners, const Table& upper, const Table& lower);
int RoundCount(const CountryDef* country, int boundary, bool real, size_t firstRoundPairs);
Pair Final(const std::string& firstWinnerId, const std::string& secondWinnerId);
Ids Participants(const CountryDef* country, int boundary, bool real, const Table& upper,
                 const Table& lower);

// The seeded club is the home side, wherever the leg is played.
Goals LegScore(const Pair& pair, int leg, const WorldContext& ctx, const BalanceConfig& config,
               Random& random);
std::string WinnerOf(const Pair& pair, const WorldContext& ctx, const BalanceConfig& config,
                     Random& random);
std::string TieWinner(const Pair& pair, int seededTotal, int otherTotal, Random& random);
float SeededShootoutChance(const Pair& pair);

Outcome Resolve(const CountryDef& country, int boundary, bool real, const Table& upper,
                const Table& lower, const WorldContext& ctx, const BalanceConfig& config,
                Random& random);
// From a round on, with what the hero's own matches have settled.
struct Progress {
    int fromRound = 0;
    Ids knownWinners;     // of that round; empty texts are still to be played
    Ids previousWinners;  // of the round before
};
Outcome ResolveRounds(const CountryDef& country, int boundary, bool real, const Table& upper,
                      const Table& lower, const WorldContext& ctx, const BalanceConfig& config,
                      Random& random, const Progress& progress = {});
std::string PromotedFrom(const CountryDef& country, int boundary, bool real, const Pair& decider,
                         const std::string& winnerId);
std::string RelegatedFrom(const CountryDef& country, int boundary, bool real, const Pair& decider,
                          const std::string& winnerId);

int PlayoffWeeks(const CountryDef* country, bool real, int boundary = 0);
// Its league ends early, for the play-offs.
bool TierIsShortened(const CountryDef* country, int tier, bool real);
int LastLeagueWeek(const CountryDef* country, int tier, int seasonWeeks, int season,
                   const WorldState& world);
CalendarService::LeagueSpan SpanOf(const CountryDef* country, int tier, int seasonWeeks, int season,
                                   const WorldState& world);
CalendarService::LeagueSpan SpanOf(const CountryDef* country, const LeagueState* division,
                                   int seasonWeeks, int season, const WorldState& world);

std::string StageLabel(std::string_view stage);
std::string LegLabel(const PlayoffRun& playoff);  // of two: "ответный"

}  // namespace PlayoffService
