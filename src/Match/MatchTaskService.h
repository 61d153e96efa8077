// The coach's tasks around a match: which he sets, what he changes at half-time, and what he thinks
// of the hero afterwards.
#pragma once

#include <optional>
#include <string>

#include "Match/MatchTask.h"

enum class CoachBias;
struct MatchEngine;
struct MatchResult;
struct MatchSetup;

namespace MatchTaskService {

// Plays trial matches: call it once a match, when its setup is complete.
MatchTaskSet Build(const MatchSetup& setup, std::optional<CoachBias> bias);
MatchTaskCoach Coach(std::optional<CoachBias> bias);

// At most one task a match gives way to what the score asks for.
void ReplaceTaskAtHalfTime(MatchEngine& match);

// How the coach's trust changes, and the line of the report on it.
int TrustDelta(const MatchResult& result, const BalanceConfig& config);
std::string TrustLine(int delta, bool national);
// What it comes to when so many of the tasks are done. Less is asked of a late substitute.
constexpr int LateSubMinutes = 30;  // that he plays at most
int TrustFor(int issued, int done, bool lateSub, const BalanceConfig& config);
int NonePenalty(const BalanceConfig& config, bool lateSub);  // for a match without a task done

}  // namespace MatchTaskService
