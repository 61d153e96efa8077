// The hero as a man who tires, comes on and goes off.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

void AnnounceEntry(MatchEngine& match, int minute);
void AccrueIntensityDrain(MatchEngine& match, int to);  // what his work rate costs him
void CheckFatigueNotice(MatchEngine& match, int minute);
void CheckCoachSubstitution(MatchEngine& match, int minute);
// Ends his match. The text says why.
void LeavePitch(MatchEngine& match, MatchExit reason, int minute, const std::string& text);
// Judges the coach's tasks and tells which are done.
void UpdateTasks(MatchEngine& match, int minute);

}  // namespace MatchPlay
