// What a season's report tells: his face and the verdict, what he won, his figures, the match that
// he will tell of, and what happened around him.
#pragma once

#include "Honours/SeasonReport.h"

class CareerScreen;
class Element;

// The record is none in a career without a finished season.
void AddSeasonStory(Element& body, CareerScreen& screen, const SeasonReport& report,
                    const SeasonRecord* record);
