// The hero's agent: the market that he is hired from, what he takes and what he gives. Without one
// all of it is neutral.
#pragma once

#include <cstdint>
#include <string>

#include "Records/Staff.h"

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct StaffMarket;
class Random;

namespace AgentService {

// ---- The market ----
AgentState Create(int tier, int season, const StaffMarket& market);
void RollRoster(CareerState& career, const PlayerState& player, const StaffMarket& market);
int Rating(const AgentState& agent);  // 40 to 90
bool IsPromise(const AgentState& agent);
std::string RatingText(const AgentState& agent, const BalanceConfig& config);
void Reveal(AgentState& agent, const BalanceConfig& config);

// ---- Hiring and parting: his talks with clubs begin anew ----
int64_t BreakFee(const CareerState& career, const BalanceConfig& config);
// Why he can't be hired; empty when he can.
std::string HireBlocker(const AgentState& agent, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config);
// The line of what has happened; empty when it could not.
std::string Hire(const AgentState& agent, PlayerState& player, CareerState& career,
                 const BalanceConfig& config);
std::string Fire(PlayerState& player, CareerState& career, const BalanceConfig& config);
// What stays when an agent goes: clubs that have given their word keep it. Empty when none has.
std::string KeptWords(const CareerState& career);
std::string Grow(CareerState& career, const BalanceConfig& config);  // a year with the hero
std::string WeeklyFlaw(CareerState& career, Random& random, const BalanceConfig& config);

// ---- What he takes ----
float Commission(const CareerState& career);
int64_t CommissionTaken(int64_t gross, const CareerState& career);
int64_t DealCut(const CareerState& career, int64_t wagePerWeek, const BalanceConfig& config);

// ---- What he gives ----
int InterestSlots(const CareerState& career, const BalanceConfig& config);
float OfferBoost(const CareerState& career, const BalanceConfig& config);  // of clubs he answered
float NewInterestChance(const CareerState& career, const BalanceConfig& config);  // a week
float InterestReach(const CareerState& career);  // how much stronger clubs look
float ForeignGateCut(const CareerState& career);
int NegotiationBonus(const CareerState& career);
float SigningShare(const CareerState& career);
int GuaranteeWeeksBonus(const CareerState& career);
int RoleDiscountPercent(const CareerState& career, const BalanceConfig& config);
float WageTalkEdge(const CareerState& career, const BalanceConfig& config);
float Skill01(const CareerState& career);

// ---- His card ----
std::string LifeLine(const AgentState& agent);
std::string LoadNote(const AgentState& agent, const BalanceConfig& config);
std::string AppetiteNote(const AgentState& agent);
std::string SpecialityName(AgentSpeciality speciality);
std::string FlawName(AgentFlaw flaw);
std::string FlawNote(AgentFlaw flaw);

}  // namespace AgentService
