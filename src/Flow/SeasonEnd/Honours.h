// What the honours of a finished season bring the hero: stages of its close.
#pragma once

struct Career;
struct Closing;

namespace GameFlow {

void ListHonours(Career& career, Closing& season);  // in the report
void PayHonours(Career& career, Closing& season);   // as his contract says
void LearnFromHonours(Career& career, Closing& season);
void CelebrateHonours(Career& career, Closing& season);

}  // namespace GameFlow
