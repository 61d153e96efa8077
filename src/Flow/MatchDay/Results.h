// The score of a match that the hero has played: how it is told, and where it is written.
#pragma once

#include <string>

#include "Season/CupService.h"

struct Fixture;
struct LeagueState;
struct MatchResult;

namespace GameFlow {

std::string OutcomeWord(const MatchResult& result);
std::string ScoreLine(const MatchResult& result);
CupService::PlayedMatch LegOf(const MatchResult& result);  // as a cup books it
// In a table that the hero's side plays for.
void BookFixture(LeagueState& table, Fixture& fixture, const std::string& sideId,
                 const MatchResult& result);

}  // namespace GameFlow
