// The figures of a match that broadcasts show. Nobody counts passes and corners: they follow from
// who had the ball, and from the chances and goals that have been told.
#pragma once

#include <vector>

struct KnownMatch;
struct MatchNews;

struct MatchStatistics {
    struct Pair {
        int own = 0, rival = 0;
    };
    Pair possession;  // in percent
    Pair shots, onTarget, attacks, corners, cards;

    // What was counted `before` stays, whoever has had the ball since.
    static MatchStatistics Of(const KnownMatch& known, const std::vector<MatchNews>& told,
                              const MatchStatistics& before);
};
