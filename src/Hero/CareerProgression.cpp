#include "Hero/CareerProgression.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Hero/EnergyService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginService.h"
#include "Hero/StreakService.h"
#include "Hero/XpLedger.h"
#include "Match/MatchResult.h"
#include "Records/Hero.h"

namespace CareerProgression {

StatScope ScopeOf(MatchCompetition competition) {
    switch (competition) {
        case MatchCompetition::DomesticCup:
        case MatchCompetition::LeagueCup:
        case MatchCompetition::SuperCup:
            return StatScope::Cup;
        case MatchCompetition::Continental:
        case MatchCompetition::ContinentalSuperCup:
            return StatScope::Continental;
        case MatchCompetition::National:
            return StatScope::National;
        case MatchCompetition::League:
            break;
    }
    return StatScope::League;
}

void AddMatch(CareerTotals& totals, const MatchResult& result) {
    ++totals.matches;
    totals.minutes += result.minutes;
    totals.goals += result.playerGoals;
    totals.assists += result.playerAssists;
    totals.ratingSum += result.rating;
    totals.tackles += result.axis.defenseWon;
}

void AddMatch(StatLine& line, const MatchResult& result) {
    ++line.matches;
    line.minutes += result.minutes;
    line.goals += result.playerGoals;
    line.assists += result.playerAssists;
    line.keyPasses += result.axis.playmakingWon;
    line.tackles += result.axis.tackles;
    line.interceptions += result.axis.interceptions;
    line.duels += result.axis.duels;
    line.blocks += result.axis.blocks;
}

static void SeedBook(StatBook& book, const CareerTotals& totals) {
    if (totals.matches < 1 || book.Total().matches > 0) return;
    StatLine& league = book.Of(StatScope::League);
    league.matches = totals.matches;
    league.minutes = totals.minutes;
    league.goals = totals.goals;
    league.assists = totals.assists;
    league.tackles = totals.tackles;
}

void SeedBooks(PlayerState& player) {
    SeedBook(player.seasonBook, player.seasonTotals);
    SeedBook(player.careerBook, player.totals);
}

static float MoraleOf(const MatchResult& result, const BalanceConfig& config,
                      const OriginDef* origin) {
    if (result.outcome == MatchOutcome::Win) return config.moraleWinDelta;
    if (result.outcome == MatchOutcome::Draw) return 0;
    return -config.moraleLossDelta * OriginService::LossMoraleMultiplier(origin);
}

void ApplyMatchResult(PlayerState& player, const BookedMatch& match, const BalanceConfig& config,
                      const OriginDef* origin, const PositionDef* position) {
    const MatchResult& result = match.result;
    SeedBooks(player);
    AddMatch(player.totals, result);
    if (match.competition == MatchCompetition::League) AddMatch(player.seasonTotals, result);
    const StatScope scope = ScopeOf(match.competition);
    AddMatch(player.seasonBook.Of(scope), result);
    AddMatch(player.careerBook.Of(scope), result);
    player.bestMatchGoals = std::max(player.bestMatchGoals, result.playerGoals);
    player.bestMatchRating = std::max(player.bestMatchRating, result.rating);
    player.xp += result.xp;
    XpLedger::Note("матч", result.xp);
    EnergyService::AfterMatch(player, result.energyAfter);
    MoraleService::Apply(player, MoraleOf(result, config, origin), config);
    StreakService::AfterMatch(player, position, result, config);
}

float XpAgeMultiplier(int age, const BalanceConfig& config) {
    if (age < config.youthXpAge) return config.youthXpMultiplier;
    return age < config.veteranXpAge ? 1 : config.veteranXpMultiplier;
}

}  // namespace CareerProgression
