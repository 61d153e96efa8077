// What a match may decide.
#pragma once

#include <string>

struct Career;
struct CupState;
struct CupTie;
struct GreatDay;
namespace SeasonStakes {
enum class Fate;
struct Read;
}  // namespace SeasonStakes

namespace GameFlow {

// What a league match against the opponent is worth to the hero's club.
SeasonStakes::Read StakesFor(const Career& career, const std::string& opponentId);

std::string LeagueChampion(const Career& career);  // of his division, once nobody can catch up
SeasonStakes::Fate LeagueFate(const Career& career);

// Any cup's, by its title.
GreatDay DayOfTie(const std::string& title, const CupState& cup, const CupTie& tie);

}  // namespace GameFlow
