// The ten best of a season's greatest leagues, on the pitch as they would stand; one of them tells
// his figures.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Records/Awards.h"

class Element;
struct WorldContext;

class TeamOfSeason {
public:
    using Team = std::vector<AwardCandidate>;

    void Fill(Element& parent, const WorldContext& world, const Team& team,
              const std::function<void()>& turned);
    static bool Stands433(const Team& team);

private:
    std::optional<size_t> chosen;  // the hero until somebody is touched, or the first forward
};
