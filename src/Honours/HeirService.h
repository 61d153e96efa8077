// A finished career goes on in a son's or a pupil's: who he is, what he inherits, and when he has
// passed the man before him.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Records/Hall.h"
#include "Records/Report.h"

struct CareerState;
struct FatherRecord;
struct NameBankDef;
struct PlayerState;
struct WorldDef;
class Random;
enum class CareerRank;
namespace CareerVerdict {
struct Tally;
}

struct HeirStart {
    HallEntry father;
    std::string firstName, lastName;
    bool pupil = false;  // of the father's school, not his son
    RECORD(HeirStart, father, firstName, lastName, pupil)
};

namespace HeirService {

// Challenges have no heirs, nor has anybody whose country has no football any more.
bool Available(const HallEntry& entry, const WorldDef& world);
std::vector<HeirStart> Candidates(const HallEntry& entry, const WorldDef& world, Random& random);
// Whether a child of this name is a girl; `home` are the names of the hero's country.
bool IsDaughter(std::string_view name, const WorldDef& world, const NameBankDef& home);

int ReputationBonus(CareerRank father, bool pupil);
FatherRecord Record(const HeirStart& heir);  // as the heir's career remembers him
void ApplyStart(CareerState& career, PlayerState& player, const HeirStart& heir);

// ---- What is said of it; nothing in a first career ----
std::string IntroLine(const FatherRecord& father);
std::string ClubLine(const FatherRecord& father, const std::string& clubId,
                     const std::string& clubName);
// In what he has passed him, each told once.
ReportLines PassedLines(FatherRecord& father, int goals, const CareerVerdict::Tally& heir);
std::string EpilogueLine(const FatherRecord& father, int goals, int trophies);

}  // namespace HeirService
