// A match in a schedule: when, against whom, and how it ended. The next one is a slab in the
// opponent's colours.
#pragma once

#include "Hero/CalendarFeed.h"

class CareerScreen;
class Element;

struct MatchRowLook {
    bool next = false;
    bool month = false;      // of the next match, where no heading tells it
    int place = 0;           // the opponent's in his league, before the match
    bool ownLeague = false;  // it is the hero's, too
};
Element& AddMatchRow(Element& list, CareerScreen& screen, const CalendarFeed::Entry& entry,
                     const MatchRowLook& look = {});
// The winter, which has no matches.
Element& AddBreakRow(Element& list, const CalendarFeed::Entry& entry);
// What the colours at the edge of the rows mean.
void AddCompetitions(Element& list, const std::vector<CalendarFeed::Entry>& shown);
