// The last score against each opponent, and what the hero did against it over the years.
#pragma once

#include <cstddef>
#include <string>

struct CareerState;
struct ClubMeeting;

namespace MeetingMemory {

constexpr size_t Capacity = 24;  // clubs; those met longest ago are forgotten

void Record(CareerState& career, const std::string& clubId, int teamScore, int opponentScore);
struct Part {
    int minutes = 0, goals = 0, assists = 0;
    bool won = false;
};
void Tally(CareerState& career, const std::string& clubId, const Part& part);
const ClubMeeting* Find(const CareerState& career, const std::string& clubId);  // or none
bool WasRouted(const CareerState& career, const std::string& clubId);

}  // namespace MeetingMemory
