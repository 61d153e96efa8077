// The hero's figures: of the season that runs, or of his whole career.
#pragma once

#include <functional>
#include <optional>
#include <string>

class Element;
struct Career;
enum class StatKind;

std::string StatName(StatKind kind);

class HeroStatistics {
public:
    void Fill(Element& body, const Career& career, const std::function<void()>& turned);

private:
    void AddDeeds(Element& body, const Career& career, const std::function<void()>& turned);

    std::optional<bool> wholeCareer;  // until he chooses: the one that has matches
    int scope = 0;                    // 0 for all, then StatScope
    bool deedsOpen = false;
};
