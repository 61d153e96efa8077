// What the coach says before he names his tasks: about the day when there is something to say about
// it, and seldom the same twice.
#pragma once

#include <string>

struct MatchSetup;

std::string CoachWord(const MatchSetup& setup, int matchesPlayed);
