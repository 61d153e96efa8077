// A challenge career from its start to its medal.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Honours/ChallengeCatalog.h"

struct CareerState;
struct NationalState;
struct PlayerState;

enum class ChallengeStatus { Running, Done, Failed };

namespace ChallengeStart {

bool CountryAllowed(const ChallengeDef& challenge, const CountryDef& country,
                    const WorldDef& world);
std::vector<std::string_view> Top5Europe(const WorldDef& world);  // ids; fewer in a small world
// Empty for a country without a third division.
std::string WeakestThirdDivisionClub(const CountryDef& country);

}  // namespace ChallengeStart

namespace ChallengeService {

struct Attempt {
    const PlayerState& player;
    const CareerState& career;
    const NationalState& national;
    const WorldDef& world;
};

const ChallengeDef* Active(const CareerState& career);  // the one that runs, or none
// A season's end is judged when the season stands in the history and he is not a year older yet.
ChallengeStatus Evaluate(const ChallengeDef& challenge, const Attempt& of, bool seasonBoundary);
int Medal(const ChallengeDef& challenge, const Attempt& of);  // of a goal that is met: 1 to 3
int SeasonsPlayed(const CareerState& career);                 // since it began
bool ConditionBroken(const ChallengeDef& challenge, const CareerState& career);  // by a move
bool BreaksOnMoveNow(const CareerState& career, const std::string& newClubId, bool loan);
bool BreaksOnMoveInSummer(const CareerState& career, const std::string& newClubId);

struct Way {
    int now = 0, need = 1;
};
Way Progress(const ChallengeDef& challenge, const PlayerState& player, const CareerState& career,
             const NationalState& national);
int DeadlineLeft(const ChallengeDef& challenge, const PlayerState& player,
                 const CareerState& career);  // seasons or years after this one

}  // namespace ChallengeService
