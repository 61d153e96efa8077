// What every match of the hero is set up with, whoever it is for.
#pragma once

#include <optional>
#include <string>

class Random;
struct Career;
struct MatchInPlay;
struct MatchSetup;
struct WorldContext;
enum class CoachBias;

namespace GameFlow {

// What chance brings to a match follows from the career, the day and the opponent: it is the same
// one again after the page was gone.
Random MatchRandom(const Career& career, const std::string& opponentId);
// The hero as he goes into any match.
void SetHero(Career& career, const MatchInPlay& match, MatchSetup& setup);
// The two teams: the host's is stronger by the bonus. A country id stands for its national team.
struct MatchSides {
    const std::string& ownId;
    const std::string& opponentId;
    bool home = false, neutral = false;
};
void SetSides(const WorldContext& world, const MatchSides& sides, float hostBonus,
              MatchSetup& setup);
// The last step: what the coach asks of him depends on everything else.
void IssueMatchTasks(MatchSetup& setup, std::optional<CoachBias> bias);

void SetUpClubMatch(Career& career, MatchInPlay& match);  // one for his country: ForCountry.h

}  // namespace GameFlow
