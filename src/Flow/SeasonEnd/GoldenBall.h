// The ceremony of the golden ball.
#pragma once

struct Career;
struct SeasonRecord;

namespace GameFlow {

SeasonRecord* PendingBallonDor(Career& career);  // the season that it is for, or none
void CloseBallonDorCeremony(Career& career);     // he has it in his hands

}  // namespace GameFlow
