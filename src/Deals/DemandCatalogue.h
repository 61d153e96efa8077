// What a club may ask of the hero in a season.
#pragma once

#include <array>
#include <string>
#include <vector>

struct DemandContext;
struct DemandTask;
struct PositionDef;
enum class DemandFamily;
enum class DemandTaskKind;

namespace DemandCatalogue {

extern const std::array<DemandFamily, 7> kFamilies;
std::vector<DemandTaskKind> KindsOf(DemandFamily family);
DemandFamily FamilyOf(DemandTaskKind kind);

bool IsCounted(DemandTaskKind kind);  // what is reached once can't be lost again
bool Punishes(DemandTaskKind kind);   // it is up to him: failing costs trust
bool Fits(DemandTaskKind kind, const PositionDef* position, const DemandContext& season);
bool EndsWithSeason(DemandTaskKind kind);  // only the last table tells

std::string ShortTitle(DemandTaskKind kind);
std::string Title(const DemandTask& task);

}  // namespace DemandCatalogue
