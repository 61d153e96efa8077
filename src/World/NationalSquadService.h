// Who plays for a country: of the world's named players the best of his nationality for each place.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "Records/Report.h"

struct CareerState;
struct ScorerState;
struct WorldState;

namespace NationalSquadService {

// An entry for each place of the squad, empty where nobody fits.
using Squad = std::vector<ScorerState*>;

Squad SquadOf(WorldState& world, const std::string& countryId);
std::unordered_map<std::string, Squad> AllSquads(WorldState& world);  // of countries with players
// The man in the hero's place, or none.
const ScorerState* PlaceRival(WorldState& world, const std::string& countryId,
                              const std::string& positionId);

// What is told with a call-up, in lines: against whom he plays for his place, and whom he knows.
using ClubName = std::function<std::string(const std::string& clubId)>;
ReportLines CallUpNotes(const CareerState& career, WorldState& world, const std::string& countryId,
                        const std::string& positionId, const ClubName& clubName);
// Who has his place now; that man may have been called up beside him.
ReportLines DroppedNote(WorldState& world, const std::string& countryId,
                        const std::string& positionId, int besideHimId);

}  // namespace NationalSquadService
