// How a hero answers in a match. A fan mostly knows what a moment asks for.
#pragma once

#include "Match/MatchEngine.h"

enum class AnswerWay { Well, Typical, ForGoals, HighestChance, Badly };

int PickAnswer(const MatchEngine& match, AnswerWay way, Random& random);
