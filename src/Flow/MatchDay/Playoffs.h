// Promotion and relegation playoffs of the hero's club.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>

#include "Season/PlayoffService.h"

struct Career;
struct GreatDay;
struct WeekEnd;
namespace CupService {
struct PlayedMatch;
}

namespace GameFlow {

bool BeginPlayoffForPlayer(Career& career);
std::string PlayoffLine(const Career& career);
GreatDay PlayoffDay(const Career& career);
// And tells what it decided; the report of it begins with the head. Whether his club has won the
// tie, once that is over.
std::optional<bool> BookPlayoffLeg(Career& career, const CupService::PlayedMatch& leg,
                                   const std::string& head);
WeekEnd WatchPlayoff(Career& career);  // from the bench or the stand
WeekEnd PlayoffWeek(const Career& career, int64_t matchBonus, int64_t brandBonus);
PlayoffService::PlayoffTie PlayerPlayoffTie(const Career& career);
// "Финал стыков 2:1 · Вестмар", "повышение": how that of his club ended. Empty without one.
std::pair<std::string, std::string> PlayoffResult(const Career& career);
void ClearPlayoff(Career& career);

}  // namespace GameFlow
