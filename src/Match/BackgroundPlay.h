// What both teams do without the hero: their chances, and who scores them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Match/MatchEngine.h"

namespace MatchPlay {

// A chance of a team, unless the hero's team has sat back or pressed so hard that it changes hands.
void PlayChance(MatchEngine& match, bool own);

// A name drawn by weight; empty when nobody has one, or when nobody gave the pass.
std::string PickName(MatchEngine& match, const std::vector<MatchScorer>& pool, bool assist,
                     std::string_view exclude = {});
// Counts a goal that the hero did not score; the caller tells it.
void ScoreGoal(MatchEngine& match, bool own, int minute, GoalCredit credit);
// Tells that the hero knows the opponent who has scored. Before the goal it would give that away.
void NoteFormerTeammate(MatchEngine& match, const std::string& scorer);

}  // namespace MatchPlay
