// Reporters who wait for the hero after a match.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/EventDef.h"

class Random;
struct BalanceConfig;
struct CareerState;
struct MatchResult;
struct PlayerState;

namespace InterviewService {

using Pool = std::vector<InterviewDef>;

const InterviewDef* Find(const Pool& pool, std::string_view id);  // or none

struct Asked {
    const PlayerState& player;
    const CareerState& career;
    const MatchResult& result;
    float ratingShift = 0;  // of his position
    bool forPoints = false;
    bool tieSaysElse = false;  // his club has lost and is through, or has won and is out
};
bool IsEligible(const InterviewDef& def, const Asked& asked);
const InterviewDef* Pick(const Pool& pool, const Asked& asked, Random& random);
// What came of it; none when there is no such answer.
std::optional<std::string> ApplyAnswer(const InterviewDef& def, int index, PlayerState& player,
                                       CareerState& career, const BalanceConfig& config);

}  // namespace InterviewService
