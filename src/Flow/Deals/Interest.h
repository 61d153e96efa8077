// Clubs that watch the hero, and what his agent makes of it.
#pragma once

#include <string>
#include <vector>

#include "Records/Report.h"

struct Career;
struct ClubInterest;

namespace GameFlow {

ReportLines TickInterest(Career& career);  // once a week
// Clubs that have agreed put their offers on the table.
ReportLines ResolveAgentTalks(Career& career);

// ---- What the hero does about a club: the line of it, empty when nothing changed ----
std::vector<ClubInterest> InterestList(Career& career);  // the strongest club first
std::string InterestRespondBlocker(const Career& career, const std::string& clubId);
std::string RespondToInterest(Career& career, const std::string& clubId);
std::string DeclineInterest(Career& career, const std::string& clubId);

}  // namespace GameFlow
