// The commentary of quiet minutes.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

class Random;
struct CommentaryLine;
struct MatchCommentary;
enum class MatchMark;

namespace MatchChronicle {

struct Context {
    int minute = 0;
    int scoreDiff = 0;  // his team's goals less the opponent's, with the first leg
    float ownPressure01 = 0.5f;
    MatchMark mark{};
    bool isHome = true;
    int sinceChance = 90, sinceGoal = 90;  // minutes, of either side
};
// A line waits until it is true, and comes again only when nothing else fits; `told` remembers what
// was said, the latest last.
const CommentaryLine& Line(const MatchCommentary& all, const Context& context, Random& random,
                           std::vector<std::string>& told);
// Where the words of such a line have the play: 1 before the rivals' goal, -1 before his, 0
// between.
std::optional<int> HalfOf(const MatchCommentary& all, const CommentaryLine& line);
// Of lines that are equally true, the one that he has not read for longest. Of several that he has
// not read at all, `drawn` and what he read last decide. Now he has.
const char* LeastRead(std::span<const char* const> lines, std::vector<std::string>& told,
                      size_t drawn = 0);

}  // namespace MatchChronicle
