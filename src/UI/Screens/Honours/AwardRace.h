// Whom he has left behind, or who was better: the names beside an award, each in his club's colour.
#pragma once

#include <vector>

#include "Records/SeasonReport.h"

class CareerScreen;
class Element;

void AddAwardRace(Element& parent, CareerScreen& screen, const std::vector<AwardCandidate>& race,
                  RaceMetric metric);
// Below an award that is handed over, with their faces; nothing when it had no race.
void AddPodium(Element& body, CareerScreen& screen, const SeasonReport::Award& award);
