// A player of one side as the match draws its scorers.
#pragma once

#include <string>

struct MatchScorer {
    std::string name;
    int share = 1, assistShare = 1;  // weights as a scorer and as a provider
};
