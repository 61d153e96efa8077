// What a club's latest result means to its fans.
#pragma once

#include <string>

struct ClubRuns;
struct WorldContext;
enum class ClubOccasion;

ClubOccasion OccasionOf(const WorldContext& world, const ClubRuns& runs, const std::string& clubId);
std::string StreakNote(const ClubRuns& runs);  // empty without a run
