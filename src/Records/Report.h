// What a week tells the player: facts, line by line, that a screen can sort, colour and link
// without reading their texts.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Platform/Record.h"

// Score: how his league match ended, which a screen can tell in figures.
enum class LineKind { Match, Week, Trust, National, Event, Account, SeasonEnd, Score };
ENUM_NAMES(LineKind, Match, Week, Trust, National, Event, Account, SeasonEnd, Score)

enum class LineTone { Plain, Money, Good, Bad };
ENUM_NAMES(LineTone, Plain, Money, Good, Bad)

struct ReportLine {
    LineKind kind = LineKind::Event;
    LineTone tone = LineTone::Plain;
    std::string text;         // as the player reads it
    int playerId = 0;         // the named player whose card it opens
    bool ofFamily = false;    // it leads to those who are close to him
    bool ofInterest = false;  // it leads to the clubs that follow him
    std::string clubId;       // of these, the one that it tells of
    bool milestone = false;  // his country has called, capped or chosen him: the week opens with it
    bool forcedSale = false;  // of something of his: the week opens with it, and time stands still
    bool onSlip = false;      // stands on the hub's slip of the week, too
    RECORD(ReportLine, kind, tone, text, playerId, ofFamily, ofInterest, clubId, milestone,
           forcedSale, onSlip)
};

// What a rule has to tell. It adds each line as a sentence of its own; an empty text is none.
using ReportLines = std::vector<ReportLine>;

inline void Tell(ReportLines& lines, LineKind kind, std::string text,
                 LineTone tone = LineTone::Plain) {
    if (!text.empty()) lines.push_back({kind, tone, std::move(text)});
}
// A club begins to follow him, answers or leaves.
inline ReportLine OfInterest(std::string text, std::string clubId = {}) {
    return {.kind = LineKind::Week,
            .text = std::move(text),
            .ofInterest = true,
            .clubId = std::move(clubId)};
}
