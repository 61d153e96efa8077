// What has no page yet can be tried in a terminal: a match to be played, a career to be
// lived, and seasons of the world.
#pragma once

#include <string>

#include "Data/Content.h"

struct MatchResult;
struct MatchSetup;
struct SeasonReport;

namespace Terminal {

int PlayMatch(const Content& content, const std::string& positionId, int seed);
MatchResult LiveMatch(const MatchSetup& setup);  // decision by decision
// Goes on with the career that was left, or begins one when a position is given.
int PlayCareer(const Content& content, const std::string& positionId, const std::string& countryId,
               int seed);
void ShowSeason(const SeasonReport& report);
// Prints a career that a program lives, as its player reads it.
int ReadCareer(const Content& content, const std::string& positionId, const std::string& countryId,
               int seed, const std::string& wayToPlay);
int PlaySeasons(const Content& content, const std::string& countryId, int seasons, int seed);

}  // namespace Terminal
