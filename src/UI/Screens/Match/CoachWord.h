// What the coach says before he names his tasks: about the day when there is something to say about
// it, and seldom the same twice.
#pragma once

#include <string>
#include <vector>

struct MatchSetup;

// In Russian; {0} is the minute in which he comes on. `told` remembers what was said, the latest
// last.
const char* CoachWord(const MatchSetup& setup, int matchesPlayed, std::vector<std::string>& told);
