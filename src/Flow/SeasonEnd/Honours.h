// What the honours of a finished season bring the hero: stages of its close.
#pragma once

#include <string>

struct Career;
struct Closing;
struct SeasonRecord;

namespace GameFlow {

void ListHonours(Career& career, Closing& season);  // in the report
void PayHonours(Career& career, Closing& season);   // as his contract says
// What it pays for the trophies of a season, as it is told; empty without any.
std::string PayTrophyBonus(Career& career, const SeasonRecord& record);
void LearnFromHonours(Career& career, Closing& season);
void CelebrateHonours(Career& career, Closing& season);

}  // namespace GameFlow
