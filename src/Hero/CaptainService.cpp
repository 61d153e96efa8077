#include "Hero/CaptainService.h"

#include <algorithm>
#include <cmath>

#include "Context/HisClub.h"
#include "Data/BalanceConfig.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace CaptainService {

int SeasonsAtClub(const CareerState& career) {
    return std::max(0, career.season - career.lastTransferSeason);
}

int Weight(const CareerState& career, const PlayerState& player) {
    const auto over = [](int value, int from) { return static_cast<float>(value - from); };
    const float trust = over(career.coachTrust, 50) * 0.7f + over(career.teamTrust, 50) +
                        over(career.fanTrust, 50) * 0.3f;
    const float tenure = 6 * over(std::min(SeasonsAtClub(career), 3), 0);
    const float age = std::clamp(over(player.ageYears, 24) * 1.5f, -9.0f, 9.0f);
    const float fame = std::clamp(over(player.reputation, 0) / 60, 0.0f, 10.0f);
    return static_cast<int>(std::floor(trust + tenure + age + fame));
}

bool CanWearArmband(const CareerState& career, const PlayerState& player,
                    const BalanceConfig& config) {
    return player.ageYears >= config.captainMinAge && !LoanContractService::OnLoan(career) &&
           SeasonsAtClub(career) >= 1 && Weight(career, player) >= config.captainLoseWeight;
}

bool Eligible(const CareerState& career, const PlayerState& player, const BalanceConfig& config) {
    return !career.captain && career.captainOfferSeason != career.season &&
           CanWearArmband(career, player, config) &&
           Weight(career, player) >= config.captainAwardWeight;
}

bool ShouldLose(const CareerState& career, const PlayerState& player, const BalanceConfig& config) {
    return career.captain && (career.benchWeeksInRow >= config.captainBenchWeeksLost ||
                              Weight(career, player) < config.captainLoseWeight);
}

void Grant(CareerState& career) {
    career.captainOfferDue = false;
    career.captain = true;
    career.captainSince = career.season;
}
void Revoke(CareerState& career) {
    career.captain = career.captainOfferDue = false;
    career.captainSince = 0;
}
void ResetForNewClub(CareerState& career) {
    Revoke(career);
    career.captainRaiseTaken = false;
    career.captainOfferSeason = 0;
}

int64_t TakeRaise(CareerState& career, const BalanceConfig& config) {
    if (career.captainRaiseTaken) return 0;
    career.captainRaiseTaken = true;
    const int64_t before = career.wagePerWeek;
    // The sum in single precision: 8 % more than 10,000 would be 10,799 without it.
    const auto factor = static_cast<double>(1 + config.captainRaiseShare);
    const auto raised = static_cast<int64_t>(static_cast<double>(before) * factor);
    career.wagePerWeek = std::max(raised, before + 1);
    return career.wagePerWeek - before;
}

int TeamFloor(const CareerState& career, const BalanceConfig& config, int before, int after) {
    return career.captain ? std::max(after, std::min(before, config.captainTeamFloor)) : after;
}
float FailureMultiplier(const CareerState& career, const BalanceConfig& config) {
    return career.captain ? config.captainFailureMultiplier : 1;
}
float TalkChanceBonus(const CareerState& career, const BalanceConfig& config) {
    return career.captain ? config.captainTalkChanceBonus : 0;
}
float MoraleWeekly(const CareerState& career, const BalanceConfig& config) {
    return career.captain ? config.captainMoraleWeekly : 0;
}
int SeasonsAsCaptain(const CareerState& career) {
    if (!career.captain || career.captainSince < 1) return 0;
    return std::max(1, career.season - career.captainSince + 1);
}

}  // namespace CaptainService
