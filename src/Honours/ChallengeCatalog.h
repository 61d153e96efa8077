// Careers with a task: how they begin, what has to be reached, and until when.
#pragma once

#include <span>
#include <string_view>

struct CountryDef;
struct WorldDef;

enum class ChallengeCountries {
    Any,
    WithThirdDivision,
    OutsideTop5Europe,
    WeakNational,
    NotableLeague,
    NoTinyLeague
};
enum class ChallengeGoal {
    PromoteStartClub,
    NationalCap,
    PlayerOfSeasonTop,
    CareerGoals,
    OneClubTitle,
    ChampionTop5,
    NationalTournament,
    BallonDor
};
enum class ChallengeDeadline { Seasons, Age };

struct ChallengeDef {
    std::string_view id, title;
    std::string_view description, startText, goalText;  // Russian, as the title
    std::string_view originId, positionId;              // empty when he is free to choose
    ChallengeCountries countries = ChallengeCountries::Any;
    bool weakestThirdDivisionClub = false;  // that is where it begins
    ChallengeGoal goal{};
    int bar = 0;  // goals, or seasons
    ChallengeDeadline deadlineKind{};
    int deadline = 0, silverBy = 0, goldBy = 0;
    int medalsToUnlock = 0;  // of other challenges
};

namespace ChallengeCatalog {

std::span<const ChallengeDef> All();
const ChallengeDef* Find(std::string_view id);  // or none

}  // namespace ChallengeCatalog
