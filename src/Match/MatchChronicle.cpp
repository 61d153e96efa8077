#include "Match/MatchChronicle.h"

#include <algorithm>
#include <cstdlib>

#include "Data/MatchCommentary.h"
#include "Match/MatchMark.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"

namespace MatchChronicle {

using Lines = MatchCommentary::Lines;

static const Lines& LateLines(const MatchCommentary& all, int scoreDiff) {
    if (scoreDiff > 0) return all.lateLeading;
    return scoreDiff < 0 ? all.lateTrailing : all.lateLevel;
}

static const Lines& Choose(const MatchCommentary& all, const Context& context, Random& random) {
    if (random.Happens(0.22)) return all.stoppage;
    if (context.mark != MatchMark::None && random.Happens(0.2)) return all.charged;
    if (context.minute >= 75 && random.Happens(0.55)) return LateLines(all, context.scoreDiff);
    const double pressure = static_cast<double>(context.ownPressure01);
    const double mood = random.NextDouble();
    if (mood < pressure - 0.2) return all.ownPressure;
    return mood > pressure + 0.2 ? all.opponentPressure : all.neutral;
}

static bool Holds(CommentaryGate gate, const Context& now) {
    switch (gate) {
        case CommentaryGate::NoChance:
            return now.sinceChance >= 5;
        case CommentaryGate::NoGoal:
            return now.sinceGoal >= 10;
        case CommentaryGate::Ahead:
            return now.scoreDiff > 0;
        case CommentaryGate::NotAhead:
            return now.scoreDiff <= 0;
        case CommentaryGate::Close:
            return std::abs(now.scoreDiff) <= 2;
        case CommentaryGate::AtHome:
            return now.isHome;
        case CommentaryGate::HasTheBall:
            return now.ownPressure01 >= 0.7f;
        case CommentaryGate::ChasesIt:
            return now.ownPressure01 <= 0.3f;
    }
    return true;
}

static bool Fits(const CommentaryLine& line, const Context& now) {
    return now.minute >= line.fromMinute && (line.toMinute < 1 || now.minute <= line.toMinute) &&
           std::all_of(line.gates.begin(), line.gates.end(),
                       [&](CommentaryGate gate) { return Holds(gate, now); });
}

// From the drawn line on, the first that fits and was not told yet.
static const CommentaryLine* Unread(const Lines& lines, size_t drawn, const Context& context,
                                    const std::vector<std::string>& told) {
    for (size_t i = 0; i < lines.size(); ++i) {
        const CommentaryLine& line = lines[(drawn + i) % lines.size()];
        if (!Contains(told, line.text) && Fits(line, context)) return &line;
    }
    return nullptr;
}

static const CommentaryLine* ToldLongestAgo(const Lines& lines, const Context& context,
                                            const std::vector<std::string>& told) {
    for (const std::string& text : told)
        for (const CommentaryLine& line : lines)
            if (line.text == text && Fits(line, context)) return &line;
    return nullptr;
}

const CommentaryLine& Line(const MatchCommentary& all, const Context& context, Random& random,
                           std::vector<std::string>& told) {
    const Lines& lines = Choose(all, context, random);
    const auto drawn = static_cast<size_t>(random.Next(static_cast<int>(lines.size())));
    const CommentaryLine* line = Unread(lines, drawn, context, told);
    if (!line) line = Unread(all.neutral, drawn, context, told);
    if (!line) line = ToldLongestAgo(lines, context, told);
    if (!line) line = ToldLongestAgo(all.neutral, context, told);
    if (!line) line = &all.neutral.front();
    const char* const text = line->text.c_str();
    LeastRead({&text, 1}, told);
    return *line;
}

std::optional<int> HalfOf(const MatchCommentary& all, const CommentaryLine& line) {
    const auto isOf = [&line](const Lines& lines) {
        return FirstOf(lines, [&line](const CommentaryLine& one) { return &one == &line; });
    };
    if (line.half != 0) return line.half;
    if (isOf(all.ownPressure)) return 1;
    if (isOf(all.opponentPressure)) return -1;
    return isOf(all.neutral) ? std::optional(0) : std::nullopt;
}

const char* LeastRead(std::span<const char* const> lines, std::vector<std::string>& told,
                      size_t drawn) {
    const auto lastTime = [&](const char* line) {
        return std::find(told.rbegin(), told.rend(), line) - told.rbegin();
    };
    // By the time that a final comes he has forgotten the last one: it isn't the same line again.
    if (!told.empty()) drawn = (drawn + Hash::Fnv1a(told.back())) % lines.size();
    const char* least = lines[drawn];
    for (size_t i = 1; i < lines.size(); ++i) {
        const char* const line = lines[(drawn + i) % lines.size()];
        if (lastTime(line) > lastTime(least)) least = line;
    }
    std::erase(told, least);
    told.emplace_back(least);
    return least;
}

}  // namespace MatchChronicle
