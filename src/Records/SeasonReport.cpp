#include "Records/SeasonReport.h"

#include <algorithm>

#include "Platform/Text.h"

void SeasonReport::Block::Line(std::string_view text, int tone) {
    if (!text.empty()) entries.push_back({.text = std::string(text), .tone = tone});
}

void SeasonReport::Block::Pair(std::string_view label, std::string_view value, bool own) {
    if (label.empty() || value.empty()) return;
    entries.push_back({.text = std::string(Text::Trim(label)),
                       .value = std::string(Text::Trim(value)),
                       .own = own});
}

void SeasonReport::Block::Task(std::string_view title, std::string_view status, int tone) {
    if (title.empty()) return;
    entries.push_back({.kind = EntryKind::Task,
                       .text = std::string(Text::Trim(title)),
                       .value = std::string(Text::Trim(status)),
                       .tone = tone});
}

bool SeasonReport::HasHonours() const {
    return std::any_of(awards.begin(), awards.end(),
                       [](const Award& award) { return !award.spectator; });
}

// Each gets what the running share has grown by: together they are exactly the whole.
int SeasonReport::AssignAwardXp(int total, int goldenBallWeight) {
    int64_t all = goldenBallWeight;
    for (const Award& award : awards)
        all += award.xpWeight;
    int64_t weight = 0, shared = 0;
    for (Award& award : awards) {
        weight += award.xpWeight;
        const int64_t share = all < 1 ? 0 : total * weight / all;
        award.xp = static_cast<int>(share - shared);
        shared = share;
    }
    return goldenBallWeight > 0 ? total - static_cast<int>(shared) : 0;
}
