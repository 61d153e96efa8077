// What the hero did in a season, competition by competition: as he reads it on his profile, and
// years later in the season's record.
#pragma once

#include <optional>
#include <string>

#include "World/WorldStatsService.h"

class Element;
struct Career;
struct SeasonRecord;

std::string StatName(StatKind kind);
// As he calls it at that club; no scope is all of them.
std::string ScopeName(const Career& career, const std::string& clubId,
                      std::optional<StatScope> scope);

StatRow DeedsIn(const Career& career, std::optional<StatScope> scope = {});  // this season
StatRow DeedsIn(const Career& career, const SeasonRecord& season,
                std::optional<StatScope> scope = {});
// Of a season that is over, folded; nothing when he played no match or none was written down.
void AddPastDeeds(Element& parent, const Career& career, const SeasonRecord& season);
