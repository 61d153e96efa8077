#include "Hero/MatchSummary.h"

#include "Hero/HeroLevel.h"
#include "Match/MatchResult.h"
#include "Records/Hero.h"

MatchSummary MatchSummary::Of(const MatchResult& result, const PlayerState& hero,
                              const PositionDef* position, float strengthGap) {
    return {.rating = result.rating,
            .minutes = result.minutes,
            .strengthGap = strengthGap,
            .ovr = SquadService::Ovr(hero, position),
            .position = position,
            .ageYears = hero.ageYears,
            .goals = result.playerGoals,
            .assists = result.playerAssists,
            .attackWon = result.axis.attackWon,
            .playmakingWon = result.axis.playmakingWon,
            .defenseWon = result.axis.defenseWon,
            .won = result.outcome == MatchOutcome::Win,
            .lost = result.outcome == MatchOutcome::Loss,
            .sentOff = result.SentOff()};
}
