// Goals that others than the hero score.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Match/MatchEngine.h"

namespace MatchPlay {

// A name drawn by weight; empty when nobody has one, or when nobody gave the pass.
std::string PickName(MatchEngine& match, const std::vector<MatchScorer>& pool, bool assist,
                     std::string_view exclude = {});
// Counts it; the caller tells it.
void ScoreGoal(MatchEngine& match, bool own, int minute, GoalCredit credit);
// Tells that the hero knows the opponent who has scored. Before the goal it would give that away.
void NoteFormerTeammate(MatchEngine& match, const std::string& scorer);

}  // namespace MatchPlay
