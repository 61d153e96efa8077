// The ten best of a season's greatest leagues, on the pitch as they would stand; one of them tells
// his figures.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "Records/Awards.h"

class Element;
class ScrollView;
struct WorldContext;

class TeamOfSeason {
public:
    using Team = std::vector<AwardCandidate>;

    // The view is what the parent scrolls in: whoever is touched is told of, wherever that stands.
    void Fill(Element& parent, ScrollView& view, const WorldContext& world, const Team& team,
              const std::function<void()>& turned);
    static bool Stands433(const Team& team);

private:
    std::optional<size_t> chosen;  // the hero until somebody is touched, or the first forward
    bool touched = false;
};
