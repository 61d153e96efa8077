// Short columns built on statistics: who leads a race, who has broken away, which club can't stop
// winning. Once a week at most three of them are written; nothing is told twice.
#pragma once

#include <string_view>
#include <vector>

#include "Records/Press.h"
#include "Records/Statistics.h"

struct Newsroom;
struct SaveData;

namespace PressColumnService {

// The week's pass, on its Saturday. A second one on the same day changes nothing.
void WeekEnd(const Newsroom& room, int day, int heroOvr);
// The leaders of the hero's league, as the season closes.
void SeasonEnd(const Newsroom& room, int day, int heroOvr);
// Those that can be read today.
std::vector<const PressColumn*> Current(const PressColumnState& state, int today);

// What is counted for a position; the first is what it is known for.
std::vector<StatKind> Topics(std::string_view positionId);
bool Defender(std::string_view positionId);

}  // namespace PressColumnService
