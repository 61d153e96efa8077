// Promotion and relegation playoffs of the hero's club.
#pragma once

#include <cstdint>
#include <string>

#include "Season/PlayoffService.h"

struct Career;

namespace GameFlow {

bool BeginPlayoffForPlayer(Career& career);
std::string PlayoffLine(const Career& career);
void WatchPlayoffFromBench(Career& career, bool suspended);

struct PlayoffLeg {
    int goalsFor = 0, goalsAgainst = 0;
    int penaltiesFor = -1, penaltiesAgainst = -1;  // -1 without a shoot-out
    std::string head;                              // how the report of it begins
};
void BookPlayoffLeg(Career& career, const PlayoffLeg& leg);  // and tells what it decided
void EndPlayoffWeek(Career& career, int64_t matchBonus, int64_t brandBonus);
PlayoffService::PlayoffTie PlayerPlayoffTie(const Career& career);
void ClearPlayoff(Career& career);

}  // namespace GameFlow
