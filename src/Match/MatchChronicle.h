// The commentary of quiet minutes.
#pragma once

#include <span>
#include <string_view>

class Random;
enum class MatchMark;

namespace MatchChronicle {

struct Context {
    int minute = 0;
    int scoreDiff = 0;  // own goals less the opponent's
    float ownPressure01 = 0.5f;
    MatchMark mark{};
};
std::string_view Line(const Context& context, Random& random);

// The lines it picks from: Russian source texts.
using Bank = std::span<const char* const>;
extern const Bank Neutral, OwnPressure, OpponentPressure, Charged, Stoppage, StoppageWithSubs,
    LateLeading, LateTrailing, LateLevel;

}  // namespace MatchChronicle
