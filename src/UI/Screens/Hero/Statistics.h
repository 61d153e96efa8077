// The hero's figures: of the season that runs, or of his whole career.
#pragma once

#include <functional>
#include <optional>

#include "Records/Statistics.h"

class Element;
struct Career;
enum class StatScope;

class HeroStatistics {
public:
    HeroStatistics() = default;
    // Of this season, in one kind of competition.
    explicit HeroStatistics(StatScope scope)
        : wholeCareer(false), scope(static_cast<int>(scope) + 1) {}

    void Fill(Element& body, const Career& career, const std::function<void()>& turned);
    void TurnTo(StatScope scope);  // what he did in one kind of competition this season
    bool StepBack();               // to all of them

private:
    void AddDeeds(Element& body, const Career& career, const std::function<void()>& turned);

    std::optional<bool> wholeCareer;  // until he chooses: the one that has matches
    std::optional<StatScope> scope;   // none for all
    bool deedsOpen = false, comesIntoView = false;
};
