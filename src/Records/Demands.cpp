#include "Records/Demands.h"

#include <algorithm>

int DemandContext::PresenceCap() const {
    const int cap =
        leagueMatchesLeft > 0 ? std::min(leagueMatchesLeft, seasonMatches) : seasonMatches;
    return std::max(cap, 1);
}
