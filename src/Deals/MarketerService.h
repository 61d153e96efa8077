// The hero's marketer: the market that he is hired from, what he takes of the advertising money,
// and how he brings brands closer. Without one brands write less often.
#pragma once

#include <cstdint>
#include <string>

#include "Records/Staff.h"

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct StaffMarket;

namespace MarketerService {

// ---- The market ----
MarketerState Create(int tier, int season, const StaffMarket& market);
void RollRoster(CareerState& career, const PlayerState& player, const StaffMarket& market);
int Rating(const MarketerState& marketer);  // 40 to 90
bool IsPromise(const MarketerState& marketer);
std::string RatingText(const MarketerState& marketer, const BalanceConfig& config);
void Reveal(MarketerState& marketer, const BalanceConfig& config);

// ---- Hiring and parting: signed brands stay. His penalty grows with what they pay a week. ----
int64_t BreakFee(const CareerState& career, int64_t brandWeekly, const BalanceConfig& config);
std::string HireBlocker(const MarketerState& marketer, const PlayerState& player,
                        const CareerState& career, int64_t brandWeekly,
                        const BalanceConfig& config);
std::string Hire(const MarketerState& marketer, PlayerState& player, CareerState& career,
                 int64_t brandWeekly, const BalanceConfig& config);
std::string Fire(PlayerState& player, CareerState& career, int64_t brandWeekly,
                 const BalanceConfig& config);
std::string Grow(CareerState& career, const BalanceConfig& config);

// ---- What he takes and gives ----
float Commission(const CareerState& career);
float ChanceMultiplier(const CareerState& career, const BalanceConfig& config);
int ReputationCut(const CareerState& career);  // of what brands ask for
// From which brands write to him.
int NeededReputation(const CareerState& career, const BalanceConfig& config);
float FeeMultiplier(const CareerState& career);
float BonusMultiplier(const CareerState& career);
int SeasonsBonus(const CareerState& career);
bool ReachesTop(const CareerState& career);  // the best brand that the hero could have comes, too

// ---- His card ----
std::string LifeLine(const MarketerState& marketer);
std::string LoadNote(const MarketerState& marketer, const BalanceConfig& config);
std::string AppetiteNote(const MarketerState& marketer);
std::string SpecialityName(MarketerSpeciality speciality);
std::string FlawName(MarketerFlaw flaw);
std::string FlawNote(MarketerFlaw flaw);

}  // namespace MarketerService
