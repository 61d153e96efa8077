// What every match of the hero is set up with, whoever it is for, and how it is begun.
#pragma once

#include <memory>
#include <optional>
#include <string>

struct Career;
struct MatchInPlay;
struct MatchSetup;
enum class CoachBias;
namespace SeasonStakes {
struct Read;
}

namespace GameFlow {

// What a league match against the opponent is worth to the hero's club.
SeasonStakes::Read StakesFor(const Career& career, const std::string& opponentId);

// The hero as he goes into any match.
void SetHero(Career& career, MatchSetup& setup);
// The two teams. A country id stands for its national team.
struct MatchSides {
    const std::string& ownId;
    const std::string& opponentId;
    bool home = false, neutral = false;
};
void SetSides(const Career& career, const MatchSides& sides, MatchSetup& setup);
// The last step: what the coach asks of him depends on everything else.
void IssueMatchTasks(MatchSetup& setup, std::optional<CoachBias> bias);
void LaunchMatch(Career& career, MatchInPlay match);

}  // namespace GameFlow
