// The hero's figures: of the season that runs, or of his whole career.
#pragma once

#include <functional>
#include <optional>

#include "Records/Statistics.h"

class Element;
struct Career;

class HeroStatistics {
public:
    HeroStatistics() = default;
    // Of this season, in one kind of competition.
    explicit HeroStatistics(StatScope scope) : wholeCareer(false), scope(scope) {}

    void Fill(Element& body, const Career& career, const std::function<void()>& turned);
    bool StepBack();  // to all competitions

private:
    void AddDeeds(Element& body, const Career& career, const std::function<void()>& turned);

    std::optional<bool> wholeCareer;  // until he chooses: the one that has matches
    std::optional<StatScope> scope;   // none for all
    bool deedsOpen = false;
};
