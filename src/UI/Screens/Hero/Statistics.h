// The hero's figures: of the season that runs, or of his whole career.
#pragma once

#include <optional>

#include "Records/Statistics.h"

class Desk;
class Element;

class HeroStatistics {
public:
    HeroStatistics() = default;
    // Of this season, in one kind of competition; of his career while it has no match.
    explicit HeroStatistics(StatScope scope) : scope(scope) {}

    void Fill(Element& body, const Desk& desk);
    bool StepBack();  // to all competitions

private:
    void AddDeeds(Element& body, const Desk& desk);

    std::optional<bool> wholeCareer;  // until he chooses: the one that has matches
    std::optional<StatScope> scope;   // none for all
    bool deedsOpen = false;
};
