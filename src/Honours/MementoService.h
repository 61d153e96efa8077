// Keepsakes of the great days of a career. Each is earned once.
#pragma once

#include <vector>

#include "Data/AchievementDef.h"

struct AchievementContext;
struct PlayerState;

// Saved as a number: add new values at the end.
enum class Memento {
    NationalDebut = 1,
    HatTrick,
    FirstTitle,
    FirstNationalCup,
    FirstContinental,
    NinePlusMatch,
    MonthAward,
    TeamOfSeason,
    DefenderAward,
    Captaincy,
    HundredTackles,
    HundredMatches,
    BallonDor,
    NationalCaptaincy,
    NationalFarewell,
};

struct MementoDef {
    Memento id;
    const char* title;
    AchievementMetric metric;
    int threshold = 1;
};

namespace MementoService {

const MementoDef* Find(Memento id);  // or none
bool Has(const PlayerState& player, Memento id);
// What he has earned this week. A career's first week gives without a word what is there already.
std::vector<Memento> Week(PlayerState& player, const AchievementContext& context);

}  // namespace MementoService
