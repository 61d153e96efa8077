// Whom the hero remembers: coaches, rivals and team-mates of the clubs that he has left.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

struct CareerState;
struct CoachState;
struct PersonMemory;
struct WorldState;
class Random;

namespace PeopleMemory {

void Remember(CareerState& career, PersonMemory person);
void OnLeaveClub(CareerState& career, WorldState& world, const std::string& clubId);  // before it
void OnCoachLeft(CareerState& career, const CoachState& coach, int leftSeason);
// He gets to know the man in his own place of the national squad, and one more.
void OnNationalMatch(CareerState& career, WorldState& world, const std::string& countryId,
                     const std::string& positionId);

// A coach whom he knows, to take the place of the one who has gone; or none.
const PersonMemory* FamiliarCoach(const CareerState& career, const std::string& goneName,
                                  Random& random);
bool KnowsCoach(const CareerState& career, const std::string& name);
// Who coached the club when the hero left it, if he had seen this one go there; or none.
const PersonMemory* SuccessorOf(const CareerState& career, const std::string& coach,
                                const std::string& clubId);
// The old rival is still there: a line for the report. The current one may take his name.
std::string OnArrive(CareerState& career, const WorldState& world);

// Old acquaintances in a squad: where he knew each, by name.
using Known = std::unordered_map<std::string, std::string>;
Known FormerRivals(const CareerState& career, WorldState& world, const std::string& opponentId);
Known FormerTeammates(const CareerState& career, WorldState& world, const std::string& opponentId);
Known NationalPartners(const CareerState& career, WorldState& world, const std::string& opponentId);

std::vector<std::string> EpilogueLines(
    const CareerState& career, const std::function<std::string(const std::string&)>& clubName,
    size_t limit);

}  // namespace PeopleMemory
