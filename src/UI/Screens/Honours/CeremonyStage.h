// An award is handed over: it stands in the floodlights on the slab of whoever has won it, and
// wears his ribbons.
//
//     Element& body = CeremonyStage(page, award, {.count = L::F("Награда · {0} из {1}", 1, 3),
//                                                 .winner = look});
//     SectionHead(body, award.raceTitle);  // what follows below it
//     Move(Ticket(page), L::T("Следующая награда"), [this] { ... });
#pragma once

#include <string>

#include "Data/ClubIdentity.h"
#include "Records/SeasonReport.h"

class Element;

struct CeremonyLook {
    std::string count;  // over the award: which one of how many, or nothing
    ClubIdentity winner;
};
// The light is his own only where the prize is. Returns the part that scrolls.
Element& CeremonyStage(Element& page, const SeasonReport::Award& award, const CeremonyLook& look);
