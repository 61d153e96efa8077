// The marks that the player's finished careers have set, and the moment when a new one beats them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Records/Report.h"

struct CareerState;
struct HallEntry;
struct NationalState;
struct PlayerState;

enum class PersonalRecord {
    CareerGoals,
    SeasonGoals,
    Trophies,
    BallonDors,
    Caps,
    Fee,
    CapDebutAge,
    WorldPlace
};

namespace PersonalRecords {

struct RecordLine {
    PersonalRecord kind;
    int64_t value = 0;
    std::string holder;
};
// At most one of each kind; of two that are level the earlier career keeps it.
std::vector<RecordLine> Best(const std::vector<HallEntry>& hall);

struct RunningCareer {
    const PlayerState& player;
    const CareerState& career;
    const NationalState& national;
};
int64_t Current(PersonalRecord kind, const RunningCareer& running);
// The marks that he has just passed, each told once in a career.
ReportLines NewRecordLines(const std::vector<HallEntry>& hall, CareerState& career,
                           const RunningCareer& running);

// Those that he leaves behind him, told or not.
std::vector<std::string> SetLines(const std::vector<HallEntry>& hall, const RunningCareer& running);

int MaxSeasonGoals(const CareerState& career);
int64_t MaxSeasonFee(const CareerState& career);
std::string Label(PersonalRecord kind);
std::string ValueText(PersonalRecord kind, int64_t value);

}  // namespace PersonalRecords
