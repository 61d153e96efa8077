// Whether another season follows for him.
#pragma once

#include <string>

struct Career;

// His age or a lost challenge ends his career with the season that closes: only its close knows it.
struct LastClose {
    bool runs = false;
};

namespace GameFlow {

// No season follows for him: he has retired, or his last one closes. Whatever tells of the next one
// asks this first.
bool CareerEnds(Career& career);
bool PlaysLastSeason(const Career& career);        // his age leaves him no other
std::string LastSeasonNote(const Career& career);  // the sentence that tells him

}  // namespace GameFlow
