// Whom he has left behind, or who was better: the names beside an award, each in his club's colour.
#pragma once

#include <vector>

#include "Records/SeasonReport.h"

class CareerScreen;
class Element;

void AddAwardRace(Element& parent, CareerScreen& screen, const std::vector<AwardCandidate>& race,
                  RaceMetric metric);
