// What the hero has asked his agent to look for. Without an agent nobody looks.
#pragma once

#include <string>
#include <vector>

#include "Records/Staff.h"

struct HeroMarket;
struct WorldContext;
class Random;
struct CareerState;

namespace AgentBriefService {

bool Filters(const CareerState& career);
bool Allows(const HeroMarket& hero, const std::string& clubId);
// One of the clubs; what matters to him counts.
std::string Pick(const HeroMarket& hero, const std::vector<std::string>& clubIds, Random& random);

// ---- The choices ----
struct WhereOption {
    AgentBriefWhere where = AgentBriefWhere::Any;
    std::string countryId;
    Confederation confederation = Confederation::Uefa;
    std::string title;
};
std::vector<WhereOption> WhereOptions(const WorldContext& world, const CareerState& career);
bool IsChosen(const AgentBrief& brief, const WhereOption& option);
// For each option: how many of the clubs that want him are there; 0 for any place.
std::vector<int> Fitting(const HeroMarket& hero, const std::vector<WhereOption>& options);
std::string PriorityName(AgentBriefPriority priority);

}  // namespace AgentBriefService
