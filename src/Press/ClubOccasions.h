// What a club's latest result means to its fans.
#pragma once

#include <string>

struct ClubRuns;
struct WorldContext;
enum class ClubOccasion;

ClubOccasion OccasionOf(const WorldContext& world, const ClubRuns& runs, const std::string& clubId);
std::string StreakSuffix(const ClubRuns& runs);  // goes on after the result; empty without a run
