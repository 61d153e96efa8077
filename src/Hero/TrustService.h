// How far the coach, the team and the fans trust the hero: 0 to 100 each. What is far from the
// middle moves slowly.
#pragma once

#include <optional>
#include <string>

#include "Records/Report.h"

struct BalanceConfig;
struct CareerState;
struct MatchSummary;
struct OriginDef;
struct PlayerState;
struct PositionDef;
class Random;

namespace TrustService {

constexpr int Neutral = 50;

struct Delta {
    int coach = 0, team = 0, fans = 0;
};
// What happens moves trust by a share of what is wished; what changed in the end.
Delta Add(CareerState& career, Delta wished, const BalanceConfig& config);
Delta WouldChange(const CareerState& career, Delta wished, const BalanceConfig& config);
// By exactly so much, for what the player was told beforehand.
void Shift(CareerState& career, Delta by);
int Damped(int current, int delta);
float Damped(float current, float delta);  // the same without steps

// The line of the change.
ReportLines AfterMatch(CareerState& career, const MatchSummary& match, const BalanceConfig& config,
                       const OriginDef* origin);
Delta AfterBenchWeek(CareerState& career, const BalanceConfig& config);
Delta AfterInjuryWeek(CareerState& career, const PlayerState& player, const BalanceConfig& config);
Delta AfterSuspension(CareerState& career, const BalanceConfig& config);
void AfterDemand(CareerState& career, int coach, const BalanceConfig& config);
void AfterTrophy(CareerState& career, const BalanceConfig& config);
void ResetForNewClub(CareerState& career, const PlayerState& player);
void ResetForNewCoach(CareerState& career, const PlayerState& player);
void ForgetLastWeek(CareerState& career);      // nobody here has changed his mind yet
int TrustFromName(const PlayerState& player);  // where it begins

float ExpectedRating(int ovr, const BalanceConfig& config, const PositionDef* position);
float StrengthShift(float strengthGap, const BalanceConfig& config);
float RatingShift(const PositionDef* position);
float ExtrasShift(int extras, const BalanceConfig& config);  // for what he has bargained for

// ---- What trust does ----
float CoachSquadBonus(const CareerState& career, const BalanceConfig& config);
// Decisions a match that the team's trust adds to so many, or takes.
float TeamMomentExpected(const CareerState& career, int moments, const BalanceConfig& config);
float EpisodeMean(const CareerState& career, const BalanceConfig& config);
float TeamAssistMultiplier(const CareerState& career);
float FanMoraleWeekly(const CareerState& career, const BalanceConfig& config);

// ---- What is said of it ----
std::string Describe(Delta change);
enum class FansLove { None, OnHisSide, Adored };
FansLove LoveOf(int fanTrust);
std::string Level(int trust);       // of many
std::string CoachLevel(int trust);  // of one man
struct Milestone {
    int distance = 0;
    std::string text;
    bool reached = false;
};
Milestone CoachMilestone(int trust);
Milestone TeamMilestone(int trust);
Milestone FanMilestone(int trust);
// Since last week; none when nothing is known of it.
std::optional<int> RecentShift(const CareerState& career, int now, int lastWeek);

}  // namespace TrustService

// Whose trust it is.
namespace TrustNames {

std::string Coach();  // not a personal one
std::string Team();
std::string Fans();
std::string FansTrust();

}  // namespace TrustNames
