// The commentary of quiet minutes.
#pragma once

#include <span>
#include <string_view>
#include <vector>

class Random;
enum class MatchMark;

namespace MatchChronicle {

struct Context {
    int minute = 0;
    int scoreDiff = 0;  // own goals less the opponent's
    float ownPressure01 = 0.5f;
    MatchMark mark{};
    bool isHome = true;
    int sinceChance = 90, sinceGoal = 90;  // minutes, of either side
};
// A line waits until it is true, and comes again only when nothing else fits; `told` remembers what
// was said, the latest last.
std::string_view Line(const Context& context, Random& random, std::vector<const char*>& told);

// The lines it picks from: Russian source texts.
using Bank = std::span<const char* const>;
extern const Bank Neutral, OwnPressure, OpponentPressure, Charged, Stoppage, StoppageWithSubs,
    LateLeading, LateTrailing, LateLevel;

}  // namespace MatchChronicle
