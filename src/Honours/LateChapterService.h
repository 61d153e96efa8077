// A goal for the last years of a career. It brings nothing but a story.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct LateChapterRecord;
struct NationalState;
struct PlayerState;
struct SeasonRecord;
enum class LateGoal;

namespace LateChapterService {

constexpr float StartShare = 0.6f;  // of the rounds, to have kept one's place

bool Eligible(const PlayerState& player, const BalanceConfig& config);
bool Active(const CareerState& career);
// None while one runs. The caller knows whether his country goes to a tournament this season.
std::vector<LateGoal> Available(const PlayerState& player, const CareerState& career,
                                const NationalState& national, bool tournamentAhead);
void Choose(CareerState& career, const NationalState& national, LateGoal goal);
void CountRound(CareerState& career, bool started);  // of the league, at a weekend
// Settles the goal when it is reached or too late; what is told of it. By now he may have another
// club: whether he ended the season as a captain is told.
std::string SeasonEnd(const PlayerState& player, CareerState& career, const NationalState& national,
                      const SeasonRecord& finished, bool captain);
// His career is over, whatever time the goal had left.
void CareerEnd(const PlayerState& player, CareerState& career, const NationalState& national);

std::string Title(LateGoal goal);
// As he chooses it in a season. Of a goal that has time until the next one only the last year is
// left at the end.
std::string Describe(LateGoal goal, const std::string& homeClubName, int season,
                     bool lastYear = false);
std::string Progress(const CareerState& career);
const LateChapterRecord* LastDone(const CareerState& career);  // when the last one was reached
// Each goal once.
std::vector<std::string> EpilogueLines(
    const CareerState& career, const std::function<std::string(const std::string&)>& clubName);

}  // namespace LateChapterService
