// What a week's rest gives back to him.
#pragma once

struct Career;
struct PlayerState;
enum class WeekFocus;

namespace GameFlow {

// Of the days that no midweek game has given back already.
void RestForWeek(const Career& career, PlayerState& hero, WeekFocus focus, bool nationalTrip);
// With how much energy he'd begin the next week, once this one's matches are played.
float EnergyNextWeek(Career& career, WeekFocus focus);
float EnergyAfterMatches(Career& career);  // before he rests from them

}  // namespace GameFlow
