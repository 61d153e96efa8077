// Penalties: those of a match, taken by the hero in two choices or by a team-mate at once, and the
// shoot-out, in which the hero kicks when his turn comes (Season/KnockoutService.h).
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

// How a penalty looks on the pitch.
constexpr MatchChance FromTheSpot(bool own, ChanceEnd end, bool byHero = false) {
    return {.own = own, .byHero = byHero, .end = end, .start = ChanceStart::Penalty};
}

std::string PenaltySkills(const MatchEngine& match);  // what he brings to one, as he reads it
// The team wins a penalty; onHero when he was the one fouled.
void AwardPenalty(MatchEngine& match, int minute, bool onHero);
void StartQueuedPenalty(MatchEngine& match, int minute);  // the hero's, when one waits for him
MomentResult ChoosePenalty(MatchEngine& match, int optionIndex);

// The shoot-out, from the toss to the hero's turn; his kick takes it on. Whoever calls either ends
// the match after the last kick.
void RunPenalties(MatchEngine& match);
int ShootoutGoals(const MatchEngine& match, bool own);
std::vector<ShootoutKick> ShootoutKicks(const MatchEngine& match);  // so far

}  // namespace MatchPlay
